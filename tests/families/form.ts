import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import type { Trial } from '@/areas/trials'
import { flat, type Family, type Row } from '@/records'
import {
  ask,
  button,
  expectSound,
  fileRecord,
  filesOf,
  fill,
  openScreen,
  sampleOf,
  storedRecord,
  submitForm,
  waitingTask,
} from '../drive'
import type { Entered } from '../drive'

/** The server holds what was entered. */
async function expectStored(family: Family, id: string, entered: Entered): Promise<Row> {
  const stored = await storedRecord(family, id)
  const names = Object.keys(entered)
  const part = (row: Row) => Object.fromEntries(names.map((name) => [name, row[name]]))
  expect(part(stored), 'what the server holds of what was entered').toEqual(part(entered))
  return stored
}

/** Checks that a submitted record waits for a handler, or is approved at once if its template needs no flow. */
async function expectUnderWay({ form, code }: Family, id: string) {
  if (form!.withoutFlow) return
  const { filetemplate } = await ask('/tvbpm/v1/flow/getTemplatebyfileid', { templatecode: code })
  if (form!.alwaysFlow || filetemplate.tNeedflow) expect(await waitingTask(id), 'the first task').toBeTruthy()
  else expect(await ask('/api/demo/state', { id }), 'the state of a record without flow').toBe(7)
}

/** Changes one text on the change form. The record must keep its id, its files and everything else that was entered. */
async function tryChange(page: Page, family: Family, stored: Row, entered: Entered) {
  const { directory, key, form } = family
  const id = stored[key]
  // A record can be changed only while its list offers that, which most do for drafts alone.
  await ask('/api/demo/withdraw', { id })
  await openScreen(page, `${directory}/edit`, { entityID: id, list: stored })
  await expectSound(page)
  const fields = form!.edit!.fields ?? form!.fields
  const relations = flat(form!.fields).flatMap((field) => (field.kind === 'files' ? field.relation : []))
  const files = () => filesOf(...relations.flatMap((relation) => stored[relation] ?? []))
  const attached = await files()
  const free = fields.flatMap((field) =>
    (field.kind === 'text' || field.kind === 'area') && !field.show && !field.rules ? [field] : [],
  )[0]
  const changed = free ? await fill(page, [free], { [free.field]: '13900001111' }) : {}
  const draft = (await button(page, '保存').count()) ? '保存' : undefined
  expect(await submitForm(page, family, draft), 'the changed record').toBe(id)

  const kept = Object.fromEntries(relations.map((name) => [name, stored[name]]))
  await expectStored(family, id, { ...entered, ...kept, ...changed })
  expect(await files(), 'its files').toEqual(attached)
}

/** Files a record, reads it back, and changes it where there is a change form. */
export async function tryForm(page: Page, family: Family, trial: Trial) {
  const query = trial.query?.form?.(await sampleOf(family))
  const { id, entered } = await fileRecord(page, family, { typed: trial.typed, query })
  const stored = await expectStored(family, id, entered)
  await expectUnderWay(family, id)
  await expectSound(page)
  if (family.form!.edit) await tryChange(page, family, stored, entered)
}
