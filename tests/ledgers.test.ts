import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { ContractAccount } from '@/areas/ledgers/ContractAccount'
import { MaintenanceRecordAccount } from '@/areas/ledgers/maintenance'
import { PayAccount } from '@/areas/ledgers/PayAccount'
import { MaintenanceRecord } from '@/areas/maintenance/MaintenanceRecord'
import {
  actAs,
  approve,
  at,
  callTo,
  during,
  enter,
  expectSound,
  openScreen,
  quiet,
  sampleOf,
  search,
  startFlow,
} from './drive'

async function find(page: Page, list: Locator, keyword: string) {
  await search(list, keyword)
  await quiet(page)
}

test('a record joins its ledger when it is approved, and the details show the row that was tapped', async () => {
  const { directory } = MaintenanceRecordAccount
  const own = { pName: '台账核对专用项目', mrPosition: '屋面东侧天沟', mrState: 0, mrRepairUid: 0 }
  const { mrId } = await sampleOf(MaintenanceRecord, own)
  await startFlow(mrId, 'MaintenanceRecord')
  const page = await enter()

  const before = await openScreen(page, `${directory}/index`)
  await find(page, before, own.pName)
  await before.getByText(`没有找到“${own.pName}”`).waitFor()

  await approve(page, mrId)
  await actAs(page, 'demo')
  const after = await openScreen(page, `${directory}/index`)
  await find(page, after, own.pName)
  await after.locator('article', { hasText: own.pName }).click()
  const details = await at(page, `${directory}/MaintenanceRecordAccountDetails`)
  await details.getByText(own.mrPosition).waitFor()
  await expectSound(page)
  expect(await details.getByRole('button', { name: /审批|附件/ }).count(), 'parts of the flow').toBe(0)
})

test('every press on a tab of the payments reads its first page anew, without the keyword', async () => {
  const page = await enter()
  const list = await openScreen(page, `${PayAccount.directory}/index`)
  for (const [name, thisProject] of [
    ['项目费用', true],
    ['项目费用', true],
    ['合同支付', false],
  ] as const) {
    await find(page, list, '没有这个项目')
    const asked = await during(page.waitForRequest(callTo(PayAccount.list!.load.path)), () =>
      list.getByRole('tab', { name }).click(),
    )
    expect(asked.postDataJSON()).toEqual({ page: 1, size: 10, payState: '7', thisProject })
    await list
      .getByText(thisProject ? '编报部门：' : '合同类型：')
      .first()
      .waitFor()
    expect(await list.getByRole('searchbox').inputValue()).toBe('')
  }
})

test('a contract with a performance bond is not taken for a supplement', async () => {
  const { conId } = await sampleOf(ContractAccount, { conPb: '1', conSup: '0' })
  const details = await openScreen(await enter(), `${ContractAccount.directory}/details`, { entityID: conId })
  expect(await details.innerText()).toMatch(/是否补充合同\s+否/)
})
