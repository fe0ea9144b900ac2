import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { notice } from '@/ui/feedback'
import { here } from './account'
import { Cancelled, NoAnswer, NotSent, Refusal } from './errors'
import { post, request, requestMap } from './request'
import { logInAgain, sessionNow } from './renewal'
import { logIn, logOut } from './session'

/**
 * Hoisted, because vitest moves the `vi.mock` calls above the imports, and their factories need
 * these values by then.
 */
const kept = vi.hoisted(() => new Map<string, unknown>())
const relaunch = vi.hoisted(() => vi.fn(async () => {}))
vi.mock('@/phone/store', () => ({
  store: {
    get: (key: string) => kept.get(key) ?? '',
    set: (key: string, value: unknown) => void kept.set(key, value),
    remove: (key: string) => void kept.delete(key),
  },
}))
vi.mock('@/phone/vault', () => ({ seal: async (text: string) => text, unseal: async (text: string) => text }))
vi.mock('@/phone/network', () => ({ networkType: async () => 'wifi' }))
const top = vi.hoisted(() => ({ value: undefined as { path: string } | undefined }))
vi.mock('@/navigation/stack', () => ({ nav: { relaunch }, top }))
// With the text left as it is, `platform` can compare the password it receives with the plain one.
vi.mock('./sm2', () => ({ encrypt: (text: string) => text }))

/** A platform with one valid token. */
let valid: string
/**
 * The password that the platform accepts. Changing it makes the stored one, "right", fail.
 */
let password: string
let calls: string[]

/**
 * Answers by the last part of the address and notes each call with its token. `silence` never
 * answers, `slow` takes five seconds, and a login makes "new" the valid token. Other calls with a
 * wrong token get the message that `isTokenError` looks for.
 */
async function platform(address: string, { headers, body }: { headers: Record<string, string>; body?: string }) {
  const call = address.split('/').at(-1)!
  calls.push(`${call} ${headers.token}`)
  const answer = (data: object) => new Response(JSON.stringify(data))
  if (call === 'silence') return new Promise<Response>(() => {})
  if (call === 'slow') await new Promise((resolve) => setTimeout(resolve, 5000))
  if (call === 'loginNotCode') {
    if (JSON.parse(body!).uPassword !== password) return answer({ success: false, message: '账号或密码错误' })
    return answer({ success: true, data: { token: (valid = 'new'), user: { id: '1', name: '陈' }, roles: [] } })
  }
  return answer(headers.token === valid ? { success: true, data: call } : { success: false, message: '访问令牌错误' })
}

beforeEach(() => {
  kept.clear()
  here.login = undefined
  for (const [key, value] of Object.entries({
    url: 'http://platform',
    token: 'old',
    uname: 'demo',
    upwd: 'right',
    upwdUrl: 'http://platform',
    loginstatus: true,
  }))
    kept.set(key, value)
  ;[valid, password, calls] = ['other', 'right', []]
  relaunch.mockClear()
  vi.stubGlobal('fetch', platform)
  vi.useFakeTimers()
})
afterEach(() => void vi.useRealTimers())

const save = post('/save')
const read = post('/read')

test('calls that find the session expired share one renewal, and each is repeated once', async () => {
  const answers = await Promise.all([save(), read()])
  expect(answers).toEqual(['save', 'read'])
  // The login shows no token, because the expired one is removed from the store before it is sent.
  expect(calls).toEqual(['save old', 'read old', 'loginNotCode ', 'save new', 'read new'])
  expect(relaunch).not.toHaveBeenCalled()
})

test('a refused renewal leads to the login once, and a late error for the old token changes nothing', async () => {
  password = 'changed elsewhere'
  const all = Promise.allSettled([save(), read(), post('/slow')()])
  // Half a second falls within the second that the message stays before the login screen opens.
  await vi.advanceTimersByTimeAsync(500)
  expect(notice.value).toMatchObject({ text: '请重新登录', mask: true })
  // The slow call is refused after 5 seconds. The old token is gone from the store by then, which
  // counts as renewed, so the call is repeated without a second login. It is refused again after
  // 10 seconds, and that gives the `Refusal`.
  await vi.advanceTimersByTimeAsync(10_000)
  expect((await all).map((each) => 'reason' in each && each.reason)).toEqual([
    expect.any(Cancelled),
    expect.any(Cancelled),
    new Refusal('请重新登录'),
  ])
  expect(relaunch.mock.calls).toEqual([['pages/Login/index']])
  expect(calls.filter((call) => call.startsWith('login'))).toHaveLength(1)
})

test.each(['<html>502 Bad Gateway</html>', '{"message":"upstream"}', ''])(
  'a renewal that a gateway answers with %j closes nothing, and the next call renews',
  async (page) => {
    vi.stubGlobal('fetch', (...call: Parameters<typeof platform>) =>
      call[0].endsWith('loginNotCode') ? new Response(page, { status: 502 }) : platform(...call),
    )
    // The slow call is refused after the first renewal has failed. As the old token was put back,
    // it tries a login of its own instead of taking the session for renewed.
    const all = Promise.allSettled([save(), post('/slow')()])
    await vi.advanceTimersByTimeAsync(6500)
    expect((await all).map((each) => 'reason' in each && each.reason)).toEqual(
      Array(2).fill(new NotSent('服务器暂时无法访问，请稍后重试')),
    )
    expect(relaunch).not.toHaveBeenCalled()
    // With the gateway's fault over, the same stored account and token are enough for a renewal.
    vi.stubGlobal('fetch', platform)
    expect(await save()).toBe('save')
  },
)

