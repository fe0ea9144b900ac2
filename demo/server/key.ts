import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { sm2 } from 'sm-crypto-v2'

interface KeyPair {
  publicKey: string
  privateKey: string
}

const file = 'build/demo-key.json'

/** Every checkout makes its own key pair, so none is in the repository. */
export function demoKey(): KeyPair {
  if (!existsSync(file)) {
    mkdirSync('build', { recursive: true })
    writeFileSync(file, JSON.stringify(sm2.generateKeyPairHex()))
  }
  return JSON.parse(readFileSync(file, 'utf8')) as KeyPair
}
