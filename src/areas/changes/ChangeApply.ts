/*
 * Defines the change application of a construction contract as one declarative object, together
 * with the picker through which another form chooses such an application. changeRecord receives
 * the loaders, the display lines and the form inputs, so shared field names tie the list, the
 * details and the saved form together. The contact list chosen in the form comes from uniGclxd,
 * and ChangeFeeApply in turn takes uniBgsxsq from here. These constants are read while the modules
 * are still being evaluated, so the imports have to keep running in one direction: a cycle could
 * reach a constant before it is initialised.
 */
import { dateTime, dictionary, input, kept, keptAmount, noOrYesText, yesNo01 } from '@/records'
import { getConEcByEcId } from '@/server/api/changes'
import type { Choice } from '@/workflow/pickers/choices'
import { createOrUpdateConEc, getConContactList, getConEcList } from './api'
import { changeRecord } from './changeRecord'
import { uniGclxd } from './ContactList'
import { contractWithAmount, project, serverNumber } from './fields'
import { contactListCode } from './values'

/**
 * The details show the code of a contact list, which takes a second load: given a pId, `also` asks
 * for up to 100 contact lists of that project and keeps them as contactLists, where
 * contactListCode looks. An empty pId makes the request falsy instead of an object. In the form,
 * picking a contact list fills three fields together, and `checks` names conProjectId rather than
 * the displayed _contactList. The totals are separate inputs, none derived from another here: with
 * 100 before and 20 now, 120 is entered in ecTotalMoneyC by hand.
 */
