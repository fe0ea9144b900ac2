import { execFileSync, spawnSync } from 'node:child_process'
import { mkdtempSync, rmSync, utimesSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { demoKey } from '../demo/server/key'
import { manifest, styles, variables, versioned } from './android-project.mjs'
import { faultOf } from './publicKey'
import { stampOf } from './stamp.mjs'

const template = 'node_modules/@capacitor/cli/assets/android-template.tar.gz'
const generated = (file: string) => execFileSync('tar', ['-xzOf', template, file], { encoding: 'utf8' })

test.each([
  ['app/src/main/AndroidManifest.xml', manifest, /<activity[^>]*adjustResize[^>]*\|fontScale"[^]*IMAGE_CAPTURE/],
  ['variables.gradle', variables, /targetSdkVersion = 34/],
  ['app/src/main/res/values/styles.xml', styles, /<item name="windowSplashScreenBackground">/],
])('the generated %s gets what it lacks, once however often it is prepared', (file, prepare, wanted) => {
  const prepared = prepare(generated(file))
  expect(prepared).toMatch(wanted)
  expect(prepare(prepared)).toBe(prepared)
})

test('the app takes the package’s version, also over an earlier one', () => {
  const first = versioned('versionCode 1\nversionName "1.0"', '4.0.12')
  expect(first).toBe('versionCode 4000012\nversionName "4.0.12"')
  expect(versioned(first, '4.1.0-beta.1')).toBe('versionCode 4001000\nversionName "4.1.0-beta.1"')
})

test('the stamp notices a client that another command has built from the same sources', () => {
  const folder = mkdtempSync(join(tmpdir(), 'stamp'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const client = join(folder, 'index.html')
  writeFileSync(client, 'ours')
  utimesSync(client, 1, 1)
  const stamp = stampOf('sources', client)
  expect(stampOf('sources', client)).toBe(stamp)
  writeFileSync(client, 'with another key')
  expect(stampOf('sources', client)).not.toBe(stamp)
})

test('the build refuses a key that nobody could log in with, and says what is wrong', () => {
  const { publicKey } = demoKey()
  const wrong = publicKey.slice(0, -1) + (publicKey.endsWith('0') ? '1' : '0')
  const faults = [publicKey, publicKey.toUpperCase(), '', `${publicKey}\r`, wrong].map(faultOf)
  const length = (characters: number) => expect.stringContaining(`has ${characters} characters instead of 130`)
  expect(faults).toEqual([undefined, undefined, length(0), length(131), expect.stringContaining('digits is wrong')])

  const outDir = mkdtempSync(join(tmpdir(), 'client'))
  onTestFinished(() => rmSync(outDir, { recursive: true }))
  const build = ['node_modules/vite/bin/vite.js', 'build', '--outDir', outDir]
  const env = { ...process.env, VITE_PUBLIC_KEY: publicKey.slice(2) }
  const { status, stderr } = spawnSync(process.execPath, build, { env, encoding: 'utf8' })
  expect([status, stderr.trim()]).toEqual([1, faultOf(publicKey.slice(2))])
})
