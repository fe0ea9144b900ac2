/*
 * Plays through restarts of the app, with a simulated disk and a database whose content outlives
 * each start. A start loads the modules afresh, hands them a disk in a chosen state and lets them
 * reconcile it with the copy; hiding the page then makes them write a new copy. The tests cover
 * which side wins, a database that opens late and one that has been closed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openDatabase } from './database'

vi.mock('./database', () => ({ openDatabase: vi.fn(), done: async (result: unknown) => result }))

/**
 * The methods sit on the prototype, so spreading a disk yields only the stored entries, as with
 * the real `localStorage`.
 */
class Disk {
  [key: string]: unknown
  getItem(key: string) {
    return this[key] ?? null
  }
  setItem(key: string, text: string) {
    this[key] = text
  }
  removeItem(key: string) {
    delete this[key]
  }
}

/** What the database holds. Like the disk, it outlives the app. */
let copy: Record<string, string> | undefined

const opened = (transaction = vi.fn()) => {
  const table = { get: () => copy, put: (content: typeof copy) => (copy = content) }
  return { transaction: transaction.mockReturnValue({ objectStore: () => table }) } as unknown as IDBDatabase
}

/** Starts the app with what its web view has written to the disk. */
async function start(disk: object = {}) {
  vi.resetModules()
  const page = Object.assign(new EventTarget(), { hidden: false })
  vi.stubGlobal('document', page)
  vi.stubGlobal('localStorage', Object.assign(new Disk(), disk))
  const { store } = await import('./store')
  const secured = (await import('./store-copy')).secureStore()
  async function hide() {
    page.hidden = true
    page.dispatchEvent(new Event('visibilitychange'))
    // Lets the pending promises of the copying finish before the test looks at the result.
    await new Promise((done) => setTimeout(done))
  }
  return { store, secured, hide }
}

beforeEach(() => {
  copy = undefined
  vi.mocked(openDatabase).mockImplementation(async () => opened())
})

test('a start takes the later of the store on the disk and its copy, even if the clock was put back', async () => {
  const first = await start()
  await first.secured
  first.store.set('form', 'begun')
  // A snapshot from before the last change, as if the web view had not written "typed" yet. The
  // extra key is missing from the newer copy, so it must disappear.
  const onDisk = { ...localStorage, 'pm:gone': '1' }
  first.store.set('form', 'typed')
  await first.hide()

  const second = await start(onDisk)
  await second.secured
  expect([second.store.get('form'), second.store.get('gone')]).toEqual(['typed', ''])
  // With the clock at 0, the time of change still grows by one over the last. The disk therefore
  // stays newer than the copy, and "sent" survives the third start.
  vi.useFakeTimers({ now: 0, toFake: ['Date'] })
  second.store.set('form', 'sent')
  vi.useRealTimers()
  const third = await start({ ...localStorage })
  await third.secured
  expect(third.store.get('form')).toBe('sent')
})

test('a copy that comes late is kept, and supplies what has not been stored anew', async () => {
  copy = { 'pm:form': '"typed"', 'pm:token': '"old"' }
  let open!: (database: IDBDatabase) => void
  vi.mocked(openDatabase).mockReturnValueOnce(new Promise((resolve) => (open = resolve)))
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const { store, secured, hide } = await start()
  // Expects the rejection before the clock moves, so that it is never left unhandled.
  const skipped = expect(secured).rejects.toThrow()
  await vi.advanceTimersByTimeAsync(2000)
  await skipped
  vi.useRealTimers()
  store.set('token', 'new')
  await hide()
  // Until the old copy has been read it must not be overwritten, or "typed" would be lost.
  expect(copy).toMatchObject({ 'pm:token': '"old"' })
  open(opened())
  await vi.waitFor(() => expect(copy).toMatchObject({ 'pm:form': '"typed"', 'pm:token': '"new"' }))
  expect(store.get('form')).toBe('typed')
})

test('what is stored after the web view has closed the database is copied too', async () => {
  const transaction = vi.fn()
  vi.mocked(openDatabase).mockResolvedValueOnce(opened(transaction))
  const { store, secured, hide } = await start()
  await secured
  await hide()
  // Only the first connection fails; opening again gives a working one. The page is still hidden,
  // so the change below is copied without another event.
  transaction.mockImplementation(() => {
    throw new Error('closed')
  })
  store.set('form', 'typed')
  await vi.waitFor(() => expect(copy).toMatchObject({ 'pm:form': '"typed"' }))
})
