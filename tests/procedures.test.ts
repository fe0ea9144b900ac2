/*
 * Drives the handling of the nodes in a construction plan: sub-tasks, work records, experiences,
 * the hand-in, and the request that cancels a node. `openNode` picks a node, which a test reaches
 * through the lists with `walkTo` or directly with `openScreen`. Answers are then lost, saves held
 * back or the app restarted, and the recorded requests show whether anything was sent twice. The
 * tests run side by side on the same data, so a node that one of them hands in or cancels can't
 * serve another. 竣工验收备案 is shared, and therefore must stay unhandled and without work records.
 */
import type { Locator, Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { createOrUpdateProjectCpSubtask, getProCpDtlTreeByCpId, getProCpList } from '@/areas/procedures/api'
import { ProcedureChange } from '@/areas/procedures/ProcedureChange'
import { input, type Row } from '@/records'
import {
  actAs,
  answerWith,
  approve,
  ask,
  at,
  button,
  callTo,
  during,
  enter,
  expectSound,
  fill,
  front,
  goBack,
  holdBack,
  loseAnswer,
  loseRequest,
  openScreen,
  popup,
  popupWith,
  press,
  quiet,
  restart,
  said,
  sentTo,
  submitForm,
  typeLogin,
  upload,
} from './drive'

const handling = 'pageD/ConstructionProcedureManage/ProcedureHandle'

/** An untouched node of the demo account by its name, with its plan and its stage. */
async function openNode(name: string) {
  // Only the first ten plans are searched. A node that was handed in no longer matches, so a name
  // can run out on data that is used again and again, which ends in the error below.
  for (const plan of await ask(getProCpList, { page: 1, size: 10, state: 7 }))
    for (const stage of await ask(getProCpDtlTreeByCpId, { cpId: plan.cpId })) {
      // Untouched means that `cpdState` is empty while `cpdStatus` is set.
      const node = stage.childNodes.find((node: Row) => node.cpdName === name && !node.cpdState && node.cpdStatus)
      if (node) return { plan, stage, node }
    }
  throw new Error(`Every ${name} is handled already`)
}

/**
 * The name is matched exactly, since one name may be part of another. Stages and nodes both carry
 * `cpdName`, so this finds the rows of either.
 */
const row = (page: Page, { cpdName }: Row) =>
  front(page).locator('li > button', { has: page.getByText(cpdName, { exact: true }) })

/**
 * Leaves the lists below the node, so that a test can go back to them. A node opened directly with
 * `openScreen` has none of them there.
 */
async function walkTo(page: Page, directory: string, { plan, stage, node }: Row) {
  const plans = await openScreen(page, `${directory}/index`)
  await plans.locator('article', { hasText: plan.pCode }).first().click()
  await press(plans, '选择项目')
  await row(page, stage).click()
  await row(page, node).click()
}

/**
 * Choosing a file leads to a screen of its own. The last wait shows that the way back ended at the
 * same place, a screen or a sheet, and that the file has arrived there.
 */
async function attach(page: Page, place: Locator, name: string) {
  await place.getByText('上传文件').click()
  await upload(await at(page, 'pageJ/Upload/index'), name)
  await place.getByText(name).waitFor()
}

/** Makes these answers lack a member. */
const leaveOut = (page: Page, calls: string, name: string) =>
  page.route(calls, async (route) => {
    // The text is changed before it is parsed, so the member disappears at any depth:
    // `"pName":"A"` becomes `"other":"A"`. The request itself still reaches the platform.
    const body = (await (await route.fetch()).text()).replaceAll(`"${name}"`, '"other"')
    return route.fulfill({ body, contentType: 'application/json' })
  })

const tab = (page: Page, name: string) => front(page).getByRole('tab', { name, exact: true }).click()
/**
 * Fields tell this sheet from a popup that only asks something. The locator is looked up anew at
 * each use, so one constant serves all the sheets that a test opens in turn.
 */
const sheetOf = (page: Page) => popupWith(page, '[data-field]')

/**
 * For a save that has to succeed, because it waits until the sheet has gone. Where the sheet
 * should stay open, the tests press 确定 themselves.
 */
async function confirm(page: Page) {
  await press(sheetOf(page), '确定')
  await sheetOf(page).waitFor({ state: 'hidden' })
}

test.concurrent('a node gets a sub-task, a work record and an experience, and is handed in', async () => {
  const found = await openNode('消防验收')
  const page = await enter('demo')
  const sheet = sheetOf(page)
  await walkTo(page, handling, found)
  // Belongs to the node and not to one of its entries. It is handed in at the end of the test and
  // looked for once more.
  await attach(page, await at(page, `${handling}/details`), '验收意见书.pdf')

  await tab(page, '子任务')
  await press(page, '添加')
  // Nothing is filled in yet, so the sheet names the missing task name and stays open.
  await press(sheet, '确定')
  await sheet.getByText('请填写任务名称').waitFor()
  await sheet.locator('[data-field="pcsTaskName"] input').fill('预约现场验收')
  await press(sheet, /选择办理人/)
  await press(popupWith(page, '.choice').locator('article', { hasText: '陈晓峰' }), '选择')
  await sheet.getByText('开始日期').click()
  await popupWith(page, '.van-calendar').locator('.van-calendar__day').filter({ hasText: /^15/ }).first().click()
  await sheet.locator('[data-field="pcsTaskContent"] textarea').fill('提前三天联系窗口')
  await confirm(page)

  const subtask = front(page).locator('article', { hasText: '预约现场验收' })
  await press(subtask, '办理')
  await sheet.locator('textarea').fill('已约在周三上午')
  // A report that was closed unsent keeps its text. Sending it later doesn't undo an edit made to the sub-task
  // meanwhile.
  await press(sheet, '关闭')
  await sheet.waitFor({ state: 'hidden' })
  // The first round is cancelled, so the second must find the old text again. Only the second one
  // changes the sub-task.
  for (const [text, button] of [
    ['不必联系', '取消'],
    ['提前五天联系窗口', '确定'],
  ] as const) {
    await press(subtask, '编辑')
    expect(await sheet.locator('textarea').inputValue()).toBe('提前三天联系窗口')
    await sheet.locator('textarea').fill(text)
    await press(sheet, button)
    await sheet.waitFor({ state: 'hidden' })
  }
  await press(subtask, '办理')
  await sheet.getByText('提前五天联系窗口').waitFor()
  // Only a start date was chosen, the 15th. Dashes follow it, as there is no end date.
  await sheet.getByText(/-15———/).waitFor()
  await attach(page, sheet, '预约回执.pdf')
  // The report arrives although its answer is lost. The platform may keep the files without their ids.
  await leaveOut(page, '**/getProjectCpSubtaskById*', 'pcsProveIds')
  await loseAnswer(page, '**/createOrUpdateProjectCpSubtask', { times: 1 })
  await press(sheet, '确定')
  await said(page, '无法连接服务器')
  await quiet(page)
  // The second press must recognise the report that has already arrived, even though the answer
  // that describes it lacks `pcsProveIds`. Then the sheet closes.
  await confirm(page)
  await subtask.getByText('已办理', { exact: true }).waitFor()
  // A sub-task that was reported on can only be read. `allInnerTexts` doesn't wait, so the new
  // state has to be awaited first.
  expect(await subtask.getByRole('button').allInnerTexts()).toEqual(['详情'])
  await press(subtask, '详情')
  await (await at(page, `${handling}/subDetail`)).getByText('预约回执.pdf').waitFor()
  await goBack(page)

  // Both kinds of entry take the same course: added with a file, read, deleted and added again.
  for (const name of ['工作记录', '经验分享']) {
    await tab(page, name)
    await press(page, '添加')
    await sheet.locator('textarea').fill(`关于验收的${name}`)
    await attach(page, sheet, `${name}.pdf`)
    await confirm(page)
    const entry = front(page).locator('article', { hasText: `关于验收的${name}` })
    await entry.getByText('查看附件').click()
    await front(page).getByText(`${name}.pdf`).waitFor()
    await goBack(page)
    // The first press only asks, and the one in the popup deletes.
    await press(entry, '删除')
    await press(popup(page), '删除')
    await entry.waitFor({ state: 'detached' })

    // The next entry begins with the same words, and without the files.
    await button(front(page), '添加').click()
    // The pattern fits the endpoints of both kinds of entry, but not that of the sub-tasks, which
    // has `ProjectCp` in its name.
    const second = await during(page.waitForRequest(/createOrUpdateProCp/), () => confirm(page))
    expect(second.postDataJSON()).toMatchObject({ fileRelationId: '' })
    // A missing member, null and an empty text all mean that no file is sent.
    expect(second.postDataJSON().fileIds ?? '').toBe('')
    await entry.waitFor()
  }

  await tab(page, '业务办理')
  // Waits for the response and not just the request, so that the hand-in is complete before the
  // list is checked.
  const handedIn = page.waitForResponse(callTo('/submitProcessingResults'))
  const sent = (await during(handedIn, () => press(page, '提交'))).request().postDataJSON()
  expect(sent).toMatchObject({ cpdId: found.node.cpdId, pId: found.plan.pId, cpdProName: '规划条件核实', flowState: 7 })
  await at(page, `${handling}/construction`)
  await row(page, found.stage).click()
  await row(page, found.node).getByText('按期完成').click()
  const done = await at(page, `${handling}/details`)
  await done.getByText('验收意见书.pdf').waitFor()
  // The file was awaited first, so the screen has been drawn and a count of zero is meaningful.
  // The pattern is anchored, and longer texts that contain these words don't count.
  expect(await done.getByText(/^(提交|上传文件)$/).count()).toBe(0)
  await expectSound(page)
})

test.concurrent(
  'a hand-in changes only what was entered, also where the node has changed since it was opened',
  async () => {
    const page = await enter('demo')
    const { node, plan } = await openNode('竣工验收备案')
    const file = { id: 'f', relationid: 'stored', name: '备案表.pdf' }
    await page.route('**/getFileByFileRelationIds', (route) => route.fulfill({ json: [file] }))
    // The test answers the hand-in itself. The node stays unhandled on the platform, where other
    // tests need it so.
    await answerWith(page, '**/submitProcessingResults', null)
    // The node as it was when the screen opened. The platform's later state is set up only after
    // the screen has loaded, so the two differ in three members.
    const str = { ...node, cpdDoc: 'stored', cpdStartTime: '2026-01-05T00:00:00', cpdRemark: '' }
    const screen = await openScreen(page, `${handling}/details`, { str, pid: plan.pId, entityID: plan.cpId })
    await screen.getByText(file.name).waitFor()

    const since = { cpdDoc: 'newer', cpdStartTime: '2026-02-10T00:00:00', cpdRemark: '须先预约' }
    await answerWith(page, '**/getProCpDtlTreeByCpId*', [{ ...str, ...since }])
    await fill(page, [input.day('', 'cpdEndTime')], { cpdEndTime: '5' })
    const sent = await during(page.waitForRequest(callTo('/submitProcessingResults')), () => press(page, '提交'))
    // Of the members that differ, the later value has to win: `cpdDoc` was opened as 'stored' and
    // is sent as 'newer'. Only the end day was entered here, so only that one comes from the
    // screen.
    expect(sent.postDataJSON()).toMatchObject({ ...since, dataRef: since })
    expect(sent.postDataJSON().cpdEndTime).toMatch(/-05$/)
  },
)

test.concurrent('a hand-in whose answer was lost is never said to be missing, and isn’t sent twice', async () => {
  const page = await enter()
  // This list grows with each hand-in that the page sends, and is read again during the test.
  const sent = sentTo(page, '/submitProcessingResults')
  const tree = '**/getProCpDtlTreeByCpId*'
  // The platform may leave out the project's name, which the list of nodes shows all the same.
  await leaveOut(page, tree, 'pName')
  // Without `times` this holds for both hand-ins of the test.
  await loseAnswer(page, '**/submitProcessingResults')
  // Hands in the node whose details are open, and ends on the same screen with the outcome
  // unknown.
  async function handInUnanswered() {
    const details = await at(page, `${handling}/details`)
    await quiet(page)
    await press(page, '提交')
    // Nothing was entered, so the first press asks.
    await popup(page).getByText('没有填写或上传任何成果').waitFor()
    // Nor can the client read at once what has become of it.
    const { length } = sent
    // Reading the tree works until the hand-in is sent, and fails from then on. In the second call
    // `length` is 1, so the reads break off once the list holds 2. `fallback` passes the others on
    // to the route that leaves out `pName`.
    const breakOff = (route: Route) => (sent.length === length ? route.fallback() : route.abort('failed'))
    await page.route(tree, breakOff)
    await press(popup(page), '仍然提交')
    await details.getByText('上次提交没有收到答复').waitFor()
    // Takes away only this handler. The one that leaves out `pName` stays.
    await page.unroute(tree, breakOff)
  }

  const found = await openNode('临时占道及树木迁移审批')
  await walkTo(page, handling, found)
  await handInUnanswered()
  await goBack(page)
  await popup(page).getByText('成果可能已经提交').waitFor()
  await press(popup(page), '离开')
  // The first hand-in did arrive, and the list says so as soon as it can be read again.
  await row(page, found.node).getByText('按期完成').waitFor()

  // Taken from the same stage, because the list of that stage is the one still open.
  const other = found.stage.childNodes.find((node: Row) => node.cpdName === '消防设计审查')
  await row(page, other).click()
  await handInUnanswered()
  // The tree can be read again, so this press finds the node handed in and goes on to the list
  // instead of sending it once more.
  await press(page, '提交')
  const nodes = await at(page, `${handling}/construction`)
  await nodes.getByText(found.plan.pName).waitFor()
  expect(sent.map(({ cpdId }) => cpdId)).toEqual([found.node.cpdId, other.cpdId])
})

test.concurrent(
  'a change to a sub-task doesn’t wipe its report, and a new one isn’t taken for a lost one',
  async () => {
    const page = await enter('demo')
    const { node, plan } = await openNode('竣工验收备案')
    const sheet = sheetOf(page)
    const { cpdId, cpdPersonId: pcsHandler, cpdPersonName: pcsHandlerName } = node
    const entry = { cpdId, pcsHandler, pcsHandlerName, pcsTaskName: '递交材料', pcsTaskContent: '一式三份' }
    const pcsId = await ask(createOrUpdateProjectCpSubtask, entry)
    // Sees only what the page sends. What the test does through `ask` doesn't appear here.
    const saves = sentTo(page, '/createOrUpdateProjectCpSubtask')
    await openScreen(page, `${handling}/details`, { str: node, pid: plan.pId, entityID: plan.cpId })
    await tab(page, '子任务')

    await press(page, '编辑')
    await sheet.locator('textarea').fill('一式五份')
    // The sub-task is reported on while its edit sheet is open, as if on another device. Saving
    // the edit now would overwrite the report, so the client has to look first and send nothing.
    await ask(createOrUpdateProjectCpSubtask, { ...entry, pcsId, pcsOkStatus: '已递交' })
    await press(sheet, '确定')
    await said(page, '该子任务已办理')
    expect(saves).toEqual([])
    await press(sheet, '取消')
    await front(page).locator('article', { hasText: '递交材料' }).first().getByText('已办理', { exact: true }).waitFor()

    // Fills in a whole sub-task, with the same text in its fields, and presses 确定. It doesn't wait
    // for the sheet to close, because some of these saves are held back or lost.
    async function add(name: string) {
      await press(page, '添加')
      for (const field of await sheet.locator('input, textarea').all()) await field.fill(name)
      await press(sheet, /选择办理人/)
      await press(popupWith(page, '.choice').locator('article', { hasText: '陈晓峰' }), '选择')
      await press(sheet, '确定')
    }
    await loseAnswer(page, '**/createOrUpdateProjectCpSubtask', { times: 1 })
    // The save is held until `release`, and after that its answer is lost. So the test can press
    // back while the save is still under way.
    const release = await holdBack(page, '**/createOrUpdateProjectCpSubtask')
    await during(page.waitForRequest(callTo('/createOrUpdateProjectCpSubtask')), () => add('领取批文'))
    // Back is held while the entry is being saved, and closes its sheet afterwards.
    await page.goBack()
    release()
    await quiet(page)
    // The first press on back had no effect, and the lost answer leaves the sheet open. Only the
    // next press closes it.
    expect(await sheet.count()).toBe(1)
    await page.goBack()
    await sheet.waitFor({ state: 'hidden' })
    // It is in the list by now, so it isn't sent again.
    await press(page, '添加')
    await press(sheet, '确定')
    await sheet.waitFor({ state: 'hidden' })
    await front(page).getByText('领取批文').waitFor()

    // This time the request never arrives. The client can't tell that from a lost answer, so it
    // asks the user to look at the list.
    await loseRequest(page, '**/createOrUpdateProjectCpSubtask', { times: 1 })
    await add('送审')
    await said(page, '无法连接服务器')
    await press(sheet, '确定')
    await popup(page).getByText('可能已经保存').waitFor()
    await press(popup(page), '查看列表')
    await sheet.waitFor({ state: 'hidden' })
    // After that look, the next entry must be sent as a new one and not be held for the one in
    // doubt.
    await add('归档')
    await sheet.waitFor({ state: 'hidden' })
    // 领取批文 was confirmed twice but sent once. 送审 is there too, since the page did send it,
    // although it got lost.
    expect(saves.map(({ pcsTaskName }) => pcsTaskName)).toEqual(['领取批文', '送审', '归档'])
  },
)

test.concurrent('what was typed into a node outlives the app and the session, and is sent once', async () => {
  // `restart` returns another page, so routes and recorders have to be set up again after each
  // restart.
  let page = await enter('demo')
  const { node, plan } = await openNode('初步设计及概算审批')
  const details = `${handling}/details`
  await openScreen(page, details, { str: node, pid: plan.pId, entityID: plan.cpId })
  await fill(page, [input.day('', 'cpdStartTime')], { cpdStartTime: '5' })
  await tab(page, '工作记录')
  await press(page, '添加')
  await sheetOf(page).locator('textarea').fill('到窗口递交材料')
  await sheetOf(page).getByText('上传文件').click()
  await at(page, 'pageJ/Upload/index')
  const photo = { name: '现场.png', mimeType: 'image/png', buffer: Buffer.from('photo') }
  await page.locator('input[type=file]').first().setInputFiles(photo)
  // The app ends while it still shows the upload screen. The photo must be part of the entry by
  // then, as the sheet is expected to show it after the login.
  await quiet(page)

  page = await restart(page)
  await typeLogin(page, 'demo')
  await sheetOf(page).getByText('现场.png').waitFor()
  // The entry arrives, but the app doesn't live to hear of it.
  const arrived = new Promise<void>((resolve) =>
    page.route('**/createOrUpdateProCpWorkRecord', (route) => void route.fetch().then(() => resolve())),
  )
  // The route passes the entry on to the platform but never answers the page, so the restart comes
  // while the save is undecided.
  await press(sheetOf(page), '确定')
  await arrived

  page = await restart(page)
  // Begins after the restart, so the save that has already arrived isn't counted.
  const saves = sentTo(page, '/createOrUpdateProCpWorkRecord')
  await sheetOf(page).getByText('可能已经保存').waitFor()
  // The entry is found on the platform, so the sheet closes without sending anything.
  await confirm(page)
  await front(page).getByText('到窗口递交材料').first().waitFor()
  expect(saves).toEqual([])

  await press(page, '添加')
  await sheetOf(page).locator('textarea').fill('取得受理通知书')
  // With a token that isn't valid and without `pm:upwd`, the next save ends at the login screen.
  await page.evaluate(() => localStorage.setItem('pm:token', '"expired"'))
  await page.evaluate(() => localStorage.removeItem('pm:upwd'))
  await press(sheetOf(page), '确定')
  await at(page, 'pages/Login/index')
  await typeLogin(page, 'demo')
  await at(page, details)
  expect(await sheetOf(page).locator('textarea').inputValue()).toBe('取得受理通知书')
  // The platform turned this save down, which is a clear outcome, unlike an answer that got lost.
  // So there must be no doubt about it.
  expect(await sheetOf(page).getByText('可能已经保存').count()).toBe(0)

  // A sheet that was closed by a tap beside it still holds its entry. The node isn't left nor handed in over it.
  await page.mouse.click(200, 100)
  await sheetOf(page).waitFor({ state: 'hidden' })
  // Going back must name both things that are still unsent: the start day of the node and the work
  // record.
  await goBack(page)
  await popup(page).getByText('成果还没有提交').waitFor()
  await popup(page).getByText('“工作记录”还没有提交').waitFor()
  await press(popup(page), '继续办理')
  await tab(page, '业务办理')
  // Instead of handing in, this press brings up the sheet with the unsent entry. Once that is
  // saved, the second press hands in the node.
  await press(page, '提交')
  // Sends the same text a second time, since the first attempt ended at the login. That is why it
  // stands twice in the list at the end.
  await confirm(page)
  await sheetOf(page).waitFor({ state: 'hidden' })
  const handedIn = page.waitForRequest(callTo('/submitProcessingResults'))
  const sent = await during(handedIn, () => press(page, '提交'))
  // The 5 was typed before two restarts and a second login, and must still be part of the hand-in.
  expect(sent.postDataJSON().cpdStartTime).toMatch(/-05$/)
  // It is an entry of its own, and doesn't take the place of the first.
  expect(saves.map(({ cpwrId, cpwrRemark }) => cpwrId + cpwrRemark)).toEqual(['取得受理通知书', '取得受理通知书'])
})

test.concurrent('who is not responsible for a node can only read it', async () => {
  const page = await enter('wufang')
  const { node, plan } = await openNode('竣工验收备案')
  const screen = await openScreen(page, `${handling}/details`, { str: node, pid: plan.pId, entityID: plan.cpId })
  // The name of the person responsible shows that the screen has loaded. Without this wait, the
  // count of zero would prove nothing.
  await screen.getByText('陈晓峰').waitFor()
  expect(
    await screen
      .locator('button, input')
      .filter({ hasText: /提交|上传|实际/ })
      .count(),
  ).toBe(0)
  await tab(page, '工作记录')
  // Also true only while no other test adds a work record to this node.
  await screen.getByText('暂无数据').waitFor()
  expect(await button(screen, '添加').count()).toBe(0)
})

test.concurrent('a node is cancelled by a request that was saved, changed and approved', async () => {
  const { directory } = ProcedureChange
  const found = await openNode('规划条件核实')
  const page = await enter('demo')
  const { plan, node } = found
  // As after a restart, no list lies below the form.
  const list = { pName: plan.pName, pId: plan.pId, cpdName: node.cpdName, cpdId: node.cpdId, cpdCode: node.cpdCode }
  const begun = await openScreen(page, `${directory}/update`, { list })
  await begun.getByPlaceholder('请输入说明信息').fill('改造项目无需核实')
  const id = await submitForm(page, ProcedureChange, '保存')

  // The list that opens after the save still belongs to the same node.
  await press(await at(page, `${directory}/create`), '新建申请')
  const form = await at(page, `${directory}/update`)
  // The node given to the first form must have passed through the list into this one. The new form
  // is then left without saving.
  expect(await form.locator('[data-field="cpdName"] input').inputValue()).toBe('规划条件核实')
  await goBack(page)
  await press(page, '编辑')
  await at(page, `${directory}/edit`)
  await press(page, '提交')
  await at(page, `${directory}/submit`)
  await quiet(page)
  // The flow begins although the answer is lost, which the next press finds out.
  await loseAnswer(page, '**/submitFlow', { times: 1 })
  await press(page, '确认')
  await front(page).getByText('流程可能已经发起').waitFor()
  // The second press must find the flow that has already begun, and go on to the list rather than
  // begin another.
  await press(page, '确认')
  await (await at(page, `${directory}/create`)).getByText('审批中').waitFor()
  await approve(page, id)

  await actAs(page, 'demo')
  // Walks in from the top again, so that the screens show the node as it is after the approval.
  await walkTo(page, directory, found)
  await press(await at(page, `${directory}/create`), '新建申请')
  await said(page, '当前节点无法新建申请信息')
  await goBack(page)
  await row(page, found.node).getByText('已取消').waitFor()
})
