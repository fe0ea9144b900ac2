/*
 * Defines the negotiation chain, four records that follow one another: instruction sheet,
 * construction plan with budget, quantity check and change record. A later record stores the id of
 * the one before it, so ConEnBudget holds enisId, ConEnVerify holds enbId and ConEncr holds envId.
 * The pickers for these steps come from predecessors, and link supplies the project, contract and
 * attachments common to all four. Following a change record back to its instruction sheet
 * therefore means going through the check and the budget, as it has no direct reference.
 */
import { cut, dateTime, input, keptAmount } from '@/records'
import {
  createOrUpdateConEnBudget,
  createOrUpdateConEncr,
  createOrUpdateConEnis,
  createOrUpdateConEnVerify,
  getConEnBudgetById,
  getConEnBudgetList,
  getConEncrById,
  getConEncrList,
  getConEnisById,
  getConEnisList,
  getConEnVerifyById,
  getConEnVerifyList,
} from '../api'
import { serverNumber } from '../fields'
import { link } from './link'
import { predecessor, uniGclhs, uniGcqszld, uniSgfajys } from './predecessors'

/**
 * The start of the chain, hence the form without a predecessor. Its enisCode and enisProjectName
 * are read outside this definition: the budget details show the code, and the budget form names
 * the project name field for its picker. Renaming either has to be carried through to ConEnBudget.
 * enisDate is cut to ten characters, the length of a year-month-day text, whereas the creation
 * time keeps its time of day.
 */
export const ConEnis = link({
  directory: 'pageM/EngineeringChange/EngineeringNegotiation/ConEnis',
  name: '工程洽商指令单',
  code: 'ConEnis',
  key: 'enisId',
  list: {
    load: getConEnisList,
    lines: [
      ['工程名称：', 'enisProjectName'],
      ['编号：', 'enisCode'],
      ['提出单位：', 'enisProposedName'],
      ['创建时间：', 'enisCreateTime', dateTime],
      ['创建人：', 'enisCreateUname'],
    ],
    state: 'enisState',
  },
  details: {
    load: getConEnisById,
    pieces: [
      ['工程名称', 'enisProjectName'],
      ['洽商单编号', 'enisCode'],
      ['洽商单分类', 'enisType'],
      ['提出单位', 'enisProposedName'],
      ['专业名称', 'enisMajor'],
      ['图号', 'enisDrawingNo'],
      ['时间', 'enisDate', cut(10)],
      ['内容摘要', 'enisContentSummary'],
      ['详细内容', 'enisContent'],
      ['创建时间', 'enisCreateTime', dateTime],
      ['创建人', 'enisCreateUname'],
    ],
  },
  form: {
    save: createOrUpdateConEnis,
    heading: '',
    fields: [
      serverNumber('编号', 'enisCode'),
      input.text('工程名称', 'enisProjectName', { required: '工程名称不能为空！' }),
      input.company(
        '提出单位',
        { enisProposedName: 'cName', enisProposedId: 'cId' },
        { required: '提出单位不能为空！' },
      ),
      input.text('专业名称', 'enisMajor', { required: '专业名称不能为空！' }),
      input.text('图号', 'enisDrawingNo', { required: '图号不能为空！' }),
      input.day('日期', 'enisDate', { required: '日期不能为空！' }),
      input.area('内容摘要', 'enisContentSummary', { required: '内容摘要不能为空！', placeholder: '请输入内容摘要' }),
      input.area('详细内容', 'enisContent', { required: '详细内容不能为空！', placeholder: '请输入详细内容' }),
    ],
  },
})

/**
 * The record holds just the enisId, so the details load the instruction sheet as `sheet` to show
 * its code. If enisId is empty the request is falsy and there is nothing to look up; the optional
 * chaining then yields undefined instead of throwing, as it also does before the sheet has
 * arrived. The construction plan files have their own relation, enbConstructionPlan, which must
 * match between form and details, and stay separate from the attachments added by link.
 */
export const ConEnBudget = link({
  directory: 'pageM/EngineeringChange/EngineeringNegotiation/ConEnBudget',
  name: '工程洽商施工方案及预算',
  code: 'ConEnBudget',
  key: 'enbId',
  list: {
    load: getConEnBudgetList,
    lines: [
      ['施工方：', 'enbContractorName'],
      ['施工预算(元)：', 'enbBudget', keptAmount],
      ['创建时间：', 'enbCreateTime', dateTime],
      ['创建人：', 'enbCreateUname'],
    ],
    state: 'enbState',
  },
  details: {
    load: getConEnBudgetById,
    also: [{ load: getConEnisById, request: ({ enisId }) => enisId && { enisId }, as: 'sheet' }],
    pieces: [
      ['工程洽商指令单', ({ sheet }) => sheet?.enisCode],
      ['施工方', 'enbContractorName'],
      { kind: 'files', label: '施工方案', relation: 'enbConstructionPlan' },
      ['施工预算', 'enbBudget', keptAmount],
      ['备注', 'enbRemark'],
    ],
  },
  form: {
    save: createOrUpdateConEnBudget,
    fields: [
      predecessor('工程洽商指令单：', uniGcqszld, {
        id: 'enisId',
        named: 'enisProjectName',
        placeholder: '选择工程洽商指令单',
        required: '工程洽商指令单不能为空！',
      }),
      input.company('施工方', { enbContractorName: 'cName', enbContractorId: 'cId' }, { required: '施工方不能为空！' }),
      input.area('施工预算(元)：', 'enbBudget', { required: '施工预算不能为空！', mark: false }),
      input.area('备注', 'enbRemark', { placeholder: '请输入备注' }),
      input.attachments('施工方案：', { relation: 'enbConstructionPlan', ids: 'enbConstructionPlanIds' }),
    ],
  },
})

