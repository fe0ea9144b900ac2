import { inTime } from './inTime'
import { onPhone } from './native'

async function askPhone() {
  const { Network } = await import('@capacitor/network')
  // The plugin's `connected` is false without internet, but the server may be on the building site's own network.
  return (await Network.getStatus()).connectionType
}

/**
 * Gives 'none' when offline, otherwise the type of connection if it is known. Only the phone answers with a promise.
 */
export function networkType(): string | Promise<string> {
  // Every call to the server waits for this, so a plugin that fails or never answers must not stop them.
  if (onPhone()) return inTime(1000, askPhone).catch(() => 'unknown')
  // A computer without a network still reaches the server that runs on itself.
  const offline = globalThis.navigator?.onLine === false && !/^(localhost|127\.)/.test(location.hostname)
  return offline ? 'none' : 'unknown'
}
