/*
 * Covers the publication of the award result and the handling of challenges to it. The two
 * publication families load their details with the same function and share `period` and
 * `published`, but one shows a single winner from the record's own fields and the other a card for
 * each row of `secPublicityCpys`. Challenges are split into a family with only details and one
 * with only a list.
 */
import { amount, cut, dateTime, day, family, oneIsYes, text, wan, type Cell, type Piece, type Row } from '@/records'
import {
  getSecChallengeComplaintsById,
  getSecChallengeComplaintsList,
  getSecPublicityResultsById,
  getSecPublicityResultsList,
} from '../api'
import { pricingMethod, projectNames } from '../values'
import { handOver, ledger, searchingAll } from './step'

/**
 * Spread into both publication details. The ledger has its own lines for these fields, because its
 * labels end in a colon and it formats with `day`.
 */
const period: Cell[] = [
  ['公示开始时间', 'prStartTime', cut(10)],
  ['公示结束时间', 'prEndTime', cut(10)],
]
/**
 * A single piece, so it is inserted without a spread, unlike `period`.
 */
const published: Piece = { kind: 'files', label: '附件:中标结果公示', relation: 'prResultRegistration' }

/**
 * When the list opens, `searchingAll` sets `secName` to undefined and adds the user's id. On a
 * search the body passes unchanged, so the name typed by the user survives. `prBidAmount` is
 * stored in yuan: the list shows it as it is, while `wan()` converts it for the details, so
 * 1250000 becomes 125.
 */
export const SectionPublicityResults = family({
  directory: 'pageK/SectionManage/SectionPublicityResultsAccount',
  name: '中标结果公示',
  key: 'prId',
  list: ledger({
    load: getSecPublicityResultsList,
    filter: { prState: '7' },
    request: searchingAll({ secName: undefined }),
    lines: [
      ['工程名称：', 'secName'],
      ['公示开始时间：', 'prStartTime', day],
      ['公示结束时间：', 'prEndTime', day],
      ['招标人：', 'prTenderee'],
      ['招标人联系电话：', 'prTendereeTelephone'],
      ['招标人联系地址：', 'prTendereeAddress'],
      ['中标单位名称：', 'prBidWinnerName'],
      ['中标金额(元)：', 'prBidAmount', amount],
      ['创建时间：', 'prCreateTime', dateTime],
      ['创建人：', 'prCreateUname'],
    ],
  }),
  details: {
    file: 'SectionPublicityResultsAccountDetials',
    load: getSecPublicityResultsById,
    pieces: [
      projectNames,
      ['工程名称', 'secName'],
      ['招标人', 'tendereeName'],
      ...period,
      ['中标单位名称', 'prBidWinnerName'],
      ['招标人', 'prTenderee'],
      ['招标人联系电话', 'prTendereeTelephone'],
      ['招标人联系地址', 'prTendereeAddress'],
      pricingMethod,
      ['中标金额(万元)', 'prBidAmount', wan()],
      published,
    ],
    task: handOver('中标结果公示', 'SectionPublicityResultsAccount'),
  },
})

/**
 * The template code here has neither the `Account` nor the `_BJ` of the directory, so it can't be
 * derived from the directory.
 */
export const SectionPublicityResults_Bj = family({
  directory: 'pageK/SectionManage/SectionPublicityResultsAccount_BJ',
  name: '中标结果公示',
  key: 'prId',
  details: {
    file: 'details',
    load: getSecPublicityResultsById,
    pieces: [
      projectNames,
      ['采购项目名称', 'secName'],
      ...period,
      {
        kind: 'cards',
        heading: '中标基本情况',
        rows: 'secPublicityCpys',
        label: '中标（成交）单位名称：',
        title: 'spcUnit',
        lines: [['中标（成交）金额：', 'spcAmt', amount]],
      },
      published,
    ],
    task: handOver('中标结果公示（北京）', 'SectionPublicityResults'),
  },
})

/**
 * `Number` is needed because the string '0' is truthy by itself. '0', '', null and undefined all
 * hide the line, and '1' shows it.
 */
const challenged = { show: (record: Row) => !!Number(record.sccQuestion) }

/**
 * The options come fourth in a line, so `text` has to fill the format's place before `challenged`.
 * The question line itself has no condition and shows either answer.
 */
export const SectionChallengeComplaints = family({
  directory: 'pageK/SectionManage/SectionChallengeComplaints',
  name: '中标质疑投诉处理',
  key: 'sccId',
  details: {
    file: 'SectionChallengeComplaintsDetail',
    load: getSecChallengeComplaintsById,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      ['是否有质疑投诉', 'sccQuestion', oneIsYes],
      ['质疑投诉人', 'sccQuestioner', text, challenged],
      ['质疑投诉人联系方式', 'sccQuestionerTelephone', text, challenged],
      ['质疑投诉问题', 'sccQuestionQuestion', text, challenged],
      ['质疑投诉问题回复人', 'sccRespondent', text, challenged],
      ['质疑投诉问题回复内容', 'sccReplyContent', text, challenged],
    ],
    task: handOver('中标质疑投诉处理', 'SectionChallengeComplaints'),
  },
})

/**
 * This family has no details, so `opens` replaces the ledger's default 'button'. The list doesn't
 * apply `challenged`: its lines are the same whether or not there was a challenge.
 */
export const SectionChallengeComplaintsAccount = family({
  directory: 'pageK/SectionManage/SectionChallengeComplaintsAccount',
  name: '中标质疑投诉处理',
  key: 'sccId',
  list: ledger({
    load: getSecChallengeComplaintsList,
    filter: { sccState: '7' },
    ownTitle: true,
    lines: [
      ['工程名称：', 'secName'],
      ['是否有质疑投诉：', 'sccQuestion', oneIsYes],
      ['投诉质疑人联系方式：', 'sccQuestionerTelephone'],
      ['质疑投诉问题：', 'sccQuestionQuestion'],
      ['质疑投诉问题回复人：', 'sccRespondent'],
      ['质疑投诉问题回复内容：', 'sccReplyContent'],
      ['备注：', 'sccRemarks'],
      ['创建时间：', 'sccCreateTime', dateTime],
      ['创建人：', 'sccCreateUname'],
    ],
    opens: 'nothing',
  }),
})
