import { chromium } from 'playwright-core'
import { build } from 'vite'
import { findBrowser } from './browser.mjs'

const slower = 4
const rounds = 9

/** What is measured: in the client, and in a page that has only the kit. A limit is a size, or a share of the bare page's. */
const measures = [
  { name: 'script of the first screen', unit: 'KB', limit: 90, client: scriptSize, bare: scriptSize },
  { name: 'first paint', unit: 'ms', ratio: 1.3, client: firstPaint, bare: firstPaint },
]

async function scriptSize(open) {
  const page = await open()
  await page.waitForLoadState('networkidle')
  return page.evaluate(() => {
    const scripts = performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js'))
    return scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1024
  })
}

async function firstPaint(open) {
  const page = await open()
  await page.locator('input').first().waitFor()
  const paint = () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime
  return (await page.waitForFunction(paint)).jsonValue()
}

await import('./build.mjs')
await build({
  root: 'tests/bench',
  configFile: 'vite.config.ts',
  logLevel: 'error',
  build: { outDir: '../../build/bare', emptyOutDir: true },
})

const { listen } = await import('../build/server/serve.js')
const [client, bare] = await Promise.all(['dist', 'build/bare'].map((folder) => listen({ folder })))
const browser = await chromium.launch({ executablePath: findBrowser() })

/** One measurement on a phone of its own, on which the page has never been. */
async function once(measure, { port }) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, locale: 'zh-CN' })
  try {
    return await measure(async () => {
      const page = await context.newPage()
      const session = await context.newCDPSession(page)
      await session.send('Emulation.setCPUThrottlingRate', { rate: slower })
      await page.goto(`http://localhost:${port}`)
      return page
    })
  } finally {
    await context.close()
  }
}

console.log(`Processor ${slower} times slower, best of ${rounds}, since other work on the machine only ever adds\n`)
console.log('measure'.padEnd(30), 'client'.padStart(10), 'bare page'.padStart(12), 'ratio'.padStart(8))
for (const { name, unit, limit, ratio, ...runs } of measures) {
  const values = { client: [], bare: [] }
  for (let round = 0; round < rounds; round++) {
    values.client.push(await once(runs.client, client))
    values.bare.push(await once(runs.bare, bare))
  }
  const [ours, theirs] = [Math.min(...values.client), Math.min(...values.bare)]
  const kept = ours <= (limit ?? theirs * ratio)
  const figure = (value) => `${value.toFixed(1)} ${unit}`
  const rule = limit ? `at most ${limit} ${unit}` : `at most ${ratio} times the bare page`
  console.log(name.padEnd(30), figure(ours).padStart(10), figure(theirs).padStart(12), (ours / theirs).toFixed(2).padStart(8), `  ${rule}${kept ? '' : ': TOO MUCH'}`)
  if (!kept) process.exitCode = 1
}

await browser.close()
client.close()
bare.close()