export const ChangeApply = changeRecord({
  directory: 'pageM/EngineeringChange/ChangeApply',
  name: '变更事项申请',
  code: 'ChangeApply',
  key: 'ecId',
  list: {
    load: getConEcList,
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['建设单位：', 'pConstructionUnitName'],
      ['申请编号：', 'ecCode'],
      ['申请估算金额(元)：', 'ecApplyMoney', keptAmount],
      ['申请影响工期：', 'ecDuration', kept],
      ['变更分级：', 'ecGrade', dictionary('Tarvex_BGFJ')],
      ['创建时间：', 'ecCreateTime', dateTime],
      ['创建人：', 'ecCreateUname'],
    ],
    state: 'ecState',
  },
  details: {
    load: getConEcByEcId,
    also: [{ load: getConContactList, request: ({ pId }) => pId && { page: 1, size: 100, pId }, as: 'contactLists' }],
    pieces: [
      { kind: 'heading', text: '合同信息' },
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['监理单位', 'ecSupervisorName'],
      ['全过程咨询单位', 'ecConsultingUnitName'],
      ['变更申请编号', 'ecCode'],
      ['工程联系单', ({ pId, contactLists }) => contactListCode(pId, contactLists)],
      ['变更责任主体', 'ecResponsibleParty', dictionary('Tarvex_BGZRZT')],
      ['工程变更主要原因', 'ecMainCause', dictionary('Tarvex_BGZYYY')],
      ['申请变更估算金额(元)', 'ecApplyMoney', keptAmount],
      ['申请变更影响工期(天)', 'ecDuration', kept],
      ['变更分级', 'ecGrade', dictionary('Tarvex_BGFJ')],
      ['合同累计变更金额(不包含本次)(元)', 'ecTotalMoney', keptAmount],
      ['累计正变更金额(元)', 'ecTotalMoneyPlus', keptAmount],
      ['累计负变更金额(元)', 'ecTotalMoneyMinus', keptAmount],
      ['本次变更最终金额(元)', 'ecFinalMoney', keptAmount],
      ['合同累计变更金额(包含本次)(元)', 'ecTotalMoneyC', keptAmount],
      ['累计变更金额占合同金额比重', 'ecTotalMoneyCRate', kept],
      ['是否已出具设计变更单', 'ecDesignOrder', yesNo01],
      ['图纸是否入库', 'ecDrawingLibrary', yesNo01],
      ['变更内容', 'ecContent'],
      ['变更原因', 'ecReason'],
      ['创建时间', 'ecCreateTime', dateTime],
      ['创建人', 'ecCreateUname'],
    ],
  },
  form: {
    save: createOrUpdateConEc,
    heading: '',
    fields: [
      project,
      ...contractWithAmount,
      input.company(
        '监理单位',
        { ecSupervisorName: 'cName', ecSupervisorId: 'cId' },
        { placeholder: '请选择监理单位', button: '请选择' },
      ),
      input.company(
        '全过程咨询单位',
        { ecConsultingUnitName: 'cName', ecConsultingUnitId: 'cId' },
        { placeholder: '请选择全过程咨询单位', button: '请选择' },
      ),
      serverNumber('变更申请编号:', 'ecCode'),
      input.record('工程联系单：', { _contactList: 'pNameHistory', conProjectId: 'pId', pName: 'pName' }, uniGclxd, {
        required: '工程联系单不能为空！',
        mark: false,
        checks: 'conProjectId',
        project: 'pId',
        placeholder: '请选择工程联系单',
        button: '请选择',
      }),
      input.dictionary('变更责任主体：', 'ecResponsibleParty', 'Tarvex_BGZRZT', { placeholder: '请选择变更责任主体' }),
      input.dictionary('工程变更主要原因：', 'ecMainCause', 'Tarvex_BGZYYY', { placeholder: '请选择工程变更主要原因' }),
      input.number('申请变更估算金额(元):', 'ecApplyMoney', {
        mayBeNegative: true,
        required: '申请变更估算金额不能为空！',
        mark: false,
      }),
      input.number('申请变更影响工期(天):', 'ecDuration', {
        mayBeNegative: true,
        required: '申请变更影响工期不能为空！',
        mark: false,
      }),
      input.dictionary('变更分级', 'ecGrade', 'Tarvex_BGFJ', { placeholder: '请选择变更分级' }),
      input.number('合同累计变更金额(不包含本次)(元):', 'ecTotalMoney', { mayBeNegative: true }),
      input.number('累计正变更金额(元):', 'ecTotalMoneyPlus'),
      input.number('累计负变更金额(元):', 'ecTotalMoneyMinus', { mayBeNegative: true }),
      input.number('本次变更最终金额(元):', 'ecFinalMoney', { mayBeNegative: true }),
      input.number('合同累计变更金额(包含本次)(元):', 'ecTotalMoneyC', { mayBeNegative: true }),
      input.number('累计变更金额占合同金额比重(%):', 'ecTotalMoneyCRate', { mayBeNegative: true }),
      input.choice('是否已出具设计变更单：', 'ecDesignOrder', noOrYesText, {
        required: '是否已出具设计变更单不能为空！',
        mark: false,
      }),
      input.choice('图纸是否入库：', 'ecDrawingLibrary', noOrYesText, {
        required: '图纸是否入库不能为空！',
        mark: false,
      }),
      input.area('变更原因', 'ecReason', { required: '变更原因不能为空！', placeholder: '请输入变更原因' }),
      input.area('变更内容', 'ecContent', { required: '变更内容不能为空！', placeholder: '请输入变更内容' }),
      input.attachments(),
    ],
    emptyChoices: true,
    initial: { conCode: '', conMoneyTotal: '' },
  },
})

/** The picker of change applications. It offers the approved ones of all projects. */
export const uniBgsxsq: Choice = {
  load: getConEcList,
  // ecState 7 is what narrows the offer to approved applications, whatever the user types. The
  // keyword goes into pName, in line with the search prompt for project names, and has no default,
  // so pName is undefined when no keyword is passed. The form's project is not read, which lets
  // ChangeFeeApply use this picker before it has one.
  request: ({ keyword }) => ({ pName: keyword, page: 1, size: 10, ecState: 7, pId: '' }),
  search: '搜索项目名称',
  title: 'pName',
  lines: [
    ['合同名称：', 'conName'],
    ['申请编号：', 'ecCode'],
    ['监理单位：', 'ecSupervisorName'],
  ],
}
