/*
 * Describes the works contract, the kind that adds provisional sums, a project manager's
 * registration and a wage account to the shared parts. Details and form are parallel lists joined
 * by field names, and each ends in tabs. `wageAccount` is passed to both the panel and the form
 * tab, which keeps the two working from one description.
 */
import { biddingMethod, contractType, cut, day, input, text } from '@/records'
import { contract } from './contract'
import * as fields from './fields'
import * as panels from './panels'
import * as rows from './rows'
import { conPartyBPmVisible } from './settings'
import { calendarDays, contractState, execution, percent, socialSecurityAccount, wageAccount, yuan } from './values'

/**
 * The four amounts in the first details tab are the same four as in the first tab given to
 * `fields.closing`: the tentative sum, the two provisional prices and the VAT rate. An amount
 * added to one has to be added to the other. The manager's registration number and identity number
 * share `conPartyBPmVisible`, so they appear or disappear together. The panels take
 * `worksFigures`, where the goods contract passes `goodsFigures`, and each gets its own remark
 * field: `conAcAdded`, `conRmAdded` or `conScAdded`.
 */
export const ConstructionContract = contract({
  code: 'ConstructionContract',
  name: '施工合同',
  category: 1,
  taskname: '施工合同签订',
  type: contractType,
  dated: ['签订时间：', 'conDate', cut(10)],
  pieces: [
    ...rows.subject,
    ...rows.basis(),
    ...rows.terms,
    ['总工期', 'conTotalDuration', calendarDays],
    ['计划开工日期', 'conPlanStartDate', day],
    ['计划竣工日期', 'conPlanEndDate', day],
    ['合同状态', 'conState', contractState],
    ['合同执行情况', 'conExecution', execution],
    ['甲方单位', 'conPartyAName'],
    ['其他甲方单位', 'conPartyAOtherName'],
    ['合同签订年份', 'conYear'],
    rows.history,
    ...rows.clauses(),
    ['乙方单位', 'conPartyBName'],
    ['项目经理', 'conPartyBPm'],
    ['项目经理手机号', 'conPartyBPmTel'],
    ['项目经理建造师注册编号', 'conPartyBPmConsNu', text, { show: conPartyBPmVisible }],
    ['项目经理身份证号', 'conPartyBPmIdcard', text, { show: conPartyBPmVisible }],
    ['招标方式', 'conBiddingType', biddingMethod],
    ...rows.representatives(),
    ...rows.furtherParties,
    ...rows.supplement,
    ...rows.creation,
    {
      kind: 'tabs',
      tabs: [
        {
          title: '合同金额信息',
          pieces: [
            ['暂列金额', 'conMoneyTentative', yuan],
            ['专业工程暂估价', 'conProvisionalPe', yuan],
            ['材料和工程设备暂估价', 'conProvisionalM', yuan],
            ['合同增值税税率', 'conVatRate', percent],
          ],
        },
        panels.guarantee,
        panels.advancePayment(panels.worksFigures, ['补充说明', 'conAcAdded']),
        panels.retention(panels.worksFigures, ['补充说明', 'conRmAdded']),
        panels.safetyMeasures(panels.worksFigures, ['补充说明', 'conScAdded']),
        panels.account(),
        panels.account(wageAccount),
        panels.account(socialSecurityAccount),
      ],
    },
  ],
  fields: [
    ...fields.opening(fields.project(), '01'),
    input.number('总工期(日历天)：', 'conTotalDuration', { placeholder: '请输入总工期' }),
    input.day('计划开工时间：', 'conPlanStartDate'),
    input.day('计划竣工时间：', 'conPlanEndDate'),
    fields.state(),
    fields.execution(),
    fields.partyA(),
    fields.otherPartyA(),
    fields.biddingMethod(),
    fields.signingYear(),
    fields.history,
    ...fields.clauses(),
    ...fields.partyB(
      input.text('项目经理建造师注册编号：', 'conPartyBPmConsNu'),
      input.text('项目经理身份证号：', 'conPartyBPmIdcard'),
      fields.agentTel(),
    ),
    input.heading('补充合同信息'),
    ...fields.worksSupplement,
    ...fields.closing(
      {
        title: '合同金额信息',
        fields: [
          input.number('暂列金额(元)：', 'conMoneyTentative'),
          input.number('专业工程暂估价(元)：', 'conProvisionalPe'),
          input.number('材料和工程设备暂估价(元)：', 'conProvisionalM'),
          fields.vatRate,
        ],
      },
      fields.guarantee,
      fields.advancePayment,
      fields.retention,
      fields.safetyMeasures,
      fields.account(),
      fields.account(wageAccount),
    ),
  ],
  alwaysFlow: true,
})
