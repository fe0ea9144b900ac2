import dayjs from 'dayjs'
import { store } from '@/phone/store'
import { accountNow } from '@/server/account'
import type { ApproveRecord } from '@/server/api/flow'
import { unlessFailed } from '@/server/errors'
import type { Approved } from './parts'
import { doneWith, isOwn, sameWords, type Sight, type TaskRef } from './standing'
import { readFlow } from './steps'

/** The decisions, each with the name of its button. The reply to a copy is none, but goes the same way. */
export const decisionNames = {
  approve: '通过',
  finish: '通过并结束',
  reject: '拒绝',
  consult: '发起沟通',
  endConsult: '结束沟通',
  reply: '提交意见',
}
export type DecisionKind = keyof typeof decisionNames

/** A consultation leaves its task open. */
export const isConsultation = ({ kind }: Pick<Attempt, 'kind'>) => kind === 'consult' || kind === 'endConsult'

/**
 * A decision from just before it is sent until everything that follows it is done. It is kept in the phone's store,
 * so that a lost answer is cleared up even after the screen was left or the app was closed.
 */
export interface Attempt {
  key: string
  /** Where it is stored. The account that sent it may no longer be logged in when the work after it ends. */
  storeKey?: string
  time: number
  task: TaskRef
  kind: DecisionKind
  explain: string
  /** Everything that the user entered and chose, as JSON. It tells whether a second press is the same decision. */
  content: string
  /** The files that are still to be bound. */
  files?: { relationID: string; ids: string }
  /** What was read anew for the save before it, such as the photos' ids, as JSON. */
  saved?: string
  /** The argument for the follow-up calls; only approvals have it. */
  approved?: Approved
  /** The handled steps when it was sent, and whether a consultation was running. */
  before: { history: ApproveRecord[]; consulting: boolean }
  /** The server is known to have accepted it. */
  arrived?: boolean
  /** The platform's id of the decision, which its files are bound to. */
  taskProseeid?: string
  /** The state of each follow-up call, by name. One that stays at 'sent' got no response. */
  followed?: Record<string, 'sent' | 'done' | undefined>
}

/** A request may still reach the server minutes after its connection broke, but not later than this. */
const onItsWayFor = 10 * 60_000
export const mayStillArrive = ({ time }: Attempt, at = Date.now()) => at <= time + onItsWayFor

const keptFor = 30 * 86_400_000
const ownKey = () => `decisions ${accountNow()}`

const keptAt = (storeKey: string): Attempt[] =>
  ((store.get(storeKey) || []) as Attempt[]).filter(({ time }) => Date.now() - time < keptFor)

/** The attempts of the account that is logged in, the oldest first. */
export const attempts = () => keptAt(ownKey())

/** Whether the account that is logged in has sent it. */
export const sentByUser = ({ storeKey = ownKey() }: Attempt) => storeKey === ownKey()

export const unansweredOf = (taskId: string) => attempts().filter(({ task, arrived }) => task.id === taskId && !arrived)

export function keep(attempt: Attempt) {
  const storeKey = (attempt.storeKey ??= ownKey())
  const all = new Map(keptAt(storeKey).map((other) => [other.key, other]))
  store.set(storeKey, [...all.set(attempt.key, attempt).values()])
}

export function forget(...gone: Attempt[]) {
  for (const { key, storeKey = ownKey() } of gone)
    store.set(
      storeKey,
      keptAt(storeKey).filter((other) => other.key !== key),
    )
}

const contraryResult: Partial<Record<DecisionKind, string>> = { approve: '退回', finish: '退回', reject: '同意' }

const rowsLike = (history: ApproveRecord[], { kind, explain }: Attempt) =>
  history.filter((row) => sameWords(row.tpExplain, explain) && row.tpResult !== contraryResult[kind])

/** How many rows like this decision the user had before it: they may have passed an earlier step with the same words. */
export const alikeBefore = (attempt: Attempt) => rowsLike(attempt.before.history, attempt).filter(isOwn).length

/** A step that was handled much later isn't this decision: the user may have used the same words on another device. */
function isInTime(handled: string | number | null, attempt: Attempt) {
  const time = typeof handled === 'string' ? handled.slice(0, 19) : handled
  return mayStillArrive(attempt) || mayStillArrive(attempt, dayjs(time).valueOf())
}

type Outcome = 'arrived' | 'missed' | 'unknown'

/** A consultation may leave no row in the history, and its task stays open. The flow tells whether one is running. */
async function outcomeOfConsultation({ task, kind, before }: Attempt, history?: ApproveRecord[]): Promise<Outcome> {
  const flow = await readFlow(task).catch(unlessFailed)
  if (!flow) return 'unknown'
  // A consultation also ends once all who were asked have answered.
  const isAnswered = (history?.length ?? 0) > before.history.length
  if (kind === 'endConsult') return flow.consulting ? 'missed' : isAnswered ? 'unknown' : 'arrived'
  if (!flow.consulting) return 'missed'
  return before.consulting ? 'unknown' : 'arrived'
}

/** What became of a decision whose answer was lost. Rows are only counted, so the history's order doesn't matter. */
export async function outcomeOf(attempt: Attempt, { standing, listed, history }: Sight): Promise<Outcome> {
  const { task, explain, before } = attempt
  const consults = isConsultation(attempt)
  const alike = rowsLike(history ?? [], attempt)
  const own = alike.filter(isOwn)
  if (own.length > alikeBefore(attempt)) {
    // Any decision but a consultation takes its task off the list. While the task is there, the row may be another's.
    const fits = (consults || !listed) && own.every((row) => isInTime(row.tpDotime, attempt))
    return fits ? 'arrived' : 'unknown'
  }
  if (standing !== 'gone') return consults ? outcomeOfConsultation(attempt, history) : listed ? 'missed' : 'unknown'
  if (!history) {
    const done = (await doneWith(task, explain, alikeBefore(attempt) + 1).catch(unlessFailed)) ?? []
    return done.length > alikeBefore(attempt) && isInTime(done.at(-1)!.tpSigntime, attempt) ? 'arrived' : 'unknown'
  }
  // The task is gone, and the history doesn't show this decision. It has surely missed only if the history has new
  // steps and none of them looks like it.
  const movedOn = history.length > before.history.length
  return movedOn && alike.length === rowsLike(before.history, attempt).length ? 'missed' : 'unknown'
}
