import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { useBall } from './useBall'

vi.useFakeTimers()

const roomOf = (width: number) => ref({ width, top: 48, bottom: 780 })
const ballIn = (width: number, diameter = 56) => effectScope().run(() => useBall(roomOf(width), ref(diameter)))!

let ball = ballIn(390)
beforeEach(() => (ball = ballIn(390)))

const seen = () => [ball.place.value.left, ball.place.value.top, ball.shift.value]

test.each([320, 390, 430])('starts beside the text at %i pixels', (width) => {
  ball = ballIn(width)
  expect(seen()).toEqual([width, 520, -70])
})

test('stays at its edge, and in sight, when the room changes', () => {
  const room = roomOf(390)
  ball = effectScope().run(() => useBall(room, ref(56)))!
  room.value.width = 320
  expect(ball.place.value.left).toBe(320)
  ball.release(300, 300)
  room.value.width = 844
  expect(ball.place.value.left).toBe(844)
})

test('docks at the nearer edge and slides away after a while', () => {
  ball.drag(100, 300)
  ball.release(166, 300)
  expect(seen()).toEqual([0, 272, 0])
  // Exactly in the middle it goes to the right.
  ball.release(167, 300)
  expect(seen()).toEqual([390, 272, -100])

  vi.advanceTimersByTime(1199)
  expect(ball.shift.value).toBe(-100)
  vi.advanceTimersByTime(1)
  expect([ball.shift.value, ball.sliding.value]).toEqual([-70, true])
})

test('a tap keeps it out for the whole time, a drag until it is let go', () => {
  ball.release(0, 300)
  vi.advanceTimersByTime(1000)
  ball.tap()
  vi.advanceTimersByTime(1000)
  expect(ball.shift.value).toBe(0)
  ball.drag(50, 300)
  vi.advanceTimersByTime(5000)
  expect(ball.sliding.value).toBe(false)
})

test('never lies on the title or on the action bar, also when the bar comes later', () => {
  const room = roomOf(390)
  const moved = effectScope().run(() => useBall(room, ref(56)))!
  moved.release(0, -40)
  expect(moved.place.value.top).toBe(48 + 84)
  moved.release(0, 2000)
  expect(moved.place.value.top).toBe(780 - 56)
  room.value = { ...room.value, bottom: 700 }
  expect(moved.place.value.top).toBe(700 - 56)
})
