/*
 * Runs `upload` against fakes of the two Capacitor plugins and of the web view's XMLHttpRequest.
 * `Call.allowed` decides the route: when false, the call fails at once and the form goes over
 * `disk`, from which `uploadFile` parses it back, so the tests see what a server would get.
 * `beforeEach` restores the working fakes, and a test then replaces the single step that it wants
 * to fail or hang.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { upload } from './upload'

/**
 * `vi.mock` is moved above the imports, so what its factories read must be hoisted too.
 */
const disk = vi.hoisted(() => new Map<string, Buffer<ArrayBuffer>>())
const appendFile = vi.hoisted(() => vi.fn())
const uploadFile = vi.hoisted(() => vi.fn())
const requestPermissions = vi.hoisted(() => vi.fn())
const listeners = vi.hoisted(() => new Set<(event: object) => void>())

vi.mock('@capacitor/filesystem', () => ({
  Directory: {},
  Filesystem: {
    // Names come without the folder, since `removeLeftovers` compares them with bare names and
    // adds the folder itself.
    readdir: async () => ({ files: [...disk.keys()].map((path) => ({ name: path.replace('uploads/', '') })) }),
    writeFile: async ({ path }: { path: string }) => {
      // Ignores the data, because the code writes only empty files this way; the content comes
      // through `appendFile`.
      disk.set(path, Buffer.alloc(0))
      return { uri: path }
    },
    appendFile,
    requestPermissions,
    deleteFile: async ({ path }: { path: string }) => disk.delete(path),
  },
}))
vi.mock('@capacitor/file-transfer', () => ({
  FileTransfer: {
    uploadFile,
    addListener: async (_: string, listener: () => void) => {
      listeners.add(listener)
      return { remove: () => listeners.delete(listener) }
    },
  },
}))

/** The web view's own call. Where the platform forbids it, it fails at once. */
class Call {
  static last: Call
  static allowed: boolean
  upload = { onprogress: (_: object) => {} }
  onerror = () => {}
  open() {}
  setRequestHeader() {}
  abort() {}
  send() {
    Call.last = this
    // Fails without any progress, so `upload` knows that nothing was sent and may turn to the
    // disk.
    if (!Call.allowed) this.onerror()
  }
}

class Reader {
  result = ''
  onload = () => {}
  async readAsDataURL(part: Blob) {
    this.result = `data:;base64,${Buffer.from(await part.arrayBuffer()).toString('base64')}`
    this.onload()
  }
}

vi.stubGlobal('XMLHttpRequest', Call)
// `upload` takes `open` from this object. Without it, there would be one plain post and no second
// route.
vi.stubGlobal('CapacitorWebXMLHttpRequest', Call.prototype)
vi.stubGlobal('FileReader', Reader)

let received: FormData[]
beforeEach(() => {
  Call.allowed = false
  received = []
  disk.clear()
  appendFile.mockReset().mockImplementation(async ({ path, data }) => {
    disk.set(path, Buffer.concat([disk.get(path) ?? Buffer.alloc(0), Buffer.from(data, 'base64')]))
  })
  // Counts the questions that are open. The wait below keeps the first one open long enough for
  // uploads side by side to collide if they didn't share it.
  let questions = 0
  requestPermissions.mockReset().mockImplementation(async () => {
    // The system declines a second question beside the first.
    const publicStorage = questions++ ? 'denied' : 'granted'
    await new Promise(setImmediate)
    questions--
    return { publicStorage }
  })
  uploadFile.mockReset().mockImplementation(async ({ path, headers }) => {
    // Parsing fails unless the boundary in the Content-Type header is the one in the stored body.
    received.push(await new Response(new Blob([disk.get(path)!]), { headers }).formData())
    return { responseCode: '200', response: '[{"id":"1"}]' }
  })
})
afterEach(() => void vi.useRealTimers())

const send = (size = 9, signal = new AbortController().signal, progress = (_: number) => {}) => {
  const form = new FormData()
  form.append('code', '必填')
  // 251 doesn't divide the part size, so a lost or swapped part would break the pattern.
  form.append('files', new File([new Uint8Array(size).map((_, at) => at % 251)], '上部"结构".pdf'))
  return upload('http://server', form, { headers: { token: 'T1' }, progress, signal })
}
/**
 * Polls, since an upload doesn't wait for its own cleanup.
 */
