import { computed, ref } from 'vue'
import { flat, type Family, type Row } from '@/records'
import { shapeOf } from '@/records/form/changes'
import { beginPress, fateOf, knownOf, type Press } from '@/records/form/drafts'
import { saveDraft, withoutShown } from '@/records/form/filing'
import { blank, keyOf } from '@/records/form/rules'
import type { Saving } from '@/records/form/stored'
import { useFields } from '@/records/form/useFields'
import { Cancelled, Refusal } from '@/server/errors'
import { same } from '@/server/alike'
import { justRead, merge, renewed } from '@/server/entered'
import { toast, whileLoading } from '@/ui/feedback'
import type { Dialog } from './dialogs'

/**
 * The sheet that adds an entry to one of a node's lists, or edits one. `onSent` also follows a lost answer, since the
 * entry may have been saved.
 *
 * The record also holds whether the sheet is open (`_shown`), and whether it has been opened since an entry was sent
 * last (`_reopened`), so that this comes back with the entry after the system has ended the app.
 */
export function useSheet(name: string, dialog: Dialog, list: Family, node: Row, onSent: () => void) {
  const { key, start, fields } = dialog
  const form = useFields(fields, start?.(node), { name })
  const { record, errors, shared, screen, draft, settle, touched, beginAnew } = form
  const busy = ref(false)

  const family: Saving = {
    ...list,
    form: { save, fields, edit: dialog.read && { renew: (read) => load(read[key]) } },
    // It lies behind the sheet.
    showList: hide,
  }

  let isSent = false
  async function save(entry: Row) {
    isSent = true
    try {
      const { data, message } = await dialog.save.withMessage(entry)
      if (start) toast(message)
      return data
    } finally {
      onSent()
    }
  }

  /** Whether the sheet still holds what was sent last. */
  const isLost = () => same(shared.lost?.at(-1)?.record, withoutShown(record))
  const shape = shapeOf(flat(fields))

  /** The entry may be closed by the very report whose answer was lost. */
  const isOwn = (stored: Row) =>
    !!fateOf(shared) && !merge({ ...knownOf(shared), mine: withoutShown(record) }, stored, shape).changed

  async function load(id: string): Promise<Row> {
    try {
      const stored = await dialog.read!(id)
      const refusal = dialog.refusal?.(stored)
      if (refusal && !isOwn(stored)) throw new Refusal(refusal)
      return stored
    } catch (error) {
      // The list still shows the entry as it was.
      if (error instanceof Refusal) onSent()
      throw error
    }
  }

  /** Gives up what a press still waits for, as whenever the sheet opens or closes. */
  const giveUp = () => void shared.press++

  /** Loads the entry to edit, and lays on it what the user has typed into it before. */
  async function read(id: string) {
    const { press } = shared
    const now = await load(id)
    if (press !== shared.press) throw new Cancelled()
    const held = withoutShown(record)
    const isAgain = held[key] === id && !!shared.read
    if (!isAgain) beginAnew()
    const known = shared.read ? knownOf(shared) : justRead(now)
    const { mine, ...rest } = renewed({ ...known, mine: isAgain ? held : now }, now, shape)
    Object.assign(shared, rest)
    for (const member of Object.keys(held)) delete record[member]
    for (const member of Object.keys(errors)) delete errors[member]
    Object.assign(record, mine)
    settle(now)
  }

  /** Shows the entry that the sheet still holds, which has to be sent or given up first. */
  function insist() {
    record._shown = true
    toast('这一条还没有提交，请先确定或取消')
  }

  async function open(id?: string) {
    if (id && touched() && record[key] !== id) return insist()
    giveUp()
    if (id) await whileLoading('加载中...', () => read(id))
    record._shown = record._reopened = true
  }

  /** Closes the sheet, unless its entry is being saved. What was typed is kept for the next time. */
  function hide() {
    if (screen.writing) return
    // What got no answer may have come to the list by now.
    if (record._shown && fateOf(shared)) onSent()
    giveUp()
    busy.value = record._shown = false
  }

  function close() {
    hide()
    settle()
    if (!start) beginAnew()
  }

  /** Whoever has closed the sheet has seen the list, so another text is another entry, and no second try of a lost one. */
  const isAnother = () => !!start && !!record._reopened && !isLost()

  async function send(press: Press) {
    if (isAnother()) beginAnew()
    record._reopened = false
    await saveDraft(family, press, withoutShown(record))
  }

  async function confirm() {
    // The button can still be pressed while the sheet slides away.
    if (busy.value || !record._shown) return
    const fault = form.check()
    if (fault) return toast(errors[keyOf(fault)]!)
    const press = beginPress(screen, draft)
    busy.value = true
    isSent = false
    try {
      await send(press)
      // It had arrived before.
      if (!isSent) onSent()
    } finally {
      if (!press.isOver()) busy.value = false
    }
    beginAnew()
    // The next entry starts with this one's texts, but must not share its files.
    Object.assign(record, blank(fields.filter((field) => field.kind === 'files')))
    close()
  }

  const fate = computed(() => (busy.value || isAnother() ? undefined : fateOf(shared)))
  function loss() {
    if (!touched()) return ''
    return `“${dialog.title}”${fate.value ? '可能已经保存，离开后请到列表中查看。' : '还没有提交，离开后不会保存。'}`
  }
  return { ...form, title: dialog.title, fields, busy, fate, loss, open, insist, hide, close, confirm }
}

export type Sheet = ReturnType<typeof useSheet>
