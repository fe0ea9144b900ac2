import { input, noOrYesText, type Field } from '@/records'
import { withoutColon } from '@/ui/label'
import { specialAccount, type Account } from './values'

// The fields that the forms of all kinds of contract share. The agent-construction form words some labels differently.

const answer = (label: string, field: string, rest = {}) => input.choice(label, field, noOrYesText, rest)

export const project = (label = '项目名称：', rest = {}) =>
  input.project({ label, taken: { conProjectName: 'pName', conProjectId: 'pId' }, required: '项目不能为空！', ...rest })

/** Offers every top-level project in the server's order, even disabled ones, and ignores `selectSubProject`. */
export const anyProject = project('项目名称：', { picker: { unfiltered: true } })

export const section = (label = '工程名称：') =>
  input.section(
    label,
    { secName: 'secName', conSectionId: 'secId' },
    { project: 'conProjectId', placeholder: '请选择工程', button: '选择工程' },
  )

export const name = (label = '合同名称：') =>
  input.text(label, 'conName', { required: '合同名称不能为空！', placeholder: '请输入合同名称' })

export const basis = (label = '发包依据：') =>
  input.dictionary(label, 'conBasis', 'Tarvex_FBYJ', { required: '发包依据不能为空！', placeholder: '请选择发包依据' })

export const basisFiles = (rest = {}) =>
  input.attachments('发包依据附件：', { relation: 'conBasisFile', ids: 'conBasisFileIds', ...rest })

export const code = (label = '合同编码：') => input.text(label, 'conCode', { placeholder: '请输入合同编码' })

export const total = (rest = {}) =>
  input.number('合同金额【P】(元)：', 'conMoneyTotal', {
    required: '合同金额不能为空！',
    placeholder: '请输入合同金额',
    ...rest,
  })

/** Offers the contract types below the dictionary entry `of`, or the top-level types without it. */
export const type = (of?: string, label = '合同类型：') =>
  input.dictionary(label, 'conType', 'Tarvex_HTLX', {
    of,
    required: '合同类型不能为空！',
    placeholder: '请选择合同类型',
  })

export const currency = (label = '合同币种：') =>
  input.dictionary(label, 'conCurrency', 'Tarvex_BZ', { required: '合同币种不能为空！', placeholder: '人民币' })

/** The first fields of a contract form, up to the signing date. */
export const opening = (project: Field, types?: string): Field[] => [
  input.heading('合同基本信息'),
  project,
  section(),
  name(),
  basis(),
  basisFiles(),
  code(),
  total(),
  type(types),
  currency(),
  input.day('签订时间：', 'conDate'),
]

export const state = (label = '合同状态：') =>
  input.dictionary(label, 'conState', 'Tarvex_HTZT', { required: '合同状态不能为空！', placeholder: '请选择合同状态' })

export const execution = (rest = {}) =>
  input.dictionary('合同执行情况：', 'conExecution', 'Tarvex_HTZXQK', {
    required: '合同执行情况不能为空！',
    placeholder: '请选择合同执行情况',
    ...rest,
  })

export const biddingMethod = (label = '招标方式：') =>
  input.dictionary(label, 'conBiddingType', 'Tarvex_ZBFS', { placeholder: '请选择招标方式' })

export const vatRate = input.number('合同增值税税率(%)：', 'conVatRate')

export const partyA = (label = '甲方单位：') =>
  input.company(label, { conPartyAName: 'cName', conPartyAId: 'cId' }, { required: `${withoutColon(label)}不能为空！` })

export const otherPartyA = (label = '其他甲方单位：', rest = {}) =>
  input.company(label, { conPartyAOtherName: 'cName', conPartyAOtherId: 'cId' }, rest)

export const signingYear = (rest = {}) =>
  input.year('合同签订年份：', 'conYear', [1990, new Date().getFullYear() + 1], {
    required: '合同签订年份不能为空！',
    placeholder: '请选择年份',
    ...rest,
  })

export const history = answer('是否历史合同：', 'conIsHistory')

export const clauses = (payment = '支付条款：', acceptance = '验收条款：'): Field[] => [
  input.area(payment, 'conPayClause', { placeholder: '请输入支付条款' }),
  input.area(acceptance, 'conAcceptanceClause', { placeholder: '请输入验收条款' }),
  input.area('违约处罚条款：', 'conDefaultClause', { placeholder: '请输入违约处罚条款' }),
]

