import type { Screen } from '@/navigation'
import { uuid } from '@/phone/uuid'
import {
  initiateCommunication,
  sendbackFlow,
  stopCommunicating,
  submitFlow,
  type StartActivityInfo,
} from '@/server/api/flow'
import { alike } from '@/server/alike'
import { saved, sending } from '@/server/entered'
import { Cancelled, NoAnswer, Refusal } from '@/server/errors'
import type { Api } from '@/server/request'
import { unlessArrived } from '@/server/unsent'
import { whileLoading } from '@/ui/feedback'
import { barrierOf, isConsulted, isWorkedOn, note, type Task } from '../handover'
import { idsOf, type Upload } from '../uploads'
import { forget, keep, unansweredOf, type Attempt, type DecisionKind } from './attempts'
import { clearToWrite, noticeEnd, TaskOver } from './guard'
import { conditionWith, overlayOf, showOn } from './overlay'
import { partsOf, shownFor, type ApprovalPart, type Approved } from './parts'
import { settlePhotos, untilTakenBack } from './photos'
import { handledIn } from './standing'

type Row = Record<string, any>

const shownParts = async (task: Task) => (await partsOf(task.payload.templatecode)).filter(shownFor(task))

/** What is wrong with the handler's input, if anything is. */
export const faultIn = async (task: Task) => (await shownParts(task)).map((part) => part.fault?.(task)).find(Boolean)

/** The reason why the record can't be approved yet, if there is one. */
export const objection = async (task: Task): Promise<string | undefined> =>
  barrierOf(task) || (await faultIn(task)) || (await shownParts(task)).map((part) => part.check?.(task)).find(Boolean)

/** A decision that is ready to be sent. */
export interface Decision {
  kind: DecisionKind
  endpoint: Api
  body: { explain: string } & Record<string, unknown>
  /** Set only for "通过" and "通过并结束". Only those save the parts' values and have follow-up calls. */
  approved?: Approved
}

/** The members of the request in which "通过" and "通过并结束" differ. */
type Road = { operationtype: string } & Record<string, unknown>

/** Builds the decision "通过", which passes the task on to the next step. */
export const approve = (task: Task, explain: string, step: StartActivityInfo) =>
  approval('approve', task, explain, {
    nextuser: task.next.map((entry) => ({ ...entry, actityid: entry.nodeid })),
    operationtype: task.operationType,
    flowid: step.actflowid,
  })

/** Builds the decision "通过并结束", which ends the flow. */
export const approveAndFinish = (task: Task, explain: string) =>
  approval('finish', task, explain, { nextuser: [], operationtype: 'end', testtype: '通过并结束流程' })

const approval = (kind: DecisionKind, { payload, name }: Task, explain: string, road: Road): Decision => ({
  kind,
  endpoint: submitFlow,
  approved: { file_id: payload.filseId, templatecode: payload.templatecode, operationtype: road.operationtype },
  body: {
    activityid: '',
    cc_user: [],
    companyid: payload.companyid,
    condition: payload.condition,
    explain,
    file_id: payload.filseId,
    projectid: payload.projectid,
    solutionid: '',
    taskid: payload.taskid,
    taskname: name,
    templatecode: payload.templatecode,
    user_id: payload.user_id,
    ...road,
  },
})

export type Target = '[initiator]' | '[laststep]'

/** Builds the decision "拒绝". With `returntype` 1, the resubmitted record comes straight back to this step. */
export const sendBack = (
  { payload, name }: Task,
  explain: string,
  step: StartActivityInfo,
  target: Target,
  returntype: 0 | 1,
): Decision => ({
  kind: 'reject',
  endpoint: sendbackFlow,
  body: {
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
  },
})

export const consult = ({ payload }: Task, explain: string, users: string[]): Decision => ({
  kind: 'consult',
  endpoint: initiateCommunication,
  body: {
    ccuser: [],
    clientid: '',
    com_id: '',
    explain,
    fileid: payload.filseId,
    nextuser: users.map((uid) => ({ uid, actityid: '' })),
    taskid: payload.taskid,
    taskname: payload.taskname,
    user_id: payload.user_id,
  },
})

export const endConsultation = ({ payload }: Task, explain: string): Decision => ({
  kind: 'endConsult',
  endpoint: stopCommunicating,
  body: { explain, taskid: payload.taskid, taskname: payload.taskname, user_id: payload.user_id },
})

/** A decision that the server has accepted. `message` is missing if the response was lost. */
interface Decided {
  attempt: Attempt
  message?: string
}

/** Whoever was consulted has no later decision that could save what they have entered. */
const endsForGood = ({ kind }: Decision, task: Task) => kind === 'endConsult' && isConsulted(task) && task.entered

