import { setTimeout as pause } from 'node:timers/promises'
import type { CDPSession, Locator, Page } from 'playwright-core'
import { describe, expect, test } from 'vitest'
import { ArchiveEdit, ArchiveEntries } from '@/areas/archives/ArchiveEdit'
import { DesignConcept } from '@/areas/design/DesignConcept'
import { PreProApproval } from '@/areas/design/PreProApproval'
import { SecSelectionRecord } from '@/areas/experts/SecSelectionRecord'
import { EnterInspection } from '@/areas/materials/EnterInspection'
import { ProgressPay } from '@/areas/payments/ContractPay'
import { getProCpDtlTreeByCpId, getProCpList } from '@/areas/procedures/api'
import type { Family, Field } from '@/records'
import { flat } from '@/records/form/input'
import { keyOf } from '@/records/form/rules'
import { photo } from '../demo/server/pictures'
import { address } from './app'
import {
  ask,
  at,
  button,
  enter,
  fill,
  front,
  goBack,
  goHome,
  holdBack,
  openScreen,
  openTask,
  popup,
  press,
  quiet,
  refuse,
  said,
  sampleOf,
  sentTo,
  startFlow,
  toApproval,
  waitingTask,
} from './drive'

interface Spot {
  x: number
  y: number
}

/** The middle of a control, once it has come to rest. */
async function spotOf(control: Locator): Promise<Spot> {
  await control.hover()
  const { x, y, width, height } = (await control.boundingBox())!
  return { x: x + width / 2, y: y + height / 2 }
}

/** Touches this spot at this time. The touch carries the time itself, so a busy machine doesn't make it any later. */
async function touchAt(session: CDPSession, spot: Spot, time: number) {
  await pause(Math.max(0, time - Date.now()))
  const timestamp = time / 1000
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [spot], timestamp })
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
}

/** Touches these spots with a finger, `gap` milliseconds apart. */
async function touch(page: Page, gap: number, spots: Spot[]) {
  const session = await page.context().newCDPSession(page)
  // Whatever was pressed before lies far enough back.
  await pause(600)
  const start = Date.now()
  for (const [count, spot] of spots.entries()) await touchAt(session, spot, start + count * gap)
  await pause(400)
  await quiet(page)
}

/** Taps a control twice, or so many `times`. A finger never meets quite the same point again. */
type Taps = (control: Locator, times?: number) => Promise<void>

const tapsOn =
  (page: Page, gap: number): Taps =>
  async (control, times = 2) => {
    const { x, y } = await spotOf(control)
    const spots = Array.from({ length: times }, (_, count) => ({ x: x + 2 * count, y: y - count }))
    await touch(page, gap, spots)
  }

/** Brings a control of a list to the foot of the phone, where the screen behind it has its buttons. */
async function atFoot(control: Locator) {
  // On so low a phone even a short list can be scrolled.
  await control.page().setViewportSize({ width: 390, height: 200 })
  await control.hover()
  await control.evaluate((element) => element.scrollIntoView({ block: 'end' }))
  return control
}

const fieldOf = ({ form }: Family, key: string) => flat(form!.fields).find((field) => keyOf(field) === key)!
const linesOf = (field: Field) => (field.kind === 'rows' ? field.fields : [])
const pathInFront = (page: Page) => front(page).getAttribute('data-path')

/** A form that "提交" would send on at once. */
async function filledForm(page: Page, family: Family = DesignConcept) {
  const form = await openScreen(page, `${family.directory}/update`)
  await fill(page, family.form!.fields)
  return form
}

async function uploadScreen(page: Page, names: string[]) {
  await (await filledForm(page)).getByText('上传附件').click()
  const screen = await at(page, 'pageJ/Upload/index')
  const files = names.map((name) => ({ name, mimeType: 'image/png', buffer: photo(1) }))
  await screen.locator('input[type=file]').last().setInputFiles(files)
  await expect.poll(() => screen.locator('[data-state=done]').count()).toBe(names.length)
  return screen
}

async function approvalScreen(page: Page) {
  const { dcId } = await sampleOf(DesignConcept)
  await startFlow(dcId, 'DesignConcept')
  await openTask(page, dcId)
  await toApproval(page)
  return dcId
}

