/*
 * Tests the forms for changes and visas, in which a record builds on a project, a contract or an
 * earlier record. The family definitions serve both sides: their fields tell `fill` what to enter,
 * and their calls tell which request to watch or which record to read back. Names and codes made
 * from the current time keep a test's own records apart from others in the pickers. Most checks
 * concern what a choice brings along, and what a later choice clears or leaves alone.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getConEnisList } from '@/areas/changes/api'
import { ConEnBudget, ConEnis, ConEnVerify } from '@/areas/changes/chains/negotiation'
import { ConSvis } from '@/areas/changes/chains/onSiteVisa'
import { ChangeApply } from '@/areas/changes/ChangeApply'
import { ChangeFeeApply } from '@/areas/changes/ChangeFeeApply'
import { VisaRecord } from '@/areas/changes/VisaRecord'
import type { Family } from '@/records'
import { getUserInfoById } from '@/server/api/organisation'
import {
  actAs,
  approve,
  ask,
  callTo,
  during,
  enter,
  fileRecord,
  fill,
  front,
  openScreen,
  popupWith,
  press,
  quiet,
  sampleOf,
  search,
  storedRecord,
  submitForm,
} from './drive'

const home = '高新区科创产业园'
const elsewhere = '东湖路改造工程'

/**
 * Relies on the project being the first field of the form. The other fields stay untouched.
 */
const chooseProject = (page: Page, { form }: Family, pName: string) => fill(page, form!.fields.slice(0, 1), { pName })

/** Opens a new record's predecessor picker for a project. */
async function picker(page: Page, family: Family, project: string) {
  // After an approval the page may still act as somebody else, so the creator is restored first.
  await actAs(page, 'demo')
  await openScreen(page, `${family.directory}/update`)
  await chooseProject(page, family, project)
  await front(page).locator('[data-kind=record] button').click()
  const offered = popupWith(page, '.choice')
  await offered.waitFor()
  // The callers also check that something is absent, which would pass too early on a list that is
  // still loading.
  await quiet(page)
  return offered
}

test('a negotiation goes from link to link, each offered once it is approved and only in its project', async () => {
  const page = await enter()
  const works = `泵房基础加固${Date.now()}`
  const sheet = await fileRecord(page, ConEnis, { typed: { pName: home, enisProjectName: works } })
  expect(await (await picker(page, ConEnBudget, home)).textContent()).not.toContain(works)

  await approve(page, sheet.id)
  const foreign = await picker(page, ConEnBudget, elsewhere)
  expect(await foreign.textContent()).not.toContain(works)
  await foreign.getByRole('searchbox').fill(home)
  // Even a search for the other project's name has to stay within the chosen project, so it finds
  // nothing.
  await during(page.waitForResponse(callTo(getConEnisList.path)), () => page.keyboard.press('Enter'))
  await page.getByText(`没有找到“${home}”`).waitFor()

  await actAs(page, 'demo')
  const enbBudget = String(Date.now())
  const plan = await fileRecord(page, ConEnBudget, { typed: { pName: home, enisProjectName: works, enbBudget } })
  // The text typed as `enisProjectName` serves to find the sheet by its works. What is stored
  // under that key is the project's name, and `enisId` holds the link.
  expect(await storedRecord(ConEnBudget, plan.id)).toMatchObject({ enisId: sheet.id, enisProjectName: home })

  await approve(page, plan.id)
  await actAs(page, 'demo')
  const check = await fileRecord(page, ConEnVerify, {
    typed: { pName: home, _predecessor: enbBudget, envProjectName: null },
  })
  // No text was given for `envProjectName`, yet it is stored with the project's name.
  expect(await storedRecord(ConEnVerify, check.id)).toMatchObject({ enbId: plan.id, envProjectName: home })
})

