/*
 * Describes the 考核评分汇总 records as a list of collections and a details view with its approval task.
 * The list is keyed by `pecId`, but `read` uses that id to fetch evaluations and goes on with the
 * first one, so the details read `pe…` fields rather than `pec…` ones.
 */
import { cut, dateTime, family } from '@/records'
import { getPeInfoCollectDtlList, getPeInfoCollectList } from './api'

/**
 * Stands in for the evaluation when the loader returns nothing or an empty list. It is recognised
 * by identity, so an equal copy such as a new `{ empty: true }` wouldn't match in `beforeApprove`.
 */
const withoutEvaluations = { empty: true }

export const PeInfoCollect = family({
  directory: 'pageE/PerformanceEvaluationManage/PeInfoCollect',
  name: '考核评分汇总',
  key: 'pecId',
  list: {
    load: getPeInfoCollectList,
    search: 'pecYear',
    placeholder: '搜索年度',
    title: 'pecConstructionUnitName',
    lines: [
      ['填报人：', 'pecUname'],
      ['填报时间：', 'pecDate', dateTime],
      ['评价单位：', 'pecUnitName'],
      ['年度：', 'pecYear'],
      ['季度：', 'pecQuarter'],
    ],
    state: 'pecFlowState',
  },
  details: {
    // The details show the collection's first evaluation, and that is also the record that goes to approval.
    read: async (pecId) => pecId && ((await getPeInfoCollectDtlList({ pecId }))?.[0] ?? withoutEvaluations),
    pieces: [
      ['建设单位', 'peConstructionUnitName'],
      ['评价单位', 'peUnitName'],
      ['年度', 'peYear'],
      ['备注', 'peRemark'],
      {
        kind: 'cards',
        heading: '考核评分汇总明细',
        // The cards need an array, so the single evaluation is wrapped in one.
        rows: (evaluation) => [evaluation],
        title: 'peConstructionUnitName',
        lines: [
          ['建设单位：', 'peConstructionUnitName'],
          ['项目名称：', 'pName'],
          ['合同名称：', 'conName'],
          ['考核类型：', 'peType'],
          ['责任人：', 'peNames'],
          ['年度：', 'peYear'],
          ['季度：', 'peQuarter'],
          ['考核时间：', 'peTeamMeetingTime', cut(10)],
          ['评价意见：', 'peTeamOpinion'],
        ],
      },
    ],
    // Returns nothing when there is an evaluation, and a reason for refusing when there is none.
    beforeApprove: (evaluation) => {
      if (evaluation === withoutEvaluations) return { reason: '该汇总中没有考核评分，不能通过', exceptAuthor: true }
    },
    task: { taskname: '考核评分汇总', templatecode: 'PeInfoCollect', projectid: 'pId', solutionid: null },
  },
})
