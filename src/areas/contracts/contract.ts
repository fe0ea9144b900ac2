import { family, type Cell, type Family, type Field, type Format, type Piece, type Row } from '@/records'
import { createOrUpdateContract, getContractByConId, getContractList } from '@/server/api/contracts'
import { contractConfig } from './settings'
import { sum } from './values'

interface Kind {
  /** Directory, template and task code of the kind: the server has one name for all three. */
  code: string
  name: string
  category: number
  /** The task's name in the to-do centre. */
  taskname: string
  type: Format
  /** The date on the card. */
  dated: Cell
  /** The list shows the latest of this date first. */
  sortFiled?: string
  canCreate?: boolean
  /** Settings that the details look at besides the usual ones. */
  config?: string[]
  pieces: Piece[]
  fields: Field[]
  /** Further members that the kind's form sends without asking for them. */
  silent?: string[]
  /** Members of a new record that don't begin as an empty text. */
  initial?: Row
  alwaysFlow?: boolean
}

/** Members of every new contract, whether its form asks for them or not. */
const usual = [
  'conPartyBLegal',
  'conPartyBAgent',
  'conPartyBPoxyNum',
  'conTdName',
  'conTdNum',
  'conTdMobileNumber',
  'conSupChangeMonType',
  'conSupChangeDurType',
]

const empty = (names: string[]): Row => Object.fromEntries(names.map((name) => [name, '']))

/** The screens that all kinds of contract share: one record, told apart by its category. */
export const contract = ({
  code,
  name,
  category,
  taskname,
  type,
  dated,
  sortFiled = 'conDate',
  canCreate,
  config = [],
  pieces,
  fields,
  silent = [],
  initial,
  alwaysFlow,
}: Kind): Family =>
  family({
    directory: `pageD/ContractManage/ContractSigning/${code}`,
    name,
    code,
    key: 'conId',
    list: {
      load: getContractList,
      filter: { sortFiled, sortType: 'desc', conCategory: category },
      search: 'conName',
      placeholder: '搜索合同名称',
      title: 'conProjectName',
      lines: [
        ['合同名称：', 'conName'],
        ['合同编码：', 'conCode'],
        ['合同类型：', 'conType', type],
        ['甲方单位：', 'conPartyAName'],
        ['乙方单位：', 'conPartyBName'],
        ['合同金额：', 'conMoneyTotal', sum],
        dated,
        ['创建人：', 'conCreateUserName'],
      ],
      state: 'conApprovalState',
      canCreate,
    },
    details: {
      load: getContractByConId,
      config: [...contractConfig, ...config],
      pieces,
      task: { taskname, templatecode: code, projectid: 'conProjectId', solutionid: null },
    },
    form: {
      save: createOrUpdateContract,
      fields,
      emptyChoices: true,
      initial: {
        ...empty([...usual, ...silent]),
        // Unlike the other choices, the project has no members before it is chosen.
        conProjectId: undefined,
        conProjectName: undefined,
        ...initial,
        conCategory: String(category),
      },
      creator: ['conCreateUserId', 'conCreateUserName'],
      alwaysFlow,
      submit: { projectid: 'conProjectId', fileKey: 'filseId', flowid: true, handler: { smstype: '0' } },
    },
  })
