import { execFileSync } from 'node:child_process'

/** Builds the client and the demo platform once per run. TEST_ADDRESS names a server that runs already. */
export default function () {
  if (process.env.TEST_ADDRESS) return
  // The build runs in a process of its own. This process holds the `VITE_` defaults, which a build would take for
  // settings.
  const env = Object.fromEntries(Object.entries(process.env).filter(([name]) => !name.startsWith('VITE_')))
  execFileSync(process.execPath, ['scripts/build.mjs'], { stdio: 'inherit', env })
}
