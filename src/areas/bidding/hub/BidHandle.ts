import { amount, biddingMethod, contractType, cut, dateTime, family, wan } from '@/records'
import { getSecInfoById } from '@/server/api/bidding'
import { getSecInfoList } from '../api'
import { asUser, firstProject, projectNames, sectionType } from '../values'

export const BidHandle = family({
  directory: 'pageK/SectionManage/BidHandle',
  name: '招标办理',
  key: 'secId',
  list: {
    load: getSecInfoList,
    filter: { secFlowState: 7 },
    request: asUser,
    search: 'secName',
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
  // The card that the hub begins with.
  details: {
    load: getSecInfoById,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      ['标段编码', 'secCode'],
      ['估算金额(万元)', 'secMoney', wan()],
      ['标段类型', 'secType', sectionType],
      ['招标方式', 'secBiddingType', biddingMethod],
      ['合同类型', 'secConType', contractType],
      ['年度', 'secYear'],
      ['开始时间', 'secStartTime', cut(10)],
      ['结束时间', 'secEndTime', cut(10)],
      ['招标人', 'tendereeName'],
      ['工程特征', 'secFeatures'],
      ['采购范围', 'secPlace'],
      ['资质要求', 'secScale'],
      ['其他', 'secRemark'],
    ],
    attachments: true,
  },
  screens: { BidHandleDetails: () => import('./BidHandleScreen.vue') },
})
