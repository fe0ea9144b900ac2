// Builds the client, prepares the Android project in android/ and opens it.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

process.chdir(fileURLToPath(new URL('..', import.meta.url)))

function run(...command) {
  const { status } = spawnSync(command.join(' '), { shell: true, stdio: 'inherit' })
  if (status !== 0) process.exit(status ?? 1)
}

function edit(file, change) {
  const before = readFileSync(file, 'utf8')
  const after = change(before)
  if (after !== before) writeFileSync(file, after)
}

const permissions = [
  'name="android.permission.CAMERA"',
  'name="android.permission.ACCESS_COARSE_LOCATION"',
  'name="android.permission.ACCESS_FINE_LOCATION"',
  'name="android.permission.POST_NOTIFICATIONS"',
  'name="android.permission.READ_EXTERNAL_STORAGE" android:maxSdkVersion="32"',
  'name="android.permission.WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="29"',
]

// What the app keeps (the session among it) belongs to this phone and into no backup.
const attributes = { allowBackup: false, usesCleartextTraffic: true, requestLegacyExternalStorage: true }

function manifest(text) {
  for (const [name, value] of Object.entries(attributes))
    text = text
      .replace(new RegExp(`\\s+android:${name}="\\w+"`), '')
      .replace('<application', `<application\n        android:${name}="${value}"`)
  const missing = permissions.filter((permission) => !text.includes(permission))
  return text.replace('</manifest>', missing.map((each) => `    <uses-permission android:${each} />\n`).join('') + '</manifest>')
}

if (!existsSync('node_modules')) run('npm ci')

// The push plugin ends an app that comes without this file, so the client must know.
if (existsSync('android/app/google-services.json')) process.env.VITE_PUSH_SERVICE = 'firebase'
else console.log('No android/app/google-services.json: the app is built without notifications.')

run('npm run build')
run('npx cap', existsSync('android') ? 'sync' : 'add', 'android')
edit('android/app/src/main/AndroidManifest.xml', manifest)
edit('android/variables.gradle', (text) => text.replace(/minSdkVersion = \d+/, 'minSdkVersion = 26'))

console.log('The Android project is ready in android/.')
run('npx cap open android')
