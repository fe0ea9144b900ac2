import { expect, test, vi } from 'vitest'
import { Refusal } from '@/server/errors'
import type { Api } from '@/server/request'
import type { AskedEnv } from '../env'
import type { ListDefinition } from './definition'
import { useRows } from './rows'

const rows = [{ id: 1 }, { id: 2 }]
const env = {
  names: {},
  config: {},
  query: { entityID: '7' },
  state: {},
  complete: async () => {},
} as unknown as AskedEnv

test.each<[string, Partial<ListDefinition>, unknown, unknown[], number]>([
  ['without paging', { paging: 'none' }, rows, [{ state: 1 }], 2],
  ['of one page', { paging: 'first', size: 20 }, rows, [{ page: 1, size: 20, state: 1 }], 2],
  [
    'whose next page repeats its rows',
    { distinct: 'id' },
    rows,
    [1, 2].map((page) => ({ page, size: 10, state: 1 })),
    2,
  ],
  [
    'in another dialect, filtered by its query',
    { dialect: { page: 'pageNum', size: 'pageSize', rows: 'rows' }, filter: ({ entityID }) => ({ kbId: entityID }) },
    { rows },
    [1, 2].map((pageNum) => ({ pageNum, pageSize: 10, kbId: '7', state: 1 })),
    2,
  ],
])('a list %s, scrolled to its end', async (_, differences, data, asked, shown) => {
  const load = vi.fn(async (_body: unknown) => structuredClone(data))
  const paged = useRows({ load: load as unknown as Api, title: 'id', lines: [], ...differences }, env, { state: 1 })
  await paged.first()
  await paged.next()
  expect(load.mock.calls.flat()).toEqual(asked)
  expect(paged.rows.value).toHaveLength(shown)
})

test('after a refused pull-down a next page still continues the rows shown', async () => {
  const load = vi.fn(async (_body: unknown) => rows)
  const request: ListDefinition['request'] = (body, _, { began, shown }) => ({ ...body, began, shown })
  const list = { load: load as unknown as Api, title: 'id', lines: [], search: 'name', request }
  const chosen: Record<string, unknown> = {}
  const paged = useRows(list, env, chosen)
  const sentNext = async () => {
    load.mockRejectedValueOnce(new Refusal('暂不可用'))
    await paged.refresh()
    await paged.next()
    return load.mock.lastCall![0]
  }

  paged.text.value = '滨江'
  await paged.search()
  expect(await sentNext()).toEqual({ page: 2, size: 10, name: '滨江', began: 'search', shown: 2 })
  chosen.project = '7'
  await paged.first()
  expect(await sentNext()).toEqual({ page: 2, size: 10, name: '', project: '7', began: 'first', shown: 2 })
})
