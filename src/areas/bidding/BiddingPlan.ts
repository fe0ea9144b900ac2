import { store } from '@/phone/store'
import {
  biddingMethod,
  cut,
  day,
  dictionary,
  family,
  flowState,
  input,
  keptAmount,
  text,
  wan,
  type Cell,
  type Piece,
  type Row,
} from '@/records'
import { formerValues } from '@/server/api/records'
import {
  createOrUpdateSecBiddingPlan,
  getSecBiddingPlanById,
  getSecBiddingPlanChangeById,
  getSecBiddingPlanChangeList,
  getSecBiddingPlanList,
} from './api'
import { tenderee } from './SectionInfo'
import { asUser, firstProject, organisingForm, projectNames, sectionType } from './values'

const contractLevels = ['01', '02', '03', '04', '05', '99']
const months = Array.from({ length: 12 }, (_, index) => String(index + 1))

const planPieces = (nameLabel: string, ...firstLines: Cell[]): Piece[] => [
  projectNames,
  [nameLabel, 'bpName'],
  ['年度', 'bpYear'],
  ['月份', 'bpMonth'],
  ['备注', 'bpRemark'],
  {
    kind: 'cards',
    heading: '标段信息',
    rows: 'secInfos',
    title: 'secName',
    lines: [
      ...firstLines,
      ['招标方式：', 'secBiddingType', biddingMethod],
      ['估算(万元)：', 'secMoney', wan('0')],
      ['开始时间：', 'secStartTime', cut(10)],
      ['招标范围：', 'secPlace'],
      ['其他：', 'secRemark'],
    ],
    titleTarget: (line) => ({ path: './details', query: { str: line } }),
  },
]

const sectionLines = input.rows('标段信息', 'secInfos', {
  title: '添加标段',
  button: '添加标段',
  fields: [
    input.dictionary('招标方式：', 'secBiddingType', 'Tarvex_ZBFS', {
      required: '请选择招标方式！',
      placeholder: '请选择招标方式',
    }),
    input.dictionary('合同类型：', 'secConType', 'Tarvex_HTLX', {
      levels: contractLevels,
      onlyLevels: true,
      required: '请选择合同类型！',
      placeholder: '请选择合同类型',
    }),
    input.dictionary('标段类型：', 'secType', 'Tarvex_BDLX', { placeholder: '请选择标段类型' }),
    input.text('标段名称', 'secName', { required: '请输入标段名称！', placeholder: '请输入标段名称' }),
    input.number('估算金额', 'secMoney', {
      unit: '元',
      required: '请输入估算金额！',
      placeholder: '请输入估算金额',
    }),
    input.year('年度：', 'secYear', [2011], { placeholder: '请选择年度' }),
    input.day('开始时间', 'secStartTime'),
    input.day('结束日期', 'secEndTime'),
    input.company('招标人：', tenderee),
    input.area('工程特征：', 'secFeatures', { placeholder: '请输入工程特征' }),
    input.area('采购范围：', 'secPlace', { placeholder: '请输入采购范围' }),
    input.area('其他：', 'secRemark', { placeholder: '请输入备注' }),
  ],
  stored: ['secId', async (bpId) => (await getSecBiddingPlanById({ bpId }))?.secInfos],
  line: ({ secProjects }) => ({
    secId: '',
    secScale: '',
    secTenderee: '',
    tendereeName: '',
    secFlowState: 0,
    secCreateUid: store.get('userID'),
    secCreateUname: store.get('username'),
    secProjects,
  }),
  lines: [
    ['标段名称:', 'secName'],
    ['估算（元）:', 'secMoney', keptAmount],
    ['标段类型:', 'secType', sectionType],
    ['合同类型:', 'secConType', dictionary('Tarvex_HTLX', ...contractLevels)],
    ['招标方式:', 'secBiddingType', biddingMethod],
    ['年度:', 'secYear'],
    ['开始时间:', 'secStartTime', cut(10)],
    ['结束时间:', 'secEndTime', cut(10)],
    ['招标人:', 'tendereeName'],
    ['工程特征:', 'secFeatures'],
    ['采购范围:', 'secPlace'],
    ['其他:', 'secRemark'],
  ],
})

