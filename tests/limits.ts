import { vi } from 'vitest'

// The configuration names all other limits, but has no place for this one.
const timeout = 30_000
const { waitFor, waitUntil } = vi
vi.waitFor = (check, options) => waitFor(check, typeof options === 'number' ? options : { timeout, ...options })
vi.waitUntil = (check, options) => waitUntil(check, typeof options === 'number' ? options : { timeout, ...options })
