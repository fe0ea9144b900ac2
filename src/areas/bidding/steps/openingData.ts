import { reactive, ref } from 'vue'
import { dateTime, day, flat, input, momentOn, type Env, type Row } from '@/records'
import { carryOver } from '@/records/details/carryOver'
import type { SaveForTask } from '@/records/details/definition'
import { nextStepQuestion } from '@/records/details/nextSteps'
import { useEntries } from '@/records/form/entries'
import { filesOf } from '@/server/api/flow'
import { quietly } from '@/server/errors'
import { once } from '@/server/once'
import { readNextSteps } from '@/workflow/approval/steps'
import { updateSecDocumentById } from '../api'
import { handOver } from './step'

export const task = handOver('招标文件', 'SectionDocument_VSMK')

const isLastStep = async (record: Row, env: Env) =>
  (await readNextSteps(nextStepQuestion(task, record, env.query.entityID!, env))).datasstus === 'end'

/** Saves the time and place. The ids of the other files are sent again, or the server would drop those files. */
async function update({ dId, dBidTime, dLocation, dOtherFile }: Row) {
  const others = dOtherFile ? await filesOf([dOtherFile]) : []
  const dOtherFileIds = others.map(({ id }) => id).join(',')
  await updateSecDocumentById({ dId, dBidTime, dLocation, dOtherFile, dOtherFileIds })
}

const inputOf = ({ dBidTime, dLocation }: Row) => ({ dBidTime, dLocation })

/**
 * The fields for the time and place of the bid opening, which the last approver enters on the details screen. `before`
 * are those of the record as the details had loaded it earlier.
 */
function openingData(record: Row, env: Env, before?: { record: Row; saved: Row }) {
  const stored = record.dBidTime
  const fields = [
    input.day('开标时间', 'dBidTime', {
      required: '开标时间不能为空！',
      stored: momentOn,
      // A newly chosen day is stored with the current time of day, which means nothing, so only the day is shown.
      reads: (value) => (value === stored ? dateTime : day)(value, record, env) as string,
    }),
    input.text('开标地点', 'dLocation', { required: '开标地点不能为空！', placeholder: '请输入开标地点' }),
  ]
  const entries = useEntries(flat(fields), reactive(record), { ...env, whole: record })
  const asked = ref(false)
  /** The input as it was last read or saved. */
  const saved = inputOf(record)
  const ask = once(async () => {
    const isLast = await isLastStep(record, env)
    if (isLast && before) carryOver(Object.keys(saved), before.record, before.saved, record)
    asked.value = isLast
  })

  /** Checks and saves the two fields, if they are asked for. False keeps the user on the details. */
  async function beforeApprove(save: SaveForTask) {
    if (!asked.value) return true
    if (entries.check()) return false
    const input = inputOf(record)
    if (await save(input, update)) Object.assign(saved, input)
    return true
  }
  return { record, saved, fields, entries, asked, ask, beforeApprove }
}

type Opening = ReturnType<typeof openingData>

/** The opening fields of the record that the details show. They exist only if it was opened from a task. */
export const openingOf = ({ state }: Env): Opening | undefined => state.opening

export async function prepareOpening(record: Row, env: Env) {
  // Without a task nothing can be entered, so the response and a failure are both ignored.
  if (!env.query.todo) return void quietly(isLastStep(record, env))
  if (openingOf(env)?.record !== record) env.state.opening = openingData(record, env, openingOf(env))
  await openingOf(env)!.ask()
}
