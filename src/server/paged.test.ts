/*
 * Plays the server of `usePaged` by hand: `list` records what is asked and leaves each promise
 * open until the test answers it or lets it fail, so answers can come late or out of order. The
 * tests load some rows, disturb the list, and compare the rows shown with the pages asked for. The
 * last test answers at once instead, and passes no key. A page holds two rows throughout, so two
 * ids make a full page and a single id the last one.
 */
import { expect, test } from 'vitest'
import { NoAnswer, Refusal } from './errors'
import { usePaged } from './paged'

interface Call {
  asked: unknown[]
  answer: (answer: unknown) => void
  fail: (error: Error) => void
}

/** A list whose server answers when it is told to. */
function list() {
  const calls: Call[] = []
  const paged = usePaged<{ id: number }>(
    ({ page, keyword }) =>
      new Promise((answer, fail) => calls.push({ asked: [page, keyword], answer: answer as Call['answer'], fail })),
    2,
    'id',
  )
  const rows = (...ids: number[]) => ids.map((id) => ({ id }))
  const shown = () => paged.rows.value.map(({ id }) => id)
  return { paged, calls, rows, shown }
}

test('a later page continues the search whose rows are shown', async () => {
  const { paged, calls, rows, shown } = list()
  paged.text.value = '一'
  const found = paged.search()
  calls[0]!.answer(rows(1, 2))
  await found

  // The text is typed but not searched for, so page 2 must still carry 一, the keyword of the
  // series shown.
  paged.text.value = '二'
  const lost = paged.next()
  calls[1]!.fail(new NoAnswer('无网络'))
  await lost
  const next = paged.next()
  // Returns without a request, since one is still waiting. Otherwise the list of calls below would
  // be longer.
  await paged.next()
  calls[2]!.answer(rows(2, 3))
  await next
  expect(shown()).toEqual([1, 2, 3])

  void paged.retry()
  expect(calls.map(({ asked }) => asked)).toEqual([
    [1, '一'],
    [2, '一'],
    [2, '一'],
    [2, '一'],
  ])
})

test('a failed search leaves no former rows, no later page of them, and is tried again as it was', async () => {
  const { paged, calls, rows, shown } = list()
  const first = paged.first()
  calls[0]!.answer(rows(1, 2))
  await first

  paged.text.value = '二'
  const refused = paged.search()
  calls[1]!.fail(new Refusal('查询失败'))
  await refused
  await paged.next()
  expect([shown(), paged.failed.value]).toEqual([[], '查询失败'])

  // Only one call follows the first two, which also proves that `next` asked for nothing while
  // there were no rows.
  void paged.retry()
  expect(calls.slice(2).map(({ asked }) => asked)).toEqual([[1, '二']])
})

test('an answer that comes after a newer one is dropped', async () => {
  const { paged, calls, rows, shown } = list()
  const older = paged.first()
  const newer = paged.search()
  calls[1]!.answer(rows(2))
  await newer
  calls[0]!.answer(rows(1))
  await older
  expect(shown()).toEqual([2])
  expect(paged.waiting.value).toBe('')
})

test('a list that is loaded again comes back down to the place that the user has scrolled to', async () => {
  const { paged, calls, rows, shown } = list()
  /** What is asked while the server answers with these pages. */
  async function asked(loading: Promise<void>, ...pages: number[][]) {
    // The request went out while the argument `loading` was evaluated, so it is already the last
    // call here.
    const start = calls.length - 1
    for (const page of pages) {
      calls.at(-1)!.answer(rows(...page))
      // Gives the list time to take this page in and ask for the next, which `calls.at(-1)` then
      // finds.
      await new Promise((done) => setTimeout(done))
    }
    await loading
    return calls.slice(start).map(({ asked }) => asked)
  }
  await asked(paged.first(), [1, 2])
  await asked(paged.next(), [3, 4])
  await asked(paged.next(), [5, 6])
  // Row 3 lies on page 2, as 3 / 2 is rounded up. Of the three pages loaded, the third isn't asked
  // for again.
  paged.reach = () => 3
  expect(await asked(paged.refresh(), [2, 3], [4, 5])).toEqual([
    [1, undefined],
    [2, ''],
  ])
  expect(shown()).toEqual([2, 3, 4, 5])

  paged.text.value = '一'
  await asked(paged.search(), [2, 3])
  await asked(paged.next(), [4, 5])
  // Unlike a refresh, `renew` keeps the latest series, so page 1 is asked for with its keyword
  // again.
  expect(await asked(paged.renew(), [3, 4], [5])).toEqual([
    [1, '一'],
    [2, '一'],
  ])
  expect(shown()).toEqual([3, 4, 5])
  // The list that takes a search's place has nothing to do with it.
  expect(await asked(paged.refresh(), [1, 2])).toEqual([[1, undefined]])
})

test('far down, the pages are loaded again side by side, and the end that is reached meanwhile is no end', async () => {
  const { paged, calls, rows, shown } = list()
  const pause = () => new Promise((done) => setTimeout(done))
  paged.text.value = '一'
  for (const [page, ids] of [
    [1, 2],
    [3, 4],
    [5, 6],
    [7, 8],
  ].entries()) {
    const loaded = page ? paged.next() : paged.search()
    calls.pop()!.answer(rows(...ids))
    await loaded
  }
  /** Loads the list again until its later pages are under way. */
  async function again() {
    calls.length = 0
    const loaded = paged.renew()
    // Page 1 goes out alone. As it comes full, pages 2 to 4 follow together, since the eight rows
    // shown make 8 / 2 = 4 pages.
    calls[0]!.answer(rows(1, 2))
    await pause()
    expect(calls.map(({ asked }) => asked)).toEqual([1, 2, 3, 4].map((page) => [page, '一']))
    return loaded
  }

  const refused = again()
  await pause()
  calls[3]!.answer(rows(7, 8))
  calls[2]!.fail(new Refusal('查询失败'))
  await refused
  expect([shown(), paged.renewFault.value]).toEqual([[1, 2, 3, 4, 5, 6, 7, 8], '查询失败'])

  const moved = again()
  await pause()
  // Asks for nothing during the renewal, but is remembered: page 5 follows once the rows are in.
  await paged.next()
  // Answered in reverse, the pages are still joined in their order, and the second 2 is dropped by
  // its id.
  calls[3]!.answer(rows(6, 7))
  calls[2]!.answer(rows(4, 5))
  calls[1]!.answer(rows(2, 3))
  await moved
  expect(shown()).toEqual([1, 2, 3, 4, 5, 6, 7])
  expect(calls[4]!.asked).toEqual([5, '一'])
})

test('a row that has moved on to the next page is shown once, and a server that ignores pages ends the list', async () => {
  const names = ['甲', '乙', '丙']
  const moved = usePaged(async ({ page }) => names.slice(page * 2 - 2, page * 2), 2)
  await moved.first()
  // Page 2 now holds 乙 and 丙. Without a key, 乙 is recognised by its JSON text.
  names.unshift('新')
  await moved.next()
  expect([moved.rows.value, moved.ended.value]).toEqual([['甲', '乙', '丙'], false])

  const whole = usePaged(async () => ['甲', '乙', '丙'], 2)
  await whole.first()
  await whole.next()
  expect([whole.rows.value, whole.ended.value]).toEqual([['甲', '乙', '丙'], true])
})
