import { refuse, type Answers } from './answers'

/** What only the browser tests ask: those of a file share one platform, so each needs records and tasks of its own. */
export const trialAnswers: Answers = {
  /** A copy of one of a family's sample records, at the end of its list. */
  'POST /api/demo/sample': ({ directory, key, values }, { records }) => records.copy(directory, key, values),

  'POST /api/demo/record': ({ id }, { records }) => records.find(id)?.row ?? refuse('记录不存在或已被删除'),

  /** Starts a record's flow; `taskCode` is what the to-do centre is told of its kind. */
  'POST /api/demo/flow'({ id, code, taskCode, handler }, { user, flows }) {
    const { flow } = flows.start(id, code, user, handler, '')
    if (taskCode) flow.kind = { ...flow.kind, taskCode }
    return flows.waiting(id)!.id
  },

  'POST /api/demo/state': ({ id }, { flows }) => flows.stateOf(id),

  /** Makes a record a draft again, which may be changed. */
  'POST /api/demo/withdraw': ({ id }, { flows }) => flows.withdraw(id),

  /** The task that a record waits at, and whose it is. */
  'POST /api/demo/waiting'({ id }, { flows }) {
    const task = flows.waiting(id)
    return task && { taskid: task.id, account: task.user.uAccount }
  },
}
