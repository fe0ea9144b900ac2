import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import type { Family, Row } from '@/records'
import { fill, type Typed } from './fill'
import { front, press } from './press'
import { callTo, complaints, during, openScreen, popupWith, settled } from './screens'

/**
 * Fills and confirms the submission screen. It names the last candidate, because other tests read the first one's to-do
 * list.
 */
async function submitToFlow(page: Page) {
  const submission = front(page)
  const opinion = submission.getByPlaceholder('请输入办理意见')
  await opinion.fill('请审核')
  await settled(page)
  const handler = submission.getByRole('button', { name: /选择人员/ })
  if (await handler.count()) {
    await handler.click()
    const names = '.name, .choice article button'
    await popupWith(page, names).locator(names).last().click()
  }
  const answer = await during(page.waitForResponse(callTo('/submitFlow')), () => press(submission, '确认'))
  expect(await answer.json()).toMatchObject({ success: true })
}

/**
 * Sends the filled form by the button of this name, confirms the submission screen if one follows, and gives the
 * record's id.
 */
export async function submitForm(page: Page, { form, directory, key }: Family, name?: string): Promise<string> {
  const sending = page.locator(['update', 'edit'].map((file) => `[data-path="${directory}/${file}"]:visible`).join())
  const submission = page.locator(`[data-path="${directory}/submit"]:visible`)
  const saved = page.waitForResponse(callTo(form!.save.path), { timeout: 0 })
  saved.catch(() => {})

  await press(page, name ?? form!.withoutFlow?.confirm ?? '提交')
  await sending.waitFor({ state: 'hidden' }).catch(async () => {
    throw new Error(`The form stays: ${(await complaints(page)).join(' | ')}`)
  })
  if (await submission.count()) await submitToFlow(page)
  await submission.waitFor({ state: 'hidden' })

  const answer = await (await saved).json()
  expect(answer).toMatchObject({ success: true })
  return answer.data || (await saved).request().postDataJSON()[key]
}

/** Opens the family's form, fills it and submits it. */
export async function fileRecord(page: Page, family: Family, { typed, query }: { typed?: Typed; query?: Row } = {}) {
  await openScreen(page, `${family.directory}/update`, query)
  const entered = await fill(page, family.form!.fields, typed)
  return { id: await submitForm(page, family), entered }
}
