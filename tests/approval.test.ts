import type { Page } from 'playwright-core'
import { test } from 'vitest'
import { decide, enter, front, openFunction, popup, press, toApproval } from './drive'

// The name is unique, because a server named by TEST_ADDRESS still holds the records of earlier runs.
const design = `文化中心概念方案${Date.now()}`

/** Opens the newest task of that project and goes on to its approval. */
async function review(page: Page, project: string) {
  await openFunction(page, 'Task')
  await page.locator('article', { hasText: project }).first().getByRole('button', { name: '审批' }).click()
  await page.getByText(design).waitFor()
  await toApproval(page)
}

test('a record goes from its creator through two handlers to its approval', async () => {
  const creator = await enter('demo', { calm: false })
  await openFunction(creator, 'DesignConcept')
  await press(creator, '新建')
  await press(creator, /选择项目/)
  // Other tests file their records for the first project.
  const chosen = front(creator).locator('article').nth(3)
  const project = (await chosen.locator('h3').textContent())!.replace(/^.*[:：]/, '').trim()
  await press(chosen, '选择')
  await front(creator).locator('[data-field="dcName"] input, [data-field="dcName"] textarea').fill(design)
  await press(creator, '提交')
  await press(creator, /选择人员/)
  await popup(creator).getByText('李建国', { exact: true }).click()
  await press(creator, '确认')
  const card = creator.locator('article', { hasText: design })
  await card.getByText('审批中').waitFor()

  const [leader, director] = await Promise.all([enter('leader'), enter('director')])
  await review(leader, project)
  await decide(leader, '同意，请按计划推进', '王志远')

  await review(director, project)
  await decide(director, '同意')

  await openFunction(creator, 'DesignConcept')
  await card.getByText('审批通过').waitFor()
  await card.click()
  await press(creator, '审批流程')
  await creator.getByText('同意，请按计划推进').waitFor()
})
