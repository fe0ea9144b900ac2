import { dateTime, family, input, type Field, type Piece, type Row } from '@/records'
import { createOrUpdateBankAccountChange, getBankAccountChangeById, getBankAccountChangeList } from './api'
import { uniBank } from './BankAccount'

type Account = [name: string, number: string, bank: string, branch: string, branchNumber: string]

const oldSpecial: Account = ['bacName', 'bacNu', 'bacBank', 'bacBankName', 'bacBankNu']
const newSpecial: Account = ['bacNameN', 'bacNuN', 'bacBankN', 'bacBankNameN', 'bacBankNuN']
const oldWage: Account = ['bacNameWage', 'bacNuWage', 'bacBankWage', 'bacBankNameWage', 'bacBankNuWage']
const newWage: Account = ['bacNameWageN', 'bacNuWageN', 'bacBankWageN', 'bacBankNameWageN', 'bacBankNuWageN']

const lines = (heading: string, [name, number, bank, branch, branchNumber]: Account): Piece[] => [
  { kind: 'heading', text: heading },
  ['收款账户名称', name],
  ['收款账号', number],
  ['收款账户开户行', bank],
  ['开户行行名', branch],
  ['开户行行号', branchNumber],
]

const belowName = ([, number, bank, branch, branchNumber]: Account, rest = {}): Field[] => [
  input.readonly('收款账号', number, rest),
  input.readonly('收款账户开户行：', bank, rest),
  input.readonly('开户行行名：', branch, rest),
  input.readonly('开户行行号：', branchNumber, rest),
]

/** The account before the change, once the record holds it. The form itself never fills these fields. */
function before(heading: string, account: Account): Field[] {
  const known = { placeholder: '', show: (record: Row) => account.some((field) => record[field]) }
  return [
    input.heading(heading, known),
    input.readonly('收款账户名称：', account[0], known),
    ...belowName(account, known),
  ]
}

function after(heading: string, account: Account): Field[] {
  const [name, number, bank, branch, branchNumber] = account
  const taken = {
    [name]: 'baName',
    [number]: 'baNu',
    [bank]: 'baBank',
    [branch]: 'baBankName',
    [branchNumber]: 'baBankNu',
  }
  return [
    input.heading(heading),
    input.record('收款账户名称：', taken, uniBank, { placeholder: '请选择账户', button: '选择账户' }),
    ...belowName(account),
  ]
}

export const BankAccountChange = family({
  directory: 'pageB/CompanyAccount/BankAccountChange',
  name: '合同账户变更',
  code: 'BankAccountChange',
  key: 'bacId',
  list: {
    load: getBankAccountChangeList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['原专用账户收款账号：', 'bacNu'],
      ['新专用账户收款账号：', 'bacNuN'],
      ['创建时间：', 'bacCreateTime', dateTime],
      ['创建人：', 'bacCreateUname'],
    ],
    state: 'bacState',
    badge: [(row) => row.bacState ?? row.baState],
    canCreate: true,
  },
  details: {
    load: getBankAccountChangeById,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ...lines('原专用账户', oldSpecial),
      ...lines('新专用账户', newSpecial),
      ...lines('原工人工资账户', oldWage),
      ...lines('新工人工资账户', newWage),
    ],
    task: { taskname: '单位账户信息', templatecode: 'BankAccountChange', projectid: 'pId', solutionid: null },
  },
  form: {
    save: createOrUpdateBankAccountChange,
    fields: [
      input.project({ required: '项目名称不能为空！', picker: { bareBelow: true } }),
      input.contract('合同名称', { conName: 'conName', conId: 'conId' }, { required: '合同名称不能为空！' }),
      ...before('原专用账户', oldSpecial),
      ...after('新专用账户', newSpecial),
      ...before('原工人工资账户', oldWage),
      ...after('新工人工资账户', newWage),
      input.upload(),
    ],
    initial: { bacNameN: '', bacNameWageN: '' },
    submit: { fileKey: 'filseId', opinion: 'required' },
  },
})
