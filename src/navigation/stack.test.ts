/*
 * Drives the screen stack through `nav` and through the methods of single screens, with the real
 * route table but without views. The stack is module state that all tests share, so each test
 * starts from a relaunch to the home tab. Tests keep hold of `Screen` objects, because much of the
 * behaviour depends on calling one after it has been covered or closed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Cancelled } from '@/ui/cancelled'
import { unpack } from './address'
import { nav, screens, top } from './stack'

// With no view found, a screen's content becomes 'missing', but it still opens, which is enough
// for paths and queries.
vi.mock('./registry', () => ({ findView: async () => undefined }))
/**
 * Vitest moves `vi.mock` above the imports, so the function its factory uses has to be hoisted as
 * well.
 */
const leaveApp = vi.hoisted(() => vi.fn())
vi.mock('@/phone/app', () => ({ leaveApp }))

const list = 'pageF/Design/DesignConcept/index'
const stack = () => screens.value.map(({ path }) => path.split('/').slice(-2).join('/'))

// Home is a tab, so it lies outside the pile: the pile is empty here and the last screen can't be
// closed.
beforeEach(() => nav.relaunch('pages/Home/index'))

test('screens open by a path seen from their own, several times, each with its query', async () => {
  const record = { name: '甲 & 乙 100% +', parts: ['"'] }
  await top.value!.open('/' + list, { name: '方案设计' })
  // `top` is read anew for each step, since a screen that is no longer on top opens nothing.
  await top.value!.open('./update', { pars: record, none: undefined })
  await top.value!.open('../../../pageF/Design/DesignConcept/update')
  expect(stack()).toEqual(['Home/index', 'DesignConcept/index', 'DesignConcept/update', 'DesignConcept/update'])
  expect(screens.value.map(({ query }) => query)).toEqual([
    {},
    { name: '方案设计' },
    { pars: JSON.stringify(record) },
    {},
  ])
  expect(unpack(screens.value[2]!.query.pars)).toEqual(record)
})

test('going back closes as many screens as asked for, but never the last', async () => {
  for (const path of [list, './a', './b', './c']) await top.value!.open(path)
  // In the pile, `./b` has index 2, so `back(2)` cuts from 2 - 2 + 1 = 1. That takes `./a` and
  // `./b`, and also `./c` above them.
  screens.value[3]!.back(2)
  expect(stack()).toEqual(['Home/index', 'DesignConcept/index'])
  top.value!.back(9)
  await nav.back()
  expect([stack(), leaveApp.mock.calls.length]).toEqual([['Home/index'], 1])
})

test('a closed screen opens, replaces and delays nothing', async () => {
  vi.useFakeTimers()
  await top.value!.open(list)
  const closed = top.value!
  const task = vi.fn()
  // The task set before closing is dropped when its timer fires, because `closed` is checked only
  // then.
  closed.later(1000, task)
  // This opening starts while the screen is still on top and finds it gone once the new screen is
  // made, so nothing is pushed.
  const late = closed.open('./update')
  closed.back()
  closed.later(1000, task)
  await Promise.all([late, closed.replace('./update'), closed.returnTo('./index')])
  await vi.advanceTimersByTimeAsync(2000)
  vi.useRealTimers()
  expect([stack(), task.mock.calls.length]).toEqual([['Home/index'], 0])
})

test('a press that had to wait opens nothing above a screen that was opened meanwhile', async () => {
  await top.value!.open(list)
  const details = top.value!
  await details.open('./history')
  // The answer is undefined at once; without a screen opened there is no closing to wait for.
  expect(await details.ask('./approval')).toBeUndefined()
  expect(stack()).toEqual(['Home/index', 'DesignConcept/index', 'DesignConcept/history'])
})

test('a second tap opens nothing more', async () => {
  const { open } = top.value!
  // Both calls start before either screen exists. The second finds the same path and query among
  // those being opened and gives up.
  await Promise.all([open(list, { name: '甲' }), open(list, { name: '甲' })])
  expect(stack()).toEqual(['Home/index', 'DesignConcept/index'])
})

test('a screen gives its answer when it closes, and leads back to a list made anew', async () => {
  await top.value!.open(list, { name: '甲' })
  const former = top.value
  await top.value!.open('./update')
  // Not awaited, because the promise settles only when the opened screen closes. Awaiting it here
  // would hang.
  const chosen = top.value!.ask('./user')
  await expect.poll(() => top.value!.path).toMatch('user')
  // `answer` only stores the value; the `back` after it closes the screen and so delivers it.
  top.value!.answer('李')
  top.value!.back()
  expect(await chosen).toBe('李')

  // The new list takes over the query of the old one and replaces both it and the form, hence a
  // different object.
  await top.value!.returnTo('./index')
  expect([stack(), top.value!.query, top.value === former]).toEqual([
    ['Home/index', 'DesignConcept/index'],
    { name: '甲' },
    false,
  ])
})

test('a tab closes what lies on it, and keeps its own state', async () => {
  const home = top.value
  await top.value!.open(list)
  await nav.switchTab('pages/Mine/index')
  expect(stack()).toEqual(['Home/index', 'Mine/index'])
  await nav.switchTab('pages/Home/index')
  expect(top.value).toBe(home)
})

test('back is held while something is being sent, and nothing is sent for a screen that was left', async () => {
  await top.value!.open(list)
  const below = top.value!
  await top.value!.open('./update')
  const form = top.value!
  const held = vi.fn()
  form.on('held', held)
  let answer = () => {}
  // `write` calls `send` before its first wait, so `answer` is already set and the write counted
  // when back is pressed.
  const sent = form.write(() => new Promise<void>((resolve) => (answer = resolve)))
  await nav.back()
  expect([top.value === form, held.mock.calls.length, below.outdated, form.outdated]).toEqual([true, 1, 1, 0])

  answer()
  await sent
  // Closing the form ends the pause early; otherwise the test would wait a full minute.
  const pause = form.pause(60_000)
  await nav.back()
  await pause
  expect(top.value).toBe(below)
  const send = vi.fn()
  await expect(form.write(send)).rejects.toThrow(Cancelled)
  expect(send).not.toHaveBeenCalled()
})

test('a screen that closes leaves alone what a notification has opened above it, and the other way round', async () => {
  for (const path of [list, './update', './submit']) await top.value!.open(path)
  const [, , form, submission] = screens.value
  await nav.open('pageJ/Task/index')
  const tasks = top.value!
  await tasks.open(list)
  // Only the branch that begins at the task screen is searched. The list at the bottom of the pile
  // is outside it, so this list replaces itself.
  await top.value!.returnTo('./index')
  expect(stack().slice(2)).toEqual([
    'DesignConcept/update',
    'DesignConcept/submit',
    'Task/index',
    'DesignConcept/index',
  ])
  // The branch of the submission ends before the task screen, which `nav.open` marked as apart, so
  // only the submission closes.
  submission!.back()
  await form!.returnTo('./index')
  expect(stack()).toEqual(['Home/index', 'DesignConcept/index', 'Task/index', 'DesignConcept/index'])
  top.value!.back()
  expect(top.value).toBe(tasks)
})
