// Builds the client, prepares the Android project in android/ and opens it.
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { manifest, versioned } from './android-project.mjs'
import { install, run } from './install.mjs'

const must = (...command) => run(...command) || process.exit(1)

function edit(file, change) {
  const before = readFileSync(file, 'utf8')
  const after = change(before)
  if (after !== before) writeFileSync(file, after)
}

install()

// Without this file the push plugin crashes the app, so the client may call the plugin only when the file is there.
if (existsSync('android/app/google-services.json')) process.env.VITE_PUSH_SERVICE = 'firebase'
else console.log('No android/app/google-services.json: the app is built without notifications.')

must('npm', 'run', 'build')
must('npx', 'cap', existsSync('android') ? 'sync' : 'add', 'android')
edit('android/app/src/main/AndroidManifest.xml', manifest)
const { version } = JSON.parse(readFileSync('package.json', 'utf8'))
edit('android/app/build.gradle', (text) => versioned(text, version))
edit('android/variables.gradle', (text) => text.replace(/minSdkVersion = \d+/, 'minSdkVersion = 26'))

console.log('The Android project is ready in android/.')
run('npx', 'cap', 'open', 'android')
