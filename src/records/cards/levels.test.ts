import { expect, test, vi } from 'vitest'
import { Refusal } from '@/server/errors'
import type { Api } from '@/server/request'
import { notice } from '@/ui/feedback'
import type { Place } from '../types'
import { descend } from './levels'

const place = (): Place => ({
  title: '目录',
  query: { entityID: '7', name: '目录' },
  chosen: {},
  open: vi.fn(),
  replace: vi.fn(),
  reload: vi.fn(),
  write: vi.fn(),
})

test('a node hands itself and the query to the next level; a leaf says that it is one', async () => {
  const levels = { screen: 'nextPage', children: 'childNodes' }
  const on = place()
  await descend({ childNodes: [] }, levels, on)
  expect(notice.value?.text).toBe('没有下级')
  const node = { childNodes: [{}] }
  await descend(node, levels, on)
  expect(vi.mocked(on.open).mock.calls).toEqual([['./nextPage', { entityID: '7', str: node }]])
})

test('a refused question for a level is not taken for a leaf', async () => {
  const levels = { screen: 'next', probe: { size: 20 }, filter: ({ id }: any) => ({ parent: id }), leaf: vi.fn() }
  const load = vi.fn()
  const on = place()
  const press = (answer: unknown) =>
    descend({ id: 3 }, levels, on, load.mockImplementation(async () => answer) as unknown as Api)
  await expect(press(Promise.reject(new Refusal('查询失败')))).rejects.toThrow('查询失败')
  await press([])
  await press([{}])
  expect(load).toHaveBeenLastCalledWith({ size: 20, parent: 3 })
  expect(levels.leaf).toHaveBeenCalledOnce()
  expect(on.open).toHaveBeenCalledOnce()
})