test('another project clears contract and predecessor, and keeps what was typed', async () => {
  const page = await enter()
  await openScreen(page, `${ConEnVerify.directory}/update`)
  await fill(page, ConEnVerify.form!.fields, { pName: home, envProjectName: '泵房', fileRelationId: null })
  await chooseProject(page, ConEnVerify, elsewhere)
  await press(page, '保存')
  // Saving an incomplete form shows what is lacking. Exactly these two alerts mean that the change
  // of project has emptied no other required field.
  await expect
    .poll(() => front(page).getByRole('alert').allTextContents())
    .toEqual(['合同不能为空！', '施工方案及预算不能为空！'])
  expect(await front(page).locator('[data-field=envProjectName] input').inputValue()).toBe('泵房')
})

test("a measurement gives up its contact list with the project, and doesn't send the contract's figures", async () => {
  const page = await enter()
  const { directory, form } = VisaRecord
  await openScreen(page, `${directory}/update`)
  await fill(page, form!.fields, { pName: home, vrPic: null, fileRelationId: null })
  await chooseProject(page, VisaRecord, elsewhere)
  expect(await front(page).locator('[data-field=_conCode] input').inputValue()).toBe('')
  // Only the second field is filled again, so the contact list stays empty when the form is saved.
  await fill(page, form!.fields.slice(1, 2))

  const sent = await during(page.waitForRequest(callTo(form!.save.path)), () => submitForm(page, VisaRecord, '保存'))
  // The request is examined rather than the stored record, because the point is that these keys go
  // out empty.
  expect(sent.postDataJSON()).toMatchObject({
    pName: elsewhere,
    vrClId: '',
    clTitle: '',
    conCode: '',
    conMoneyTotal: '',
  })
})

test('a change fee copies its application, and sends the directions that it shows', async () => {
  const page = await enter()
  const ecCode = `BG-${Date.now()}`
  const application = await sampleOf(ChangeApply, { ecState: 7, ecCode, pName: ecCode })
  await openScreen(page, `${ChangeFeeApply.directory}/update`)
  // The first field is left out, because the application is picked by hand through its unique
  // code.
  const [, ...others] = ChangeFeeApply.form!.fields
  await front(page).locator('[data-kind=record] button').click()
  const offered = popupWith(page, '.choice')
  await search(offered, ecCode)
  await offered.locator('article', { hasText: ecCode }).click()
  await fill(page, others, { ecfDurationType: null, ecfApplyMoneyType: '减少', fileRelationId: null })

  // The direction of the duration isn't chosen, yet it is sent as 1. The chosen 减少 is sent as 0.
  expect(await storedRecord(ChangeFeeApply, await submitForm(page, ChangeFeeApply))).toMatchObject({
    ecId: application.ecId,
    pId: application.pId,
    ecfContractorName: application.ecContractorName,
    ecfDurationType: 1,
    ecfApplyMoneyType: 0,
  })
})

test("a visa names the user's company as its unit, unless another was chosen before the project", async () => {
  const page = await enter()
  const { directory, form } = ConSvis
  const sent = async () =>
    (await during(page.waitForRequest(callTo(form!.save.path)), () => submitForm(page, ConSvis, '保存'))).postDataJSON()
  const rest = { svisProposedName: null, fileRelationId: null }

  await openScreen(page, `${directory}/update`)
  await fill(page, form!.fields, rest)
  const own = await sent()
  const user = await ask(getUserInfoById, { uId: own.svisCreateUid })
  // The preset unit has a name but no id, while `cId` holds the user's company.
  expect(own).toMatchObject({ svisProposedName: user.cName, svisProposedId: '', cId: user.cId })
  expect(own).not.toHaveProperty('cName')

  await openScreen(page, `${directory}/update`)
  // The company is chosen before the project, and the second `fill` gives no text for it, so the
  // project must not replace it with the user's own. Only the unit changes: its id is now 4, and
  // `cId` still names the user's company.
  await fill(
    page,
    form!.fields.filter(({ kind }) => kind === 'company'),
    { svisProposedName: '华信' },
  )
  await fill(page, form!.fields, rest)
  expect(await sent()).toMatchObject({ svisProposedName: '华信工程监理有限公司', svisProposedId: '4', cId: user.cId })
})
