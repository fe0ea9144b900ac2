import type { Page } from 'playwright-core'
import type { Row } from '@/records'
import { callTo } from './screens'

type Calls = string | RegExp

/** Answers these calls in the platform's place, always or so many `times`. */
export const answerWith = (page: Page, calls: Calls, data: unknown, often?: { times: number }) =>
  page.route(calls, (route) => route.fulfill({ json: { success: true, data } }), often)

/** Refuses them, likewise. */
export const refuse = (page: Page, calls: Calls, message?: string, often?: { times: number }) =>
  page.route(calls, (route) => route.fulfill({ json: { success: false, message } }), often)

/** The bodies that the page sends to an endpoint from now on. */
export function sentTo(page: Page, path: string): Row[] {
  const bodies: Row[] = []
  page.on('request', (request) => callTo(path)(request) && bodies.push(request.postDataJSON()))
  return bodies
}
