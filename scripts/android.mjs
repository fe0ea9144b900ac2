// Builds the client, prepares the Android project in android/ and opens it.
import { copyFileSync, cpSync, existsSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { manifest, styles, variables, versioned } from './android-project.mjs'
import { install, run } from './install.mjs'

const must = (...command) => run(...command) || process.exit(1)

function edit(file, change) {
  const before = readFileSync(file, 'utf8')
  const after = change(before)
  if (after !== before) writeFileSync(file, after)
}

install()

const services = 'google-services.json'
const copied = `android/app/${services}`
const generated = existsSync('android/variables.gradle')

if (!generated) {
  // Google's guide has the file put there. But the project is only generated where there is no folder.
  if (existsSync(copied) && !existsSync(services)) renameSync(copied, services)
  rmSync('android', { recursive: true, force: true })
}

// Without this file the push plugin crashes the app, so the client may call the plugin only when the file is there.
const notifies = existsSync(services)
if (notifies) process.env.VITE_PUSH_SERVICE = 'firebase'
else console.log(`No ${services} beside package.json: the app is built without notifications.`)

must('npm', 'run', 'build')
must('npx', 'cap', generated ? 'sync' : 'add', 'android')
if (notifies) copyFileSync(services, copied)
else rmSync(copied, { force: true })

edit('android/app/src/main/AndroidManifest.xml', manifest)
edit('android/variables.gradle', variables)
const { version } = JSON.parse(readFileSync('package.json', 'utf8'))
edit('android/app/build.gradle', (text) => versioned(text, version))

const resources = 'android/app/src/main/res'
edit(`${resources}/values/styles.xml`, styles)
// The generated pictures all show the tool's own logo.
for (const folder of readdirSync(resources))
  if (/^(drawable|mipmap)/.test(folder)) rmSync(`${resources}/${folder}`, { recursive: true })
cpSync('scripts/android/res', resources, { recursive: true })

console.log('The Android project is ready in android/.')
run('npx', 'cap', 'open', 'android')
