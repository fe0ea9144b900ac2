/*
 * Defines the inquiry team and the inquiry's price results, each with a list and details. Both
 * lists begin with the `onCard` lines and both details include the `inquiry` lines, so an edit to
 * either array changes both families. `ledger` supplies the list defaults, and whatever is passed
 * to it here overrides them.
 */
import { amount, biddingMethod, dateTime, family, type Cell } from '@/records'
import { getSecInquiryTeam, getSecInquiryTeamBySitId, getSecPriceResultsf, getSecPriceResultsfBySprId } from '../api'
import { projectNames } from '../values'
import { handOver, ledger } from './step'

/**
 * These labels bring their own colon, unlike those in `inquiry`, so the two arrays aren't
 * interchangeable.
 */
const onCard: Cell[] = [
  ['工程名称：', 'secName'],
  ['招标单位：', 'constructionUnit'],
  ['招标方式：', 'secBiddingType', biddingMethod],
]

/**
 * The price results use these lines as well, so their records need `sitScope` although their own
 * fields start with `spr`.
 */
const inquiry: Cell[] = [
  ['招标人', 'secTendereeName'],
  ['招标方式', 'secBiddingType', biddingMethod],
  ['采购范围', 'sitScope'],
]

/**
 * The team members come from an array inside the loaded record, so the cards need no request of
 * their own.
 */
export const SectionInquiryTeam = family({
  directory: 'pageK/SectionManage/SectionInquiryTeam',
  name: '询价小组',
  key: 'sitId',
  list: ledger({
    load: getSecInquiryTeam,
    lines: [...onCard, ['创建人：', 'sitCreateUname'], ['创建时间：', 'sitCreateTime', dateTime]],
  }),
  details: {
    load: getSecInquiryTeamBySitId,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      ...inquiry,
      {
        kind: 'cards',
        heading: '询价小组',
        rows: 'secInquiryTeamGroupModels',
        lines: [
          ['姓名：', 'sitgUname'],
          ['所属单位：', 'sitgCname'],
        ],
      },
      ['询价结果', 'sitRemarks'],
    ],
    task: handOver('询价小组', 'SectionInquiryTeam'),
  },
})

/**
 * `search: undefined` is needed: `ledger` spreads its argument last, so this replaces the default
 * 'secName'. Without the line, the search would come back.
 */
export const SecctionPriceResultsf = family({
  directory: 'pageK/SectionManage/SecctionPriceResultsf',
  name: '询价结果',
  key: 'sprId',
  list: ledger({
    load: getSecPriceResultsf,
    search: undefined,
    lines: [
      ...onCard,
      ['招标范围：', 'sitScope'],
      ['创建人：', 'sprCreateUname'],
      ['创建时间：', 'sprCreateTime', dateTime],
    ],
  }),
  details: {
    load: getSecPriceResultsfBySprId,
    pieces: [
      projectNames,
      ['工程名称', 'secName'],
      ...inquiry,
      {
        kind: 'cards',
        heading: '询价单位',
        rows: 'prCompanyModels',
        label: '单位:',
        title: 'sprcCname',
        lines: [
          ['金额(元)：', 'sprcOtherPricing', amount],
          ['联系人：', 'sprcContacts'],
          ['联系方式：', 'sprcContactNumber'],
          ['备注：', 'sprcRemarks'],
        ],
      },
      ['询价结果', 'sprRemarks'],
    ],
    task: handOver('询价结果', 'SecctionPriceResultsf'),
  },
})