const strays: Record<string, (page: Page, taps: Taps, gap: number) => Promise<void>> = {
  async 'removes one of three lines that read alike, also with a burst of taps'(page, taps, gap) {
    const form = await openScreen(page, `${PreProApproval.directory}/update`)
    for (let count = 0; count < 3; count++) await fill(page, [fieldOf(PreProApproval, 'proFundingSources')])
    await taps(button(form, '删除').first(), gap < 250 ? 6 : 2)
    expect(await button(form, '删除').count()).toBe(2)
  },

  async 'removes one uploaded file'(page, taps) {
    const screen = await uploadScreen(page, ['1.png', '2.png', '3.png'])
    await taps(button(screen, '移除 1.png'))
    expect(await screen.locator('li p').allTextContents()).toEqual(['2.png', '3.png'])
  },

  async 'deletes one record on the server'(page, taps) {
    const { directory, list } = SecSelectionRecord
    const held = async () => (await ask(list!.load!, { page: 1, size: 1000 })).length
    for (let count = 0; count < 3; count++) await sampleOf(SecSelectionRecord, { srCreateUid: '1001', state: 7 })
    const before = await held()
    await taps(button(await openScreen(page, `${directory}/index`), '删除').first())
    await taps(button(popup(page), '删除'))
    expect(await held()).toBe(before - 1)
  },

  async 'deletes one of a full page of records that read alike'(page, taps) {
    const { directory, list } = SecSelectionRecord
    const deleted = sentTo(page, '/deleteSecSelectionRecordById')
    const sample = await sampleOf(SecSelectionRecord)
    const rows = (first: number) => Array.from({ length: 10 }, (_, index) => ({ ...sample, srId: `${first + index}` }))
    await page.route('**/deleteSecSelectionRecordById*', (route) => route.fulfill({ json: { success: true } }))
    await page.route(`**${list!.load.path}`, (route) =>
      route.fulfill({ json: { success: true, data: rows(deleted.length) } }),
    )
    await taps(button(await openScreen(page, `${directory}/index`), '删除').first())
    await taps(button(popup(page), '删除'))
    expect(deleted).toHaveLength(1)
  },

  async 'adds one line by "确定", and doesn’t submit the form behind the dialog'(page, taps) {
    const saves = sentTo(page, EnterInspection.form!.save.path)
    const form = await openScreen(page, `${EnterInspection.directory}/update`, {
      list: await sampleOf(EnterInspection),
    })
    await form.getByText('添加验货清单').click()
    await fill(page, linesOf(fieldOf(EnterInspection, 'applyDtls')), {}, popup(page))
    await taps(button(popup(page), '确定'))
    expect(saves).toEqual([])
    expect(await form.locator('article.entry').count()).toBe(1)
  },

  async 'chooses the option that was tapped, and nothing behind the last one'(page, taps) {
    const field = (await filledForm(page, PreProApproval)).locator('[data-field=paType] button')
    for (const index of [2, -1]) {
      await field.click()
      const option = popup(page).getByRole('option').nth(index)
      const title = (await option.textContent())!.trim()
      await taps(option)
      expect(await pathInFront(page)).toMatch(/update$/)
      expect(await field.textContent()).toContain(title)
    }
  },

  async 'chooses a project, and doesn’t submit the form'(page, taps) {
    await (await filledForm(page)).locator('[data-kind=project] button').click()
    await taps(await atFoot(button(page, '选择').nth(2)))
    await front(page).locator('[data-field]').first().waitFor()
    expect(await pathInFront(page)).toMatch(/update$/)
  },

  async 'ends an upload, and doesn’t submit the form'(page, taps) {
    await taps(button(await uploadScreen(page, ['1.png']), /完成/))
    expect(await pathInFront(page)).toMatch(/update$/)
  },

  async 'neither on "提交" nor on a handler confirms the submission'(page, taps) {
    const saves = sentTo(page, DesignConcept.form!.save.path)
    await taps(button(await filledForm(page), '提交'))
    await at(page, `${DesignConcept.directory}/submit`)
    await front(page).getByPlaceholder('请输入办理意见').fill('请审核')
    await press(page, /选择人员/)
    await taps(await atFoot(popup(page).locator('.name').last()))
    expect(saves).toEqual([])
  },

  async 'on "通过" doesn’t send an opinion that was kept'(page, taps) {
    const id = await approvalScreen(page)
    const task = await waitingTask(id)
    await press(page, '通过')
    await (await at(page, 'pageJ/Task/accept')).getByPlaceholder('请输入审批意见').fill('同意')
    await front(page).getByText('请选择联系人').click()
    await (await at(page, 'pageJ/Task/person')).locator('.candidates button').first().click()
    await goBack(page)
    await at(page, 'pageJ/Task/accept')
    await goBack(page)
    await taps(button(await at(page, 'pageJ/Task/todo'), '通过'))
    await at(page, 'pageJ/Task/accept')
    expect(await waitingTask(id)).toEqual(task)
  },

  async 'names a person for "沟通" once, and sends nothing'(page, taps) {
    await approvalScreen(page)
    await press(page, /沟通/)
    await front(page).locator('.users').waitFor()
    await front(page).locator('textarea').fill('请看一下')
    await press(page, /选择$/)
    const person = await atFoot(button(popup(page), '选择').nth(5))
    const sent = sentTo(page, '/initiateCommunication')
    await taps(person)
    expect(sent).toEqual([])
    expect(await button(page, /^移除/).count()).toBe(1)
  },

  async 'on the back arrow closes one screen, and the arrow works again afterwards'(page, taps) {
    for (const file of ['index', 'update']) await openScreen(page, `${DesignConcept.directory}/${file}`)
    await taps(button(page, '返回上一页'))
    expect(await pathInFront(page)).toMatch(/index$/)
    await taps(button(page, '返回上一页'), 1)
    expect(await pathInFront(page)).toBe('pages/Mine/index')
  },

  async 'opens a sheet, and doesn’t close it by its overlay'(page, taps) {
    const form = await openScreen(page, `${PreProApproval.directory}/update`)
    await taps(form.locator('[data-field=paType] button'))
    expect(await popup(page).count()).toBe(1)
  },

  async 'on a search field doesn’t empty it by the cross that comes with the focus'(page, _, gap) {
    const list = await openScreen(page, `${DesignConcept.directory}/index`)
    await list.getByRole('searchbox').fill('中心')
    const cross = await spotOf(list.locator('.van-field__clear'))
    await list.getByRole('searchbox').blur()
    await touch(page, gap, [cross, cross])
    expect(await list.getByRole('searchbox').inputValue()).toBe('中心')
  },
}