export const agentTel = (rest = {}) =>
  input.text('乙方经办人联系电话：', 'conPartyBAgentTel', { inputmode: 'tel', ...rest })

/** Party B's fields. `people` are the fields for further persons, shown after the project manager. */
export const partyB = (...people: Field[]): Field[] => [
  input.heading('乙方信息'),
  input.company('乙方单位：', { conPartyBName: 'cName', conPartyBId: 'cId' }, { required: '乙方单位不能为空！' }),
  input.text('项目经理：', 'conPartyBPm'),
  ...people,
  answer('是否联合体合同：', 'conConsortium'),
  answer('是否多方主体合同：', 'conMultiSubject'),
]

const master = [
  answer('是否补充合同：', 'conSup'),
  input.contract('主体合同：', { conMasterConName: 'conName' }, { project: 'conProjectId', button: '选择主合同' }),
]

export const worksSupplement: Field[] = [
  ...master,
  answer('是否需更改金额*：', 'conSupIsChangeMoney'),
  // The server has no field for this answer, so it is left out of the request until the user gives it.
  answer('是否需更改工期*：', 'conSupIsChangeDuration', { initial: undefined }),
]

export const supplement: Field[] = [
  ...master,
  answer('是否需更改金额*：', 'conSupChangeMonType'),
  answer('是否需更改工期*：', 'conSupChangeDurType'),
]

/** The end of a contract form: its tabs and its attachments. */
export const closing = (...tabs: { title: string; fields: Field[] }[]): Field[] => [
  input.heading('合同其他信息'),
  input.tabs(...tabs),
  input.heading('附件信息'),
  input.attachments(),
]

export const prices = {
  title: '合同金额信息',
  fields: [
    input.number('暂列金额(元)：', 'conMoneyTentative'),
    input.number('安装价款(元)：', 'conInstallationCost'),
    input.number('采购价款(元)：', 'conPurchasePrice'),
    vatRate,
  ],
}

export const guarantee = { title: '履约保证金/保函信息', fields: [answer('是否需要履约保函：', 'conPb')] }

export const guaranteeWithTerms = {
  ...guarantee,
  fields: [
    ...guarantee.fields,
    input.text('履约保证方式：', 'conPbWay'),
    input.number('履约保证/保函比例(%)：', 'conPbRate'),
    input.number('履约保证/保函金额(元)：', 'conPbMoney'),
    // The beneficiary can't be entered on the phone, but the server may send one.
    input.readonly('履约保函受益人：', 'conPbBeneficiaryId', { initial: undefined, placeholder: '' }),
    input.area('补充说明：', 'conPbAdded'),
  ],
}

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

/** The fields that say how an amount is deducted from later payments. */
const deduction = (way: string, start: string, end: string, rate: string, period: string) => [
  input.text('扣回方式：', way),
  input.number('起扣点(元)：', start),
  input.number('扣结点(元)：', end),
  input.number('扣回比例(%)：', rate),
  input.number('起扣期：', period),
]

export const retention = {
  title: '质量保证金',
  fields: [
    input.number('质量保证金比例【K】：', 'conRmRate', { unit: '%' }),
    input.number('金额【Z=P*K】(元)：', 'conRmMoney'),
    ...deduction('conRmBackWay', 'conRmBackStart', 'conRmBackEnd', 'conRmBackRate', 'conRmBackStartNu'),
    input.day('退回时间：', 'conRmBackDate'),
    input.area('补充说明：', 'conRmAdded'),
  ],
}

export const safetyMeasures = {
  title: '安全文明措施费',
  fields: [
    input.number('安全文明措施金额(元)：', 'conScMoney'),
    ...deduction('conScBackWay', 'conScBackStart', 'conScBackEnd', 'conScBackRate', 'conScBackStartNu'),
    input.number('分几次扣完：', 'conScBackTimes'),
    input.area('补充说明：', 'conScAdded'),
  ],
}

export const account = ({ title, fields: [name, number, bank, branch, branchNumber] }: Account = specialAccount) => ({
  title,
  fields: [
    input.text('专用账户：', name),
    input.text('专用账号：', number, { inputmode: 'numeric' }),
    input.text('专用开户行：', bank),
    input.text('开户行行名：', branch),
    input.text('开户行行号：', branchNumber, { inputmode: 'numeric' }),
  ],
})
