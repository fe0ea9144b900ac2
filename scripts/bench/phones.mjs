import { resolve } from 'node:path'
import { chromium } from 'playwright-core'
import { build } from 'vite'
import { findBrowser } from '../browser.mjs'

export const slower = 4

const pages = ['bare', 'records', 'large']

/**
 * Builds into `build/bench/` and returns the client's files. Each page is built alone, since pages built together would
 * share chunks and load each other's code.
 */
export async function buildPages() {
  process.env.NODE_ENV = 'production'
  const into = (name, options, root = '.') =>
    build({
      root,
      configFile: 'vite.config.ts',
      logLevel: 'error',
      build: { outDir: resolve('build/bench', name), emptyOutDir: true, ...options },
    })
  await into('server', { ssr: 'demo/host/serve.ts', copyPublicDir: false })
  for (const name of pages) await into(name, { rollupOptions: { input: `tests/bench/${name}.html` } }, 'tests/bench')
  return (await into('client')).output
}

/** Serves the client and the pages beside one demo platform. */
export async function startPhones() {
  const { listen } = await import('../../build/bench/server/serve.js')
  const servers = {}
  for (const name of ['client', ...pages]) servers[name] = await listen({ folder: `build/bench/${name}` })
  const browser = await chromium.launch({ executablePath: findBrowser() })

  /** Takes one measurement in a fresh browser context, with an empty cache and empty storage. */
  async function onPhone(name, measure, { slowed = true } = {}) {
    const context = await browser.newContext({ viewport: { width: 390, height: 844 }, locale: 'zh-CN' })
    const page = await context.newPage()
    const session = await context.newCDPSession(page)
    if (slowed) await session.send('Emulation.setCPUThrottlingRate', { rate: slower })
    const address = `http://localhost:${servers[name].port}/${name === 'client' ? '' : `${name}.html`}`
    const open = (part = '') => page.goto(`${address}#${part}`)

    /** Opens the page and waits for its menu. A bare page logs in by itself. */
    async function signIn() {
      await open()
      if (name === 'client') await logIn(page)
      await page.locator('[data-router]').first().waitFor()
    }

    return measure({ page, session, open, signIn }).finally(() => context.close())
  }

  async function stop() {
    await browser.close()
    for (const server of Object.values(servers)) server.close()
  }

  return { onPhone, stop }
}

async function logIn(page) {
  await page.evaluate(() => localStorage.setItem('pm:url', JSON.stringify(location.origin)))
  await page.getByPlaceholder('请输入账号').fill('demo')
  await page.getByPlaceholder('请输入密码').fill('Demo@2026')
  await page.getByRole('button', { name: '登录' }).click()
}
