/*
 * Describes the agent construction contract as one object for `contract`, with the rows shown for
 * a stored record in `pieces` and the inputs in `fields`. Both lists are built from shared groups
 * with this kind's own entries written between them. They are tied together only by the record's
 * field names: `conMoneyTentative`, for example, is entered in the first form tab and shown in the
 * first details tab. A field renamed on one side would therefore leave the other reading a name
 * that nobody fills. Headings stand inline among the inputs, so moving an input past a heading
 * puts it in another section.
 */
import { amount, cut, day, dictionary, input, map, text } from '@/records'
import { contract } from './contract'
import { accountTab, advancePayment, answer, basisFiles, party, project, retention, safetyMeasures, section, signingYear, supplement } from './fields'
import * as panels from './panels'
import * as rows from './rows'
import { biddingMethod, contractState, currency, percent, yuan } from './values'

/**
 * The party rows use `||`, so an empty string falls back just as null or undefined does: with
 * `conACClientId` equal to '' and `conPartyAName` equal to 'X', the row shows X. The fallback
 * names belong to the prefixes given to `party`, so `conPartyC` in the form answers to
 * `conPartyCName` here. The contract type is displayed through levels 01, 02, 03 and 05, whereas
 * the form's picker is given 05. `mark: false` beside `required` changes the marking and leaves
 * the message in place. The names in `silent` have no input written out in `fields`.
 */
