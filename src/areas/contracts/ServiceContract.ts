/*
 * Describes the service contract, whose list date and sorting both use `conCreateTime`. Three of
 * its four details tabs are written out here because the labels carry the units, so the panels
 * shared by the other kinds would not match. The form still uses the shared tabs, and the field
 * names connect the two.
 */
import { amount, answer, contractType, cut, day, input, written } from '@/records'
import { contract } from './contract'
import * as fields from './fields'
import * as panels from './panels'
import * as rows from './rows'
import { contractState, days, execution } from './values'

/**
 * A value of 3 gives "第3 期". Null, undefined, an empty string and 0 all leave the number out and
 * give "第 期". Both the advance payment and the retention use it for the period in which deduction
 * starts.
 */
const period = written((value) => `第${value || ''} 期`)

/**
 * Category 2 goes with type code '03' here, so neither number can be derived from the other. The
 * tabs passed to `fields.closing` follow the order of the details tabs: guarantee, advance
 * payment, retention, account. The VAT rate stands among the basic entries on both sides instead
 * of in an amounts tab, and its row borrows the percent format from `goodsFigures`. The
 * retention's return time is cut at 19, the length of a full "2024-05-01 08:30:00", whereas the
 * planned dates are cut at 10, which covers just the date.
 */
export const ServiceContract = contract({
  code: 'ServiceContract',
  name: '服务合同',
  category: 2,
  taskname: '服务合同签订',
  type: contractType,
  dated: ['创建时间：', 'conCreateTime', day],
  sortFiled: 'conCreateTime',
  canCreate: true,
  pieces: [
    ...rows.subject,
    ...rows.basis(),
    ...rows.terms,
    ['服务总天数', 'conTotalDuration', days],
    ['计划开始时间', 'conPlanStartDate', cut(10)],
    ['计划结束时间', 'conPlanEndDate', cut(10)],
    ['合同状态', 'conState', contractState],
    ['合同执行情况', 'conExecution', execution],
    ['甲方单位', 'conPartyAName'],
    ['合同增值税税率', 'conVatRate', panels.goodsFigures.percent],
    ...rows.ending(),
    {
      kind: 'tabs',
      // In this kind the units are part of the labels, not of the values.
      tabs: [
        {
          title: '履约保证金/保函信息',
          pieces: [
            ['是否需要履约保函', 'conPb', answer],
            ['履约保证方式', 'conPbWay'],
            ['履约保证/保函比例（%）', 'conPbRate'],
            ['履约保证/保函金额（元）', 'conPbMoney', amount],
            ['履约保函受益人', panels.beneficiary],
          ],
        },
        {
          title: '预付款信息',
          pieces: [
            ['支付比例【Q】（%）', 'conAcPayRate'],
            ['支付额【P*Q】（元）', 'conAcMoney', amount],
            ['扣回方式', 'conAcBackWay'],
            ['主要材料所占比重【N】（%）', 'conAcMaterialRate'],
            ['起扣点（元）', 'conAcBackStart', amount],
            ['扣结点（%）', 'conAcBackEnd'],
            ['分几次扣完', 'conAcBackTimes'],
            ['扣回比例（%）', 'conAcBackRate'],
            ['起扣期', 'conAcBackStartNu', period],
          ],
        },
        {
          title: '质量保证金',
          pieces: [
            ['质量保证金比例【K】（%）', 'conRmRate'],
            ['金额【Z=P*K】', 'conRmMoney', amount],
            ['扣回方式', 'conRmBackWay'],
            ['起扣点(元)', 'conRmBackStart', amount],
            ['扣结点(元)', 'conRmBackEnd', amount],
            ['扣回比例（%）', 'conRmBackRate'],
            ['起扣期', 'conRmBackStartNu', period],
            ['退回时间', 'conRmBackDate', cut(19)],
          ],
        },
        panels.account(),
      ],
    },
  ],
  fields: [
    ...fields.opening(fields.anyProject, '03'),
    input.number('服务总天数(日历天)：', 'conTotalDuration', { placeholder: '请输入服务总天数' }),
    input.day('计划开始时间：', 'conPlanStartDate'),
    input.day('计划结束时间：', 'conPlanEndDate'),
    fields.state(),
    fields.execution(),
    fields.partyA(),
    fields.vatRate,
    fields.biddingMethod(),
    fields.otherPartyA(),
    fields.signingYear(),
    fields.history,
    ...fields.clauses(),
    ...fields.partyB(fields.agentTel({ placeholder: '请输入正确的手机号' })),
    input.heading('补充合同信息'),
    ...fields.supplement,
    ...fields.closing(fields.guarantee, fields.advancePayment, fields.retention, fields.account()),
  ],
  initial: { conIsHistory: 1 },
  alwaysFlow: true,
})
