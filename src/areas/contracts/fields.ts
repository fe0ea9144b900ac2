import { input, type Field } from '@/records'

// The fields that the forms of all kinds of contract share.

const noOrYes = [
  { value: '0', title: '否' },
  { value: '1', title: '是' },
]
export const answer = (label: string, field: string, rest = {}) => input.choice(label, field, noOrYes, rest)

export const project = (label: string) =>
  input.project({ label, taken: { conProjectName: 'pName', conProjectId: 'pId' }, required: '项目不能为空！' })

export const section = (label: string) =>
  input.section(
    label,
    { secName: 'secName', conSectionId: 'secId' },
    { project: 'conProjectId', placeholder: '请选择工程', button: '选择工程' },
  )

/** `party` is the beginning of its two fields. */
export const party = (label: string, party: string, rest = {}) =>
  input.company(label, { [`${party}Name`]: 'cName', [`${party}Id`]: 'cId' }, rest)

export const basisFiles = (rest = {}) =>
  input.attachments('发包依据附件：', { relation: 'conBasisFile', ids: 'conBasisFileIds', ...rest })

export const signingYear = (rest = {}) =>
  input.year('合同签订年份：', 'conYear', [1990, new Date().getFullYear() + 1], {
    required: '合同签订年份不能为空！',
    placeholder: '请选择年份',
    ...rest,
  })

export const supplement: Field[] = [
  answer('是否补充合同：', 'conSup'),
  input.contract('主体合同：', { conMasterConName: 'conName' }, { project: 'conProjectId', button: '选择主合同' }),
  answer('是否需更改金额*：', 'conSupIsChangeMoney'),
  // The server has no member of its own for this answer, so it is sent only once it's given.
  answer('是否需更改工期*：', 'conSupIsChangeDuration', { initial: undefined }),
]

export const advancePayment = {
  title: '预付款信息',
  fields: [
    input.number('支付比例【Q】(%)：', 'conAcPayRate'),
    input.number('支付额【P*Q】(元)：', 'conAcMoney'),
    input.text('扣回方式：', 'conAcBackWay'),
    input.number('主要材料所占比重【N】(%)：', 'conAcMaterialRate'),
    input.number('起扣点(元)：', 'conAcBackStart'),
    input.number('扣结点(元)：', 'conAcBackEnd'),
    input.number('分几次扣完：', 'conAcBackTimes'),
    input.number('扣回比例(%)：', 'conAcBackRate'),
    input.number('起扣期：', 'conAcBackStartNu'),
    input.area('补充说明：', 'conAcAdded'),
  ],
}

/** How a sum is taken back; `sum` is the beginning of its fields: conRm or conSc. */
const deduction = (sum: string) => [
  input.text('扣回方式：', `${sum}BackWay`),
  input.number('起扣点(元)：', `${sum}BackStart`),
  input.number('扣结点(元)：', `${sum}BackEnd`),
  input.number('扣回比例(%)：', `${sum}BackRate`),
  input.number('起扣期：', `${sum}BackStartNu`),
]

export const retention = {
  title: '质量保证金',
  fields: [
    input.number('质量保证金比例【K】：', 'conRmRate'),
    input.number('金额【Z=P*K】(元)：', 'conRmMoney'),
    ...deduction('conRm'),
    input.day('退回时间：', 'conRmBackDate'),
    input.area('补充说明：', 'conRmAdded'),
  ],
}

export const safetyMeasures = {
  title: '安全文明措施费',
  fields: [
    input.number('安全文明措施金额(元)：', 'conScMoney'),
    ...deduction('conSc'),
    input.number('分几次扣完：', 'conScBackTimes'),
    input.area('补充说明：', 'conScAdded'),
  ],
}

/** `account` is the beginning of its fields: conCa or conWa. */
export const accountTab = (title: string, account: string) => ({
  title,
  fields: [
    input.text('专用账户：', `${account}Name`),
    input.text('专用账号：', account, { inputmode: 'numeric' }),
    input.text('专用开户行：', `${account}Bank`),
    input.text('开户行行名：', `${account}BankName`),
    input.text('开户行行号：', `${account}BankNum`, { inputmode: 'numeric' }),
  ],
})
