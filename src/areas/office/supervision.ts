/*
 * Declares supervised tasks and their statistics by year. A task's details take two requests: one
 * for the task, and one for its feedback, which is attached as `feedback` and read from there by
 * `reported` and by the flow's condition. The statistics are only a list, whose rows open nothing.
 * Both families word the item and handling types through the same two dictionaries.
 */
import { cut, dictionary, family, kept, type Row } from '@/records'
import {
  exportOaSupervisionTaskStatistics,
  getOaSupervisionFeedbackList,
  getOaSupervisionTaskByStId,
  getOaSupervisionTaskList,
} from './api'
import SupervisionLights from './SupervisionLights.vue'

const itemType = dictionary('Tarvex_DBSXLX')
const handleType = dictionary('Tarvex_DBBLXL')

/** Reads a field of the task's first feedback. Later ones aren't shown. */
const reported = (field: string) => (task: Row) => task.feedback?.[0]?.[field]

export const SupervisionTask = family({
  directory: 'pageH/OA/SupervisionTask',
  name: '督办任务',
  key: 'stId',
  list: {
    load: getOaSupervisionTaskList,
    search: 'stCode',
    placeholder: '搜索督办编号',
    title: 'stCode',
    lines: [
      ['办理期限：', 'stTerm', cut(10)],
      ['事项名称：', 'stTitle'],
      ['事项类型：', 'stType', itemType],
      ['办理类型：', 'stHandleType', handleType],
      ['事项内容：', 'stContent'],
      ['事项备注：', 'stRemark'],
      ['创建时间：', 'stCreateTime', cut(10)],
      ['创建人：', 'stPersonName'],
    ],
    state: 'stState',
  },
  details: {
    load: getOaSupervisionTaskByStId,
    also: [
      {
        as: 'feedback',
        load: getOaSupervisionFeedbackList,
        // Uses the id from the query, so it doesn't depend on the task's record. One page is
        // enough, since the readers below take index 0.
        request: (_, { query }) => ({ stId: query.entityID, page: 1, size: 10 }),
      },
    ],
    withoutFurther: '继续审批，该任务将按没有反馈处理。仍要继续吗？',
    pieces: [
      { kind: 'heading', text: '交办信息' },
      ['督办编号', 'stCode'],
      ['办理期限', 'stTerm', cut(10)],
      ['事项名称', 'stTitle'],
      ['事项类型', 'stType', itemType],
      ['办理类型', 'stHandleType', handleType],
      ['交办人员', 'stPersonName'],
      ['部门名称', 'stDName'],
      ['事项内容', 'stContent'],
      ['事项备注', 'stRemark'],
      { kind: 'heading', text: '反馈信息' },
      ['部门名称', reported('sfDName')],
      ['部门负责人', reported('sfDPerson')],
      ['部门负责人电话', reported('sfDPhone')],
      ['进度评价', reported('sfEvaluate')],
      ['完成时限', reported('sfTime'), cut(10)],
      ['办理情况', reported('sfSituation')],
      ['存在问题', reported('sfProblem')],
      ['下一步措施', reported('sfMeasures')],
      ['整改情况', reported('sfRectification')],
      ['备注', reported('sfRemark')],
      ['附件', (_, { groups }) => groups?.[0]?.file[0]?.name],
    ],
    task: {
      projectid: 'ALL',
      taskname: '督察督办',
      templatecode: 'SupervisionTask',
      // The flow decides on the first feedback record. Without feedback the value is an empty
      // array, never undefined.
      condition: ({ feedback }) => feedback?.[0] ?? [],
    },
  },
})

/**
 * The year that `request` sends is the typed one, if there is one: "2023" goes out as it is. With
 * an empty year, `began` decides: after a search the empty year is sent, while a list that began
 * otherwise asks for "2021". Testing `body.year` alone couldn't tell these two cases apart.
 */
export const Supervisestatistics = family({
  directory: 'pageH/OA/Supervisestatistics',
  name: '督办统计',
  key: 'id',
  list: {
    load: exportOaSupervisionTaskStatistics,
    search: 'year',
    placeholder: '搜索年度',
    // An empty search, and its later pages, cover all years.
    request: (body, _, { began }) => ({ ...body, year: body.year || (began === 'search' ? '' : '2021') }),
    title: 'year',
    lead: SupervisionLights,
    lines: [
      ['部门名称：', 'stDName'],
      ['督察类型：', 'stHandleType', handleType],
      ['事项类型：', 'stType', itemType],
      ['总计：', 'total', kept],
      ['办理中：', 'inProcess', kept],
      ['已办结：', 'completed', kept],
    ],
    opens: 'nothing',
  },
})
