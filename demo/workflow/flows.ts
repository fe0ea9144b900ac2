import type { Family, Row } from '../../src/records'
import type { filetemplate, NextActivities, NextActivityNode } from '../../src/server/api/flow'
import { TaskCenter } from '../../src/workflow/task-table'
import { refuse } from '../answers'
import type { DemoArea } from '../area'
import type { Records } from '../records/records'
import { userByAccount, userById, type User } from '../server/people'

interface Step {
  id: string
  name: string
  /** The users offered as the step's handler. The first one gets the task if nobody was chosen. */
  candidates: User[]
  /** Any user may be chosen as the handler. */
  free?: boolean
  back: 'CanNot' | 'CanLast' | 'CanYes'
}

/** One user's turn in a flow: a task while it is open, and a line of the history once it is done. */
export interface Handling {
  id: string
  flow: Flow
  /** The index of its step in `flow.steps`; -1 is the submission, before the first step. */
  stepIndex: number
  user: User
  sender: User
  since: Date
  done?: Date
  result: string
  explain: string
  /** Set in a consultation ("沟通"): the task whose handler asked for opinions. */
  asked?: Handling
  /** The relation id of the files attached to the decision. */
  relation?: string
}

export interface Flow {
  id: string
  record: string
  kind: Kind
  steps: Step[]
  starter: User
  /** The task that sent the record back to its start, if the record is to return straight to that step. */
  resume?: Handling
}

export interface Copy {
  id: string
  flow: Flow
  user: User
  sent: Date
  read?: Date
  replied?: Date
  reply: string
  relation?: string
}

interface Kind {
  template: filetemplate
  /** The code by which the to-do centre finds the record's details screen. */
  taskCode: string
}

const account = (name: string) => userByAccount(name)!

/** The usual two steps, handled by the accounts `leader` and `director`. With `free`, any user may get the second. */
const stepsOf = (free: boolean): Step[] => [
  { id: 'review', name: '部门负责人审核', candidates: [account('leader'), account('zhouqiang')], back: 'CanLast' },
  { id: 'approve', name: '分管领导审批', candidates: [account('director'), account('liuyang')], free, back: 'CanYes' },
]

/** The template codes whose records need no flow. */
const withoutFlow = ['DesignDrawing', 'MaintenanceContact']

const states = { underWay: 1, sentBack: 2, approved: 7 }

/** The id in the response to a decision, to which the client then binds its files. It differs from the task's id. */
export const processIdOf = ({ id }: Handling) => `P${id}`

export class Flows {
  private handlings = new Map<string, Handling>()
  readonly copies = new Map<string, Copy>()
  /** All handlings of each record, by the record's id. */
  private trails = new Map<string, Handling[]>()
  /** The clock. `startSampleFlows` replaces it for a while, to date the sample flows in the past. */
  now = () => new Date()
  private kinds = new Map<string, Kind>()
  private lastId = 0

  constructor(
    private records: Records,
    private areas: DemoArea[] = [],
  ) {
    for (const family of records.families) this.learn(family)
  }

  private nextId = (letter: string) => `${letter}${++this.lastId}`

  private learn(family: Family) {
    const { code, details, directory, name } = family
    const rows = TaskCenter.filter(({ url }) => url.startsWith(`${directory}/`))
    for (const tCode of [code, details?.task?.templatecode]) {
      if (!tCode) continue
      const own = rows.find(({ tcode }) => tcode === tCode)
      // Several editions may share a template code. The one with a row in the task table names the kind.
      if (own || !this.kinds.has(tCode)) this.kinds.set(tCode, this.kindOf(tCode, name, (own ?? rows[0])?.tcode))
    }
  }

  private kindOf = (tCode: string, tName: string, taskCode = tCode): Kind => ({
    template: {
      tId: `template-${tCode}`,
      tCode,
      tName,
      tNeedflow: [withoutFlow, ...this.areas.map((area) => area.withoutFlow)].some((codes) => codes?.includes(tCode))
        ? 0
        : 1,
      tAllowdraft: '1',
    },
    taskCode,
  })

  kind(code: string): Kind {
    return this.kinds.get(code) ?? this.kindOf(code, TaskCenter.find(({ tcode }) => tcode === code)?.fileTitle ?? code)
  }

  private trail = (record: string) => this.trails.get(record) ?? []

  history = (record: string) =>
    this.trail(record)
      .filter(({ done }) => done)
      .sort((a, b) => a.done!.getTime() - b.done!.getTime())

