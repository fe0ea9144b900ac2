import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import type { Trial } from '@/areas/trials'
import type { Family } from '@/records'
import { detailsFile } from '@/records/family'
import { findTask, TaskCenter } from '@/workflow/task-table'
import {
  actAs,
  at,
  expectSound,
  front,
  openScreen,
  openTask,
  sampleOf,
  startFlow,
  toApproval,
  waitingTask,
} from '../drive'

const pathOf = (family: Family) => `${family.directory}/${detailsFile(family)}`

/** Checks that the details in front show a record, on each of their tabs. */
async function expectRecord(page: Page) {
  await expectSound(page)
  await front(page).locator('dd, article, .rich', { hasText: /\S/ }).first().waitFor({ state: 'attached' })
  for (const tab of (await front(page).getByRole('tab').all()).slice(1)) {
    await tab.click()
    await expectSound(page)
  }
}

/** Opens a record as a list or another screen would. */
export async function tryDetails(page: Page, family: Family, trial: Trial) {
  const { id = 'entityID', handed } = family.details!
  const sample = await sampleOf(family)
  const usual = { [id]: sample[family.key], ...(handed && { [handed]: sample }) }
  await openScreen(page, pathOf(family), trial.query?.details?.(sample) ?? usual)
  await expectRecord(page)
}

/** A task opens its record, and "去审批" hands that record to the approval. */
export async function tryApproval(page: Page, family: Family) {
  const { key, details } = family
  const { templatecode, condition } = details!.task!
  const id: string = (await sampleOf(family))[key]
  const row = TaskCenter.find(({ url, tcode }) => url === pathOf(family) && findTask({ tCode: tcode })?.url === url)
  await startFlow(id, templatecode, { taskCode: row?.tcode })
  const { taskid, account } = (await waitingTask(id))!

  if (row) await openTask(page, id)
  else {
    // The demo platform has no task for this family, so the screen is opened with the query that a task would give.
    await actAs(page, account)
    await openScreen(page, pathOf(family), { entityID: id, todo: 'true', taskID: taskid })
  }
  await at(page, pathOf(family))
  await expectRecord(page)

  const told = await toApproval(page)
  expect(told).toMatchObject({ filseId: id, taskid, templatecode: expect.stringMatching(/\w/) })
  if (!condition) expect(told.condition, 'the record that the flow is told').toContain(`"${id}"`)
  await expectSound(page)
}
