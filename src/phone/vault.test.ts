/*
 * Checks that `seal` and `unseal` fit together with either cipher, and that a hanging IndexedDB
 * only delays them. The vault keeps its key in a module variable, so each test imports it afresh.
 */
import { beforeEach, expect, test, vi } from 'vitest'

beforeEach(() => {
  vi.resetModules()
  vi.unstubAllGlobals()
})

test.each(['with', 'without'])(
  'a password comes back from its seal %s the browser’s own cryptography',
  async (kind) => {
    // Without `subtle`, the vault falls back to SM4.
    if (kind === 'without') vi.stubGlobal('crypto', { getRandomValues: crypto.getRandomValues.bind(crypto) })
    const { seal, unseal } = await import('./vault')
    const sealed = await seal('密码 Demo@2026')
    expect(await unseal(sealed)).toBe('密码 Demo@2026')
    expect(await seal('密码 Demo@2026')).not.toBe(sealed)

    const [iv, cipher, ...rest] = sealed.split('.')
    // One changed letter alters the cipher's first byte, which the GCM tag reveals.
    const forged = [iv, `${cipher![0] === 'A' ? 'B' : 'A'}${cipher!.slice(1)}`, ...rest].join('.')
    for (const unreadable of ['', 'plain text', forged]) expect(await unseal(unreadable)).toBe('')
  },
)

test('a key store that never answers doesn’t stop the login', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('indexedDB', { open: () => ({}) })
  const { seal, unseal } = await import('./vault')
  const sealed = seal('密码')
  // Lets the wait for the stored key run out.
  await vi.advanceTimersByTimeAsync(5000)
  vi.useRealTimers()
  expect(await unseal(await sealed)).toBe('密码')
})
