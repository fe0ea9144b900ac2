/*
 * Describes the 结果签收 records as a list searched by contract name and a details view with its
 * approval task. Both show the evaluation's score and grade along with when the result was
 * delivered and signed for. There is no form here.
 */
import { cut, family } from '@/records'
import { getPeResultByRid, getPeResultList } from './api'
import { scoredItem } from './values'

/**
 * The score cards have no title, so the category `pedType` is put in front of the shared
 * `scoredItem` lines; `Evaluate` uses the same lines with `pedType` as the card title. A change to
 * `scoredItem` therefore shows in both families, and adding `pedType` to it would repeat the
 * category in each.
 */
export const Result = family({
  directory: 'pageE/PerformanceEvaluationManage/Result',
  name: '结果签收',
  key: 'rId',
  list: {
    load: getPeResultList,
    search: 'conName',
    placeholder: '搜索合同名称',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['乙方单位：', 'peCompanyName'],
      ['评价类型：', 'peType'],
      ['年份：', 'peYear'],
      ['季度：', 'peQuarter'],
      ['最终得分：', 'peFinalScore'],
      ['评价等级：', 'peFinalGrade'],
      ['项目经理：', 'peComPrincipal'],
      ['联系电话：', 'peComPrincipalTel'],
      ['结果下发时间：', 'rDeliveryTime', cut(10)],
      ['签收人：', 'rSignUname'],
      ['签收时间：', 'rSignTime', cut(10)],
      ['签收意见：', 'rSignContent'],
    ],
  },
  details: {
    load: getPeResultByRid,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['乙方单位', 'peCompanyName'],
      ['评价类型', 'peType'],
      ['年度', 'peYear'],
      ['最终得分', 'peFinalScore'],
      ['最终等级', 'peFinalGrade'],
      ['项目经理', 'peComPrincipal'],
      ['联系电话', 'peComPrincipalTel'],
      { kind: 'cards', rows: 'peInfoDetails', lines: [['分类：', 'pedType'], ...scoredItem] },
      ['送达时间', 'rDeliveryTime', cut(10)],
      ['送达状态', 'rSignState'],
      ['签收人', 'rSignUname'],
      ['签收时间', 'rSignTime', cut(10)],
      ['签收意见', 'rSignContent'],
    ],
    task: { taskname: '结果签收', templatecode: 'Result', projectid: 'pId', solutionid: null },
  },
})
