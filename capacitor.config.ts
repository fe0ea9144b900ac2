import type { CapacitorConfig } from '@capacitor/cli'

const config: CapacitorConfig = {
  appId: 'com.tarvex.project',
  appName: '项目管理云平台',
  webDir: 'dist',
  // Calls carry passwords and session tokens; the bridge would write them into the phone's log.
  loggingBehavior: 'none',
  // Many platform servers stand inside a company's network and speak plain http.
  server: { cleartext: true, errorPath: 'unsupported.html' },
  android: {
    allowMixedContent: true,
    // An older web view shows the error page; without that page it would only be written into the log.
    minWebViewVersion: 100,
  },
  // The system makes the calls, so that the rules for calls across origins don't stop them.
  plugins: { CapacitorHttp: { enabled: true } },
}

export default config
