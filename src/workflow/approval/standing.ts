import { store } from '@/phone/store'
import { getApproveList, type ApproveRecord } from '@/server/api/flow'
import { processList, taskList } from '@/server/api/todo'
import { Refusal, unlessFailed } from '@/server/errors'
import { rowsOf } from '@/server/request'
import type { DoneTaskRow, TodoTask } from '../todo/rows'

// The platform has no endpoint that says whether a task is open, so that is inferred from the user's lists and the
// record's history.

/** What is needed to find a task again. */
export interface TaskRef {
  id: string
  /** The to-do row's name. */
  name: string
  recordId: string
  /** The id of the task's step when it was opened from the to-do list. */
  activity?: string | null
  /** When it was sent to the user, as the to-do list says. */
  sentAt?: string | null
}

export type Standing = 'open' | 'gone' | 'unknown'

/** What the platform says of a task at one moment. */
export interface Sight {
  standing: Standing
  /** Whether the to-do list holds the task. Absent when the list couldn't be read. */
  listed?: boolean
  /** The steps that were handled. Absent when the history couldn't be read. */
  history?: ApproveRecord[]
}

/**
 * Reads pages until `enough` is true or one brings nothing new. It asks for large pages, which a server may refuse or
 * cut short. It then goes on with the ten rows that the list screens ask for, or with as many as the server gave.
 */
async function readList<T>(ask: (page: object) => Promise<T[]>, key: keyof T, enough: (rows: T[]) => boolean) {
  const first = await ask({ page: 1, size: 100 }).catch((error) => {
    if (error instanceof Refusal) return ask({ page: 1, size: 10 })
    throw error
  })
  // Only an empty list shows that nothing is there. An answer without any list shows nothing.
  if (!Array.isArray(first)) throw new Refusal('服务器没有返回内容')
  const rows = new Map(first.map((row) => [row[key], row]))
  for (let page = 2, known = 0; rows.size > known && !enough([...rows.values()]); page++) {
    known = rows.size
    for (const row of await rowsOf(ask({ page, size: first.length }))) rows.set(row[key], row)
  }
  return [...rows.values()]
}

/** Finds rows in one of the user's lists. It searches by keyword first, and reads the whole list only if it must. */
async function findRows<T>(
  ask: (page: object, keyword: string) => Promise<T[]>,
  { key, keyword, wanted = 1 }: { key: keyof T; keyword: string; wanted?: number },
  matches: (row: T) => boolean,
): Promise<T[]> {
  const enough = (rows: T[]) => rows.filter(matches).length >= wanted
  const search = (word: string) => readList((page) => ask(page, word), key, enough)
  const unlessRefused = (error: unknown) => (error instanceof Refusal ? [] : Promise.reject(error))
  const named = keyword ? await search(keyword).catch(unlessRefused) : []
  return (enough(named) ? named : await search('')).filter(matches)
}

/** Whether the task is still in the user's to-do list, at the same step. A task may keep its id at the next step. */
export async function isListed({ id, name, activity }: TaskRef): Promise<boolean> {
  const found = await findRows<TodoTask>(
    (page, taskname) => taskList({ ...page, taskname }),
    { key: 'taskid', keyword: name },
    (row) => String(row.taskid) === id,
  )
  return found.some((row) => !activity || row.taskcurrentactid === activity)
}

export const sameWords = (a: string | null, b: string) => (a ?? '').replace(/\s/g, '') === b.replace(/\s/g, '')

/** The user's decisions on the record that carry this opinion, the newest last. */
export async function doneWith({ name, recordId }: TaskRef, explain: string, wanted: number) {
  const found = await findRows<DoneTaskRow>(
    (page, tpName) => processList({ ...page, tpName }),
    { key: 'tpId', keyword: name, wanted },
    (row) => String(row.tpEntityid) === recordId && sameWords(row.tpExplain, explain),
  )
  return found.reverse().sort((a, b) => String(a.tpSigntime).localeCompare(String(b.tpSigntime)))
}

/** A history may list the step that is still waiting; that row has neither a result nor a time. */
export const handledIn = (history: ApproveRecord[]) => history.filter((row) => row.tpResult || row.tpDotime)

/** The history has only the handlers' names, not their ids. */
export const isOwn = (row: ApproveRecord) => row.tpUserName === store.get('username')

const ownVerdicts = (history: ApproveRecord[]) =>
  history.filter((row) => isOwn(row) && ['同意', '退回'].includes(row.tpResult)).length

/**
 * The standing of a task that looks decided by other signs than the to-do list. Only the list knows a task by its id:
 * a new row in the history may come from a namesake, or from a parallel task of the same user.
 */
export const seemingDecided = (listed?: boolean): Standing => (listed ? 'unknown' : 'gone')

/**
 * Checks a task now. It is open if it is in the to-do list and the user has decided nothing on the record since
 * `before`, the history that the details loaded. Other people's steps don't count, since they may work in parallel.
 * Throws if neither request gets through: the network is down then, and nothing could be sent anyway.
 */
export async function lookAt(task: TaskRef, before?: ApproveRecord[]): Promise<Sight> {
  const reads = [isListed(task), rowsOf(getApproveList({ entityid: task.recordId }))] as const
  const results = await Promise.allSettled(reads)
  if (results.every((read) => read.status === 'rejected' && !(read.reason instanceof Refusal))) await reads[0]
  const listed = await reads[0].catch(unlessFailed)
  const rows = await reads[1].catch(unlessFailed)
  // A record with a task has a history, so an empty one tells nothing.
  const history = rows?.length ? handledIn(rows) : undefined
  const decided = !!history && !!before?.length && ownVerdicts(history) > ownVerdicts(before)
  if (decided || listed === false) return { listed, history, standing: seemingDecided(listed) }
  return { listed, history, standing: listed ? 'open' : 'unknown' }
}
