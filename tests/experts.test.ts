import { expect, test } from 'vitest'
import { SecExpert } from '@/areas/experts/SecExpert'
import { SecExpert01 } from '@/areas/experts/SecExpert01'
import { SecSelectionRecord } from '@/areas/experts/SecSelectionRecord'
import {
  at,
  button,
  enter,
  fill,
  front,
  loseAnswer,
  openScreen,
  popup,
  popupWith,
  press,
  said,
  storedRecord,
  submitForm,
} from './drive'

test('namesakes are selected together, nobody twice, and the selection can be deleted', async () => {
  const page = await enter()
  const { directory, form } = SecSelectionRecord
  const srContact = `联系人${Date.now()}`
  await openScreen(page, `${directory}/update`)
  await fill(page, form!.fields, { srType: null, srContact, secSelectionRecordDtlModels: null, fileRelationId: null })

  const picker = popupWith(page, '.choice')
  const namesakes = button(picker.locator('article', { hasText: '姓名：王伟' }), '选择')
  const add = () =>
    front(page)
      .getByRole('button', { name: /添加|专家选取列表/ })
      .click()
  await add()
  await namesakes.nth(-2).click()
  await picker.waitFor({ state: 'hidden' })
  await add()
  await namesakes.nth(-2).click()
  await said(page, '不能重复选择')
  await namesakes.last().click()
  await picker.waitFor({ state: 'hidden' })

  const id = await submitForm(page, SecSelectionRecord, '保存')
  expect(await storedRecord(SecSelectionRecord, id)).toMatchObject({
    secSelectionRecordDtlModels: [{ exId: '8108' }, { exId: '8106' }],
    exId: '8108',
    exName: '王伟',
  })

  const list = await at(page, `${directory}/index`)
  const card = list.locator('article', { hasText: srContact })
  await card.waitFor()
  await list.getByPlaceholder('搜索联系人').fill(srContact)
  await press(page, '搜索')
  // The record is gone although the answer is lost, so the list must show that.
  await loseAnswer(page, '**/deleteSecSelectionRecordById*')
  await press(card, '删除')
  await press(popup(page), '删除')
  // What comes to its place is another hit, and not the first record of all.
  await list.getByText(`没有找到“${srContact}”`).waitFor()
  await expect(storedRecord(SecSelectionRecord, id)).rejects.toThrow('记录不存在')
})

test('a registered expert keeps typed answers, and the filing form shows those that it does not offer', async () => {
  const page = await enter()
  const form = await openScreen(page, `${SecExpert.directory}/update`)
  const needed = SecExpert.form!.fields.filter((field) => 'required' in field && field.required)
  await fill(page, needed, { exIdType: null, exPolitics: '中共党员' })
  await form.locator('[data-field=exIdType] button').click()
  const typed = popupWith(page, '[role=option]').locator('input')
  await typed.fill('护照')
  await typed.press('Enter')
  const id = await submitForm(page, SecExpert, '保存')
  expect(await storedRecord(SecExpert, id)).toMatchObject({ exIdType: '护照' })

  const filing = await openScreen(page, `${SecExpert01.directory}/edit`, { entityID: id })
  await filing.locator('[data-field=exPolitics]').getByText('中共党员').waitFor()
})
