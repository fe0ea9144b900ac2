import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import type { Row } from '@/records'
import { ask, waitingTask } from './platform'
import { press } from './press'
import { actAs, at, callTo, during, goBack, openScreen, settled } from './screens'

const taskList = '/pm/v1/todoCenter/getUserTaskList'

/**
 * Logs in as the handler whom the record waits for, or as a colleague whom he consults, and opens its details from the
 * to-do list.
 */
export async function openTask(page: Page, id: string, colleague?: string) {
  const account = colleague ?? (await waitingTask(id))?.account
  if (!account) throw new Error(`The record ${id} waits for nobody`)
  await actAs(page, account)
  // A card doesn't show its record's id, and other tests add tasks too. So the list is answered with this task alone.
  const rows: Row[] = await ask(taskList, { page: 1, size: 100_000 }, account)
  const isTask = ({ taskentityid }: Row) => taskentityid === id
  const json = { success: true, data: rows.filter(isTask) }
  // The client reads the list once more after a write.
  await page.route(`**${taskList}`, (route) => route.fulfill({ json }))
  const list = await openScreen(page, 'pageJ/Task/index')
  await press(list, '审批')
  await list.waitFor({ state: 'hidden' })
  await page.unroute(`**${taskList}`)
  await settled(page)
}

/** Presses "去审批" on a task's details, and gives the body with which the client asked for the next steps. */
export async function toApproval(page: Page): Promise<Row> {
  // The details may ask for the next steps themselves.
  await settled(page)
  const asked = page.waitForResponse(callTo('/getNextActivities'))
  const answer = await during(asked, () => press(page, '去审批'))
  await at(page, 'pageJ/Task/todo')
  await settled(page)
  return answer.request().postDataJSON()
}

/** Passes the task whose approval screen is in front, names `handler` for each next step, and gives what was sent. */
export async function decide(page: Page, opinion = '同意', handler = '刘洋'): Promise<Row> {
  await press(page, '通过')
  const accept = await at(page, 'pageJ/Task/accept')
  await accept.getByPlaceholder('请输入审批意见').fill(opinion)
  const unnamed = accept.getByText('请选择联系人')
  while (await unnamed.count()) {
    await unnamed.first().click()
    const chooser = await at(page, 'pageJ/Task/person')
    await chooser.locator('.candidates button', { hasText: handler }).click()
    await goBack(page)
    await accept.waitFor()
  }
  const answer = await during(page.waitForResponse(callTo('/submitFlow')), () => press(accept, '提交'))
  expect(await answer.json()).toMatchObject({ success: true })
  await at(page, 'pageJ/Task/index')
  return answer.request().postDataJSON()
}

/** Takes a record through all steps of its flow. `entering` runs on each step's approval screen, before "通过". */
export async function approve(page: Page, id: string, entering?: (step: number) => Promise<unknown>) {
  let step = 0
  do {
    await openTask(page, id)
    await toApproval(page)
    await entering?.(step++)
    await decide(page)
  } while (await waitingTask(id))
}
