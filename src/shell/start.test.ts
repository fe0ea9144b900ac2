import { beforeEach, expect, test, vi } from 'vitest'

const followNotification = vi.hoisted(() => vi.fn())
const rmdir = vi.hoisted(() => vi.fn(async () => {}))
const checkPermissions = vi.hoisted(() => vi.fn(async () => ({ publicStorage: 'granted' })))
const service = vi.hoisted(() => ({
  listeners: {} as Record<string, (event?: unknown) => void>,
  addListener: vi.fn(async (event: string, listener: () => void) => void (service.listeners[event] = listener)),
  register: vi.fn(async () => service.listeners.registration!({ value: 'given' })),
  requestPermissions: vi.fn(async () => {}),
}))
vi.mock('@capacitor/push-notifications', () => ({ PushNotifications: service }))
vi.mock('@capacitor/app', () => ({ App: { addListener: vi.fn() } }))
vi.mock('@capacitor/filesystem', () => ({
  Directory: { External: 'EXTERNAL' },
  Filesystem: { rmdir, checkPermissions },
}))
vi.mock('@/navigation/stack', () => ({ nav: {}, top: {}, canGoBack: () => false }))
vi.mock('./notification', () => ({ followNotification }))
vi.mock('@/settings', () => ({ settings: { pushService: 'any' } }))

const kept = new Map<string, string>()

beforeEach(() => {
  rmdir.mockClear()
  vi.resetModules()
  kept.clear()
  service.listeners = {}
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true })
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
  })
})

async function start() {
  const { startPhone } = await import('./start')
  const { onPush } = await import('@/phone/push')
  const { store } = await import('@/phone/store')
  const { notice } = await import('@/ui/feedback')
  startPhone()
  return { onPush, store, notice }
}

test('the id of the push service is kept, under a mask only at the first start', async () => {
  const first = await start()
  expect(first.notice.value).toMatchObject({ text: '正在初始化', mask: true })
  await expect.poll(() => first.store.get('cid')).toBe('given')
  await expect.poll(() => first.notice.value).toBeUndefined()

  first.store.set('cid', 'earlier')
  vi.resetModules()
  const second = await start()
  expect(second.notice.value).toBeUndefined()
  await expect.poll(() => second.store.get('cid')).toBe('given')
})

test('without a push service the client makes an id once', async () => {
  const fault = new Error('no service')
  service.register.mockRejectedValueOnce(fault).mockRejectedValueOnce(fault)
  const { store } = await start()
  await expect.poll(() => store.get('cid')).toMatch(/^[\da-f-]{36}$/)
  const made = store.get('cid')
  vi.resetModules()
  await start()
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(store.get('cid')).toBe(made)
})

test('an id that comes after the login replaces the one made up, and whoever has to know is told once', async () => {
  service.register.mockResolvedValueOnce(undefined)
  vi.useFakeTimers()
  const { onPush, store } = await start()
  await vi.waitFor(() => expect(service.listeners.registration).toBeDefined())
  await vi.advanceTimersByTimeAsync(5000)
  vi.useRealTimers()
  await expect.poll(() => store.get('cid')).toMatch(/^[\da-f-]{36}$/)
  const bind = vi.fn()
  onPush('id', bind)
  for (const value of ['late', 'late']) service.listeners.registration!({ value })
  expect(store.get('cid')).toBe('late')
  expect(bind).toHaveBeenCalledTimes(1)
})

test('a start removes the photos that the camera took before it', async () => {
  const { store } = await start()
  const photos = { path: 'Pictures', directory: 'EXTERNAL', recursive: true }
  await expect.poll(() => rmdir.mock.calls).toContainEqual([photos])
  await expect.poll(() => store.get('cid')).toBe('given')
})

test('a tapped notification is followed; an arriving one only tells who listens', async () => {
  const { onPush } = await start()
  await expect.poll(() => service.listeners.pushNotificationReceived).toBeDefined()
  const refresh = vi.fn()
  const off = onPush('receive', refresh)
  service.listeners.pushNotificationReceived!()
  off()
  service.listeners.pushNotificationReceived!()
  expect(followNotification).not.toHaveBeenCalled()
  service.listeners.pushNotificationActionPerformed!()
  await expect.poll(() => followNotification.mock.calls.length).toBe(1)
  expect(refresh).toHaveBeenCalledTimes(1)
})
