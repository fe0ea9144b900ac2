import { cut, day, dictionary, flowState, type Cards, type Cell, type Format } from '@/records'

export const planType = dictionary('Tarvex_JHLX')

/** A plan on a list's card. */
export const planLines = (created: Format): Cell[] => [
  ['计划名称：', 'planName'],
  ['所属部门：', 'dName'],
  ['计划类型：', 'planType', planType],
  ['计划开始时间：', 'planStart', day],
  ['计划结束时间：', 'planEnd', day],
  ['审批状态：', 'planState', flowState],
  ['创建人：', 'planCreateUname'],
  ['创建时间：', 'planCreateTime', created],
]

/** A plan above its tasks, where their progress is looked at. */
export const planHead: Cell[] = [
  ['项目名称', 'pName'],
  ['合同名称', 'conName'],
  ['所属部门', 'dName'],
  ['计划名称', 'planName'],
  ['计划开始时间', 'planStart', cut(10)],
  ['计划结束时间', 'planEnd', cut(10)],
  ['计划类型', 'planType', planType],
  ['备注', 'planRemark'],
]

/** A task on its card. Its progress reads differently from screen to screen. */
export const taskLines = (progress: Cell): Cell[] => [
  ['责任人：', 'taskUname'],
  ['计划开始时间：', 'taskStartDate', day],
  ['计划完成时间：', 'taskEndDate', day],
  ['优先级：', 'taskPriority'],
  ['要求成果：', 'taskDoc'],
  ['工期(天)：', 'taskDuration'],
  progress,
]

export const tasks = { kind: 'cards', rows: 'ganttTasks', title: 'taskText' } satisfies Partial<Cards>

/** What a progress report says beside its day and its rate. */
export const reportLines: Cell[] = [
  ['附件：', () => '查看附件', undefined, { link: ({ gtpId }) => ({ path: './checkfujian', query: { gtpId } }) }],
  ['创建人：', 'gtpCreateUname'],
  ['备注：', 'gtpRemark'],
]
