import { getNextActivities, getStartActivityInfo, getTemplatebyfileid, type NextActivityNode } from '@/server/api/flow'
import { getUserDepartmentByUid, getUserInfoById, GetUserList } from '@/server/api/organisation'
import { Refusal } from '@/server/errors'
import type { NextHandlerEntry, Task } from '../handover'

const userKeys = ['cName', 'cCreditCode', 'cId', 'uId', 'uName', 'uCode']
const departmentKeys = ['dCode', 'dName', 'dId']

function unlessRefused(error: unknown): undefined {
  if (!(error instanceof Refusal)) throw error
}

/** The members that the flow's conditions look at; a refused lookup adds nothing. */
async function lookUp(call: Promise<any>, keys: string[], named = (key: string) => key) {
  const data = await call.catch(unlessRefused)
  const row = Array.isArray(data) ? data[0] : data
  return row ? Object.fromEntries(keys.map((key) => [named(key), row[key]])) : {}
}

const ofCreator = (key: string) => `file${key[0]!.toUpperCase()}${key.slice(1)}`

/** The step that a task stands at. An empty answer is none. */
export async function readStep(task: { taskid: string; templatecode?: string }) {
  const step = await getStartActivityInfo(task)
  if (!step?.actid && !step?.actflowid) throw new Refusal('无法取得当前审批环节，请重试')
  return step
}

/** The flow's view of the record: who created it, and whether the task is in consultation. */
export async function readFlow(task: Task) {
  const data = await getTemplatebyfileid({
    entityid: task.payload.filseId,
    taskid: task.id,
    templatecode: '',
  }).catch(unlessRefused)
  return {
    creator: data?.fileobj?.filecreateuser,
    consulting: data?.taskboj?.taskcoordination === '沟通中',
  }
}

/** One handler per step. Steps with candidates of their own come first, then those open to every active user. */
async function entriesOf(nodes: NextActivityNode[]): Promise<NextHandlerEntry[]> {
  const entry = ({ nodeid, nodename }: NextActivityNode, users: [id: string, name: string][]) => ({
    nodeid,
    username: '',
    userid: '',
    activityid: '',
    nodename,
    disabled: false,
    children: users.map(([id, text]) => ({ id, text, disabled: false })),
  })
  const fixed = nodes.filter(({ slectType }) => slectType === 'select')
  const open = nodes.filter(({ slectType }) => slectType === 'openselect')
  const entries = fixed.map((node) =>
    entry(
      node,
      (node.userlist ?? []).map(({ userid, username }) => [userid, username]),
    ),
  )
  if (!open.length) return entries
  const data = await GetUserList({ page: 1, size: 1000, uState: '1', uName: '', cName: '' })
  if (!Array.isArray(data)) throw new Refusal('无法取得下一步的办理人')
  return [
    ...entries,
    ...open.map((node) =>
      entry(
        node,
        data.map(({ uId, uName }) => [uId, uName]),
      ),
    ),
  ]
}

/** What the flow engine allows besides passing the task on or sending it back. */
export interface Allowed {
  mayConsult: boolean
  mayFinish: boolean
}

type Ahead = Pick<Task, 'payload' | 'next' | 'operationType'> & Allowed

/**
 * Completes the condition with the data of the handler and of the record's creator and asks for the steps that follow.
 * The engine needs a moment after it was asked for the flow, which `pause` gives it.
 */
export async function lookAhead(
  task: Task,
  flow: ReturnType<typeof readFlow>,
  pause: () => Promise<void>,
): Promise<Ahead> {
  const handler = lookUp(getUserInfoById({ uId: task.payload.user_id }), userKeys)
  const { creator: uId } = await flow
  const creator = uId
    ? [
        lookUp(getUserDepartmentByUid({ uId }), departmentKeys, ofCreator),
        lookUp(getUserInfoById({ uId }), userKeys, ofCreator),
      ]
    : []
  const [people] = await Promise.all([Promise.all([handler, ...creator]), pause()])

  const payload = { ...task.payload, condition: JSON.stringify(Object.assign({}, task.record, ...people)) }
  const answer = await getNextActivities(payload)
  if (!answer?.Array && !answer?.datasstus) throw new Refusal('无法取得流程的下一步')
  const nodes = answer.Array
  const flags = nodes && answer.FlowActivityobj
  return {
    payload,
    next: nodes ? await entriesOf(nodes) : [],
    operationType: nodes ? 'next' : answer.datasstus,
    mayConsult: ['TRUE', '1'].includes(flags?.actcancoordination ?? ''),
    mayFinish: flags?.actcanfinish === 'TRUE',
  }
}
