// The client ignores the second half of a double tap (src/ui/doubleTap.ts), and a test presses faster than any person.
// So every `click()` of a locator does what a person does whose tap was ignored: it waits a moment and taps again.
// A click that the client takes waits for nothing, and no test depends on how fast the machine is.
import { setTimeout as pause } from 'node:timers/promises'
import type { Locator, Page } from 'playwright-core'
import { doubleTapTime } from '@/ui/doubleTap'

/** An ignored click reaches the window, where the client stops it, and never the document. */
const noteIgnoredClicks = `
  addEventListener('click', (event) => event.isTrusted && (window.clickIgnored = true), true)
  document.addEventListener('click', (event) => event.isTrusted && (window.clickIgnored = false), true)`

/** A click that closed or left the page was not ignored. */
const wasIgnored = (page: Page) => page.evaluate('window.clickIgnored').catch(() => false)

let taught = false

/** Call it before the page is loaded. */
export async function clickPatiently(page: Page) {
  await page.addInitScript(noteIgnoredClicks)
  if (taught) return
  taught = true
  const locators: Locator = Object.getPrototypeOf(page.locator('body'))
  const { click } = locators
  locators.click = async function (options) {
    await click.call(this, options)
    if (!(await wasIgnored(this.page()))) return
    await pause(doubleTapTime + 20)
    await click.call(this, options)
    if (await wasIgnored(this.page())) throw new Error(`The client ignored a click after a pause: ${this}`)
  }
}
