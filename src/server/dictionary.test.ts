import { expect, test, vi } from 'vitest'
import { GetDictionarayValue } from './dictionary'
import { Refusal } from './errors'

const ask = vi.hoisted(() => vi.fn())
vi.mock('./request', () => ({ post: () => ask }))

test('every node with children gives a level, however a leaf says that it has none', async () => {
  const below = [{ value: '1', title: '房建', children: [{ value: 'x', title: '住宅' }] }]
  const tree = [
    { value: '01', title: '施工', children: below },
    { value: '02', title: '服务', children: null },
  ]
  ask.mockResolvedValue({ A: tree })
  const take = vi.fn()
  await GetDictionarayValue(['A'], take)
  expect(take).toHaveBeenCalledWith({
    A: { A: { '01': '施工', '02': '服务' }, 'A.01': { 1: '房建' }, 'A.01.1': { x: '住宅' } },
  })
})

test.each([null, { A: [] }])('the answer %j is said to have failed, and nothing is handed on', async (answer) => {
  ask.mockResolvedValue(answer)
  const take = vi.fn()
  await expect(GetDictionarayValue(['A', 'B'], take)).rejects.toThrow(Refusal)
  expect(take).not.toHaveBeenCalled()
})
