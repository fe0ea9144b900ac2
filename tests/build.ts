import { execFileSync } from 'node:child_process'

/** Builds the client and the demo platform once per run. TEST_ADDRESS names a server that runs already. */
export default function () {
  if (process.env.TEST_ADDRESS) return
  // A process of its own: this one is set up for tests, and holds the build's own defaults as if they were settings.
  const env = Object.fromEntries(Object.entries(process.env).filter(([name]) => !name.startsWith('VITE_')))
  execFileSync(process.execPath, ['scripts/build.mjs'], { stdio: 'inherit', env })
}
