import { amount, biddingMethod, dateTime, family, wan } from '@/records'
import { getSecInfoById } from '@/server/api/bidding'
import { getSecInfoList } from '../api'
import { asUser, firstProject, projectNames, sectionTerms, sectionType } from '../values'

export const BidHandle = family({
  directory: 'pageK/SectionManage/BidHandle',
  name: '招标办理',
  key: 'secId',
  list: {
    load: getSecInfoList,
    filter: { secFlowState: 7 },
    request: asUser,
    search: 'secName',
    placeholder: '搜索标段名称',
    title: firstProject,
    lines: [
      ['标段名称：', 'secName'],
      ['标段类型：', 'secType', sectionType],
      ['招标方式：', 'secBiddingType', biddingMethod],
      ['估算(元)：', 'secMoney', amount],
      ['创建人：', 'secCreateUname'],
      ['创建时间：', 'secCreateTime', dateTime],
    ],
    opens: 'button',
    button: '办理',
    target: (row, { title }) => ({
      path: './BidHandleDetails',
      query: { entityID: row.secId, pars: row, name: title },
    }),
  },
  // The section's own details, which the hub (BidHandleScreen.vue) shows until a step is chosen.
  details: {
    load: getSecInfoById,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      ['标段编码', 'secCode'],
      ['估算金额(万元)', 'secMoney', wan()],
      ...sectionTerms,
      ['其他', 'secRemark'],
    ],
    attachments: true,
  },
  screens: { BidHandleDetails: () => import('./BidHandleScreen.vue') },
})
