import { expect, test } from 'vitest'
import { settings } from '@/settings'
import { authorisationPage } from './authorisation'
import { faultOf } from './password'
import { isOlder } from './version'

test.each([
  ['Demo@2026', '新密码不能与旧密码相同!'],
  ['Demo@abc', '新密码需包含数字!'],
  ['DEMO@1', '新密码需包含小写字母!'],
  ['demo@1', '新密码需包含大写字母!'],
  ['Demo1234', '新密码需包含特殊字符!'],
  ['aB1 ', ''],
  ['aB1密', ''],
])('a new password %j: %j', (fresh, fault) => expect(faultOf(fresh, 'Demo@2026')).toBe(fault))

test.each([
  ['4.0.9', '4.0.10', true],
  ['4.0.10', '4.0.9', false],
  ['4.0', '4.0.0', false],
  ['4.0', '4.0.1', true],
  ['4.0.0', '', false],
])('version %s is older than %s: %s', (version, than, older) => expect(isOlder(version, than)).toBe(older))

test('an official account learns whose it is, and from nobody without a web host', () => {
  expect(authorisationPage('wx1', '42', 'a-b')).toBe('')
  settings.webHost = 'https://web.example'
  const page = new URL(authorisationPage('wx1', '42', 'a-b'))
  expect(page.hash).toBe('#wechat_redirect')
  expect([...page.searchParams]).toEqual([
    ['appid', 'wx1'],
    ['redirect_uri', 'https://web.example/Offiaccount/Index'],
    ['response_type', 'code'],
    ['scope', 'snsapi_userinfo'],
    ['state', '42|a-b'],
  ])
})
