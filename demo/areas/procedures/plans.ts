import type { Row } from '../../../src/records'
import { Dice, moment } from '../../records/random'
import { keepDocument } from '../../server/files'
import { userByAccount } from '../../server/people'
import { projects } from '../projects/projects'
import { library, templates } from './library'

const demo = userByAccount('demo')!
const colleagues = ['zhangwei', 'leader', 'liuyang', 'zhouqiang'].map((account) => userByAccount(account)!)

/** Most plans are approved; the others wait, were sent back, or are drafts. */
const states = [7, 7, 7, 1, 7, 7, 7, 7, 2, 7, 7, 7, 0, 1]

export const plans: Row[] = projects
  .filter(({ pParentId }) => pParentId === '0')
  .map(({ pId, pName, pCode }, index) => {
    const linear = /路|桥|污|交通/.test(pName)
    return {
      cpId: String(23_000 + index),
      pId,
      pName,
      pCode,
      pType: linear ? '0201' : /学/.test(pName) ? '0102' : /医院/.test(pName) ? '0103' : '01',
      cpltName: templates[linear ? 1 : 0]!.cpltName,
      state: states[index % states.length],
      cpCreateUname: colleagues[0]!.uName,
      cpCreateTime: moment(430 + index * 9, 540 + index * 23),
    }
  })

export const planOf = ({ cpId }: Row) => plans.find((plan) => plan.cpId === cpId)!

/** Every node that can be handled, of all plans. */
export const leaves: Row[] = []

/**
 * The progress of a node that takes `days` and was due `due` days ago. Nodes that fell due within the last `owed` days
 * are left unfinished, so that the project is behind.
 */
function progress(due: number, days: number, owed: number, dice: Dice): Row {
  const started = { cpdStartTime: moment(due + days - 1, 0) }
  if (due > owed) {
    const ended = Math.max(1, due + dice.pick([3, 2, 1, 0, 0, -6]))
    const cpdCreateTime = moment(ended, dice.between(540, 1050))
    return { ...started, cpdState: 7, cpdEndTime: moment(ended, 0), cpdCreateTime }
  }
  return due <= 0 && due + days > 0 && owed <= days ? { ...started, cpdState: 1 } : {}
}

/** Of each plan: how many of its nodes are due by now, and how many of those are overdue. */
const stands = [
  [10, 1],
  [6, 0],
  [12, 3],
  [0, 0],
  [3, 0],
  [9, 5],
  [11, 0],
  [5, 2],
  [0, 0],
  [8, 0],
  [14, 0],
  [7, 2],
]

function treeOf(plan: Row, index: number): Row[] {
  const dice = new Dice(plan.cpId)
  const pace = dice.between(18, 30)
  const [reached = 0, overdue = 0] = stands[index] ?? []
  let due = plan.state === 7 ? reached * pace + dice.between(1, 9) : -30
  let count = 0
  let before: Row = {}

  function node(source: Row, cpdParentId: string): Row {
    const cpdId = `${plan.cpId}${String(++count).padStart(2, '0')}`
    const row: Row = {
      cpdId,
      cpdParentId,
      cpId: plan.cpId,
      pName: plan.pName,
      cpdCplId: source.cplId,
      cpdName: source.cplName,
      cpdCode: source.cplCode,
      cpdSort: source.cplSort,
      cpdDays: source.cplDays,
      cpdRemark: source.cplRemark,
      cpdState: 0,
      cpdStatus: 1,
      cpdStartTime: null,
      cpdEndTime: null,
      cpdDoc: null,
      cpdCreateTime: plan.cpCreateTime,
    }
    if (!source.childNodes.length) return leaf(row, source)
    const childNodes = source.childNodes.map((child: Row) => node(child, cpdId))
    const span = { cpdPlanStartTime: childNodes[0].cpdPlanStartTime, cpdPlanEndTime: childNodes.at(-1).cpdPlanEndTime }
    return settle({ ...row, ...span, childNodes })
  }

  function leaf(row: Row, source: Row): Row {
    due -= pace
    // The demo account finds work in every stage of every plan.
    const person = source.cplSort % 2 ? colleagues[(count + index) % colleagues.length]! : demo
    Object.assign(row, progress(due, pace, overdue * pace, dice), {
      cpdProId: before.cplId ?? '',
      cpdProName: before.cplName,
      cpdAdministration: source.cplAdministration,
      cpdAdministrationUrl: source.cplAdministrationUrl,
      cpdAdministrationUrlH: source.cplAdministrationUrlH,
      cpdPlanStartTime: moment(due + pace - 1, 0),
      cpdPlanEndTime: moment(due, 0),
      cpdPersonId: person.uId,
      cpdPersonName: person.uName,
      cpdFileName: source.cplFileExpiain,
      childNodes: [],
    })
    if (row.cpdState === 7)
      Object.assign(row, {
        cpdDoc: `node-${row.cpdId}`,
        cpdFileCode: `江审〔${row.cpdEndTime.slice(0, 4)}〕${dice.between(10, 480)}号`,
        cpdReplyTime: row.cpdEndTime,
        cpdCerEndTime: moment(due - 730, 0),
        cpdCreateUname: person.uName,
      })
    if (row.cpdDoc) keepDocument(row.cpdDoc, `${source.cplFileExpiain}.pdf`)
    before = source
    leaves.push(row)
    return row
  }

  return library.map((stage) => node(stage, '0'))
}

/** Sets a stage's state and end from its nodes, leaving out the cancelled ones. */
export function settle(node: Row): Row {
  const children: Row[] = node.childNodes.map(settle).filter(({ cpdStatus }: Row) => cpdStatus)
  if (!children.length) return node
  const done = children.every(({ cpdState }) => cpdState === 7)
  node.cpdState = done ? 7 : children.some(({ cpdState }) => cpdState) ? 1 : 0
  const ends = children.map(({ cpdEndTime }) => cpdEndTime)
  node.cpdEndTime = done ? ends.sort().at(-1) : null
  return node
}

/** Each plan's tree of nodes, by the plan's id. */
export const trees = new Map<string, Row[]>(plans.map((plan, index) => [plan.cpId, treeOf(plan, index)]))