  /** A record's open task, not counting consultations. */
  waiting = (record: string) => this.trail(record).find(({ done, asked }) => !done && !asked)

  all = () => [...this.handlings.values()]

  /** Finds done tasks too: a real platform may answer for them, so the client must not count on a refusal. */
  task = (id: string): Handling => this.handlings.get(id) ?? refuse('任务不存在或已办理')

  /** The task with this id. The request is refused unless the task is open and belongs to the user. */
  private own(id: string, user: User): Handling {
    const task = this.task(id)
    if (task.done) refuse('任务不存在或已办理')
    return task.user === user ? task : refuse('该任务由其他人员办理，您不能操作')
  }

  /** The open tasks of those whom this task's handler has asked for an opinion. */
  private asked = (task: Handling) => this.trail(task.flow.record).filter(({ asked, done }) => asked === task && !done)

  consulting = (task: Handling) => !!task.asked || this.asked(task).length > 0

  private hand(flow: Flow, stepIndex: number, user: User, sender: User, rest: Partial<Handling> = {}): Handling {
    const id = this.nextId('T')
    const handling: Handling = {
      id,
      flow,
      stepIndex,
      user,
      sender,
      since: this.now(),
      result: '',
      explain: '',
      ...rest,
    }
    this.handlings.set(handling.id, handling)
    this.trails.set(flow.record, [...this.trail(flow.record), handling])
    return handling
  }

  private settle(task: Handling, result: string, explain: string, done = this.now()) {
    for (const other of this.asked(task)) this.settle(other, '沟通结束', '')
    Object.assign(task, { result, explain, done })
  }

  /** The step that follows `task`. Without a task it is the first step, for a record that is being submitted. */
  next(task: Handling | undefined, code: string): NextActivities {
    if (task?.asked) return { datasstus: 'coordination' }
    const { steps, resume } = task?.flow ?? { steps: this.steps(code) }
    const node = ({ id, name, free, candidates }: Step, chosen = candidates): NextActivityNode => ({
      nodeid: id,
      nodename: name,
      slectType: free ? 'openselect' : 'select',
      userlist: free ? [] : chosen.map(({ uId, uName }) => ({ userid: uId, username: uName })),
    })
    const index = task?.stepIndex ?? -1
    const step = steps[index + 1]
    if (!step) return { datasstus: 'end' }
    return {
      Array: [
        task && index < 0 && resume ? node({ ...steps[resume.stepIndex]!, free: false }, [resume.user]) : node(step),
      ],
      datasstus: 'next',
      FlowActivityobj: { actcancoordination: index < 0 ? 'FALSE' : 'TRUE', actcanfinish: index < 0 ? 'FALSE' : 'TRUE' },
      flowid: `flow-${code}`,
    }
  }

  private steps(code: string): Step[] {
    const usual = stepsOf([...code].length % 3 === 0)
    const names = this.areas.find(({ steps }) => steps?.[code])?.steps![code]
    return names?.map((name, index) => ({ ...usual[index % 2]!, id: `step${index + 1}`, name })) ?? usual
  }

  /** A record's first submission. */
  start(record: string, code: string, user: User, chosen: string | undefined, explain: string): Handling {
    if (!this.records.find(record)) refuse('提交的业务数据不存在')
    const running = this.waiting(record)
    if (running && running.stepIndex >= 0) refuse('该业务数据正在审批中，不能重复提交')
    if (running) this.settle(running, '重新提交', '')
    const flow: Flow = { id: this.nextId('F'), record, kind: this.kind(code), steps: this.steps(code), starter: user }
    const start = this.hand(flow, -1, user, user)
    this.settle(start, '同意', explain || '发起流程')
    this.pass(start, chosen)
    return start
  }

  approve(id: string, user: User, chosen: string | undefined, explain: string, finish: boolean): Handling {
    const task = this.own(id, user)
    if (task.asked) {
      this.settle(task, '沟通', explain)
      return task
    }
    if (finish && task.stepIndex < 0) refuse('当前步骤不能结束流程')
    this.settle(task, '同意', explain)
    this.pass(task, chosen, finish)
    return task
  }

