import { done, openDatabase } from './database'
import { inTime } from './inTime'

// Encrypts the stored password. The key is kept in IndexedDB, apart from the store that holds the encrypted text.

/** An AES key, or the bytes of an SM4 key where the page has no crypto.subtle (plain http from another host). */
type Key = CryptoKey | Uint8Array<ArrayBuffer>

async function keptKey(): Promise<Key> {
  const database = await openDatabase('vault', 'keys')
  const keys = (mode: IDBTransactionMode) => database.transaction('keys', mode).objectStore('keys')
  try {
    const known = await done<Key | undefined>(keys('readonly').get('password'))
    if (known) return known
    const fresh = await newKey()
    // If another window has stored a key meanwhile, that one is used.
    return await done(keys('readwrite').add(fresh, 'password')).then(
      () => fresh,
      () => done<Key>(keys('readonly').get('password')),
    )
  } finally {
    database.close()
  }
}

const newKey = async (): Promise<Key> =>
  crypto.subtle
    ? crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
    : crypto.getRandomValues(new Uint8Array(16))

let key: Promise<Key> | undefined
/** Without IndexedDB the key lasts only as long as the page, so the user types the password again after a restart. */
const theKey = () => (key ??= inTime(5000, keptKey).catch(newKey))

const toText = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes))
const toBytes = (text: string) => Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0))

export async function seal(text: string): Promise<string> {
  const secret = await theKey()
  const iv = crypto.getRandomValues(new Uint8Array(12))
  const plain = new TextEncoder().encode(text)
  if (secret instanceof Uint8Array) {
    const { sm4 } = await import('sm-crypto-v2')
    const { output, tag } = sm4.encrypt(plain, secret, { mode: 'gcm', iv, output: 'array', outputTag: true })
    return [iv, output, tag!].map(toText).join('.')
  }
  const cipher = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, secret, plain)
  return [iv, new Uint8Array(cipher)].map(toText).join('.')
}

/** Decrypts what `seal` gave. Gives '' if that fails, for example because the key is gone. */
export async function unseal(sealed: string): Promise<string> {
  if (!sealed) return ''
  try {
    const secret = await theKey()
    const [iv, cipher, tag] = sealed.split('.').map(toBytes)
    if (secret instanceof Uint8Array) {
      const { sm4 } = await import('sm-crypto-v2')
      return new TextDecoder().decode(sm4.decrypt(cipher!, secret, { mode: 'gcm', iv, tag, output: 'array' }))
    }
    return new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv: iv! }, secret, cipher!))
  } catch {
    return ''
  }
}