// With animations the second tap meets a sheet that slides away; without them it meets what lay behind the sheet.
describe.each([
  { gap: 120, calm: false },
  { gap: 450, calm: true },
])('a double tap of $gap ms, reduced motion $calm,', ({ gap, calm }) => {
  test.for(Object.keys(strays))('%s', async (name) => {
    const page = await enter('demo', { calm })
    await strays[name]!(page, tapsOn(page, gap), gap)
    await page.close()
  })
})

test('somebody who keeps tapping the back arrow at a steady pace gets through', async () => {
  const page = await enter()
  for (const file of ['index', 'update']) await openScreen(page, `${DesignConcept.directory}/${file}`)
  const [spot, session] = [await spotOf(button(page, '返回上一页')), await page.context().newCDPSession(page)]
  const came = await watchFor(page, '[data-path$="/index"]:not([style*="none"])')
  await touchAt(session, spot, Date.now())
  const time = await came()
  for (const later of [150, 550]) await touchAt(session, spot, time + later)
  await at(page, 'pages/Mine/index')
})

test('quick taps on the same control, on its neighbour and elsewhere all count, and so does the keyboard', async () => {
  const page = await enter()
  const form = await openScreen(page, `${DesignConcept.directory}/update`)
  const toggle = form.getByRole('switch').first()
  const was = await toggle.isChecked()
  await tapsOn(page, 120)(toggle)
  expect(await toggle.isChecked()).toBe(was)

  await form.locator('[data-kind=day] button').first().click()
  const year = popup(page).getByLabel('年份')
  const arrows = popup(page).locator('.van-calendar__header-action')
  const [yearBack, monthBack, yearOn] = [
    await spotOf(arrows.first()),
    await spotOf(arrows.nth(1)),
    await spotOf(arrows.last()),
  ]
  await year.selectOption('2000')
  await touch(page, 120, [yearOn, yearOn, yearOn, yearBack])
  expect(await year.inputValue()).toBe('2002')
  // These two spots lie a few pixels apart, on both sides of the border between two arrows.
  const border = (yearBack.x + monthBack.x) / 2
  await touch(page, 120, [
    { ...monthBack, x: border + 10 },
    { ...yearBack, x: border - 10 },
  ])
  expect(Number(await year.inputValue())).toBeLessThan(2002)
  await press(popup(page), '关闭')

  const lines = await openScreen(page, `${PreProApproval.directory}/update`)
  for (let count = 0; count < 2; count++) await fill(page, [fieldOf(PreProApproval, 'proFundingSources')])
  await press(lines, '删除')
  await page.keyboard.press('Enter')
  expect(await button(lines, '删除').count()).toBe(0)
})