  /** Hands the record to the next step, or ends its flow. */
  private pass(from: Handling, chosen?: string, finish = false) {
    const { flow, user } = from
    const resume = from.stepIndex < 0 ? flow.resume : undefined
    const index = resume?.stepIndex ?? from.stepIndex + 1
    const step = flow.steps[index]
    flow.resume = undefined
    if (!step || finish) return this.end(flow)
    const handler = userById(chosen) ?? resume?.user ?? step.candidates[0]!
    this.hand(flow, index, handler, user)
    this.setState(flow.record, states.underWay)
  }

  private end(flow: Flow) {
    this.setApproved(flow.record, flow.kind.template.tCode)
    const id = this.nextId('C')
    this.copies.set(id, { id, flow, user: flow.starter, sent: this.now(), reply: '' })
  }

  /**
   * Sends the record back to its start or to the step before. With `toStart` and `straight`, the record skips the
   * earlier steps when it is submitted again.
   */
  sendBack(id: string, user: User, toStart: boolean, straight: boolean, explain: string): Handling {
    const task = this.own(id, user)
    const { flow } = task
    const back = flow.steps[task.stepIndex]?.back ?? 'CanNot'
    if (task.asked || back === 'CanNot' || (toStart && back !== 'CanYes')) refuse('当前步骤不能退回')
    const agreed = this.history(flow.record).filter((other) => other.flow === flow && other.result === '同意')
    const before = agreed.findLast(({ stepIndex }) => stepIndex === task.stepIndex - 1)
    this.settle(task, '退回', explain)
    if (toStart || !before || before.stepIndex < 0) {
      flow.resume = toStart && straight ? task : undefined
      this.hand(flow, -1, flow.starter, user)
      this.setState(flow.record, states.sentBack)
    } else this.hand(flow, before.stepIndex, before.user, user)
    return task
  }

  consult(id: string, user: User, asked: string[], explain: string): Handling {
    const task = this.own(id, user)
    const others = asked.map((uId) => userById(uId) ?? refuse('沟通人员不存在'))
    if (!others.length) refuse('请选择沟通人员！')
    const question = this.hand(task.flow, task.stepIndex, user, task.sender, { asked: task })
    this.settle(question, '发起沟通', explain)
    for (const other of new Set(others)) this.hand(task.flow, task.stepIndex, other, user, { asked: task })
    return question
  }

  /** Ends the consultation that the user started, or gives the opinion that the user was asked for. */
  endConsultation(id: string, user: User, explain: string): Handling {
    const task = this.own(id, user)
    if (!this.consulting(task)) refuse('该任务没有正在进行的沟通')
    if (task.asked) {
      this.settle(task, '沟通', explain)
      return task
    }
    for (const other of this.asked(task)) this.settle(other, '沟通结束', '')
    const closing = this.hand(task.flow, task.stepIndex, user, task.sender, { asked: task })
    this.settle(closing, '结束沟通', explain)
    return closing
  }

  change(id: string, user: User, to: string, explain: string) {
    const task = this.own(id, user)
    const next = userById(to) ?? refuse('请选择人员')
    this.settle(this.hand(task.flow, task.stepIndex, user, task.sender, { since: task.since }), '更换操作人', explain)
    Object.assign(task, { user: next, sender: user, since: this.now() })
  }

  withdraw(record: string) {
    const task = this.waiting(record)
    if (task) this.settle(task, '撤回', '')
    this.setState(record, 0)
  }

  copy(id: string, user: User): Copy {
    const copy = this.copies.get(id)
    return copy?.user === user ? copy : refuse('抄送不存在')
  }

  /** Binds files to a decision, or to the reply to a copy ("抄送"). */
  bind(id: string, relation: string) {
    const decided = this.all().find((task) => task.done && processIdOf(task) === id)
    const owner = decided ?? this.copies.get(id) ?? refuse('附件绑定失败：没有对应的办理记录')
    owner.relation = relation
  }

  setState(record: string, state: number) {
    const { collection, row } = this.records.find(record) ?? refuse('业务数据不存在')
    for (const field of [collection.state, ...collection.otherStates]) row[field] = state
  }

  /** Marks a record as approved, at the end of its flow or because it needs none, and runs the areas' callbacks. */
  setApproved(record: string, code: string = this.records.find(record)?.row.tCode) {
    this.setState(record, states.approved)
    const { records } = this
    for (const { approved } of this.areas) approved?.[code]?.(records.find(record)!.row, { records, flows: this })
  }

  stateOf(record: string): unknown {
    const found = this.records.find(record)
    return found?.row[found.collection.state]
  }

  recordOf = (flow: Flow): Row => this.records.find(flow.record)?.row ?? {}
}
