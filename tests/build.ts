import { execFileSync } from 'node:child_process'

/** Builds the client and the demo platform once per run. TEST_ADDRESS names a server that runs already. */
export default function () {
  // A process of its own: this one is set up for tests, and the build would be too.
  if (!process.env.TEST_ADDRESS) execFileSync(process.execPath, ['scripts/build.mjs'], { stdio: 'inherit' })
}