test('a login that is answered after a logout changes nothing, and neither do calls that were made before it', async () => {
  vi.stubGlobal('fetch', (...call: Parameters<typeof platform>) => {
    if (call[0].endsWith('loginNotCode')) {
      // The logout happens while the login is under way, and another user's token is stored before
      // the answer arrives.
      logOut()
      top.value = { path: 'pages/Login/index' }
      kept.set('token', 'of somebody else')
    }
    return platform(...call)
  })
  await expect(save()).rejects.toThrow(Cancelled)
  expect([kept.get('loginstatus'), kept.get('token')]).toEqual([false, 'of somebody else'])
  await expect(read()).rejects.toThrow(Cancelled)
  // Longer than the second that `goToLogin` waits, so a relaunch would have happened by now.
  await vi.advanceTimersByTimeAsync(2000)
  expect(relaunch).not.toHaveBeenCalled()
  // `beforeEach` doesn't reset this, and a later test would otherwise start on the login screen.
  top.value = undefined
})

test('a server that is bound meanwhile gets neither the password nor a call that the former one has refused', async () => {
  const bindAnother = () => {
    logOut()
    kept.set('url', 'http://stranger')
    kept.set('token', 'of a stranger')
  }
  const login = logIn('demo', 'right')
  // Runs before the login has sent anything. The calls compared at the end contain no login, so
  // the password reached neither server.
  bindAnother()
  await expect(login).rejects.toThrow(Cancelled)

  for (const [key, value] of Object.entries({ url: 'http://platform', token: 'old' })) kept.set(key, value)
  vi.stubGlobal('fetch', (...call: Parameters<typeof platform>) => {
    // The other server is bound while `read` is under way. Its refusal then belongs to a former
    // account, so there is neither a login nor a repetition.
    bindAnother()
    return platform(...call)
  })
  await expect(read()).rejects.toThrow(Cancelled)
  expect(calls).toEqual(['read old'])
})

test('a token that is only suspected stays, and so does the user, if the account is refused', async () => {
  password = 'changed elsewhere'
  // Called directly, `logInAgain` only reports the refusal and puts the token back. Leaving for
  // the login screen is up to `renewSession`.
  expect(await logInAgain(sessionNow())).toBe(false)
  expect([kept.get('token'), relaunch.mock.calls.length]).toEqual(['old', 0])
})

test('a login that is accepted without a session is said to have failed, and changes nothing', async () => {
  vi.stubGlobal('fetch', async () => new Response('{"success":true,"data":null}'))
  await expect(logIn('demo', 'right')).rejects.toStrictEqual(new NoAnswer('登录失败，请稍后重试'))
  expect(kept.get('token')).toBe('old')
})

test.each([
  ['refuses the connection', 0, '/save', () => Promise.reject(new TypeError())],
  ['never answers', 60_000, '/silence', platform],
])('a server that %s ends the call without an answer', async (_, wait, url, answer) => {
  vi.stubGlobal('fetch', answer)
  // The expectation is attached before the clock moves, so the rejection finds a handler when it
  // comes.
  const call = expect(request({ url, method: 'POST' })).rejects.toEqual(new NoAnswer('无法连接服务器，请稍后重试'))
  await vi.advanceTimersByTimeAsync(wait)
  await call
  expect([kept.get('token'), relaunch.mock.calls.length]).toEqual(['old', 0])
})

const unreachable = new NoAnswer('服务器暂时无法访问，请稍后重试')

// Success may be told by `success`, by `statusCode` or by a bare list, but `success: false`
// outweighs a `statusCode` of 200. A refusal without a message gets a general one. A 502 counts as
// no answer even if its body is JSON, and so does a page or an empty body with status 200.
test.each([
  [200, '{"success":1,"data":null}', null],
  [200, '{"statusCode":200,"data":[1]}', [1]],
  [200, '{"statusCode":200,"data":null}', null],
  [200, '[1]', [1]],
  [200, '{"success":false,"statusCode":200,"data":[1],"message":"不行"}', new Refusal('不行')],
  [500, '{"success":false}', new Refusal('请求失败')],
  [200, '{"statusCode":500,"data":[],"message":"不行"}', new Refusal('不行')],
  [502, '{"statusCode":502,"message":"upstream"}', unreachable],
  [200, '<html>请先登录无线网络</html>', unreachable],
  [200, '', unreachable],
])('status %i with %j gives its data, or fails in its own way', async (status, body, outcome) => {
  vi.stubGlobal('fetch', async () => new Response(body, { status }))
  // The error is caught and returned as a value, so that one comparison serves both data and
  // failures.
  expect(await read().catch((error) => error)).toStrictEqual(outcome)
})

test('a record travels as query or as JSON text', async () => {
  const sent: [string, string | undefined][] = []
  vi.stubGlobal('fetch', async (address: string, { body }: { body?: string }) => {
    sent.push([address, body])
    return new Response('plain')
  })
  // An undefined member is left out of the query, and a body that isn't JSON comes back as plain
  // text.
  const records = [
    { url: '/a', method: 'GET', data: { uid: 5, router: 'Task', none: undefined } },
    { url: '/a?request=1', method: 'GET' },
    { url: '/a', method: 'POST', data: ['r1'] },
  ] as const
  for (const record of records) expect((await request(record)).data).toBe('plain')
  expect(sent).toEqual([
    ['http://platform/a?uid=5&router=Task', undefined],
    ['http://platform/a?request=1', undefined],
    ['http://platform/a', '["r1"]'],
  ])

  // The port appears twice to show that only the first one is replaced, and that the path keeps
  // its own.
  kept.set('url', 'http://platform:8085/x:8085')
  await requestMap({ url: '/MapApi/v1/getLocation', method: 'GET' })
  expect(sent.at(-1)![0]).toBe('http://platform:7250/x:8085/MapApi/v1/getLocation')
})