const isTidy = () => expect.poll(() => [disk.size, listeners.size]).toEqual([0, 0])

test('the system sends what the web view may not, and leaves nothing on the disk', async () => {
  disk.set('uploads/from-before-a-restart', Buffer.from('x'))
  // The first size exceeds a part of 3,145,728 bytes, so it takes two appends. The last is an
  // empty file, whose form still has a body.
  const sizes = [3_500_000, 9, 0]
  expect(await Promise.all(sizes.map((size) => send(size)))).toEqual(
    Array(3).fill({ status: 200, data: [{ id: '1' }] }),
  )
  // The uploads may end in any order.
  const files = received.map((form) => form.get('files') as File).sort((one, other) => other.size - one.size)
  expect(files.map(({ name, size }) => [name, size])).toEqual(sizes.map((size) => ['上部"结构".pdf', size]))
  const bytes = new Uint8Array(await files[0]!.arrayBuffer())
  expect(bytes.findIndex((byte, at) => byte !== at % 251)).toBe(-1)
  expect(received[0]!.get('code')).toBe('必填')
  expect(uploadFile.mock.calls[0]![0].headers.token).toBe('T1')
  await isTidy()
})

const fails = (problem: object) => async () => {
  throw problem
}
/**
 * An error with an `httpStatus` becomes an ordinary answer; one without it is thrown on.
 */
const refusal = { code: 'OS-PLUG-FLTR-0010', data: { httpStatus: 401, body: '{"success":false}' } }

test.each([
  ['a refusal', uploadFile, fails(refusal), { status: 401, data: { success: false } }],
  ['a broken network', uploadFile, fails({ code: 'OS-PLUG-FLTR-0008', data: {} }), { code: 'OS-PLUG-FLTR-0008' }],
  [
    'a forbidden disk',
    requestPermissions,
    async () => ({ publicStorage: 'denied' }),
    { message: expect.stringContaining('允许') },
  ],
  [
    'a full disk',
    appendFile,
    fails({ code: 'OS-PLUG-FILE-0013' }),
    { message: expect.stringContaining('存储空间不足') },
  ],
])('%s is told as what it is', async (_, step, answer, told) => {
  step.mockImplementationOnce(answer)
  // Turns a rejection into a value, so that answers and errors are compared alike.
  expect(await send().catch((error) => error)).toMatchObject(told)
  await isTidy()
})

test('an upload that is cancelled while it is written is never sent', async () => {
  const end = new AbortController()
  let written!: () => void
  const store = appendFile.getMockImplementation()!
  appendFile.mockImplementationOnce(async (part) => {
    await new Promise<void>((resolve) => (written = resolve))
    return store(part)
  })
  const outcome = expect(send(9, end.signal)).rejects.toThrow()
  await vi.waitFor(() => expect(appendFile).toHaveBeenCalled())
  end.abort()
  await outcome
  await expect.poll(() => disk.size).toBe(0)
  // The late append creates the file again after the cleanup, so a second cleanup has to remove
  // it.
  written()
  await isTidy()
  expect(uploadFile).not.toHaveBeenCalled()
})

test.each([
  ['the web view', true, () => Call.last.upload.onprogress({ loaded: 1, total: 2 })],
  ['the system', false, () => listeners.forEach((tell) => tell({ bytes: 1, contentLength: 2 }))],
])('an upload by %s ends once it has stopped, and not while it moves on', async (_, allowed, move) => {
  // `setImmediate` stays real, as the permission fake needs it.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  Call.allowed = allowed
  uploadFile.mockImplementation(() => new Promise(() => {}))
  const progress = vi.fn()
  const outcome = vi.fn()
  send(9, undefined, progress).catch(outcome)
  await vi.waitFor(() => expect(allowed ? Call.last : uploadFile.mock.calls[0]).toBeTruthy())
  // Ten moves, two minutes apart, stay below the limit of three minutes. The further two minutes
  // after the loop make four since the last move.
  for (let minutes = 0; minutes < 20; minutes += 2) {
    move()
    await vi.advanceTimersByTimeAsync(120_000)
  }
  expect(progress).toHaveBeenLastCalledWith(0.5)
  expect(outcome).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(120_000)
  expect(outcome).toHaveBeenCalled()
  await expect.poll(() => disk.size).toBe(0)
})
