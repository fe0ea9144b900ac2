/*
 * Describes three screens around one plan task: its reports read-only, the same for the person
 * responsible with a button to add a report, and the form for that report. The task itself travels
 * between them in the `str` query, while its reports are fetched by `taskId`. The add button opens
 * the form with the task, and saving returns to the screen with the button.
 */
import { unpack } from '@/navigation'
import { cut, day, family, input, kept, reworded, type Cell, type Format, type Piece, type Row } from '@/records'
import { Refusal } from '@/server/errors'
import { createOrUpdateGanttTasksProcess, getGanttTasksProcessList } from './api'
import { reportedRate } from './progress'
import { reportLines } from './values'

const directory = 'pageE/Plan/PlanFeedback'
const inPercent = reworded(kept, (rate) => `${rate}%`)

const node: [label: string, field: string, format?: Format][] = [
  ['节点名称', 'taskText'],
  ['责任人', 'taskUname'],
  ['计划开始时间', 'taskStartDate', cut(10)],
  ['计划结束时间', 'taskEndDate', cut(10)],
  ['优先级', 'taskPriority'],
  ['工期(天)', 'taskDuration'],
  ['要求成果', 'taskDoc'],
]

/**
 * The two report screens differ only in how they print the rate, so that format is the parameter:
 * a rate of 40 is shown as kept on one and as 40% on the other.
 */
const nodeWithReports = (rate: Format): Piece[] => [
  { kind: 'section', title: '节点信息', pieces: node },
  { kind: 'heading', text: '完成情况记录' },
  {
    kind: 'cards',
    load: getGanttTasksProcessList,
    // Without a task id the result is falsy, so no request is built with an empty `taskId` as its
    // filter.
    request: ({ taskId }) => taskId && { taskId },
    lines: [['完成时间：', 'gtpDate', day], ['完成比例：', 'gtpRate', rate], ...reportLines],
    state: 'gtpState',
  },
]

/** A plan's task with its progress reports, read-only. */
export const TaskReports = family({
  directory,
  name: '完成情况记录',
  key: 'taskId',
  details: { file: 'Details', handed: 'str', pieces: nodeWithReports(kept) },
  files: { checkfujian: { record: 'gtpId' } },
})

/** The same for the person responsible for the task, who can add a report. */
export const OwnTaskReports = family({
  directory,
  name: '计划完成情况',
  key: 'taskId',
  details: {
    file: 'fillDetails',
    handed: 'str',
    pieces: nodeWithReports(inPercent),
    actions: [{ label: '新增', show: ({ taskId }) => !!taskId, run: (task, on) => on.open('./update', { str: task }) }],
  },
})

/** A report of progress on one task. */
export const GanttTasksProcess = family({
  directory,
  name: '实际进度执行反馈',
  code: 'PlanFeedback',
  key: 'gtpId',
  form: {
    save: createOrUpdateGanttTasksProcess,
    heading: '',
    template: { taken: { tId: 'tId' } },
    initial: {
      gtpState: '0',
      gtpScenePhotos: '',
      gtpScenePhotosIds: '',
      gtpLiveVideo: '',
      gtpLiveVideoIds: '',
      gtpSignatureConfirm: '',
      gtpSignatureConfirmIds: '',
    },
    async start({ str }) {
      const task = unpack<Row>(str)
      if (!task?.taskId) throw new Refusal('没有找到要填报的任务')
      // The earlier reports are needed before the form opens, because the share already reported
      // is worked out from them. An answer without a list counts as no reports. `_task` and
      // `_reported` supply the read-only lines at the top of the form.
      const earlier = await getGanttTasksProcessList({ taskId: task.taskId })
      return { taskId: task.taskId, _task: task, _reported: reportedRate(earlier ?? []) }
    },
    fields: [
      input.heading('节点信息'),
      input.lines([
        ...node.map(([label, field, format]): Cell => [label, ({ _task }) => _task?.[field], format]),
        ['已填报比例', '_reported', inPercent],
      ]),
      input.heading('本次完成情况填报'),
      input.day('完成时间：', 'gtpDate', { required: '完成时间不能为空！' }),
      input.number('本次完成比例（%）：', 'gtpRate', {
        placeholder: '请输入数字',
        required: '本次完成比例不能为空！',
        strict: true,
        rules: [{ test: (rate) => Number(rate) <= 100, message: '请输入正确的比例' }],
      }),
      input.area('备注：', 'gtpRemark', { placeholder: '请输入备注' }),
      input.upload(),
    ],
    // A progress report has no project id.
    submit: { projectid: 'ALL' },
    // After saving, the same `str` goes back to `fillDetails`, which has no loader for the task
    // and would have nothing to show without it. Any other action leads to the index.
    returnTo: (_, { action, query: { str } }) =>
      action === 'save' ? { path: './fillDetails', query: { str } } : { path: './index' },
  },
})