export const BiddingPlan = family({
  directory: 'pageK/SectionManage/BiddingPlan',
  name: '招标计划信息',
  code: 'BiddingPlan',
  key: 'bpId',
  list: {
    load: getSecBiddingPlanList,
    filter: { pName: '' },
    request: asUser,
    search: 'bpName',
    placeholder: '搜索计划名称',
    title: firstProject,
    lines: [
      ['招标计划名称：', 'bpName'],
      ['标段数量：', 'secInfoTotal'],
      ['标段估算总金额（万元）：', 'secMoneys', wan('0')],
      ['创建人：', 'bpCreateUname'],
      ['创建时间：', 'bpCreateTime', cut(10)],
      ['流程状态：', 'state', flowState],
    ],
    opens: 'button',
    canCreate: true,
  },
  details: {
    load: getSecBiddingPlanById,
    pieces: planPieces('计划名称'),
    task: { taskname: '招标计划信息', templatecode: 'BiddingPlan', projectid: 'ALL', solutionid: null },
  },
  form: {
    save: createOrUpdateSecBiddingPlan,
    fields: [
      input.project({
        label: '项目名称：',
        taken: { _pName: 'pName' },
        picker: { flat: true, free: true, filter: { pParentId: '0', sortFiled: undefined, sortType: undefined } },
        after: (plan, { pId, pName }) => {
          const secProjects = [{ pId, pName }]
          const secInfos = plan.secInfos?.map((line: Row) => ({ ...line, secProjects }))
          Object.assign(plan, { secProjects, secInfos, pIds: [pId] })
        },
      }),
      input.text('招标计划名称：', 'bpName', { required: '请输入招标计划名称', placeholder: '招标计划名称' }),
      input.year('年度：', 'bpYear', [new Date().getFullYear() - 20], { placeholder: '请选择年份' }),
      input.choice('月度：', 'bpMonth', months, { placeholder: '请选择月度' }),
      sectionLines,
      input.area('备注：', 'bpRemark', { placeholder: '请输入备注' }),
      input.upload(),
    ],
    initial: { pIds: [] },
    template: { taken: { tId: 'tId', tCode: 'tCode', fileCode: 'tCode', fileTitle: 'tName' } },
    submit: { fileKey: 'filseId', flowid: true, handler: { smstype: '0' }, candidate: 'named' },
  },
})

const lineCells = (zero: '' | '0'): Cell[] => [
  ['标段名称', 'secName'],
  ['招标估算价(万元)', 'secMoney', wan(zero)],
  ['年度', 'secYear'],
  ['标段类型', 'secType', sectionType],
  ['组织形式', 'secOrganizeForm', organisingForm],
  ['招标方式', 'secBiddingType', biddingMethod],
  ['开始时间', 'secStartTime', cut(10)],
  ['招标周期(天)', 'secBiddingCycle'],
  ['招标人', 'tendereeName'],
  ['拟交易场所', 'secTradingPlace'],
  ['招标范围', 'secPlace'],
  ['文件标题', 'secApprovalTitle'],
  ['批复编号', 'secApprovalNum'],
  ['批复时间', 'secApprovalTime', day],
]
const approvalFiles: Piece = { kind: 'files', label: '附件', relation: 'secApprovalFile' }
const remark: Cell = ['其他', 'secRemark']

export const BiddingPlanLine = family({
  directory: BiddingPlan.directory,
  name: '标段',
  key: 'secId',
  details: { file: 'details', handed: 'str', pieces: [...lineCells('0'), approvalFiles, remark] },
})

/** A bidding plan after a change. The phone only shows and approves changes; it doesn't create them. */
export const BiddingPlanChange = family({
  directory: 'pageK/SectionManage/BiddingPlanChange',
  name: '招标计划变更',
  key: 'bpcId',
  list: { ...BiddingPlan.list!, load: getSecBiddingPlanChangeList, canCreate: false },
  details: {
    load: getSecBiddingPlanChangeById,
    pieces: planPieces('招标计划名称', ['变更类型：', 'secChangeType']),
    task: { taskname: '招标计划变更', templatecode: 'BiddingPlanChange', projectid: 'ALL', solutionid: null },
  },
})

const marked = ([label, field, format = text]: Cell): Cell => [label, field, format, { changes: true }]

export const PlanChangeLine = family({
  directory: BiddingPlanChange.directory,
  name: '标段',
  key: 'sicId',
  details: {
    file: 'details',
    handed: 'str',
    pieces: [...[...lineCells(''), remark].map(marked), approvalFiles],
    changes: formerValues,
  },
})
