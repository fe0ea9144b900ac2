/*
 * Defines the fee claim that follows an approved change application, from its list and details to
 * its form. The form begins with the application picker uniBgsxsq, and the chosen row supplies
 * project, contract, contractor and supervisor, so the user does not enter them again. Amount and
 * duration are each stored as a direction field plus a number: signed takes both names for input
 * and directed combines them for display, so the two sides must name the same pair.
 */
import { dateTime, dictionary, input, kept, keptAmount, orStored } from '@/records'
import { getConEcFeeByEcfId } from '@/server/api/changes'
import { createOrUpdateConEcFee, getConEcFeeList } from './api'
import { uniBgsxsq } from './ChangeApply'
import { changeRecord } from './changeRecord'
import { serverNumber, signed } from './fields'
import { directed } from './shared'

/**
 * Shared by the list and the details so that the claimed amount reads the same in both. The
 * direction sits in ecfApplyMoneyType and not in the number, so a loaded row needs that field as
 * well as ecfApplyMoney.
 */
const money = directed('ecfApplyMoneyType', keptAmount)

/**
 * In the picker's mapping the left name is the form field and the right one the field of the
 * chosen application, as in ecfSupervisor taking ecSupervisorId. ecId has two further uses: the
 * required check names it, and the summary lines appear once it is truthy, so dropping it from the
 * mapping would keep them hidden. Two grades live side by side: ecGrade is carried over from the
 * application for reading, while ecfGrade is the claim's own, chosen by the user and shown in list
 * and details.
 */
export const ChangeFeeApply = changeRecord({
  directory: 'pageM/EngineeringChange/ChangeFeeApply',
  name: '变更费用申请',
  code: 'ChangeFeeApply',
  key: 'ecfId',
  list: {
    load: getConEcFeeList,
    search: 'ecfCode',
    placeholder: '搜索申报编号',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['施工单位：', 'ecfContractorName'],
      ['监理单位：', 'ecfSupervisorName'],
      ['申报编号：', 'ecfCode'],
      ['实施情况：', 'ecfImplementation', dictionary('Tarvex_BGSSQK')],
      ['变更等级：', 'ecfGrade', dictionary('Tarvex_BGFJ')],
      ['变更费用申报金额(元)：', 'ecfApplyMoney', money],
      ['创建时间：', 'ecfCreateTime', dateTime],
      ['创建人：', 'ecfCreateUname'],
    ],
    state: 'ecfState',
  },
  details: {
    load: getConEcFeeByEcfId,
    pieces: [
      ['项目名称', 'pName'],
      { kind: 'heading', text: '项目合同信息' },
      ['合同名称', 'conName'],
      ['合同编号', 'conCode'],
      ['合同金额(元)', 'conMoneyTotal', keptAmount],
      ['施工单位', 'ecfContractorName'],
      ['监理单位', 'ecfSupervisorName'],
      { kind: 'heading', text: '变更事项' },
      ['变更等级', 'ecfGrade', dictionary('Tarvex_BGFJ')],
      ['变更费用申报金额(元)', 'ecfApplyMoney', money],
      { kind: 'heading', text: '费用申报' },
      ['申报编号', 'ecfCode'],
      ['施工情况', 'ecfImplementation', dictionary('Tarvex_BGSSQK')],
      ['变更影响工期(天)', 'ecfDuration', directed('ecfDurationType', kept)],
      ['备注', 'ecfRemark'],
    ],
  },
  form: {
    save: createOrUpdateConEcFee,
    heading: '新建变更费用申请',
    fields: [
      input.record(
        '变更申请事项选择：',
        {
          pName: 'pName',
          pId: 'pId',
          ecId: 'ecId',
          ecCode: 'ecCode',
          conName: 'conName',
          conCode: 'conCode',
          conMoneyTotal: 'conMoneyTotal',
          ecfContractorName: 'ecContractorName',
          ecfSupervisorName: 'ecSupervisorName',
          ecfSupervisor: 'ecSupervisorId',
          ecGrade: 'ecGrade',
          ecApplyMoney: 'ecApplyMoney',
        },
        uniBgsxsq,
        {
          required: '变更事项申请不能为空！',
          mark: false,
          checks: 'ecId',
          placeholder: '请选择变更申请事项',
          button: '请选择',
        },
      ),
      input.lines(
        [
          ['项目名称', 'pName'],
          ['合同名称', 'conName'],
          ['合同编码', 'conCode'],
          ['合同金额(元):', 'conMoneyTotal', keptAmount],
          ['施工单位', 'ecfContractorName'],
          ['监理单位', 'ecfSupervisorName'],
          ['变更分级', 'ecGrade', orStored(dictionary('Tarvex_BGFJ'))],
          ['申请变更估算金额(元):', 'ecApplyMoney', keptAmount],
        ],
        { show: ({ ecId }) => !!ecId },
      ),
      serverNumber('申报编号', 'ecfCode'),
      input.dictionary('实施情况', 'ecfImplementation', 'Tarvex_BGSSQK', {
        required: '实施情况不能为空！',
        placeholder: '请选择实施情况',
      }),
      input.dictionary('变更分级', 'ecfGrade', 'Tarvex_BGFJ', {
        required: '变更分级不能为空！',
        placeholder: '请选择变更分级',
      }),
      ...signed('变更影响工期(天)：', 'ecfDurationType', 'ecfDuration', {
        required: '变更影响工期不能为空！',
        placeholder: '请输入天数',
      }),
      ...signed('变更费用申报金额(元)：', 'ecfApplyMoneyType', 'ecfApplyMoney', {
        required: '变更费用申报金额不能为空！',
        placeholder: '请输入金额',
      }),
      input.area('备注', 'ecfRemark', { placeholder: '请输入备注' }),
      input.attachments(),
    ],
    initial: { ecfState: '', ecfContractor: '' },
  },
})
