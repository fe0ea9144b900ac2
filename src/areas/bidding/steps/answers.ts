import { dateTime, dictionary, family, oneIsYes } from '@/records'
import { getSecAnswerQuestionList } from '@/server/api/bidding'
import { isSet } from '@/server/flag'
import { getSecAnswerQuestionByaqId } from '../api'
import { handOver, ledger, tenderedSection } from './step'

export const SectionAnswerQuestion = family({
  directory: 'pageK/SectionManage/SectionAnswerQuestionAccount',
  name: '答疑补疑',
  key: 'aqId',
  list: ledger({
    load: getSecAnswerQuestionList,
    lines: [
      ['工程名称：', 'secName'],
      ['答疑澄清标题：', 'aqTitle'],
      ['对文件澄清与修改的主要内容：', 'aqContent'],
      ['变更澄清文件类型：', 'aqDocType', dictionary('Tarvex_CQWJLX')],
      ['变更澄清事项类型：', 'aqItemType'],
      ['创建时间：', 'aqCreateTime', dateTime],
      ['创建人：', 'aqCreateUname'],
    ],
  }),
  details: {
    load: getSecAnswerQuestionByaqId,
    pieces: [
      ...tenderedSection,
      ['是否有答疑', 'aqIsThere', oneIsYes],
      {
        kind: 'cards',
        show: (record) => isSet(record.aqIsThere),
        rows: 'answerQuestionDtlModels',
        label: '答疑单位：',
        title: 'aqdCompany',
        lines: [
          ['答疑内容：', 'aqdContent'],
          ['答疑时间：', 'aqdTime', dateTime],
          ['答疑回复：', 'aqdReply'],
          ['回复时间：', 'aqdReplyTime', dateTime],
        ],
      },
      ['开标时间', 'aqBidTime', dateTime],
      ['开标地点', 'aqLocation'],
    ],
    task: handOver('答疑补疑', 'SectionAnswerQuestionAccount'),
  },
})
