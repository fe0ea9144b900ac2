import { family, type Piece } from '@/records'
import { getGanttTasksByOverdue, statisticsPlanTotalBypId } from './api'

const nodes = (heading: string, queryType: number, days: string): Piece[] => [
  { kind: 'heading', text: heading },
  {
    kind: 'cards',
    load: getGanttTasksByOverdue,
    request: ({ pId }) => ({ page: 1, size: 5, completed: 2, queryType, pId }),
    paging: 'first',
    label: '合同名称：',
    title: 'conName',
    lines: [
      ['所属部门：', 'dName'],
      ['计划名称：', 'planName'],
      ['任务节点：', 'taskText'],
      ['责任人：', 'taskUname'],
      [days, 'alertDays'],
    ],
  },
]

export const PlanBoardProject = family({
  directory: 'pageE/Plan/PlanBoardProject',
  name: '单项目进度看板',
  key: 'pId',
  details: {
    // Each block loads its own data by the project's id, so the project itself needn't be loaded.
    read: async (id) => ({ pId: id || null }),
    pieces: [
      { kind: 'heading', text: '项目计划总览' },
      {
        kind: 'counters',
        load: statisticsPlanTotalBypId,
        request: ({ pId }) => ({ pId }),
        unit: '个',
        missing: '',
        // Here `accomplishSchedule` and `healths` have the opposite meanings to those in the statistics of all plans.
        tiles: [
          ['计划总数', 'total'],
          ['正常未到期', 'accomplishSchedule', 'under-way'],
          ['到期前30日历日内', 'fastOverdue', 'sent-back'],
          ['任务逾期', 'overdue', 'refused'],
          ['逾期后完成', 'overdueCompleted', 'late'],
          ['按期完成', 'healths', 'approved'],
          ['暂停', 'suspend', 'draft'],
        ],
      },
      ...nodes('临期节点', 1, '临期天数：'),
      ...nodes('逾期节点', 2, '逾期天数：'),
    ],
    actions: [{ label: '切换项目', run: (_, on) => on.replace('./index') }],
  },
})
