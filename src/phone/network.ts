import { onPhone } from './native'

/** 'none', or the kind of connection as far as the system tells. */
export async function networkType(): Promise<'none' | string> {
  if (onPhone()) {
    const { Network } = await import('@capacitor/network')
    // The plugin's `connected` means that the internet is reached, which a site's own network needn't do.
    return (await Network.getStatus()).connectionType
  }
  // A computer without a network still reaches the server that runs on itself.
  const offline = globalThis.navigator?.onLine === false && !/^(localhost|127\.)/.test(location.hostname)
  return offline ? 'none' : 'unknown'
}
