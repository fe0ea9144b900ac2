// Builds the client, prepares the Android project in android/ and opens it.
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { install, run } from './install.mjs'

const must = (...command) => run(...command) || process.exit(1)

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
  return text.replace(
    '</manifest>',
    missing.map((each) => `    <uses-permission android:${each} />\n`).join('') + '</manifest>',
  )
}

install()

// The push plugin ends an app that comes without this file, so the client must know.
if (existsSync('android/app/google-services.json')) process.env.VITE_PUSH_SERVICE = 'firebase'
else console.log('No android/app/google-services.json: the app is built without notifications.')

must('npm', 'run', 'build')
must('npx', 'cap', existsSync('android') ? 'sync' : 'add', 'android')
edit('android/app/src/main/AndroidManifest.xml', manifest)
edit('android/variables.gradle', (text) => text.replace(/minSdkVersion = \d+/, 'minSdkVersion = 26'))

console.log('The Android project is ready in android/.')
run('npx', 'cap', 'open', 'android')
