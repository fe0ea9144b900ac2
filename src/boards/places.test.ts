import { expect, test } from 'vitest'
import { markersOf, viewOf } from './places'

test('a project stands on the map where both coordinates are known and possible', () => {
  const at = (pLongitude: unknown, pLatitude: unknown = 32) =>
    markersOf([{ pName: '甲', pLongitude, pLatitude }]).length
  expect([at('118.6', '32.05'), at(-180), at(180), at(0)]).toEqual([1, 1, 1, 1])
  expect([at(181), at(null), at(''), at('东经'), at(118, null), at(118, '北纬')]).toEqual([0, 0, 0, 0, 0, 0])
})

test.each([
  [[], [118.62802, 32.05881, 12]],
  [
    ['110,30,9', '120.5, 31.25, 10'],
    [120.5, 31.25, 10],
  ],
  [['120.5,31.25'], [120.5, 31.25, 12]],
  [['0,,x'], [0, 32.05881, 12]],
])('the setting %j shows the map at %j', (settings, [longitude, latitude, scale]) => {
  expect(viewOf(settings)).toEqual({ longitude, latitude, scale })
})
