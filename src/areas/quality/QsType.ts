import { dateTime, family, usable } from '@/records'
import { getQsTypeByParentId } from './api'
import { evaluationItem } from './finding'

export const QsType = family({
  directory: 'pageB/QS/QsType',
  name: '质安问题类别',
  key: 'qstId',
  list: {
    load: getQsTypeByParentId,
    filter: { parentId: 0 },
    paging: 'none',
    search: 'qstName',
    placeholder: '搜索问题类别',
    sifted: true,
    title: 'qstName',
    lines: [
      ['类别编码：', 'qstCode'],
      ['排序号：', 'qstSort'],
      ['安全检查评价项目：', 'qstItem', evaluationItem],
      ['创建人：', 'qstCreateUname'],
      ['创建时间：', 'qstCreateTime', dateTime],
      ['状态：', 'qstState', usable],
    ],
    below: { screen: 'QsTypeDetails', filter: ({ qstId }) => ({ parentId: qstId }), named: true },
  },
})
