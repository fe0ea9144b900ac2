// Adds what the generated Android project lacks. Applying a change twice does no harm.

const permissions = [
  'name="android.permission.CAMERA"',
  'name="android.permission.ACCESS_COARSE_LOCATION"',
  'name="android.permission.ACCESS_FINE_LOCATION"',
  'name="android.permission.POST_NOTIFICATIONS"',
  'name="android.permission.READ_EXTERNAL_STORAGE" android:maxSdkVersion="32"',
  'name="android.permission.WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="29"',
]

// Backups are off, because the app's storage holds the session and must not leave this phone.
const attributes = { allowBackup: false, usesCleartextTraffic: true, requestLegacyExternalStorage: true }

// From Android 11 on, an app sees only the other apps that it declares. Without this entry it finds no camera app, and
// "拍照" opens the file picker.
const camera = '<queries><intent><action android:name="android.media.action.IMAGE_CAPTURE" /></intent></queries>'

export function manifest(text) {
  for (const [name, value] of Object.entries(attributes))
    text = text
      .replace(new RegExp(`\\s+android:${name}="\\w+"`), '')
      .replace('<application', `<application\n        android:${name}="${value}"`)
  const entries = [...permissions.map((each) => `<uses-permission android:${each} />`), camera]
  const missing = entries.filter((entry) => !text.includes(entry))
  return text.replace('</manifest>', missing.map((entry) => `    ${entry}\n`).join('') + '</manifest>')
}

/** Writes the version into the Gradle file. `versionCode` must rise with it, or a phone refuses the update. */
export function versioned(gradle, version) {
  const [major, minor, patch] = version.split('.').map((part) => parseInt(part))
  return gradle
    .replace(/versionCode \d+/, `versionCode ${major * 1e6 + minor * 1e3 + patch}`)
    .replace(/versionName "[^"]*"/, `versionName "${version}"`)
}
