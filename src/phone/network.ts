import { onPhone } from './native'

/** 'none', or the kind of connection as far as the system tells. */
export async function networkType(): Promise<'none' | string> {
  if (onPhone()) {
    const { Network } = await import('@capacitor/network')
    const { connected, connectionType } = await Network.getStatus()
    return connected ? connectionType : 'none'
  }
  return navigator.onLine === false ? 'none' : 'unknown'
}
