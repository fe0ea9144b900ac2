import { chromium } from 'playwright-core'
import { build } from 'vite'
import { findBrowser } from './browser.mjs'

const slower = 4

/** What is measured: in the client, and in a page that has only the kit. A limit is a size, or a share of the bare page's. */
const measures = [
  { name: 'script of the first screen', unit: 'KB', limit: 90, client: scriptSize('client'), bare: scriptSize('bare') },
  { name: 'first paint', unit: 'ms', ratio: 1.3, client: firstPaint('client'), bare: firstPaint('bare') },
  {
    name: 'opening a list',
    rounds: 3,
    unit: 'ms',
    client: openList,
    bare: async (open) => openRows(await open('bare'), '.open'),
  },
  {
    name: 'a key typed in sixty fields',
    rounds: 3,
    unit: 'ms',
    client: typeIn('large', 'update'),
    bare: typeIn('bare', 'update'),
  },
  {
    name: 'a frame over 2000 rows',
    rounds: 3,
    unit: 'ms',
    client: scrollOver('large', 'index'),
    bare: scrollOver('bare', 'index'),
  },
]

function scriptSize(name) {
  return async (open) => {
    const page = await open(name)
    await page.waitForLoadState('networkidle')
    return page.evaluate(() => {
      const scripts = performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js'))
      return scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1024
    })
  }
}

function firstPaint(name) {
  return async (open) => {
    const page = await open(name)
    await page.locator('input').first().waitFor()
    const paint = () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime
    return (await page.waitForFunction(paint)).jsonValue()
  }
}

async function openList(open) {
  const page = await open('client')
  await page.evaluate(() => localStorage.setItem('pm:url', JSON.stringify(location.origin)))
  await page.getByPlaceholder('请输入账号').fill('demo')
  await page.getByPlaceholder('请输入密码').fill('Demo@2026')
  await page.getByRole('button', { name: '登录' }).click()
  await page.locator('[data-router="DesignConcept"]').first().waitFor()
  return openRows(page, '[data-router="DesignConcept"]')
}

/** From the press to the first rows on the screen. */
async function openRows(page, control) {
  await page.locator(control).first().waitFor()
  return page.evaluate(async (control) => {
    const frame = () => new Promise(requestAnimationFrame)
    const start = performance.now()
    document.querySelector(control).click()
    while (!document.querySelector('article')?.offsetHeight) await frame()
    await frame()
    return performance.now() - start
  }, control)
}

/** The median time from a key to the frame that shows it. */
function typeIn(name, part) {
  return async (open) => {
    const page = await open(name, part)
    const field = page.locator('input').nth(30)
    await field.focus()
    await page.evaluate(() => {
      window.times = []
      addEventListener('keydown', () => {
        const start = performance.now()
        requestAnimationFrame(() => setTimeout(() => window.times.push(performance.now() - start)))
      })
    })
    await field.pressSequentially('100200300400500600', { delay: 60 })
    return page.evaluate(() => window.times.sort((a, b) => a - b)[window.times.length >> 1])
  }
}

/** How long one frame in twenty takes or more, while the rows fly past. */
function scrollOver(name, part) {
  return async (open) => {
    const page = await open(name, part)
    await page.locator('article').first().waitFor()
    return page.evaluate(async () => {
      const frame = () => new Promise(requestAnimationFrame)
      const scroller = document.querySelector('.scroller') ?? document.scrollingElement
      const times = []
      for (let last = await frame(), step = 0; step < 100; step++) {
        scroller.scrollTop += 400
        const now = await frame()
        times.push(now - last)
        last = now
      }
      return times.sort((a, b) => a - b)[95]
    })
  }
}

await import('./build.mjs')
const { listen } = await import('../build/server/serve.js')

/** Each page stands alone, so that none loads what another one shares with it. */
async function built(name) {
  const outDir = `../../build/bench/${name}`
  const options = { outDir, emptyOutDir: true, rollupOptions: { input: `tests/bench/${name}.html` } }
  await build({ root: 'tests/bench', configFile: 'vite.config.ts', logLevel: 'error', build: options })
  return listen({ folder: `build/bench/${name}` })
}

const pages = { client: await listen(), bare: await built('bare'), large: await built('large') }
const browser = await chromium.launch({ executablePath: findBrowser() })

/** One measurement on a phone of its own, on which the page has never been. */
async function once(measure) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, locale: 'zh-CN' })
  try {
    return await measure(async (name, part = '') => {
      const page = await context.newPage()
      const session = await context.newCDPSession(page)
      await session.send('Emulation.setCPUThrottlingRate', { rate: slower })
      const file = name === 'client' ? '' : `${name}.html`
      await page.goto(`http://localhost:${pages[name].port}/${file}#${part}`)
      return page
    })
  } finally {
    await context.close()
  }
}

const print = (name, client, bare, ratio, rule) =>
  console.log(name.padEnd(30), client.padStart(10), bare.padStart(12), ratio.padStart(8), ` ${rule}`)

console.log(
  `Processor ${slower} times slower, the best of several runs, since other work on the machine only ever adds\n`,
)
print('measure', 'client', 'bare page', 'ratio', '')
for (const { name, unit, limit, ratio, rounds = 9, ...runs } of measures) {
  const values = { client: [], bare: [] }
  for (let round = 0; round < rounds; round++) {
    values.client.push(await once(runs.client))
    values.bare.push(await once(runs.bare))
  }
  const [ours, theirs] = [Math.min(...values.client), Math.min(...values.bare)]
  const most = limit ?? theirs * (ratio ?? Infinity)
  const figure = (value) => `${value.toFixed(1)} ${unit}`
  const rule = limit ? `at most ${limit} ${unit}` : ratio ? `at most ${ratio} times the bare page` : ''
  print(name, figure(ours), figure(theirs), (ours / theirs).toFixed(2), ours > most ? `${rule}: TOO MUCH` : rule)
  if (ours > most) process.exitCode = 1
}

await browser.close()
for (const page of Object.values(pages)) page.close()
