import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { FileRecord } from './files'

const done = vi.hoisted(() => [] as string[])
const failing = vi.hoisted(() => new Set<string>())
const system = vi.hoisted(() => ({ name: 'android' }))
const stored = vi.hoisted(() => ({ token: 'T$&', url: 'http://bound:8085' }) as Record<string, string>)
const screen = vi.hoisted(() => ({ close: () => {} }))
const logInAgain = vi.hoisted(() => vi.fn())
/** What the server answers to a download in place of the file. */
const answer = vi.hoisted(() => ({ download: undefined as ((address: string) => Promise<unknown>) | undefined }))

vi.mock('@/phone/files', () => {
  const step = (name: string) => async (first: string | { type: string }) => {
    if (failing.has(name)) throw new Error(name)
    done.push(name)
    if (name === 'download' && answer.download) return answer.download(first as string)
    if (name.startsWith('saveTo')) return { saveToAlbum: '相册', saveToSharedFolder: '文件夹' }[name]
    return { name: 'kept', type: 'pdf', path: first }
  }
  const names = ['download', 'openDocument', 'saveToAlbum', 'saveToApp', 'saveToSharedFolder']
  return {
    previewImage: step('previewImage'),
    files: async () => Object.fromEntries(names.map((name) => [name, step(name)])),
  }
})
vi.mock('@/phone/app', () => ({ systemName: () => system.name }))
vi.mock('@/phone/store', () => ({ store: { get: (key: string) => stored[key] } }))
vi.mock('@/navigation/stack', () => ({
  top: { value: { on: (_: string, closed: () => void) => (screen.close = closed) } },
}))
vi.mock('./renewal', () => ({ logInAgain, sessionNow: () => stored.token }))
vi.mock('@/settings', async (original) => {
  const actual = await original<typeof import('@/settings')>()
  return { ...actual, settings: { ...actual.settings, internalFileService: 'http://10.0.0.1:9000' } }
})
vi.mock('@/ui/feedback', () => {
  const say = (kind: string) => (text: string) => void done.push(`${kind} ${text}`)
  const whileLoading = (_: string, task: () => Promise<unknown>) => task()
  return { whileLoading, toast: Object.assign(say('plain'), { fail: say('fail'), success: say('success') }) }
})

const file = (name: string): FileRecord => ({ id: '1', name, url: 'http://10.0.0.1:9000/file/1' })

beforeEach(() => {
  done.length = 0
  failing.clear()
  system.name = 'android'
  stored.token = 'T$&'
  answer.download = undefined
})
afterEach(() => void vi.useRealTimers())

test('the address leads through the bound server and ends with the token', async () => {
  const { fileAddress } = await import('./files')
  expect(fileAddress(file('a.pdf'))).toBe('http://bound:8085/file/1/T$&')
  expect(fileAddress({ ...file('a.pdf'), url: 'http://files/1' })).toBe('http://files/1/T$&')
})

test.each([
  ['plan.PNG', '', ['download', 'previewImage']],
  ['plan.pdf', '', ['download', 'openDocument']],
  ['plan', 'openDocument', ['download', 'fail 暂不支持此类型']],
  ['plan.pdf', 'download', ['fail 文件下载失败']],
])('showing %s while %s fails', async (name, fault, steps) => {
  failing.add(fault)
  await (await import('./files')).showFiles(file(name))
  expect(done).toEqual(steps)
})

test.each([
  ['android', 'a.jpg', '', ['download', 'saveToAlbum', 'success 下载成功，在相册']],
  ['android', 'a.jpg', 'saveToAlbum', ['download', 'plain 保存失败']],
  ['android', 'a.pdf', '', ['download', 'saveToApp', 'saveToSharedFolder', 'success 保存成功，在文件夹']],
  ['android', 'a.pdf', 'saveToSharedFolder', ['download', 'saveToApp', 'plain 保存失败']],
  ['android', 'a.pdf', 'download', ['fail 下载失败']],
  ['ios', 'a.pdf', 'openDocument', ['download', 'saveToApp', 'success 下载成功', 'fail 暂不支持此类型']],
  ['web', 'a.pdf', '', ['download', 'saveToApp', 'success 下载成功']],
])('on %s saving %s while %s fails reports success only at the end', async (name, picture, fault, steps) => {
  system.name = name
  failing.add(fault)
  await (await import('./files')).downloadFifle(file(picture))
  expect(done).toEqual(steps)
})

test.each([
  ['is renewed', true, 'new', ['download', 'download', 'openDocument']],
  ['is sound, but the file missing', true, 'none', ['download', 'download', 'fail 文件下载失败']],
  ['can’t be renewed', false, 'new', ['download', 'fail 文件下载失败']],
])('a refused file is asked for once more if the session %s', async (_, renewed, valid, steps) => {
  answer.download = async (address) => (address.endsWith(`/${valid}`) ? { path: 'plan' } : undefined)
  logInAgain.mockImplementation(async () => {
    stored.token = 'new'
    return renewed
  })
  await (await import('./files')).showFiles(file('plan.pdf'))
  expect(done).toEqual(steps)
  expect(logInAgain).toHaveBeenLastCalledWith('T$&')
})

test.each([
  ['showFiles', 'closes', []],
  ['showFiles', 'waits for a minute', ['fail 文件下载失败']],
  ['downloadFifle', 'waits for a minute', ['fail 下载失败']],
] as const)('%s without an answer ends when its screen %s', async (operation, end, said) => {
  vi.useFakeTimers()
  answer.download = () => new Promise(() => {})
  const work = (await import('./files'))[operation](file('plan.pdf'))
  await vi.advanceTimersByTimeAsync(0)
  if (end === 'closes') screen.close()
  else await vi.advanceTimersByTimeAsync(60_000)
  await work
  expect(done).toEqual(['download', ...said])
})

test('a download goes on when its screen is left, and then says which file lies where', async () => {
  answer.download = async () => {
    screen.close()
    return { path: 'plan' }
  }
  await (await import('./files')).downloadFifle(file('plan.pdf'))
  expect(done).toEqual([
    'download',
    'plain 下载仍在继续，完成后会提示',
    'saveToApp',
    'saveToSharedFolder',
    'success plan.pdf\n保存成功，在文件夹',
  ])
})

test('a file that arrives after its screen has closed is not opened', async () => {
  answer.download = async () => {
    screen.close()
    return { path: 'plan' }
  }
  await (await import('./files')).showFiles(file('plan.pdf'))
  expect(done).toEqual(['download'])
})
