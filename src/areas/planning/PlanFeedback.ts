import { store } from '@/phone/store'
import { dateTime, day, family, suffix, text, type Cell, type Row } from '@/records'
import { isRecord } from '@/records/details/useDetails'
import { Refusal } from '@/server/errors'
import { rowsOf } from '@/server/request'
import { GanttPlanStatisticsByOverdue, getGanttPlanByPlanId, getGanttPlanList, getGanttTasksProcessList } from './api'
import { planHead, planLines, taskLines, tasks } from './values'

const isOwn = ({ taskUname }: Row) => !!taskUname && taskUname === store.get('userinfo')?.user?.name

/** The list passes a plan's id, but an approval task passes a report's id. A report is shown with its plan. */
async function planOrReport(id: string): Promise<Row> {
  if (!id) return {}
  const asPlan = getGanttPlanByPlanId({ planId: id })
  // The server may refuse a report's id as a plan's. That refusal is reported only if no report has the id either.
  const plan = await asPlan.catch((error) => {
    if (!(error instanceof Refusal)) throw error
  })
  if (isRecord(plan)) return plan
  const report = (await rowsOf(getGanttTasksProcessList({ gtpId: id }))).find(({ gtpId }) => gtpId == id)
  if (!report) return asPlan
  const itsPlan = report.planId && (await getGanttPlanByPlanId({ planId: report.planId }))
  // The plan may have a `taskText` too, which must not replace the name of the task that is reported on.
  return { ...report, ...itsPlan, gtpId: id, taskText: report.taskText }
}

/** False for a report that names no plan, which is then shown alone. */
const hasPlan = ({ gtpId, planId }: Row) => !gtpId || !!planId

const report: Cell[] = [
  ['节点名称', 'taskText', text, { show: ({ taskText }) => !!taskText }],
  ['完成时间', 'gtpDate', day],
  ['完成比例', 'gtpRate', suffix('%')],
  ['创建人', 'gtpCreateUname'],
  ['备注', 'gtpRemark'],
]

export const PlanFeedback = family({
  directory: 'pageE/Plan/PlanFeedback',
  name: '实际进度执行反馈',
  key: 'planId',
  list: {
    load: getGanttPlanList,
    filter: { planState: 7 },
    search: 'pName',
    counters: {
      load: GanttPlanStatisticsByOverdue,
      unit: '个',
      tiles: [
        ['正常未到期', 'healths', 'under-way'],
        ['到期前30日历天内', 'fastOverdue', 'sent-back'],
        ['任务逾期', 'overdue', 'refused'],
        ['逾期后完成', 'overdueCompleted', 'late'],
        ['按期完成', 'accomplishSchedule', 'approved'],
        ['暂停', 'invalid', 'draft'],
      ],
    },
    title: 'pName',
    lines: planLines(dateTime),
    opens: 'button',
    button: '计划反馈',
    target: ({ planId, planState }, { title }) =>
      planState == 7 ? { path: './PlanFeedbackDetails', query: { entityID: planId, name: title } } : undefined,
  },
  details: {
    read: planOrReport,
    pieces: [
      {
        kind: 'made',
        pieces: ({ gtpId }) => (gtpId ? [{ kind: 'section', title: '本次完成情况填报', pieces: report }] : []),
      },
      ...planHead.map(([label, field, format]): Cell => [label, field, format, { show: hasPlan }]),
      {
        ...tasks,
        show: hasPlan,
        heading: '节点名称',
        lines: taskLines(['完成进度(%)：', 'taskProgress']),
        opens: 'button',
        target: (task) => ({ path: './Details', query: { str: task } }),
        actions: [{ label: '填报', show: isOwn, run: (task, on) => on.open('./fillDetails', { str: task }) }],
        below: {
          screen: 'nextPage',
          children: 'childNodes',
          differences: { lines: taskLines(['完成进度：', 'taskProgress']) },
        },
      },
    ],
    history: 'always',
    task: { taskname: '实际进度执行反馈', templatecode: 'PlanFeedback', projectid: ({ pId }) => pId ?? 'ALL' },
  },
})
