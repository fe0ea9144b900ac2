// Changes what the generated Android project has otherwise. Applying a change twice does no harm.

const permissions = [
  'name="android.permission.CAMERA"',
  'name="android.permission.ACCESS_COARSE_LOCATION"',
  'name="android.permission.ACCESS_FINE_LOCATION"',
  'name="android.permission.POST_NOTIFICATIONS"',
  'name="android.permission.READ_EXTERNAL_STORAGE" android:maxSdkVersion="32"',
  'name="android.permission.WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="29"',
]

const attributes = {
  application: {
    // Backups are off, because the app's storage holds the session and must not leave this phone.
    allowBackup: false,
    usesCleartextTraffic: true,
    requestLegacyExternalStorage: true,
    roundIcon: '@mipmap/ic_launcher',
  },
  // The system makes room for the keyboard.
  activity: { windowSoftInputMode: 'adjustResize' },
}

// From Android 11 on, an app sees only the other apps that it declares. Without this entry it finds no camera app, and
// "拍照" opens the file picker.
const camera = '<queries><intent><action android:name="android.media.action.IMAGE_CAPTURE" /></intent></queries>'

/** The app takes these changes itself. Any other one restarts it, in the middle of somebody's work. */
const bearable = ['density', 'fontScale']

export function manifest(text) {
  for (const [element, values] of Object.entries(attributes))
    for (const [name, value] of Object.entries(values))
      text = text
        .replace(new RegExp(`\\s+android:${name}="[^"]*"`), '')
        .replace(`<${element}`, `<${element}\n        android:${name}="${value}"`)
  text = text.replace(/(?<=configChanges=")[^"]*/, (known) =>
    [...new Set([...known.split('|'), ...bearable])].join('|'),
  )
  const entries = [...permissions.map((each) => `<uses-permission android:${each} />`), camera]
  const missing = entries.filter((entry) => !text.includes(entry))
  return text.replace('</manifest>', missing.map((entry) => `    ${entry}\n`).join('') + '</manifest>')
}

/**
 * For an app that targets API 35 or later, the system makes no room for its bars and the keyboard: the keyboard then
 * lies over the lower half of every form. So this may rise only together with a mend for that.
 */
const targetSdk = 34

export const variables = (gradle) =>
  gradle
    .replace(/minSdkVersion = \d+/, 'minSdkVersion = 26')
    .replace(/targetSdkVersion = \d+/, `targetSdkVersion = ${targetSdk}`)

/** The app starts on the login screen's white, in place of a picture. */
export const styles = (text) =>
  text.replace(
    '<item name="android:background">@drawable/splash</item>',
    ['android:background', 'windowSplashScreenBackground']
      .map((name) => `<item name="${name}">@android:color/white</item>`)
      .join('\n        '),
  )

/** Writes the version into the Gradle file. `versionCode` must rise with it, or a phone refuses the update. */
export function versioned(gradle, version) {
  const [major, minor, patch] = version.split('.').map((part) => parseInt(part))
  return gradle
    .replace(/versionCode \d+/, `versionCode ${major * 1e6 + minor * 1e3 + patch}`)
    .replace(/versionName "[^"]*"/, `versionName "${version}"`)
}