/** The area's part whose values are saved before the decision is sent. */
async function savedBefore(decision: Decision, task: Task): Promise<ApprovalPart | undefined> {
  if (!decision.approved && !endsForGood(decision, task)) return
  const part = (await partsOf(task.payload.templatecode)).find(({ save }) => save)
  // Only an approval demands that everything is filled in.
  return decision.approved || !part?.check?.(task) ? part : undefined
}

/** Saves what was entered for the decision. `lists` is what the part has read anew, such as the photos' ids. */
async function savePart(task: Task, part: ApprovalPart, record: Row, lists: Row) {
  const { entered, photos } = task
  const ids = JSON.stringify(lists)
  note(task, {
    entered: entered && sending(entered, entered.mine),
    photos: { ...photos, own: photos.own?.filter(({ id }) => !id || !ids.includes(id)) },
  })
  const send = () => part.save!({ ...record, ...lists }, task)
  /** What others change from then on is told from what he has entered, too. */
  const readBack = (answer: Row) => task.entered && isWorkedOn(task) && showOn(answer, overlayOf(part, task))
  await task.reading.save(record, send, { readBack }).catch(unlessArrived(() => note(task, { entered, photos })))
  // Whoever changes it from now on has known it.
  if (task.entered) note(task, { entered: saved(task.entered) })
}

/** Notes the decision and sends it. The note stays if no answer comes. */
async function deliver(attempt: Attempt, { endpoint, body }: Decision): Promise<Decided> {
  keep(attempt)
  const { data, message } = await endpoint.withMessage(body).catch(unlessArrived(() => forget(attempt)))
  return { attempt: { ...attempt, taskProseeid: data }, message }
}

/** Everything that the user has entered and chosen. The condition follows from that and from the record. */
const contentOf = ({ body }: Decision, { entered, photos }: Task, { files }: Upload) =>
  JSON.stringify([body, entered?.mine, photos.ids, idsOf(files)], (key, value) =>
    key === 'condition' || key === 'children' ? undefined : value,
  )

async function send(task: Task, decision: Decision, upload: Upload, screen: Screen) {
  const { kind, body, approved } = decision
  await untilTakenBack(task)
  const part = await savedBefore(decision, task)
  const concern = {
    overlay: part && overlayOf(part, task),
    vouches: (!!approved || kind === 'reject') && !isConsulted(task),
    renew: async () => part?.renew?.(task),
  }
  const { history = handledIn(task.history ?? []), ...found } = await clearToWrite(task, concern, '提交中...', screen)
  if (!part) await settlePhotos(task, screen)
  if (screen.closed) throw new Cancelled()
  const lists = (await found.renewing) || {}
  const content = part && JSON.stringify([lists, task.photos.removed])
  // An unanswered approval may still arrive at any moment, so what it has saved isn't saved again.
  const isDoubtful = !!task.entered?.lost.length
  const wasSaved = unansweredOf(task.id).some((each) => each.saved === content) && !isDoubtful
  const isSaved = wasSaved && alike(found.stored, found.record)
  if (approved && (part || task.showsOld)) body.condition = conditionWith(task, { ...found.record, ...lists })
  const { id, name, recordId, activity, sentAt, consulting = false } = task
  const attempt: Attempt = {
    key: uuid(),
    time: Date.now(),
    task: { id, name, recordId, activity, sentAt },
    kind,
    explain: body.explain,
    content: contentOf(decision, task, upload),
    files: { relationID: upload.relationID, ids: idsOf(upload.files) },
    approved,
    saved: content,
    before: { history, consulting },
  }
  const deliverAll = async () => {
    if (part && !isSaved) await savePart(task, part, found.record, lists)
    return deliver(attempt, decision)
  }
  try {
    return await screen.write(() => whileLoading('提交中...', deliverAll))
  } catch (error) {
    // The server may have refused because an earlier try has arrived in the meantime.
    if (error instanceof Refusal || error instanceof NoAnswer) await noticeEnd(task)
    throw error
  }
}

/**
 * Sends a decision, or throws `TaskOver` if the task is no longer open. If the same decision turns out to have arrived
 * although its response was lost, now or at an earlier press, that counts as a success. If the user has left the screen
 * by then, the screen in front finds that out too, and it is left to that one so that the user is told once.
 */
export async function decide(task: Task, decision: Decision, upload: Upload, screen: Screen): Promise<Decided> {
  try {
    return await send(task, decision, upload, screen)
  } catch (error) {
    const arrived = error instanceof TaskOver && !screen.closed && error.by.arrived
    if (arrived && arrived.content === contentOf(decision, task, upload)) return { attempt: arrived }
    throw error
  }
}
