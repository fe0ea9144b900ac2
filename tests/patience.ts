// No test may depend on how fast the machine is, so the hands of the tests have the patience of a person.
//
// The client ignores the second half of a double tap (src/ui/doubleTap.ts), and a test presses faster than any person.
// So every `click()` of a locator does what a person does whose tap was ignored: it waits a moment and taps again.
// A click that the client takes waits for nothing.
//
// A toast has gone after a second or two, which a busy machine may spend elsewhere. So the page keeps what it has said.
import { setTimeout as pause } from 'node:timers/promises'
import type { Locator, Page } from 'playwright-core'
import { expect, vi } from 'vitest'
import { doubleTapTime } from '@/ui/doubleTap'

/** An ignored click reaches the window, where the client stops it, and never the document. */
const noteIgnoredClicks = `
  addEventListener('click', (event) => event.isTrusted && (window.clickIgnored = true), true)
  document.addEventListener('click', (event) => event.isTrusted && (window.clickIgnored = false), true)`

/** What the client has said in toasts since the last click. A toast that has gone keeps its text, but isn't shown. */
const noteToasts = `
  window.toasts = new Set()
  addEventListener('click', () => toasts.clear(), true)
  new MutationObserver(() => {
    const toast = document.querySelector('.van-toast')
    if (toast && toast.style.display !== 'none') toasts.add(toast.textContent)
  }).observe(document, { subtree: true, childList: true, characterData: true, attributeFilter: ['style'] })`

/** A click that closed or left the page was not ignored. */
const wasIgnored = (page: Page) => page.evaluate('window.clickIgnored').catch(() => false)

let taught = false

/** Call it before the page is loaded. */
export async function bePatient(page: Page) {
  await page.addInitScript(noteIgnoredClicks)
  await page.addInitScript(noteToasts)
  if (taught) return
  taught = true
  const locators: Locator = Object.getPrototypeOf(page.locator('body'))
  const { click } = locators
  locators.click = async function (options) {
    await click.call(this, options)
    // A list that is loaded again meanwhile may have moved its records once more.
    for (let tries = 0; await wasIgnored(this.page()); tries++) {
      if (tries === 5) throw new Error(`The client ignores every click: ${this}`)
      await pause(doubleTapTime + 20)
      await click.call(this, options)
    }
  }
}

/** Waits until a toast has said this since the last click, also if it has gone by now. */
export const said = (page: Page, words: string | RegExp) =>
  vi.waitFor(async () => expect(await page.evaluate('[...toasts].join("\\n")'), 'toasts').toMatch(words))
