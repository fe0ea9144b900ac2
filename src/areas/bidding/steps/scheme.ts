/*
 * Defines the details of the tender scheme, the control price and the procurement documents. The
 * scheme takes two loads: the scheme itself, then its section, whose id `sectionOf` finds and
 * whose data the pieces read from `scheme.section`. The procurement documents copy the control
 * price family and replace its name and pieces, so they keep its loader, key and task. Which of
 * their attachments appear depends partly on the purchase type in the query.
 */
import { amount, biddingMethod, cut, dictionary, family, wan, yesNo01, type Env, type Piece, type Row } from '@/records'
import { getSecInfoById } from '@/server/api/bidding'
import { getControlPriceBycpId, getSecBiddingSchemeById } from '../api'
import { pricingMethod, projectNames, sectionType } from '../values'
import { handOver } from './step'

/** The request for the scheme's section. The hub passes its id in the query; from a task it comes from the scheme. */
function sectionOf(scheme: Row, { query }: Env) {
  // The first non-empty id wins. With 's1' in the query and 's2' in the scheme, the result is
  // 's1'; with neither, the first project's `secId` is used. The optional chaining covers a scheme
  // with no projects.
  const secId = query.filesectionid || scheme.secId || scheme.secProjects?.[0]?.secId
  // Without an id there is nothing to ask for, so no request is built. The pieces allow for this
  // by reading `section?.`.
  return secId ? { secId } : undefined
}

/**
 * The name in `as` must match the property that the four section lines read. They use functions
 * instead of field names because their values sit one level down, in `section`. The other lines
 * read the scheme itself.
 */
export const SectionBiddingScheme = family({
  directory: 'pageK/SectionManage/SectionBiddingScheme',
  name: '招标方案',
  key: 'bsId',
  details: {
    load: getSecBiddingSchemeById,
    also: [{ load: getSecInfoById, request: sectionOf, as: 'section' }],
    pieces: [
      projectNames,
      ['工程名称', 'secName'],
      ['招标方式', (scheme) => scheme.section?.secBiddingType, biddingMethod],
      [
        '合同类型',
        (scheme) => scheme.section?.secConType,
        dictionary('Tarvex_HTLX', '01', '02', '03', '04', '05', '06', '99'),
      ],
      ['开始时间', (scheme) => scheme.section?.secStartTime, cut(10)],
      ['结束时间', (scheme) => scheme.section?.secEndTime, cut(10)],
      ['项目总投资（万元）', 'bsProjectInvestment', wan('0')],
      ['年度计划资金下达额度（万元）', 'bsAnnualInvestment', wan('0')],
      ['投资批复类型', 'bsApprovalType', dictionary('Tarvex_GSBFLX')],
      ['投资批复金额（万元）', 'bsApprovedAmount', wan('0')],
      ['是否需要清标', 'bsWhetherStandard', yesNo01],
      ['审批意见', 'bsApprovalComments'],
      { kind: 'files', label: '投资批复文件', relation: 'bsApprovalDoc' },
    ],
    task: handOver('招标方案', 'SectionBiddingScheme'),
  },
})

/**
 * `SectionDocument_Bj` spreads this definition, so changes to the loader, file or task apply there
 * too. It replaces the pieces, and shows `cpDescribe` under another label, as the maximum price or
 * rate.
 */
export const SectionControlPriceVersionOne = family({
  directory: 'pageK/SectionManage/SectionControlPriceVersionOne',
  name: '招标控制价',
  key: 'cpId',
  details: {
    file: 'SectionControlPriceODetails',
    load: getControlPriceBycpId,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      ['标段类型', 'secType', sectionType],
      ['编制单位', 'cpPreparedByName'],
      // The field names look swapped, but this is how the server uses them.
      ['预算价(万元)', 'cpBiddingPrice', wan()],
      ['招标控制价(万元)', 'cpBudgetPrice', wan()],
      pricingMethod,
      ['其他计价', 'cpDescribe'],
      ['备注', 'cpRemark'],
    ],
    task: handOver('招标控制价', 'SectionControlPriceVersionOne'),
  },
})

/**
 * Returns copies of the slots that show only for one purchase type. The comparison is strict and
 * the query holds strings, so '01' matches but 1 or '1' would not. The two groups below reuse
 * relations such as `cpSubmitCensor` under different labels, which works because at most one group
 * is visible. With '02' the six slots of the second group show and the five of the first are
 * hidden; with no type, neither group shows.
 */
const purchasing = (type: string, ...slots: Extract<Piece, { kind: 'files' }>[]): Piece[] =>
  slots.map((slot) => ({ ...slot, show: (_, { query }) => query.secPurchaseType === type }))

/** Procurement documents with their maximum price, stored as a control price record. Only the hub shows them. */
export const SectionDocument_Bj = family({
  ...SectionControlPriceVersionOne,
  name: '采购文件（含最高限价）',
  details: {
    ...SectionControlPriceVersionOne.details!,
    pieces: [
      projectNames,
      ['采购项目名称', 'secName'],
      ['最高限价或费率', 'cpDescribe'],
      ['合同模式', 'cpConMode', dictionary('Tarvex_HTMS')],
      ['企业资质和业绩要求', 'cpEnterprise'],
      ['投标人项目经理要求', 'cpPmRequire'],
      ['采购文件审核单位', 'cpAuditCmp'],
      ['信誉要求', 'cpReputation'],
      {
        kind: 'cards',
        heading: '限价审核单位',
        rows: 'secControlCpys',
        lines: [
          ['限价审核单位：', 'sccAuditUnit'],
          ['限价单位审核价：', 'sccUnitPrice', amount],
        ],
      },
      ['备注', 'cpRemark'],
      ...purchasing(
        '01',
        { kind: 'files', label: '采购部门（岗位）', relation: 'cpPurchaseDep' },
        { kind: 'files', label: '第三方送审版（地区统建室定稿版）', relation: 'cpSubmitCensor' },
        { kind: 'files', label: '第三方审核意见', relation: 'cpReviewComments' },
        { kind: 'files', label: '最终发售版', relation: 'cpFinalOffer' },
        { kind: 'files', label: '补充答疑文件（含供应商提交质疑文件）', relation: 'cpSupplement' },
      ),
      ...purchasing(
        '02',
        {
          kind: 'files',
          label: '第三方送审版（地区统建室定稿版，不含评审办法具体内容，地区统建室提交）',
          relation: 'cpSubmitCensor',
        },
        { kind: 'files', label: '第三方审核意见（工程管理室提交）', relation: 'cpReviewComments' },
        { kind: 'files', label: '修改调整版', relation: 'cpModify' },
        { kind: 'files', label: '最终发售版', relation: 'cpFinalOffer' },
        { kind: 'files', label: '委托记录（工程管理室提交）', relation: 'cpDelegation' },
        { kind: 'files', label: '补充答疑文件（含供应商提交质疑文件）', relation: 'cpSupplement' },
      ),
      {
        kind: 'files',
        label: '图纸等技术资料、编制报告、软件(excel导出表+软件版本，地区统建室上传）',
        relation: 'cpDrawingFile',
      },
      { kind: 'files', label: '编制报告、软件(excel导出表+软件版本，工程管理室上传）', relation: 'cpCompileFile' },
      {
        kind: 'files',
        label: '审核报告、软件(excel导出表+软件版本审核版，工程管理室上传）',
        relation: 'cpExamineFile',
      },
    ],
  },
})
