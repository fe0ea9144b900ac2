/*
 * Defines the two links of the design change chain: the change sheet and the construction budget
 * that refers to it by dcoId. Both go through link, which puts project and contract in front of
 * the pieces and fields given here, so those are not repeated. The budget form picks its sheet
 * with uniSjbgd, and the budget details load that sheet again to name it.
 */
import { cut, dateTime, dictionary, input, keptAmount } from '@/records'
import {
  createOrUpdateConDcBudget,
  createOrUpdateConDco,
  getConDcBudgetByDcbId,
  getConDcBudgetList,
  getConDcoByDcoId,
  getConDcoList,
} from '../api'
import { signed } from '../fields'
import { direction } from '../shared'
import { link } from './link'
import { predecessor, uniSjbgd } from './predecessors'

/**
 * Three kinds of files hang on one sheet, told apart by the relations dcoDoc, dcoDrawing and
 * dcoCostBook. The form pairs each with its own ids field, and the details must use the same
 * relation or the files would not be found under their label. The general attachments that link
 * appends come after these. The four company inputs store name and id from a single choice, so
 * renaming one half of a pair would separate the two.
 */
export const ConDco = link({
  directory: 'pageM/EngineeringChange/DesignChange/ConDco',
  name: '设计变更单',
  code: 'ConDco',
  key: 'dcoId',
  list: {
    load: getConDcoList,
    lines: [
      ['资料编号：', 'dcoCode'],
      ['专业名称：', 'dcoMajor'],
      ['创建时间：', 'dcoCreateTime', dateTime],
      ['创建人：', 'dcoCreateUname'],
    ],
    state: 'dcoState',
  },
  details: {
    load: getConDcoByDcoId,
    pieces: [
      ['资料编号', 'dcoCode'],
      ['工程名称', 'dcoProjectName'],
      { kind: 'files', label: '工程变更造价书文件', relation: 'dcoCostBook' },
      ['建设单位', 'dcoConstructionUnitName'],
      ['设计单位', 'dcoDesignUnitName'],
      ['监理单位', 'dcoSupervisorName'],
      ['施工单位', 'dcoContractorName'],
      ['专业名称', 'dcoMajor'],
      ['变更日期', 'dcoDate', cut(10)],
      ['变更内容及原因', 'dcoContent'],
      { kind: 'files', label: '设计变更通知单', relation: 'dcoDoc' },
      { kind: 'files', label: '变更图纸', relation: 'dcoDrawing' },
      ['变更分级', 'dcoGrade', dictionary('Tarvex_BGFJ')],
    ],
  },
  form: {
    save: createOrUpdateConDco,
    heading: '新建设计变更单',
    fields: [
      input.text('资料编号', 'dcoCode'),
      input.text('工程名称', 'dcoProjectName', { required: '工程名称不能为空！' }),
      input.dictionary('变更分级', 'dcoGrade', 'Tarvex_BGFJ', {
        required: '变更分级不能为空！',
        placeholder: '请选择变更分级',
      }),
      input.company(
        '建设单位',
        { dcoConstructionUnitName: 'cName', dcoConstructionUnitId: 'cId' },
        { required: '建设单位不能为空！' },
      ),
      input.company(
        '设计单位',
        { dcoDesignUnitName: 'cName', dcoDesignUnitId: 'cId' },
        { required: '设计单位不能为空！' },
      ),
      input.company(
        '监理单位',
        { dcoSupervisorName: 'cName', dcoSupervisorId: 'cId' },
        { required: '监理单位不能为空！' },
      ),
      input.company(
        '施工单位',
        { dcoContractorName: 'cName', dcoContractorId: 'cId' },
        { required: '施工单位不能为空！' },
      ),
      input.text('专业名称', 'dcoMajor', { required: '专业名称不能为空！' }),
      input.day('变更日期', 'dcoDate', { required: '日期不能为空！' }),
      input.area('变更内容及原因：', 'dcoContent', {
        required: '变更内容不能为空！',
        mark: false,
        placeholder: '请输入变更内容及原因',
      }),
      input.attachments('设计变更通知单：', { relation: 'dcoDoc', ids: 'dcoDocIds' }),
      input.attachments('变更图纸：', { relation: 'dcoDrawing', ids: 'dcoDrawingIds' }),
      input.attachments('工程变更造价书：', { relation: 'dcoCostBook', ids: 'dcoCostBookIds' }),
    ],
  },
})

/**
 * The sheet is loaded separately, and its display distinguishes three cases. A loaded sheet shows
 * dcoCode, or dcoProjectName if the code is empty. A sheet of null shows the bare dcoId, so the
 * reference stays visible. While sheet is undefined the text is empty, which avoids flashing an id
 * before the load has finished. The amount is held as dcbType for the direction and dcbAmount for
 * the number, and `signed` receives them in that order.
 */
export const ConDcBudget = link({
  directory: 'pageM/EngineeringChange/DesignChange/ConDcBudget',
  name: '施工变更预算',
  code: 'ConDcBudget',
  key: 'dcbId',
  list: {
    load: getConDcBudgetList,
    lines: [
      ['费用变更类型：', 'dcbType', direction],
      ['费用变更金额：', 'dcbAmount', keptAmount],
      ['创建时间：', 'dcbCreateTime', dateTime],
      ['创建人：', 'dcbCreateUname'],
    ],
    state: 'dcbState',
  },
  details: {
    load: getConDcBudgetByDcbId,
    also: [{ load: getConDcoByDcoId, request: ({ dcoId }) => dcoId && { dcoId }, as: 'sheet' }],
    pieces: [
      ['设计变更单', ({ dcoId, sheet }) => sheet?.dcoCode || sheet?.dcoProjectName || (sheet === null ? dcoId : '')],
      ['费用变更类型', 'dcbType', direction],
      ['费用变更金额(元)', 'dcbAmount', keptAmount],
      ['费用变更说明', 'dcbRemark'],
    ],
  },
  form: {
    save: createOrUpdateConDcBudget,
    heading: '新建施工变更预算',
    fields: [
      predecessor('设计变更单：', uniSjbgd, { id: 'dcoId', placeholder: '选择设计变更单' }),
      ...signed('变更费用申报金额(元)：', 'dcbType', 'dcbAmount', {
        required: '费用变更金额不能为空！',
        placeholder: '请输入金额',
      }),
      input.area('费用变更说明：', 'dcbRemark', {
        required: '费用变更说明不能为空！',
        mark: false,
        placeholder: '请输入费用变更说明',
      }),
    ],
  },
})
