import { cut, input, text, type Cell, type Field, type Row } from '@/records'
import { fateOf } from '@/records/form/drafts'
import { useFields } from '@/records/form/useFields'
import { isCancelled, states } from '../nodes'
import { isMe } from './me'

const name: Cell[] = [
  ['建设程序名称', 'cpdName'],
  ['状态', () => '已取消', text, { show: isCancelled, badge: () => 'sent-back' }],
]

/** The standard edition shows the plan for the node, and asks for its actual dates. */
const plan: Cell[] = [
  ...name,
  ['计划开始时间', 'cpdPlanStartTime', cut(10)],
  ['计划结束时间', 'cpdPlanEndTime', cut(10)],
  ['前置任务', 'cpdProName', text, { show: ({ cpdProId }) => !!cpdProId }],
  ['行政部门', 'cpdAdministration'],
  ['在线办理链接', 'cpdAdministrationUrl'],
  ['申请材料链接', 'cpdAdministrationUrlH'],
  ['说明', 'cpdRemark'],
]

/** The flow edition shows the official document that results from the node. */
const document: Cell[] = [
  ...name,
  ['文件名称', 'cpdFileName'],
  ['文件编号', 'cpdFileCode'],
  ['文件批复时间', 'cpdReplyTime', cut(10)],
  ['证到期时间', 'cpdCerEndTime', cut(10)],
  ['说明', 'cpdRemark'],
]

const actualDates: [label: string, field: string][] = [
  ['实际开始时间', 'cpdStartTime'],
  ['实际结束时间', 'cpdEndTime'],
]

/** Who has finished the node, or is to finish it. */
const transactor: Cell = [
  (_, { config }) => (config.showNodeTransactor ? (config.transactorLabel ?? '') : '办理人'),
  ({ cpdState, cpdCreateUname, cpdPersonName }) => (cpdState == states.done ? cpdCreateUname : cpdPersonName),
]

const readDates = actualDates.map(([label, field]): Cell => [label, field, cut(10)])

/** What a node's first tab shows to those who can't hand it in. Its result files follow. */
const reading = (flowEdition: boolean): Field[] => [
  input.lines(flowEdition ? [...document, transactor] : [...plan, ...readDates, transactor]),
]

/** The same for the person who hands it in. */
const handingIn = (flowEdition: boolean): Field[] => [
  ...(flowEdition
    ? [input.lines([...document, transactor])]
    : [
        input.lines(plan),
        ...actualDates.map(([label, field]) =>
          input.day(label, field, { initial: undefined, placeholder: `请输入${label}` }),
        ),
        input.lines([transactor]),
      ]),
  input.upload('成果文件', { relation: 'cpdDoc' }),
]

/** A node's first tab. Its record also holds which tab is open (`_tab`). */
export function useResults(node: Row, flowEdition: boolean) {
  const mine = node.cpdState != states.done && !isCancelled(node) && isMe(node.cpdPersonName)
  const fields = (mine ? handingIn : reading)(flowEdition)
  // The node keeps its existing result files unless an upload replaces them.
  const begun = { ...node, cpdDoc: node.cpdDoc ?? '', fileIds: '', cpdProName: '', _tab: 0 }
  const form = useFields(fields, begun, { config: ['showNodeTransactor', 'transactorLabel'] })
  function loss() {
    const fate = fateOf(form.shared)
    if (fate) return `${fate.news}离开后请查看该程序的状态。`
    return form.touched() ? '成果还没有提交，离开后不会保存。' : ''
  }
  return { ...form, fields, mine, loss }
}

export type Results = ReturnType<typeof useResults>
