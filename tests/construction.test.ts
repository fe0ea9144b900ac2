import type { Page } from 'playwright-core'
import { describe, expect, test } from 'vitest'
import { ConAcceptance02 } from '@/areas/acceptance/ConAcceptance02'
import { ConAcceptance03 } from '@/areas/acceptance/ConAcceptance03'
import { ConDelay } from '@/areas/construction/applications'
import { ConWorkReportDaily, ConWorkReportWeekly } from '@/areas/construction/contractorReports'
import { SupDisclosure } from '@/areas/supervision/SupDisclosure'
import { SupWorkReportMonthly } from '@/areas/supervision/supervisorReports'
import { SupOnSite } from '@/areas/supervision/SupOnSite'
import {
  answerWith,
  approve,
  at,
  enter,
  expectSound,
  fileRecord,
  fill,
  front,
  openScreen,
  openTask,
  press,
  sampleOf,
  search,
  sentTo,
  storedRecord,
  submitForm,
  toApproval,
} from './drive'

const valueBeside = (page: Page, label: string) =>
  front(page)
    .locator('.line', { has: page.getByText(label, { exact: true }) })
    .locator('dd')
    .textContent()

describe.concurrent('on a building site', () => {
  test('a completion acceptance keeps its units, ticks and each slot apart, and is approved', async () => {
    const page = await enter()
    const { directory, form } = ConAcceptance02
    await openScreen(page, `${directory}/update`)
    const entered = await fill(page, form!.fields, { caAcceptance: '自检报告', caSettlementFile: '' })
    await front(page).getByRole('checkbox', { name: '验收申请报告' }).click()
    const id = await submitForm(page, ConAcceptance02)
    await approve(page, id)

    const stored = await storedRecord(ConAcceptance02, id)
    expect(stored).toMatchObject({
      ...entered,
      caType: '02',
      caState: 7,
      caApplicant: '1',
      caApplicantName: '江城城市建设投资集团有限公司',
      caAcceptance: '01,04',
      caAcceptanceArr: ['01', '04'],
      compAccepCompanys: [{ id: expect.stringMatching(/./), cId: '1', cType: '01' }],
      caTechnologyFile: null,
      fileRelationId: null,
    })
    expect(stored.caConMoney).toBeGreaterThan(0)

    const details = await openScreen(page, `${directory}/detail`, { entityID: id })
    expect(await valueBeside(page, '验收资料')).toBe('验收申请报告自检报告')
    const filled = details.locator('section', { hasText: '照片.png' }).locator('h3')
    expect(await filled.allTextContents()).toEqual(['合同文件', '结算资料'])
  })

  test('a final acceptance shows the configured groups, and its fields whatever the configuration is', async () => {
    const page = await enter()
    const { caId } = await sampleOf(ConAcceptance03, { caDate: '2024-03-01 14:05:09' })
    const headingsWith = async (conAcceptance03Config: string) => {
      const json = { success: true, data: { conAcceptance03Config } }
      await page.route('**/GetConfigValuesByCodes*', (route) => route.fulfill({ json }), { times: 1 })
      const details = await openScreen(page, `${ConAcceptance03.directory}/detail`, { entityID: caId })
      await expectSound(page)
      expect(await valueBeside(page, '申请验收日期')).toBe('2024-03-01 14:05:09')
      return details.locator('section h3:visible').allTextContents()
    }
    expect(await headingsWith('{"caABook":{"show":true,"title":"保修书"}}')).toEqual(['保修书'])
    expect(await headingsWith('{caABook')).toEqual([])
  })

  test("a daily report's temperatures come back from the pickers, and its approval is told no project", async () => {
    const page = await enter()
    const form = await openScreen(page, `${ConWorkReportDaily.directory}/update`)
    await form.getByPlaceholder('高', { exact: true }).fill('0')
    await form.getByPlaceholder('低', { exact: true }).fill('-6')
    await fill(page, ConWorkReportDaily.form!.fields)
    await openTask(page, await submitForm(page, ConWorkReportDaily))

    expect(await valueBeside(page, '最高/最低温度')).toBe('0℃/-6℃')
    expect(await toApproval(page)).not.toHaveProperty('projectid')
  })

  test('a weekly report typed as plain text keeps its lines and its angle brackets', async () => {
    const page = await enter()
    const wrContent = '按<JGJ 59-2011>检查\n沉降a<b，倾斜c>d'
    const { wrId } = await sampleOf(ConWorkReportWeekly, { wrContent })
    const details = await openScreen(page, `${ConWorkReportWeekly.directory}/ConWorkReportWeeklyDetails`, {
      entityID: wrId,
    })
    expect(await details.locator('.rich').innerText()).toBe(wrContent)
  })

  test("before a project is chosen, the contract screen offers no other project's contracts", async () => {
    const page = await enter()
    const form = await openScreen(page, `${SupOnSite.directory}/update`)
    await press(form, /选择合同/)
    await page.locator('.van-toast', { hasText: '没有合同' }).waitFor()
    const picker = await at(page, `${SupOnSite.directory}/contact`)
    await expectSound(page)
    expect(await picker.locator('article').count()).toBe(0)
  })

  test('a disclosure names its first document, and the others when asked', async () => {
    const page = await enter()
    const { disId } = await sampleOf(SupDisclosure, { disFile: 'minutes' })
    const json = ['交底.pdf', '签到表.pdf'].map((name) => ({ id: name, name, fileSize: 1, relationid: 'minutes' }))
    await page.route('**/getFileByFileRelationIds', (route) => route.fulfill({ json }))
    const details = await openScreen(page, `${SupDisclosure.directory}/SupDisclosureDetails`, { entityID: disId })
    expect(await details.getByText('.pdf').allTextContents()).toEqual(['交底.pdf'])
    await press(details, /显示更多/)
    expect(await details.getByText('.pdf').allTextContents()).toEqual(['交底.pdf', '签到表.pdf'])
  })

  test.for([
    { family: SupWorkReportMonthly, told: () => ['ALL', ''] },
    { family: SupOnSite, told: (pId: string) => [pId, pId] },
  ])('the flow of $family.code starts with the project that it expects', async ({ family, told }) => {
    const page = await enter()
    const [asked, submitted] = [sentTo(page, '/getNextActivities'), sentTo(page, '/submitFlow')]
    const { id } = await fileRecord(page, family)
    const { pId } = await storedRecord(family, id)
    expect([asked[0]!.projectid, submitted[0]!.projectid]).toEqual(told(pId))
    expect(submitted[0]).not.toHaveProperty('flowid')
  })

  test('a delay takes only a number of days, sends it as text, and says why it has no next step', async () => {
    const page = await enter()
    await openScreen(page, `${ConDelay.directory}/update`)
    await fill(page, ConDelay.form!.fields, { deDays: 'abc', fileRelationId: null })
    await press(page, '提交')
    await front(page).getByText('延期天数不能为空！').waitFor()

    const asked = sentTo(page, '/getNextActivities')
    const json = { success: false, message: '流程未发布' }
    await page.route('**/getNextActivities', (route) => route.fulfill({ json }))
    await front(page).getByPlaceholder('请输入延期天数').fill('1.5')
    await press(page, '提交')
    await page
      .getByRole('dialog')
      .filter({ hasText: /获取下一步经办人失败，返回上一页面.*流程未发布/ })
      .waitFor()
    expect(JSON.parse(asked[0]!.condition).deDays).toBe('1.5')
  })

  test("a delay's badge reads its own state first", async () => {
    const page = await enter()
    const data = [{ deState: 0, coState: 7 }, { coState: 7 }]
    await answerWith(page, `**${ConDelay.list!.load.path}`, data)
    const list = await openScreen(page, `${ConDelay.directory}/index`)
    expect(await list.locator('article header').allInnerTexts()).toEqual(['草稿', '审批通过'])
  })

  test('the notices show their one card whatever is searched for, and it opens the labels', async () => {
    const page = await enter()
    const list = await openScreen(page, 'pageA/Supervision/SupNotice/index', { name: '通知单' })
    await search(list, '滨江')
    await list.locator('article', { hasText: '申报年份：' }).click()
    const details = await at(page, 'pageA/Supervision/SupNotice/SupNoticeDetails')
    await expectSound(page)
    expect(await details.textContent()).toMatch(/通知单详情.*合同信息.*变更事项信息/)
  })
})
