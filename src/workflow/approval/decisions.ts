import {
  initiateCommunication,
  sendbackFlow,
  stopCommunicating,
  submitFlow,
  type StartActivityInfo,
} from '@/server/api/flow'
import type { Task } from '../handover'
import { partsOf, shownFor } from './parts'
import type { Sent } from './useDecision'

/** Why the record can't be approved yet. */
export const objection = async (task: Task): Promise<string | undefined> =>
  (await partsOf(task.payload.templatecode))
    .filter(shownFor(task))
    .map((part) => part.check?.(task))
    .find(Boolean)

/** Where an approval leads: the members by which its two kinds differ. */
type Road = { operationtype: string } & Record<string, unknown>

/** Approves the task and passes it on from its step. */
export const approve = (task: Task, explain: string, step: StartActivityInfo) =>
  submit(task, explain, {
    nextuser: task.next.map((entry) => ({ ...entry, actityid: entry.nodeid })),
    operationtype: task.operationType,
    flowid: step.actflowid,
  })

/** Approves the task and ends the flow with it. */
export const approveAndFinish = (task: Task, explain: string) =>
  submit(task, explain, { nextuser: [], operationtype: 'end', testtype: '通过并结束流程' })

async function submit(task: Task, explain: string, road: Road): Promise<string> {
  const { payload, record, values } = task
  const parts = await partsOf(payload.templatecode)
  for (const part of parts) await part.save?.({ ...record, ...values }, task)
  const submission = {
    activityid: '',
    cc_user: [],
    companyid: payload.companyid,
    condition: JSON.stringify({ ...JSON.parse(payload.condition), ...values }),
    explain,
    file_id: payload.filseId,
    projectid: payload.projectid,
    solutionid: '',
    taskid: payload.taskid,
    taskname: task.name,
    templatecode: payload.templatecode,
    user_id: payload.user_id,
    ...road,
  }
  const taskProseeid = await submitFlow(submission)
  for (const part of parts) void part.followUp?.(submission)
  return taskProseeid
}

export type Target = '[initiator]' | '[laststep]'

/** `returntype` 1: the record, once it is submitted again, comes straight back to this step. */
export const sendBack = (
  { payload, name }: Task,
  explain: string,
  step: StartActivityInfo,
  target: Target,
  returntype: 0 | 1,
) =>
  sendbackFlow({
    activityid: step.actid,
    backtype: '[laststep]',
    cc_user: [],
    explain,
    file_id: payload.filseId,
    operationtype: target,
    returntype,
    taskid: payload.taskid,
    taskname: name,
    user_id: payload.user_id,
  })

export const consult = ({ payload }: Task, explain: string, users: string[]) =>
  initiateCommunication({
    ccuser: [],
    clientid: '',
    com_id: '',
    explain,
    fileid: payload.filseId,
    nextuser: users.map((uid) => ({ uid, actityid: '' })),
    taskid: payload.taskid,
    taskname: payload.taskname,
    user_id: payload.user_id,
  })

export async function endConsultation({ payload }: Task, explain: string): Promise<Sent> {
  const { data, message } = await stopCommunicating.withMessage({
    explain,
    taskid: payload.taskid,
    taskname: payload.taskname,
    user_id: payload.user_id,
  })
  return { taskProseeid: data, notice: message }
}
