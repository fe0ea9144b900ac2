import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import { BaseSequencer, type TestSpecification } from 'vitest/node'
import { demoKey } from './demo/server/key'
import { demoPlatform } from './demo/host/vite'
import { faultOf } from './scripts/publicKey'

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))

// A build for a real platform brings that platform's key; any other build matches the demo platform beside it.
const publicKey = process.env.VITE_PUBLIC_KEY ?? demoKey().publicKey
const fault = faultOf(publicKey)
if (fault) {
  console.error(fault)
  process.exit(1)
}

// The kit's imports are written while a screen is served; found only then, each would reload the page.
const kitStyles = readdirSync(folder('./node_modules/vant/es'))
  .map((part) => `vant/es/${part}/style/index`)
  .filter((style) => existsSync(folder(`./node_modules/${style}.mjs`)))

/** The demo platform also plays the outside services; a real platform's build names them itself. */
const outside = (name: string, path = '') =>
  JSON.stringify(process.env[name] ?? (process.env.VITE_PUBLIC_KEY ? '' : `/outside${path}`))

/**
 * A browser compiles a function at its first call, which would be during the first tap on a list or a record. The home
 * screen fetches these two views ahead (src/records/views.ts), and this comment has Chromium compile them then too.
 * The entry script doesn't get it: the login screen would wait for code that it never calls.
 */
const compiledAhead: Plugin = {
  name: 'compiled-ahead',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
      const views = chunks.filter(({ name }) => name === 'RecordList' || name === 'DetailsScreen')
      const needed = new Set(views.flatMap(({ fileName, imports }) => [fileName, ...imports]))
      for (const chunk of chunks)
        if (needed.has(chunk.fileName) && !chunk.isEntry) chunk.code = `//# allFunctionsCalledOnLoad\n${chunk.code}`
    },
  },
}

/** The longest files start first, and the short ones of the modules fill the gaps at the end. */
class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const rank = ({ moduleId, project }: TestSpecification) =>
      /\/tests\/(families|screens|taps)/.test(moduleId) ? 0 : project.name === 'client' ? 1 : 2
    return (await super.sort(files)).sort((one, other) => rank(one) - rank(other))
  }
}

export default defineConfig({
  plugins: [vue(), components({ dirs: [], resolvers: [VantResolver()], dts: false }), demoPlatform(), compiledAhead],
  define: {
    'import.meta.env.VITE_PUBLIC_KEY': JSON.stringify(publicKey),
    'import.meta.env.VITE_CHECK_IN_PAGE': outside('VITE_CHECK_IN_PAGE'),
    'import.meta.env.VITE_PREVIEW_SERVICE': outside('VITE_PREVIEW_SERVICE'),
    'import.meta.env.VITE_MAP_TILES': outside('VITE_MAP_TILES', '/map/{z}/{x}/{y}'),
  },
  resolve: { alias: { '@': folder('./src') } },
  // A regular expression that a target can't read is no mere warning: it would take its whole script down.
  esbuild: { logOverride: { 'unsupported-regexp': 'error' } },
  optimizeDeps: { include: ['vant/es', ...kitStyles] },
  build: {
    // What these browsers lack of the functions stands in src/polyfills.ts.
    target: ['chrome90', 'safari15'],
    reportCompressedSize: false,
    // Two pages that shared a script would each start with one request more.
    modulePreload: { polyfill: false },
    rollupOptions: { input: { index: 'index.html', player: 'static/h5player/HaikangVideo.html' } },
  },
  ssr: { noExternal: ['vant'] },
  test: {
    sequence: { sequencer: LongestFirst },
    // Limits only end a test that hangs: none of them may fail one on a busy machine.
    testTimeout: 1_200_000,
    hookTimeout: 120_000,
    expect: { poll: { timeout: 30_000 } },
    setupFiles: 'tests/limits.ts',
    projects: [
      { extends: true, test: { name: 'modules', include: ['{src,demo,scripts,plays}/**/*.test.ts'] } },
      {
        extends: true,
        test: {
          name: 'client',
          include: ['tests/**/*.test.ts'],
          globalSetup: 'tests/build.ts',
          maxConcurrency: 3,
        },
      },
    ],
  },
})
