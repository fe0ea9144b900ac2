/*
 * Describes the 上会确认 list, a view of evaluations without details, so its cards open nothing. It
 * uses the same loader as the details of `PeInfoCollect`, but filters by `approval` instead of by
 * a collection's id.
 */
import { contractType, family, map } from '@/records'
import { getPeInfoCollectDtlList } from './api'

/**
 * The map for `peJoin` has text only for the value 1.
 */
export const MeetingConfirm = family({
  directory: 'pageE/PerformanceEvaluationManage/MeetingConfirm',
  name: '上会确认',
  key: 'peId',
  list: {
    load: getPeInfoCollectDtlList,
    filter: { approval: true },
    ownTitle: true,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['乙方单位：', 'peCompanyName'],
      ['合同类型：', 'conType', contractType],
      ['评价类型：', 'peType'],
      ['年度：', 'peYear'],
      ['评价季度：', 'peQuarter'],
      ['项目组得分：', 'peTeamScore'],
      ['最终得分：', 'peFinalScore'],
      ['最终等级：', 'peFinalGrade'],
      ['上会状态：', 'peJoin', map({ 1: '已上会' })],
    ],
    opens: 'nothing',
  },
})
