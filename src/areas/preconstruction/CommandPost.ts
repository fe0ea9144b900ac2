import { amountOrZero, dateTime, dictionary, family, type Piece } from '@/records'
import { getPreCommandPostById, getPreCommandPostList } from './api'

const pieces = (telephone: string, ...code: Piece[]): Piece[] => [
  ['项目名称', 'pName'],
  ...code,
  ['项目概况', 'comOverview'],
  ['投资金额(元)', 'comInvestment', amountOrZero],
  ['申请单位', 'comCreateCName'],
  {
    kind: 'cards',
    heading: '指挥部架构',
    rows: 'preCommandPostDtls',
    lines: [
      ['成员职务：', 'comdPostCode', dictionary('Tarvex_XMZHBZW')],
      // The server spells this field in two ways.
      ['单位名称：', (member) => member.comdCName || member.comdCname],
      ['姓名：', 'comdUname'],
      [telephone, 'comdTel'],
    ],
  },
  ['创建人', 'comCreateUname'],
  ['创建时间', 'comCreateTime', dateTime],
]

export const CommandPost = family({
  directory: 'pageH/previous/CommandPost',
  name: '指挥部架构',
  key: 'comId',
  list: {
    load: getPreCommandPostList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['申请单位：', 'comCreateCName'],
      ['创建人：', 'comCreateUname'],
      ['创建时间：', 'comCreateTime', dateTime],
    ],
    state: 'comState',
  },
  details: {
    load: getPreCommandPostById,
    pieces: pieces('联系电话：'),
    task: { taskname: '指挥部架构', templatecode: 'CommandPost', projectid: 'pId' },
  },
})

export const CommandPost_ML = family({
  ...CommandPost,
  directory: 'pageH/previous/CommandPost_ML',
  details: {
    ...CommandPost.details!,
    pieces: pieces('联系方式：', ['项目编号', 'pCode']),
    task: { ...CommandPost.details!.task!, templatecode: 'CommandPost_ML' },
  },
})