/** Begins to watch the page, and gives a function for the time at which an element with this selector has come. */
async function watchFor(page: Page, selector: string): Promise<() => Promise<number>> {
  const watch = await page.evaluateHandle((selector) => {
    const look = (came: (time: number) => void) => () => document.querySelector(selector) && came(Date.now())
    const watched = { subtree: true, childList: true, attributeFilter: ['class'] }
    return { came: new Promise<number>((came) => new MutationObserver(look(came)).observe(document, watched)) }
  }, selector)
  return () => watch.evaluate(({ came }) => came)
}

describe('what comes long after the tap that opened it is guarded for its own half second:', () => {
  test('a screen whose script is late, also if the finger is down when it comes', async () => {
    const page = await enter()
    const spot = await spotOf(button(await filledForm(page), '提交'))
    const session = await page.context().newCDPSession(page)
    const saves = sentTo(page, DesignConcept.form!.save.path)
    const comes = await holdBack(page, '**/assets/SubmitScreen*')
    const came = await watchFor(page, '[data-path$="/submit"] .footer .van-button--primary')
    await touchAt(session, spot, Date.now())
    await pause(700)
    await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [spot] })
    comes()
    const time = await came()
    await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    await touchAt(session, spot, time + 200)
    await pause(400)
    await quiet(page)
    expect(saves).toEqual([])
    expect(await pathInFront(page)).toMatch(/submit$/)
  })

  test.each([
    ['', 0],
    [' on a busy phone, where the kit ends its animation early', 230],
  ])('a sheet that has slid in%s, and whoever taps once more gets through', async (_, end) => {
    const page = await enter('demo', { calm: false })
    const [{ cpId }] = await ask(getProCpList, { page: 1, size: 10, state: 7 })
    const [{ childNodes }] = await ask(getProCpDtlTreeByCpId, { cpId })
    const cpdPersonName = await page.evaluate(() => JSON.parse(localStorage.getItem('pm:username')!))
    const path = 'pageD/ConstructionProcedureManage/ProcedureHandle/details'
    const node = await openScreen(page, path, { str: { ...childNodes[0], cpdPersonName } })
    await node.getByRole('tab', { name: '工作记录' }).click()
    const spot = await spotOf(button(page, '添加'))
    const session = await page.context().newCDPSession(page)
    const saves = sentTo(page, '/createOrUpdateProCpWorkRecord')
    await pause(600)
    const came = await watchFor(page, '.van-overlay:not([class*=active]) + .van-popup .confirm')
    if (end)
      await page.evaluate((end) => {
        const stop = () => document.querySelector('.van-overlay')!.classList.remove('van-fade-enter-active')
        addEventListener('animationstart', () => setTimeout(stop, end), { once: true, capture: true })
      }, end)
    await touchAt(session, spot, Date.now())
    const time = await came()
    await touchAt(session, spot, time + 300)
    await pause(400)
    expect(saves).toEqual([])
    await touchAt(session, spot, time + 810)
    await expect.poll(() => saves.length).toBe(1)
  })
})

/** Begins to watch a row, and gives a function for the time at which it has taken another record. */
async function watchId(row: Locator): Promise<() => Promise<number>> {
  const watch = await row.evaluateHandle((row) => ({
    moved: new Promise<number>((moved) => {
      new MutationObserver(() => moved(Date.now())).observe(row, { attributeFilter: ['data-id'] })
    }),
  }))
  return () => watch.evaluate(({ moved }) => moved)
}

test('a tap that meets a menu which has just changed opens nothing', async () => {
  const page = await enter('leader')
  await goHome(page)
  await quiet(page)
  await page.route('**/getUserVueRoute*', async (route) => {
    const answer = await (await route.fetch()).json()
    return route.fulfill({ json: { ...answer, data: answer.data.slice(1) } })
  })
  const answer = await holdBack(page, '**/getUserVueRoute*')
  await openScreen(page, `${DesignConcept.directory}/index`)
  await goBack(page)
  const home = await at(page, 'pages/Home/index')
  const [spot, session] = [await spotOf(home.locator('[data-router]').nth(1)), await page.context().newCDPSession(page)]
  const moved = await watchId(home.locator('.home'))
  answer()
  await touchAt(session, spot, (await moved()) + 100)
  await quiet(page)
  expect(await pathInFront(page)).toBe('pages/Home/index')
})

test('a tap anywhere beside "选择" chooses the project', async () => {
  const page = await enter()
  const form = await openScreen(page, `${DesignConcept.directory}/update`)
  await form.locator('[data-kind=project] button').click()
  const project = front(page).locator('.project').nth(1)
  const name = (await project.locator('h3').innerText()).replace('项目名称：', '')
  await project.getByText('项目编码').click()
  await at(page, `${DesignConcept.directory}/update`)
  expect(await front(page).locator('[data-kind=project]').innerText()).toContain(name)
})

