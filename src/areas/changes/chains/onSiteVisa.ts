/*
 * Declares the three record types of the on-site visa chain as settings passed to `link`: an
 * instruction, the verification of its quantities, and the resulting change record. Data flows
 * forward through stored ids: a verification keeps the instruction's `svisId`, and a change record
 * keeps the verification's `svvId`. Both are chosen with pickers that request predecessors in
 * state 7 for the form's project. Each form also gets a default company from the current user,
 * written to the name field that this record type uses.
 */
import { cut, dateTime, input, keptAmount, type Row } from '@/records'
import { currentUser } from '@/server/api/organisation'
import {
  createOrUpdateConSvcr,
  createOrUpdateConSvis,
  createOrUpdateConSvVerify,
  getConSvcrById,
  getConSvcrList,
  getConSvisById,
  getConSvisList,
  getConSvVerifyById,
  getConSvVerifyList,
} from '../api'
import { serverNumber } from '../fields'
import { link } from './link'
import { predecessor, uniXcqzgclhs, uniXcqzzld } from './predecessors'

/**
 * These records have no `cName`. The user's company is the default for the field `unitName` instead. A late response
 * doesn't overwrite a company that the user has chosen meanwhile.
 */
const ownCompanyAs = (unitName: string) => ({
  company: {},
  prepare: {
    // Returns three values and leaves the record itself unchanged. The computed key lets one
    // method serve `svisProposedName`, `svvContractorName` and `svcrProposeName`.
    async 所属单位(record: Row) {
      // The record has to be read after this await. A value read before it would miss a company
      // that the user picks while the request is running.
      const { cName, cId, cCreditCode } = await currentUser()
      // An empty string counts as not chosen, which is why this is `||` and not `??`. With a
      // `cName` of 'B', a record that holds 'A' keeps 'A', and one that holds '' gets 'B'. A null
      // `cName` gives ''. The id and the credit code have no such check: they are the current
      // user's even when the chosen name is kept.
      return { [unitName]: record[unitName] || (cName ?? ''), cId: cId ?? '', cCreditCode: cCreditCode ?? '' }
    },
  },
})

/**
 * The chain starts here, so this form has no predecessor field. The picker `uniXcqzzld` reads the
 * same list and relies on `svisState`, `svisCode` and `svisProposedName`, so renaming one of these
 * fields affects the next record's form too.
 */
export const ConSvis = link({
  directory: 'pageM/EngineeringChange/OnSiteVisa/ConSvis',
  name: '现场签证指令单',
  code: 'ConSvis',
  key: 'svisId',
  list: {
    load: getConSvisList,
    lines: [
      ['工程名称：', 'svisProjectName'],
      ['编号：', 'svisCode'],
      ['提出单位：', 'svisProposedName'],
      ['创建时间：', 'svisCreateTime', dateTime],
      ['创建人：', 'svisCreateUname'],
    ],
    state: 'svisState',
  },
  details: {
    load: getConSvisById,
    pieces: [
      ['编号', 'svisCode'],
      ['工程名称', 'svisProjectName'],
      ['提出单位', 'svisProposedName'],
      ['专业名称', 'svisMajor'],
      ['图号', 'svisDrawingNo'],
      ['时间', 'svisDate', cut(10)],
      ['内容摘要', 'svisContentSummary'],
      ['详细内容', 'svisContent'],
    ],
  },
  form: {
    save: createOrUpdateConSvis,
    ...ownCompanyAs('svisProposedName'),
    fields: [
      input.company(
        '提出单位',
        { svisProposedName: 'cName', svisProposedId: 'cId' },
        { required: '提出单位不能为空！' },
      ),
      serverNumber('编号', 'svisCode'),
      input.text('工程名称', 'svisProjectName', { required: '工程名称不能为空！' }),
      input.text('专业名称', 'svisMajor', { required: '专业名称不能为空！' }),
      input.text('图号', 'svisDrawingNo', { required: '图号不能为空！' }),
      input.day('日期', 'svisDate', { required: '日期不能为空！' }),
      input.area('内容摘要', 'svisContentSummary', { required: '内容摘要不能为空！', placeholder: '请输入内容摘要' }),
      input.area('详细内容', 'svisContent', { required: '详细内容不能为空！', placeholder: '请输入详细内容' }),
    ],
    initial: { svisProposedId: '' },
  },
})

/**
 * The instruction is optional here: `predecessor` gets no `required` text, and both of its fields
 * start out empty. Choosing one stores its `svisId`, and its `pName` under `svisProjectName`.
 * `svvProjectName` is a separate field that the user types; without `fills`, the choice doesn't
 * touch it.
 */
