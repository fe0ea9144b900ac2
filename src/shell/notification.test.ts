import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nav, screens, top, type Screen } from '@/navigation/stack'
import { beginTask, openApproval, takeUp, taskOf, type TaskCenterToken } from '@/workflow/handover'
import { readingOf } from '@/workflow/reading'
import { followNotification } from './notification'

vi.mock('@/navigation/registry', () => ({ findView: async () => undefined }))
const closePopup = vi.hoisted(() => vi.fn(() => false))
vi.mock('@/phone/back', () => ({ closePopup }))
vi.mock('@/phone/store', () => ({ store: { get: () => '' } }))

const stack = () => screens.value.map(({ path }) => path.split('/').slice(-2).join('/'))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

async function follow(time = 1000) {
  const followed = followNotification()
  await vi.advanceTimersByTimeAsync(time)
  return followed
}

test.each([
  ['pages/Home/index', ['Home/index', 'Login/index']],
  ['pages/Login/index', ['Login/index']],
  ['pages/Mine/changePassword', ['Mine/changePassword']],
])('a notification tapped on %s leads to %j', async (path, screens) => {
  await nav.relaunch(path)
  await follow()
  expect(stack()).toEqual(screens)
})

test('over a form the to-do list opens, once and not before the form has been sent and popups are closed', async () => {
  await nav.relaunch('pages/Home/index')
  await top.value!.open('pageF/Design/DesignConcept/update')
  const form = top.value!
  let answer = () => {}
  const sent = form.write(() => new Promise<void>((resolve) => (answer = resolve)))
  const followed = follow(5000)
  await vi.advanceTimersByTimeAsync(5000)
  expect(top.value).toBe(form)
  answer()
  await sent
  closePopup.mockReturnValueOnce(true)
  await vi.advanceTimersByTimeAsync(1000)
  await followed
  expect(stack()).toEqual(['Home/index', 'DesignConcept/update', 'Task/index'])

  const shown = vi.fn()
  top.value!.on('show', shown)
  await follow()
  expect([stack().length, shown.mock.calls.length]).toEqual([3, 1])
})

test('a decision goes on after another task was looked at above it', async () => {
  await nav.relaunch('pages/Home/index')
  await top.value!.open('pageJ/Task/index')
  const task = { id: 'T1', name: '', recordId: 'E1' }
  const open = takeUp({ ...task, reading: readingOf({ load: async () => ({}) }, {}) })
  await openApproval(top.value as Screen, open, { condition: '{}', filseId: 'E1', taskid: 'T1' } as TaskCenterToken)
  await follow()
  beginTask({ ...task, id: 'T2' })
  expect(() => taskOf('T1')).toThrow()
  top.value!.back()
  expect(taskOf('T1')).toBe(open)
})
