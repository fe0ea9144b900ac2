/*
 * Checks that `networkType` passes on the connection type that the plugin reports, even when the
 * plugin also says that there is no connection.
 */
import { expect, test, vi } from 'vitest'
import { networkType } from './network'

const getStatus = vi.hoisted(() => vi.fn())
vi.mock('@capacitor/network', () => ({ Network: { getStatus } }))
vi.stubGlobal('Capacitor', { isNativePlatform: () => true })

test.each(['wifi', 'none'])('a connection of type %s without internet is taken for what it is', async (type) => {
  getStatus.mockResolvedValue({ connected: false, connectionType: type })
  expect(await networkType()).toBe(type)
})
