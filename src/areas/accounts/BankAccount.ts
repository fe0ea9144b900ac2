import { dateTime, dictionary, family, input } from '@/records'
import type { Choice } from '@/workflow/pickers/choices'
import { createOrUpdateBankAccount, getBankAccountById, getBankAccountList } from './api'

const type = dictionary('Tarvex_YHZHLX')

export const BankAccount = family({
  directory: 'pageB/CompanyAccount/BankAccount',
  name: '账户信息',
  code: 'BankAccount',
  key: 'baId',
  list: {
    load: getBankAccountList,
    search: 'baCName',
    placeholder: '搜索单位名称',
    title: 'baCName',
    lines: [
      ['账户类型：', 'baType', type],
      ['收款账户名称：', 'baName'],
      ['收款账号：', 'baNu'],
      ['收款账号开户行：', 'baBank'],
      ['开户行行名：', 'baBankName'],
      ['开户行行号：', 'baBankNu'],
      ['创建时间：', 'baCreateTime', dateTime],
      ['创建人：', 'baCreateUname'],
    ],
    state: 'baState',
    canCreate: true,
  },
  details: {
    load: getBankAccountById,
    pieces: [
      ['单位名称', 'baCName'],
      ['账户类型', 'baType', type],
      ['收款账户名称', 'baName'],
      ['收款账号', 'baNu'],
      ['收款账号开户行', 'baBank'],
      ['开户行行名', 'baBankName'],
      ['开户行行号', 'baBankNu'],
    ],
    task: { taskname: '单位银行账户信息', templatecode: 'BankAccount', projectid: 'ALL', solutionid: null },
  },
  form: {
    save: createOrUpdateBankAccount,
    fields: [
      input.company('单位名称', { baCName: 'cName', baCId: 'cId' }, { required: '单位名称不能为空！', mark: false }),
      input.dictionary('账户类型', 'baType', 'Tarvex_YHZHLX', {
        required: '账户类型不能为空！',
        placeholder: '请选择账户类型',
      }),
      input.text('收款账户名称：', 'baName', { required: '收款账户名称不能为空！', mark: false }),
      input.text('收款账号', 'baNu', { required: '收款账号不能为空！' }),
      input.text('收款账户开户行：', 'baBank', { required: '收款账户开户行不能为空！', mark: false }),
      input.text('开户行行名：', 'baBankName', { required: '开户行行名不能为空！', mark: false }),
      input.text('开户行行号：', 'baBankNu', { required: '开户行行号不能为空！', mark: false, inputmode: 'numeric' }),
      input.attachments(),
    ],
    submit: { projectid: 'ALL', fileKey: 'filseId', flowid: true, opinion: 'required' },
  },
})

/** The picker of bank accounts. It offers all of them, approved or not. */
export const uniBank: Choice = {
  load: getBankAccountList,
  request: ({ keyword }) => ({ page: 1, size: 100, baCName: keyword }),
  search: '搜索单位名称',
  title: 'baCName',
  lines: [
    ['账户类型：', 'baType', type],
    ['收款账户名称：', 'baName'],
    ['收款账号：', 'baNu'],
    ['收款账户开户行：', 'baBank'],
    ['开户行行名：', 'baBankName'],
    ['开户行行号：', 'baBankNu'],
  ],
}
