import { family, type Cell, type Family, type Field, type Format, type Piece, type Row } from '@/records'
import { createOrUpdateContract, getContractByConId, getContractList } from '@/server/api/contracts'
import { contractConfig } from './settings'
import { sum } from './values'

interface Kind {
  /** Serves as the directory's last part, the template code and the task code. */
  code: string
  name: string
  category: number
  /** The task's name in the to-do centre. */
  taskname: string
  type: Format
  /** The date on the card. */
  dated: Cell
  /** The date field that the list is sorted by, latest first. */
  sortFiled?: string
  canCreate?: boolean
  /** Configuration values that the details need besides `contractConfig`. */
  config?: string[]
  pieces: Piece[]
  fields: Field[]
  /** Further fields that are sent as empty texts although the form has no input for them. */
  silent?: string[]
  /** The fields of a new record that don't start as an empty text. */
  initial?: Row
  alwaysFlow?: boolean
}

/** Every new contract is sent with these fields, even if its form has no input for them. */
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

/** Builds the family of one kind of contract. On the server all kinds are one record, told apart by `conCategory`. */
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
        // Unlike the other pickers' fields, the project's are left out until a project is chosen.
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
