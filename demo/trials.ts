import { refuse, type Answers } from './answers'

/**
 * Endpoints for the browser tests only. The tests of a file share one platform, so each makes its own records and
 * tasks.
 */
export const trialAnswers: Answers = {
  /** A copy of one of a family's sample records, at the end of its list. */
  'POST /api/demo/sample': ({ directory, key, values }, { records }) => records.copy(directory, key, values),

  'POST /api/demo/record': ({ id }, { records }) => records.find(id)?.row ?? refuse('记录不存在或已被删除'),

  /** Starts a record's flow. With `taskCode`, the to-do list gets that as the task's code instead of the template's. */
  'POST /api/demo/flow'({ id, code, taskCode, handler }, { user, flows }) {
    const { flow } = flows.start(id, code, user, handler, '')
    if (taskCode) flow.kind = { ...flow.kind, taskCode }
    return flows.waiting(id)!.id
  },

  'POST /api/demo/state': ({ id }, { flows }) => flows.stateOf(id),

  /** Turns a record back into a draft, so that it can be changed. */
  'POST /api/demo/withdraw': ({ id }, { flows }) => flows.withdraw(id),

  /** The record's open task, and the account of its handler. */
  'POST /api/demo/waiting'({ id }, { flows }) {
    const task = flows.waiting(id)
    return task && { taskid: task.id, account: task.user.uAccount }
  },
}
