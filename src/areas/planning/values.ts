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

/** The plan's lines above its tasks, on the screens that show their progress. */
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

/** The lines of a task's card. The `progress` line is passed in, because it differs from screen to screen. */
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

/** The lines of a progress report that follow its date and percentage. */
export const reportLines: Cell[] = [
  ['附件：', () => '查看附件', undefined, { link: ({ gtpId }) => ({ path: './checkfujian', query: { gtpId } }) }],
  ['创建人：', 'gtpCreateUname'],
  ['备注：', 'gtpRemark'],
]
