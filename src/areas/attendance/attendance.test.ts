import { expect, test } from 'vitest'
import { checkInAddress, lngLatOf, wishOf } from './checkInPage'
import { clockedDays, dutyHours, dutyPunches } from './duty'

test('a position inside China is moved to GCJ-02, longitude first', () => {
  const [longitude, latitude] = lngLatOf({ longitude: 116.404, latitude: 39.915 }).split(',').map(Number)
  expect(longitude).toBeCloseTo(116.41024, 4)
  expect(latitude).toBeCloseTo(39.9164, 4)
})

test('the page’s query stands unencoded, and no value can add a member to it', () => {
  const visitor = { account: 'li@site', cipher: '04ab', lngLat: '118.6,32.1', alias: 'a&_o=b' }
  expect(checkInAddress('https://host', visitor)).toBe(
    'https://host/Attendance/Index?_o=li@site&_d=04ab&_c=118.6,32.1&_a=a%26_o=b',
  )
})

test.each([
  [[{ token: 'new' }, { token: 'later' }], { token: 'new' }],
  [
    [{ open: '/pageC/Attendance/Statistics?token=new&todo=true' }],
    { screen: { path: 'pageC/Attendance/Statistics', query: { token: 'new' } } },
  ],
  [[{ open: 'pageJ/Task/todo' }], {}],
  [[{ open: 'pageC/Attendance/Statistics/../../../pageJ/Task/todo' }], {}],
  [[{ token: '' }], {}],
  [[{ token: {} }], {}],
  [[null], {}],
  ['token', {}],
])('the page’s message %j asks for %j', (message, wish) => expect(wishOf(message)).toEqual(wish))

test('Sunday is the seventh working day; a day that the group leaves out has the usual hours', () => {
  const week = [{ awWeek: '07', awStartAm: '10:00', awEndPm: '16:00' }]
  expect(dutyHours(week, new Date(2026, 2, 1))).toEqual(['10:00', '16:00'])
  expect(dutyHours(week, new Date(2026, 2, 2))).toEqual(['09:00', '18:00'])
})

test('the two earliest punches are the duty, and only a day with a result is marked', () => {
  const punches = ['18:10', '08:55', '12:01'].map((time) => ({
    aTime: `2026-03-02 ${time}:00`,
    aType: '',
    aRemark: time,
  }))
  expect(dutyPunches(punches).map(({ aRemark }) => aRemark)).toEqual(['08:55', '12:01'])
  expect(
    clockedDays([
      { days: '2026-03-01', results: null },
      { days: '2026-03-02', results: 0 },
    ]),
  ).toEqual(['2026-03-02'])
})
