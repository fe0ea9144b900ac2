/*
 * Describes the 评价等级配置 records as a list only, each card giving a grade and its score range. There
 * are no details, so `opens` is `'nothing'`.
 */
import { dateTime, family } from '@/records'
import { getPeGradeRuleList } from '@/server/api/records'

export const GradeRule = family({
  directory: 'pageE/PerformanceEvaluationManage/GradeRule',
  name: '评价等级配置',
  key: 'rId',
  list: {
    load: getPeGradeRuleList,
    ownTitle: true,
    search: 'rGrade',
    placeholder: '搜索等级',
    title: 'rGrade',
    lines: [
      ['开始分：', 'rStartScore'],
      ['结束分：', 'rEndScore'],
      ['备注：', 'rRemark'],
      ['创建时间：', 'rCreateTime', dateTime],
      ['创建人：', 'rCreateUname'],
    ],
    opens: 'nothing',
  },
})
