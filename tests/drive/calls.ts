import type { Page } from 'playwright-core'
import type { Row } from '@/records'
import { callTo } from './screens'

type Calls = string | RegExp

/** Answers these calls in the platform's place, always or so many `times`. */
export const answerWith = (page: Page, calls: Calls, data: unknown, often?: { times: number }) =>
  page.route(calls, (route) => route.fulfill({ json: { success: true, data } }), often)

/** Changes what the platform answers to these calls. `asked` is the body of a POST. */
export const amend = (page: Page, calls: Calls, change: (data: any, asked: Row) => unknown) =>
  page.route(calls, async (route) => {
    const response = await route.fetch()
    const json = await response.json()
    await route.fulfill({ response, json: { ...json, data: change(json.data, route.request().postDataJSON()) } })
  })

/** Refuses these calls in the platform's place, always or so many `times`. */
export const refuse = (page: Page, calls: Calls, message?: string, often?: { times: number }) =>
  page.route(calls, (route) => route.fulfill({ json: { success: false, message } }), often)

/** These calls reach the platform and take effect there, but their answers never come back. */
export const loseAnswer = (page: Page, calls: Calls, often?: { times: number }) =>
  page.route(calls, (route) => route.fetch().then(() => route.abort()), often)

/** These calls never reach the platform. To the client that looks the same as a lost answer. */
export const loseRequest = (page: Page, calls: Calls, often?: { times: number }) =>
  page.route(calls, (route) => route.abort(), often)

/** Keeps these calls on their way until the function that it gives is called. */
export async function holdBack(page: Page, calls: Calls): Promise<() => void> {
  let release!: () => void
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route(calls, (route) => released.then(() => route.fallback()))
  return release
}

/** The bodies that the page sends to an endpoint from now on. */
export function sentTo(page: Page, path: string): Row[] {
  const bodies: Row[] = []
  page.on('request', (request) => callTo(path)(request) && bodies.push(request.postDataJSON()))
  return bodies
}