describe('a press that takes time', () => {
  test('is taken once, and nobody deletes the record that has just moved under the finger', async () => {
    const page = await enter()
    for (let count = 0; count < 4; count++) await sampleOf(SecSelectionRecord)
    const deleted = sentTo(page, '/deleteSecSelectionRecordById')
    const answer = await holdBack(page, '**/deleteSecSelectionRecordById*')
    const list = await openScreen(page, `${SecSelectionRecord.directory}/index`)
    const deletions = button(list, '删除')
    await deletions.first().click()
    await press(popup(page), '删除')
    await popup(page).waitFor({ state: 'hidden' })
    await deletions.first().click()
    await deletions.nth(1).click()
    await press(list, '编辑')
    expect(await list.locator('[data-running]').count()).toBe(1)

    const [spot, session] = [await spotOf(deletions.nth(1)), await page.context().newCDPSession(page)]
    const moved = await watchId(list.locator('article').first())
    answer()
    await touchAt(session, spot, (await moved()) + 100)
    await quiet(page)
    expect(await pathInFront(page)).toMatch(/index$/)
    expect(await page.locator('.van-dialog').count()).toBe(0)
    expect(deleted).toHaveLength(1)
    await deletions.nth(1).click()
    await press(popup(page), '删除')
    await expect.poll(() => deleted.length).toBe(2)
  })

  test('opens one screen, and can be tried again after a refusal and after coming back', async () => {
    const page = await enter()
    const { pId } = await sampleOf(ArchiveEntries)
    const { directory, list } = ArchiveEdit
    const path = `${directory}/${list!.file}`
    const heads = button(await openScreen(page, path, { entityID: pId }), '下一级')
    await refuse(page, `**${list!.load.path}*`, '查询失败', { times: 1 })
    await heads.first().click()
    await said(page, '查询失败')

    for (const _ of ['once', 'again']) {
      const answer = await holdBack(page, `**${list!.load.path}*`)
      await heads.first().click()
      await heads.nth(1).click()
      await heads.first().click()
      answer()
      await at(page, `${directory}/nextPage`)
      await quiet(page)
      await goBack(page)
      await at(page, path)
    }
  })

  test('fetches a file once, and leaves the other files usable', async () => {
    const page = await enter()
    const file = ['1.png', '2.png'].map((name) => ({ id: name, name, url: `${address()}/slow/${name}` }))
    const asked: string[] = []
    await page.route('**/slow/**', (route) => void asked.push(/\d\.png/.exec(route.request().url())![0]))
    const screen = await openScreen(page, 'pageJ/FilePreview/index', { groups: [{ file }] })
    for (const nth of [0, 0, 1]) await button(screen, '预览').nth(nth).click()
    await expect.poll(() => asked).toEqual(['1.png', '2.png'])
  })
})

/** Where the controls of the screen in front stand, but for the sign that something is loading. */
const places = (page: Page) =>
  front(page)
    .locator('input:visible, button:visible:not(.van-button--loading)')
    .evaluateAll((controls) => {
      const named = controls.map((control) => control.closest('[data-field]')?.textContent ?? control.textContent)
      const nameOf = (at: number) => `${named[at]} ${named.slice(0, at).filter((name) => name === named[at]).length}`
      return Object.fromEntries(controls.map((control, at) => [nameOf(at), control.getBoundingClientRect().top]))
    })

test.concurrent('nothing on the approval screen moves, in whatever order its answers come', async () => {
  const { payId } = await sampleOf(ProgressPay, { payType: '02', payTypeDetailed: '0201' })
  await startFlow(payId, 'ConstructionProgressPay')
  const page = await enter()
  await openTask(page, payId)
  const calls = ['getTemplatebyfileid', 'getNextActivities', 'getStartActivityInfo', 'getfilerelationlist']
  const releases = await Promise.all(calls.map((call) => holdBack(page, `**/${call}*`)))
  await press(page, '去审批')
  await at(page, 'pageJ/Task/todo')
  let before = await places(page)
  for (const [index, release] of releases.entries()) {
    // The fields don't wait for ever for what stands above them.
    if (index === releases.length - 1) await front(page).locator('[data-field]').first().waitFor()
    before = { ...before, ...(await places(page)) }
    release()
    await pause(1000)
    expect(await places(page)).toMatchObject(before)
  }
  expect(Object.keys(before).length).toBeGreaterThan(10)
})
