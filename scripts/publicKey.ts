import { sm2 } from 'sm-crypto-v2'

function isPublicKey(key: string) {
  try {
    return sm2.verifyPublicKey(key)
  } catch {
    return false
  }
}

/** Says what is wrong with a platform's key. Nobody could log in with a client that was built with such a key. */
export function faultOf(key: string) {
  if (isPublicKey(key)) return
  return /^04[\da-f]{128}$/i.test(key)
    ? 'VITE_PUBLIC_KEY is no SM2 public key: at least one of its digits is wrong.'
    : `VITE_PUBLIC_KEY has ${key.length} characters instead of 130 hexadecimal digits that begin with "04".`
}
