import type { CapacitorConfig } from '@capacitor/cli'

const config: CapacitorConfig = {
  appId: 'com.tarvex.project',
  appName: '项目管理云平台',
  webDir: 'dist',
  // Calls carry passwords and session tokens; the bridge would write them into the phone's log.
  loggingBehavior: 'none',
  // Many platform servers stand inside a company's network and speak plain http. An `errorPath` would keep out phones
  // whose makers number their web views in their own way; index.html itself notices a web view that is too old.
  server: { cleartext: true },
  android: {
    allowMixedContent: true,
  },
  // The system makes the calls, so that the rules for calls across origins don't stop them.
  plugins: { CapacitorHttp: { enabled: true } },
}

export default config
