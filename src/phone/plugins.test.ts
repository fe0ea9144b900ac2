/*
 * Runs the phone's code against plugins that are replaced by mocks. One shared mock never answers
 * and stands behind the network, push and scanner plugins, to prove that each caller gets on
 * without them. The file system's mock is given new answers by each download test, which then
 * check the names, refusals and clean-up that result.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { download } from './files-phone'
import { networkType } from './network'
import { pushId } from './push'
import { scan } from './scanner'

/**
 * The mock factories below are moved above the imports, so what they use must be hoisted too.
 */
const never = vi.hoisted(() => vi.fn(() => new Promise<never>(() => {})))
const filesystem = vi.hoisted(() => ({
  downloadFile: vi.fn(),
  stat: vi.fn(),
  readFile: vi.fn(),
  addListener: vi.fn(),
  readdir: vi.fn(async () => ({ files: [] as object[] })),
  deleteFile: vi.fn(),
}))

vi.mock('@capacitor/network', () => ({ Network: { getStatus: never } }))
vi.mock('@capacitor/push-notifications', () => ({ PushNotifications: { addListener: never } }))
vi.mock('@capacitor/barcode-scanner', () => ({
  CapacitorBarcodeScanner: { scanBarcode: never },
  CapacitorBarcodeScannerTypeHint: {},
}))
vi.mock('@capacitor/filesystem', () => ({ Filesystem: filesystem, Directory: {}, Encoding: {} }))
vi.mock('@capacitor/file-viewer', () => ({}))
vi.mock('@/settings', () => ({ settings: { pushService: 'any' } }))
vi.mock('./store', () => ({ store: { get: () => 'earlier' } }))
// Makes `onPhone` true, without which the network, push and scanner calls would take their browser
// branches and never reach the plugins.
vi.stubGlobal('Capacitor', { isNativePlatform: () => true })

beforeEach(() => {
  never.mockClear()
  vi.useFakeTimers()
})
afterEach(() => void vi.useRealTimers())

test.each<[string, () => unknown, unknown]>([
  ['network', networkType, 'unknown'],
  ['push service', pushId, 'earlier'],
])('the client goes on without a plugin for the %s that never answers', async (_, ask, otherwise) => {
  const answer = ask()
  // The plugin is imported dynamically. Without this wait the time limit could run out before the
  // plugin was even asked.
  await vi.waitFor(() => expect(never).toHaveBeenCalled())
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await answer).toBe(otherwise)
})

test('a scanner that never answered can be opened again', async () => {
  void scan()
  // The second call returns at once because a scan is running, so the plugin is asked once. After
  // 5000 ms the flag is cleared and the third call gets through.
  void scan()
  await vi.waitFor(() => expect(never).toHaveBeenCalledTimes(1))
  await vi.advanceTimersByTimeAsync(5000)
  void scan()
  await vi.waitFor(() => expect(never).toHaveBeenCalledTimes(2))
})

const address = 'http://server/file/1/token'

// The random part and ".pdf" take 17 of the 255 bytes, which leaves 238 for the title: 79
// characters of three bytes, 254 in all. In the second case the name has no extension, so the
// whole title counts as the type and fills the name after the digits. In the third, 23 groups of
// ten bytes and two more characters make 236, and the emoji that no longer fits must vanish whole.
test.each([
  ['施工方案'.repeat(25) + '.pdf', 'pdf', /^施工.*[施工方案]_[\da-f]{12}\.pdf$/],
  ['施工方案'.repeat(25), '施工方案'.repeat(25), /^_[\da-f]{12}\.施工.*[施工方案]$/],
  ['图纸😀'.repeat(25) + '.pdf', 'pdf', /^(图纸😀)+图?纸?_[\da-f]{12}\.pdf$/u],
])('%s gets a name that the phone can store', async (name, type, kept) => {
  filesystem.addListener.mockResolvedValue({ remove() {} })
  filesystem.downloadFile.mockImplementation(async ({ path }) => ({ path: `/cache/${path}` }))
  filesystem.stat.mockResolvedValue({ size: 5000 })
  const file = await download(address, name, type, () => {})
  expect(file!.name).toMatch(kept)
  // The lower bound shows that no more is cut off than necessary: at most one character's bytes
  // stay unused.
  expect(Buffer.byteLength(file!.name)).toBeGreaterThan(250)
  expect(Buffer.byteLength(file!.name)).toBeLessThanOrEqual(255)
})

test('a download tells a refusal from a broken network, and where the file lies can’t be guessed', async () => {
  const heard = vi.fn()
  const fetchPlan = () => download(address, 'plan.pdf', 'pdf', heard)
  const remove = vi.fn()
  // Reports progress once for each listener, so two downloads must call `heard` twice.
  filesystem.addListener.mockImplementation(async (_: string, progress: () => void) => {
    progress()
    return { remove }
  })
  filesystem.downloadFile.mockImplementation(async ({ path }) => ({ path: `/cache/${path}` }))
  // Sizes from 4000 bytes up are not checked for a refusal, so the content isn't read here.
  filesystem.stat.mockResolvedValue({ size: 5000 })
  const [one, other] = [await fetchPlan(), await fetchPlan()]
  expect(one!.name).toMatch(/^plan_[\da-f]{12}\.pdf$/)
  expect(one!.name).not.toBe(other!.name)
  expect(heard).toHaveBeenCalledTimes(2)

  filesystem.stat.mockResolvedValue({ size: 40 })
  filesystem.readFile.mockResolvedValue({ data: '{"success":false,"message":"访问令牌错误"}' })
  expect(await fetchPlan()).toBeUndefined()
  // A message that contains the web address counts as a refusal and gives undefined. The next one
  // names only a host and port, without "http:", and must be thrown on.
  filesystem.downloadFile.mockRejectedValue(new Error(`Error downloading file: ${address}`))
  expect(await fetchPlan()).toBeUndefined()
  filesystem.downloadFile.mockRejectedValue(new Error('Error downloading file: Failed to connect to /10.0.0.1:8085'))
  await expect(fetchPlan()).rejects.toThrow('Failed to connect')
  // Two downloads succeeded, two were refused and one failed; the listener must be removed after
  // each of them.
  expect(remove).toHaveBeenCalledTimes(5)
})

test('a download clears the cache of those that are older than a day', async () => {
  const hours = (count: number) => Date.now() - count * 3_600_000
  const files = [
    { name: 'plan_0123456789ab.pdf', mtime: hours(25) },
    { name: 'plan_0123456789ac.pdf', mtime: hours(23) },
    { name: 'WebView', mtime: hours(99) },
  ]
  filesystem.readdir.mockResolvedValueOnce({ files })
  filesystem.downloadFile.mockResolvedValue({ path: '/cache/plan.pdf' })
  filesystem.stat.mockResolvedValue({ size: 5000 })
  await download(address, 'plan.pdf', 'pdf', () => {})
  // The download doesn't wait for the clean-up, which may still be running when it returns.
  await vi.waitFor(() => expect(filesystem.deleteFile).toHaveBeenCalled())
  expect(filesystem.deleteFile.mock.calls).toEqual([[expect.objectContaining({ path: 'plan_0123456789ab.pdf' })]])
})