export const ConSvVerify = link({
  directory: 'pageM/EngineeringChange/OnSiteVisa/ConSvVerify',
  name: '现场签证工程量核实',
  code: 'ConSvVerify',
  key: 'svvId',
  list: {
    load: getConSvVerifyList,
    search: 'conName',
    placeholder: '搜索合同名称',
    lines: [
      ['编号：', 'svvCode'],
      ['工程名称：', 'svvProjectName'],
      ['施工单位：', 'svvContractorName'],
      ['创建时间：', 'svvCreateTime', dateTime],
      ['创建人：', 'svvCreateUname'],
    ],
    state: 'svvState',
  },
  details: {
    load: getConSvVerifyById,
    pieces: [
      ['编号', 'svvCode'],
      ['工程名称', 'svvProjectName'],
      ['施工单位', 'svvContractorName'],
      ['时间', 'svvDate', cut(10)],
      ['工程量说明', 'svvRemark'],
    ],
  },
  form: {
    save: createOrUpdateConSvVerify,
    heading: '',
    ...ownCompanyAs('svvContractorName'),
    fields: [
      predecessor('现场签证指令单：', uniXcqzzld, {
        id: 'svisId',
        named: 'svisProjectName',
        placeholder: '请选择现场签证指令单',
      }),
      serverNumber('编号', 'svvCode'),
      input.text('工程名称', 'svvProjectName', { required: '工程名称不能为空！' }),
      input.company(
        '施工单位',
        { svvContractorName: 'cName', svvContractorId: 'cId' },
        { required: '施工单位不能为空！' },
      ),
      input.day('日期', 'svvDate', { required: '日期不能为空！' }),
      input.area('工程量说明：', 'svvRemark', {
        required: '工程量说明不能为空！',
        mark: false,
        placeholder: '请输入工程量说明',
      }),
    ],
    initial: { svisId: '', svisProjectName: '', svvContractorId: '' },
  },
})

/**
 * Unlike the verification's instruction, the predecessor is required here, and the check is on
 * `svvId`, not on the name shown. For project 'P1' the picker asks for 100 rows with `svvState` 7.
 * A search for 'x' asks for 10 and sends 'x' as both `cName` and `pName`. Without a project it
 * sends no request. The three totals are entered independently; nothing here derives one from
 * another.
 */
export const ConSvcr = link({
  directory: 'pageM/EngineeringChange/OnSiteVisa/ConSvcr',
  name: '现场签证变更记录',
  code: 'ConSvcr',
  key: 'svcrId',
  list: {
    load: getConSvcrList,
    lines: [
      ['编号：', 'svcrCode'],
      ['工程名称：', 'svcrProjectName'],
      ['专业名称：', 'svcrMajor'],
      ['提出单位：', 'svcrProposeName'],
      ['创建时间：', 'svcrCreateTime', dateTime],
      ['创建人：', 'svcrCreateUname'],
    ],
    state: 'svcrState',
  },
  details: {
    load: getConSvcrById,
    pieces: [
      ['编号', 'svcrCode'],
      ['工程名称', 'svcrProjectName'],
      ['专业名称', 'svcrMajor'],
      ['提出单位', 'svcrProposeName'],
      ['时间', 'svcrDate', cut(10)],
      ['内容摘要', 'svcrContentSummary'],
      ['签证内容', 'svcrContent'],
      ['变更前方案', 'svcrSchemeBefore'],
      ['变更后方案', 'svcrSchemeAfter'],
      ['变更前预算总价(元)', 'svcrTotalBefore', keptAmount],
      ['变更后预算总价(元)', 'svcrTotalAfter', keptAmount],
      ['初审预算总价(元)', 'svcrTotalFirstTrial', keptAmount],
    ],
  },
  form: {
    save: createOrUpdateConSvcr,
    ...ownCompanyAs('svcrProposeName'),
    fields: [
      predecessor('现场签证工程量核实：', uniXcqzgclhs, {
        id: 'svvId',
        named: 'svvProjectName',
        placeholder: '选择现场签证工程量核实',
        required: '现场签证工程量核实不能为空！',
      }),
      serverNumber('编号', 'svcrCode'),
      input.text('工程名称', 'svcrProjectName', { required: '工程名称不能为空！' }),
      input.text('专业名称', 'svcrMajor', { required: '专业名称不能为空！' }),
      input.company('提出单位', { svcrProposeName: 'cName', svcrProposeId: 'cId' }, { required: '提出单位不能为空！' }),
      input.day('日期', 'svcrDate', { required: '日期不能为空！' }),
      input.area('内容摘要', 'svcrContentSummary', { required: '内容摘要不能为空！', placeholder: '请输入内容摘要' }),
      input.area('签证内容', 'svcrContent', { required: '签证内容不能为空！', placeholder: '请输入签证内容' }),
      input.area('变更前方案：', 'svcrSchemeBefore', {
        required: '变更前方案不能为空！',
        mark: false,
        placeholder: '请输入变更前方案',
      }),
      input.area('变更后方案：', 'svcrSchemeAfter', {
        required: '变更后方案不能为空！',
        mark: false,
        placeholder: '请输入变更后方案',
      }),
      input.number('变更前预算总价(元):', 'svcrTotalBefore', { required: '变更前预算总价不能为空！', mark: false }),
      input.number('变更后预算总价(元):', 'svcrTotalAfter', { required: '变更后预算总价不能为空！', mark: false }),
      input.number('初审预算总价(元):', 'svcrTotalFirstTrial', { required: '初审预算总价不能为空！', mark: false }),
    ],
  },
})
