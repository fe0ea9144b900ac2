/*
 * Describes the 评价表配置 records as a list and a details view that shows only the form's items.
 * Opening a record makes `read` wrap the id in a small object, and the cards then load the items
 * with a request built from it.
 */
import { dateTime, family, usable } from '@/records'
import { getPeFormDetailList, getPeFormList } from './api'

export const EvalutionForm = family({
  directory: 'pageE/PerformanceEvaluationManage/EvalutionForm',
  name: '评价表配置',
  key: 'fId',
  list: {
    load: getPeFormList,
    search: 'fName',
    placeholder: '搜索评价表名称',
    title: 'fName',
    lines: [
      ['备注：', 'fRemark'],
      ['状态：', 'fState', usable],
      ['创建人：', 'fCreateUname'],
      ['创建时间：', 'fCreateTime', dateTime],
    ],
  },
  details: {
    // The details show only the form's items, so the form itself needn't be loaded: its id is enough.
    read: async (id) => ({ fId: id || null }),
    pieces: [
      {
        kind: 'cards',
        load: getPeFormDetailList,
        // Receives the object that `read` returned, so both must use the key `fId`.
        request: ({ fId }) => ({ page: 1, size: 10, fId }),
        title: 'fdType',
        lines: [
          ['考核内容：', 'fdContent'],
          ['应得分：', 'fdScore'],
          ['排序号：', 'fdOrder'],
          ['编码：', 'fdCode'],
          ['评价标准描述：', 'fdStandard'],
          ['计算规则：', 'fdCalculationRule'],
        ],
      },
    ],
  },
})