/**
 * The predecessor is a budget, referenced by enbId. `fills` names envProjectName, which is also
 * the required text input further down, so the project name can come with the choice and still be
 * edited before saving. The picker stands before that input for this reason. The creation time
 * appears in full in the list but is cut to its first ten characters in the details.
 */
export const ConEnVerify = link({
  directory: 'pageM/EngineeringChange/EngineeringNegotiation/ConEnVerify',
  name: '工程洽商工程量核实',
  code: 'ConEnVerify',
  key: 'envId',
  list: {
    load: getConEnVerifyList,
    lines: [
      ['编号：', 'envCode'],
      ['工程名称：', 'envProjectName'],
      ['施工单位：', 'envContractorName'],
      ['创建时间：', 'envCreateTime', dateTime],
      ['创建人：', 'envCreateUname'],
    ],
    state: 'envState',
  },
  details: {
    load: getConEnVerifyById,
    pieces: [
      ['编号', 'envCode'],
      ['工程名称', 'envProjectName'],
      ['施工单位', 'envContractorName'],
      ['创建时间', 'envCreateTime', cut(10)],
      ['工程量说明', 'envRemark'],
    ],
  },
  form: {
    save: createOrUpdateConEnVerify,
    heading: '新增工程量核实',
    fields: [
      predecessor('施工方案及预算：', uniSgfajys, {
        id: 'enbId',
        fills: 'envProjectName',
        placeholder: '选择施工方案及预算',
        required: '施工方案及预算不能为空！',
      }),
      serverNumber('编号', 'envCode'),
      input.text('工程名称', 'envProjectName', { required: '工程名称不能为空！' }),
      input.company(
        '施工单位',
        { envContractorName: 'cName', envContractorId: 'cId' },
        { required: '施工单位不能为空！' },
      ),
      input.day('日期', 'envDate', { required: '日期不能为空！' }),
      input.area('工程量说明：', 'envRemark', {
        required: '工程量说明不能为空！',
        mark: false,
        placeholder: '请输入工程量说明',
      }),
    ],
    initial: { envCode: '' },
  },
})

/**
 * The end of the chain, referring to a quantity check by envId; as in ConEnVerify, the choice
 * names the project name field to fill, here encrProjectName. The three budget totals are required
 * and, unlike ecmAmount in ConEcm, are not given mayBeNegative, because they are whole totals and
 * not differences. The difference itself is not a field: with 100000 before and 120000 after, the
 * increase of 20000 is left for the reader to work out. Display uses keptAmount for all three.
 */
export const ConEncr = link({
  directory: 'pageM/EngineeringChange/EngineeringNegotiation/ConEncr',
  name: '工程洽商变更记录',
  code: 'ConEncr',
  key: 'encrId',
  list: {
    load: getConEncrList,
    lines: [
      ['编号：', 'encrCode'],
      ['工程名称：', 'encrProjectName'],
      ['专业名称：', 'encrMajor'],
      ['提出单位：', 'encrProposeName'],
      ['创建时间：', 'encrCreateTime', dateTime],
      ['创建人：', 'encrCreateUname'],
    ],
    state: 'encrState',
  },
  details: {
    load: getConEncrById,
    pieces: [
      ['编号', 'encrCode'],
      ['工程名称', 'encrProjectName'],
      ['专业名称', 'encrMajor'],
      ['提出单位', 'encrProposeName'],
      ['日期', 'encrDate', cut(10)],
      ['变更名称', 'encrTitle'],
      ['变更原因', 'encrReason'],
      ['变更前方案', 'encrSchemeBefore'],
      ['变更后方案', 'encrSchemeAfter'],
      ['变更前预算总价(元)', 'encrTotalBefore', keptAmount],
      ['变更后预算总价(元)', 'encrTotalAfter', keptAmount],
      ['初审预算总价(元)', 'encrTotalFirstTrial', keptAmount],
    ],
  },
  form: {
    save: createOrUpdateConEncr,
    heading: '',
    fields: [
      predecessor('工程量核实：', uniGclhs, {
        id: 'envId',
        fills: 'encrProjectName',
        placeholder: '选择工程量核实',
        required: '工程量核实不能为空！',
      }),
      serverNumber('编号', 'encrCode'),
      input.text('工程名称', 'encrProjectName', { required: '工程名称不能为空！' }),
      input.text('专业名称', 'encrMajor', { required: '专业名称不能为空！' }),
      input.company('提出单位', { encrProposeName: 'cName', encrProposeId: 'cId' }, { required: '提出单位不能为空！' }),
      input.day('日期', 'encrDate', { required: '日期不能为空！' }),
      input.text('变更名称', 'encrTitle', { required: '变更名称不能为空！' }),
      input.area('变更原因', 'encrReason', { required: '变更原因不能为空！', placeholder: '请输入变更原因' }),
      input.area('变更前方案：', 'encrSchemeBefore', {
        required: '变更前方案不能为空！',
        mark: false,
        placeholder: '请输入变更前方案',
      }),
      input.area('变更后方案：', 'encrSchemeAfter', {
        required: '变更后方案不能为空！',
        mark: false,
        placeholder: '请输入变更后方案',
      }),
      input.number('变更前预算总价(元):', 'encrTotalBefore', { required: '变更前预算总价不能为空！', mark: false }),
      input.number('变更后预算总价(元):', 'encrTotalAfter', { required: '变更后预算总价不能为空！', mark: false }),
      input.number('初审预算总价(元):', 'encrTotalFirstTrial', { required: '初审预算总价不能为空！', mark: false }),
    ],
  },
})
