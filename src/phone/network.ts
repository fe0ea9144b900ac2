import { onPhone } from './native'

async function askPhone() {
  const { Network } = await import('@capacitor/network')
  // The plugin's `connected` means that the internet is reached, which a site's own network needn't do.
  return (await Network.getStatus()).connectionType
}

/** 'none', or the kind of connection as far as the system tells. A browser knows at once; the phone must be asked. */
export function networkType(): string | Promise<string> {
  if (onPhone()) return askPhone()
  // A computer without a network still reaches the server that runs on itself.
  const offline = globalThis.navigator?.onLine === false && !/^(localhost|127\.)/.test(location.hostname)
  return offline ? 'none' : 'unknown'
}
