import { getNextActivities, getStartActivityInfo, getTemplatebyfileid, type NextActivityNode } from '@/server/api/flow'
import { getUserDepartmentByUid, getUserInfoById, GetUserList } from '@/server/api/organisation'
import { Refusal } from '@/server/errors'
import type { NextHandlerEntry, Task } from '../handover'

const userKeys = ['cName', 'cCreditCode', 'cId', 'uId', 'uName', 'uCode']
const departmentKeys = ['dCode', 'dName', 'dId']

/** Wraps a lookup. If it fails, the failure is noted under `name` for the screen to show, and undefined is given. */
export type Tolerant = <T>(name: string, call: Promise<T>) => Promise<T | undefined>

/** Picks from a response the members that the flow's conditions read. */
async function lookUp(call: Promise<any>, keys: string[], named = (key: string) => key) {
  const data = await call
  const row = Array.isArray(data) ? data[0] : data
  return row ? Object.fromEntries(keys.map((key) => [named(key), row[key]])) : {}
}

const ofCreator = (key: string) => `file${key[0]!.toUpperCase()}${key.slice(1)}`

/** Loads the task's current step. An empty response is a failure. */
export async function readStep(task: { taskid: string; templatecode?: string }) {
  const step = await getStartActivityInfo(task)
  if (!step?.actid && !step?.actflowid) throw new Refusal('无法取得当前审批环节')
  return step
}

/** The flow's view of the record: who created it, and whether the task is in consultation. */
export async function readFlow({ id, recordId }: Pick<Task, 'id' | 'recordId'>) {
  const data = await getTemplatebyfileid({ entityid: recordId, taskid: id, templatecode: '' })
  if (!data) throw new Refusal('服务器没有返回内容')
  return {
    creator: data.fileobj?.filecreateuser,
    consulting: data.taskboj?.taskcoordination === '沟通中',
  }
}

async function activeUsers() {
  const data = await GetUserList({ page: 1, size: 1000, uState: '1', uName: '', cName: '' })
  if (!Array.isArray(data)) throw new Refusal('无法取得下一步的办理人')
  return data.map(({ uId, uName }): [id: string, name: string] => [uId, uName])
}

/** Loads the steps that follow in a flow. An answer without any, that doesn't say that the flow ends, is a failure. */
export async function readNextSteps(payload: Task['payload']) {
  const answer = await getNextActivities(payload)
  if (!answer?.Array && !answer?.datasstus) throw new Refusal('无法取得流程的下一步')
  return answer
}

/** One entry per next step. Steps with their own candidates come first, then those open to every active user. */
async function entriesOf(nodes: NextActivityNode[], tolerant: Tolerant): Promise<NextHandlerEntry[]> {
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
  const users = open.length ? await tolerant('可选办理人', activeUsers()) : undefined
  return users ? [...entries, ...open.map((node) => entry(node, users))] : entries
}

/** What the flow engine allows besides passing the task on or sending it back. */
export interface Allowed {
  mayConsult: boolean
  mayFinish: boolean
}

type Ahead = Pick<Task, 'payload' | 'next' | 'operationType'> & Allowed

/**
 * Adds the data of the handler and of the record's creator to the `condition`, and loads the next steps. The server
 * needs a moment after the `flow` request, so `pause` is awaited first.
 */
export async function lookAhead(
  task: Task,
  flow: Promise<{ creator?: string } | undefined>,
  pause: () => Promise<void>,
  tolerant: Tolerant,
): Promise<Ahead> {
  const handler = tolerant('审批人信息', lookUp(getUserInfoById({ uId: task.payload.user_id }), userKeys))
  const uId = (await flow)?.creator
  const creator = uId
    ? [
        tolerant('创建人部门', lookUp(getUserDepartmentByUid({ uId }), departmentKeys, ofCreator)),
        tolerant('创建人信息', lookUp(getUserInfoById({ uId }), userKeys, ofCreator)),
      ]
    : []
  const [people] = await Promise.all([Promise.all([handler, ...creator]), pause()])

  const payload = {
    ...task.payload,
    condition: JSON.stringify(Object.assign(JSON.parse(task.payload.condition), ...people)),
  }
  const answer = await tolerant('流程下一步', readNextSteps(payload))
  const nodes = answer?.Array
  const flags = nodes && answer.FlowActivityobj
  return {
    payload,
    next: nodes ? await entriesOf(nodes, tolerant) : [],
    operationType: nodes ? 'next' : (answer?.datasstus ?? ''),
    mayConsult: ['TRUE', '1'].includes(flags?.actcancoordination ?? ''),
    mayFinish: flags?.actcanfinish === 'TRUE',
  }
}