export const AgentConstructionContract = contract({
  code: 'AgentConstructionContract',
  name: '代建合同',
  category: 4,
  taskname: '代建合同签订',
  type: dictionary('Tarvex_HTLX', '01', '02', '03', '05'),
  dated: ['创建时间：', 'conDate', day],
  pieces: [
    ...rows.subject,
    ['合同编码', 'conCode'],
    ['合同金额【P】(元)', 'conMoneyTotal', amount],
    ['合同币种', 'conCurrency', currency],
    ['招标方式', 'conBiddingType', biddingMethod],
    ['计价方式', 'conPricingMethod', map({ money: '金额' }, '其他')],
    ['合同签订年份', 'conYear'],
    // The server may name the three parties itself; otherwise they are those that the form asked for.
    ['委托单位', (row) => row.conACClientId || row.conPartyAName],
    ['代建投标主体', (row) => row.conACBidSubjectId || row.conPartyAOtherName],
    ['代建实施主体', (row) => row.conACImplementId || row.conPartyCName],
    ['签订时间', 'conDate', cut(10)],
    ['总工期', 'conTotalDuration'],
    ['计划开工日期', 'conPlanStartDate', cut(10)],
    ['计划竣工日期', 'conPlanEndDate', cut(10)],
    ['合同状态', 'conState', contractState],
    ['招标方式', 'conBiddingType', biddingMethod],
    ['乙方单位', 'conPartyBName'],
    ['项目经理', 'conPartyBPm'],
    ...rows.representatives,
    rows.history,
    ...rows.clauses(),
    ...rows.supplement,
    ...rows.creation,
    {
      kind: 'tabs',
      tabs: [
        {
          title: '合同金额信息',
          pieces: [
            ['暂列金额', 'conMoneyTentative', yuan],
            ['安装价款', 'conInstallationCost', yuan],
            ['采购价款', 'conPurchasePrice', yuan],
            ['合同增值税税率', 'conVatRate', percent],
          ],
        },
        panels.guarantee('conPbBeneficiaryId'),
        panels.advancePayment(),
        panels.retention(amount, text),
        panels.safetyMeasures(amount, text),
        panels.accountPanel('账号信息', 'conCa'),
      ],
    },
  ],
  fields: [
    input.heading('合同基本信息'),
    project('项目名称'),
    section('工程名称'),
    input.text('合同名称', 'conName', { required: '合同名称不能为空！', placeholder: '请输入合同名称' }),
    input.dictionary('发包依据', 'conBasis', 'Tarvex_FBYJ', { required: '发包依据不能为空！', placeholder: '请选择发包依据' }),
    basisFiles({ required: '发包依据附件不能为空！', mark: false }),
    input.text('合同编码', 'conCode', { placeholder: '请输入合同编码' }),
    input.number('合同金额【P】(元)：', 'conMoneyTotal', { required: '合同金额不能为空！', mark: false, placeholder: '请输入合同金额' }),
    input.dictionary('合同类型', 'conType', 'Tarvex_HTLX', { of: '05', required: '合同类型不能为空！', placeholder: '请选择合同类型' }),
    input.dictionary('合同币种', 'conCurrency', 'Tarvex_BZ', { required: '合同币种不能为空！', placeholder: '人民币' }),
    party('委托单位', 'conPartyA', { required: '甲方单位不能为空！' }),
    party('代建单位', 'conPartyAOther', { required: '代建单位不能为空！' }),
    party('承包方', 'conPartyC'),
    input.attachments('授权委托书：', { relation: 'conAcProxy', ids: 'conAcProxyIds' }),
    input.day('签订时间', 'conDate', { mark: true }),
    input.readonly('总工期(日历天)：', 'conTotalDuration', { placeholder: '自通知之日起计算' }),
    input.day('计划开工时间：', 'conPlanStartDate'),
    input.day('计划竣工日期：', 'conPlanEndDate'),
    input.dictionary('合同状态', 'conState', 'Tarvex_HTZT', { required: '合同状态不能为空！', placeholder: '请选择合同状态' }),
    input.dictionary('招标方式', 'conBiddingType', 'Tarvex_ZBFS', { placeholder: '请选择招标方式' }),
    input.dictionary('合同执行情况：', 'conExecution', 'Tarvex_HTZXQK', {
      required: '合同执行情况不能为空！',
      mark: false,
      placeholder: '请选择合同执行情况',
    }),
    input.text('乙方经办人联系电话：', 'conPartyBAgentTel', { inputmode: 'tel', placeholder: '请输入正确的手机号' }),
    signingYear({ mark: false }),
    answer('是否历史合同：', 'conIsHistory'),
    input.area('支付条款', 'conPayClause', { placeholder: '请输入支付条款' }),
    input.area('验收条款', 'conAcceptanceClause', { placeholder: '请输入验收条款' }),
    input.area('违约处罚条款：', 'conDefaultClause', { placeholder: '请输入违约处罚条款' }),

    input.heading('补充合同信息'),
    ...supplement,

    input.heading('合同其他信息'),
    input.tabs(
      {
        title: '合同金额信息',
        fields: [
          input.number('暂列金额(元)：', 'conMoneyTentative'),
          input.number('安装价款(元)：', 'conInstallationCost'),
          input.number('采购价款(元)：', 'conPurchasePrice'),
          input.number('合同增值税税率(%)：', 'conVatRate'),
        ],
      },
      {
        title: '履约保证金/保函信息',
        fields: [
          answer('是否需要履约保函：', 'conPb'),
          input.text('履约保证方式：', 'conPbWay'),
          input.number('履约保证/保函比例(%)：', 'conPbRate'),
          input.number('履约保证/保函金额(元)：', 'conPbMoney'),
          // Nobody enters the beneficiary here; the server may name one.
          input.readonly('履约保函受益人：', 'conPbBeneficiaryId', { initial: undefined, placeholder: '' }),
          input.area('补充说明：', 'conPbAdded'),
        ],
      },
      advancePayment,
      retention,
      safetyMeasures,
      accountTab('账号信息', 'conCa'),
    ),

    input.heading('附件信息'),
    input.attachments(),
  ],
  silent: [
    'conConsortium',
    'conMultiSubject',
    'conPartyBName',
    'conPartyBId',
    'conPartyBPm',
    'conDeliveryDate',
    'conDeliveryPeriod',
    'conInstallationPeriod',
    'conTransportMode',
  ],
})
