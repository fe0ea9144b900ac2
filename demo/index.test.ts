import { expect, test } from 'vitest'
import { everyFamily } from '../src/areas/trials'
import { elsewhere } from '../src/records/elsewhere'
import { dictionariesOf } from '../src/records/env'
import { platform } from './index'
import { dictionaries } from './server/dictionaries'

test('the platform starts with every area', async () => {
  const answer = await platform.request('/api/v1/SystemManage/GetConfigValuesByCodes?codes=menu')
  expect(await answer.json()).toMatchObject({ success: true })
})

test('it has every dictionary that a family names', () => {
  const named = everyFamily.flatMap(({ family }) => Object.values(dictionariesOf).flatMap((of) => of(family)))
  expect([...new Set(named)].filter((code) => !(code in dictionaries || code in elsewhere))).toEqual([])
})
