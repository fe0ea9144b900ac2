import { reactive } from 'vue'
import { dateTime, day, flat, input, momentOn, type Env, type Field, type Row } from '@/records'
import type { SaveForTask } from '@/records/details/definition'
import { editedOf, isEditable } from '@/records/details/editable'
import { nextStepQuestion } from '@/records/details/nextSteps'
import { useEntries, type Entries } from '@/records/form/entries'
import { keyOf } from '@/records/form/rules'
import { filesOf } from '@/server/api/flow'
import { quietly } from '@/server/errors'
import { readNextSteps } from '@/workflow/approval/steps'
import { updateSecDocumentById } from '../api'
import { handOver } from './step'

// The last approver of tender documents enters the time and place of the bid opening on the details screen.

export const task = handOver('招标文件', 'SectionDocument_VSMK')

const isLastStep = async (record: Row, env: Env) =>
  (await readNextSteps(nextStepQuestion(task, record, env.query.entityID!, env))).datasstus === 'end'

/** Saves the time and place. The ids of the other files are sent again, or the server would drop those files. */
async function update({ dId, dBidTime, dLocation, dOtherFile }: Row) {
  const others = dOtherFile ? await filesOf([dOtherFile]) : []
  const dOtherFileIds = others.map(({ id }) => id).join(',')
  await updateSecDocumentById({ dId, dBidTime, dLocation, dOtherFile, dOtherFileIds })
}

interface Opening {
  fields: Field[]
  entries: Entries
}

/** The fields for the opening. They exist only if this is the last step. */
export const openingOf = ({ state }: Env): Opening => state.opening

function openingFields(record: Row, env: Env): Opening {
  const stored = editedOf(env)!.read.dBidTime
  const fields = [
    input.day('开标时间', 'dBidTime', {
      required: '开标时间不能为空！',
      stored: momentOn,
      // A newly chosen day is stored with the current time of day, which means nothing, so only the day is shown.
      reads: (value) => (value === stored ? dateTime : day)(value, record, env) as string,
    }),
    input.text('开标地点', 'dLocation', { required: '开标地点不能为空！', placeholder: '请输入开标地点' }),
  ]
  return { fields, entries: useEntries(flat(fields), reactive(record), { ...env, whole: record }) }
}

export async function prepareOpening(record: Row, env: Env) {
  // Without a task nothing can be entered, so the response and a failure are both ignored.
  if (!env.query.todo) return void quietly(isLastStep(record, env))
  if (isEditable(record, env) || !(await isLastStep(record, env))) return
  const { openForEditing } = await import('@/records/details/edited')
  openForEditing(record, env)
  env.state.opening = openingFields(record, env)
}

/** Saves the two fields, if they are asked for. Without them the documents can't be approved, but sent back. */
export async function saveOpening(record: Row, save: SaveForTask, env: Env) {
  if (!isEditable(record, env)) return
  const { entries } = openingOf(env)
  const wrong = entries.check()
  if (wrong) return { reason: `${entries.errors[keyOf(wrong)]!}请返回详情填写` }
  await save(update)
}
