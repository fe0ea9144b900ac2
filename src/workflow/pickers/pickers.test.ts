import { expect, test, vi } from 'vitest'
import type { Moment } from '@/ui/paged'
import { answersOf } from './answers'
import { anyUsers, users } from './choices'
import { projectRequest } from './projectRequest'
import { branch, toggle, treeRows, unread } from './tree'

/** What the server receives, as JSON drops what is undefined. */
const sent = (body: unknown) => (body === undefined ? undefined : JSON.parse(JSON.stringify(body)))
const asked = (moment: Moment, keyword?: string) => ({ moment, keyword, page: moment === 'next' ? 2 : 1, size: 10 })

test('without a project nothing is asked', async () => {
  const load = vi.fn()
  const ask = answersOf(
    () => ({ load, request: ({ project }: any) => project && {} }) as any,
    () => undefined,
  )
  expect(await ask(asked('first'))).toEqual([])
  expect(load).not.toHaveBeenCalled()
})

test('a long answer is handed out in portions, the last one asked for alone', async () => {
  const rows = (name: string, length: number) => Array.from({ length }, (_, index) => name + index)
  const waiting: ((answer: object) => void)[] = []
  const load = vi.fn(() => new Promise((resolve) => waiting.push(resolve)))
  const ask = answersOf(
    () => ({ load, request: ({ keyword }: any) => ({ keyword }) }) as any,
    () => undefined,
  )

  const older = ask(asked('search', 'a'))
  const newer = ask(asked('search', 'b'))
  waiting[1]!(rows('b', 50))
  waiting[0]!(rows('a', 50))
  await older
  expect(await newer).toHaveLength(40)
  expect(await ask(asked('next', 'b'))).toEqual(rows('b', 50).slice(40))
  expect(await ask(asked('next', 'b'))).toEqual([])
  expect(load).toHaveBeenCalledTimes(2)
})

const numbered = (length: number) => Array.from({ length }, (_, index) => index)
const pageOf = (total: number) => (page: number, size: number) => numbered(total).slice((page - 1) * size, page * size)

test.each<[string, object, (page: number, size: number) => number[], number, number[]]>([
  ['a page that is not full', anyUsers, pageOf(9), 9, [1]],
  ['one row more than a page', anyUsers, pageOf(11), 11, [1, 2]],
  ['pages of several portions', users, pageOf(200), 200, [1, 2, 3]],
  ['a server that ignores the size', anyUsers, () => numbered(55), 55, [1]],
  ['a server that ignores the page', anyUsers, () => numbered(10), 10, [1, 2]],
])('a popup reaches every row once: %s', async (_, choice, rowsOn, total, pages) => {
  const load = vi.fn(async ({ page, size }) => rowsOn(page, size))
  const ask = answersOf(
    () => ({ ...choice, load }) as any,
    () => undefined,
  )
  const rows: number[] = []
  for (let more = await ask(asked('first')); more.length; more = await ask(asked('next', ''))) rows.push(...more)

  expect(rows).toEqual(numbered(total))
  const bodies = load.mock.calls.map(([body]) => body)
  expect(bodies).toEqual(pages.map((page) => ({ ...bodies[0], page })))
})

const top = { page: 1, size: 10, pStatus: '1', sortFiled: 'pName', sortType: 'ASC' }
const assignment = { filter: { pName: '', pCode: '', excludePa: 1, containDiscard: undefined } }

test.each([
  ['top level', projectRequest(asked('first')), { ...top, containDiscard: 0, pParentId: '0' }],
  ['searched', projectRequest(asked('search', '')), { ...top, containDiscard: 0, pParentId: '0', pName: '' }],
  [
    'filtered',
    projectRequest(asked('search', '路'), assignment),
    { ...top, pParentId: '0', pName: '路', pCode: '', excludePa: 1 },
  ],
  ['in one list', projectRequest(asked('first'), { flat: true }), { ...top, pName: '', pCode: '' }],
  [
    'sub-projects',
    projectRequest(asked('next', '路'), assignment, '7'),
    { page: 2, size: 10, pParentId: '7', pName: '路' },
  ],
])('asks for projects: %s', (_, body, expected) => expect(sent(body)).toEqual(expected))

test('a tree opens level by level and closes whole', () => {
  const leaf = (key: number) => ({ key, title: '同名', children: [] })
  const rows = treeRows(
    [{ key: 1, title: '同名', children: [{ key: 2, title: '乙', children: [leaf(3)] }, leaf(4)] }, leaf(5)],
    {
      id: 'key',
      name: 'title',
      children: 'children',
    },
  )
  const shown = () => rows.filter(({ show }) => show).map(({ key }) => key)

  expect(rows[2]).toEqual({
    key: 3,
    title: '同名',
    parentId: [1, 2],
    rank: 2,
    showChild: false,
    show: false,
    lastRank: true,
  })
  expect(shown()).toEqual([1, 5])
  toggle(rows, rows[0]!)
  toggle(rows, rows[1]!)
  expect(shown()).toEqual([1, 2, 3, 4, 5])
  toggle(rows, rows[0]!)
  expect(shown()).toEqual([1, 5])
  toggle(rows, rows[0]!)
  expect(shown()).toEqual([1, 2, 4, 5])
})

test('a tree that comes level by level learns its branches and leaves', () => {
  const fields = { id: 'key', name: 'title', children: 'children' }
  const rows = treeRows([{ key: 1 }, { key: 4 }], fields).map(unread)
  const shown = () => rows.filter(({ show }) => show).map(({ key, rank, lastRank }) => [key, rank, lastRank])

  branch(rows, rows[0]!, [{ key: 2 }, { key: 3 }], fields)
  toggle(rows, rows[0]!)
  branch(rows, rows[1]!, [], fields)
  expect(shown()).toEqual([
    [1, 0, false],
    [2, 1, true],
    [3, 1, false],
    [4, 0, false],
  ])
})
