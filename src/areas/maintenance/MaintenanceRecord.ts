/*
 * Defines repair records in two editions that share one API and one record type. The first ties a
 * repair to a project, contract and company, and the second spreads the first and replaces what
 * differs. Card lines, detail pieces and form fields used by both stand above them as constants,
 * so a change to one reaches both editions. The form fills the report and dispatch data, and the
 * person chosen for the repair later decides who sees the approval part of this area.
 */
import { store } from '@/phone/store'
import { amountOrZero, cut, dateTime, day, dictionary, family, input, region, type Cell, type Piece } from '@/records'
import { createOrUpdateMaintenanceRecord, getMaintenanceRecordById, getMaintenanceRecordList } from './api'
import { projectAndContract } from './fields'

/**
 * Names the type in the details of both editions, and is also the title format of the second
 * edition's list, whose title is the raw code in `mrType`.
 */
const typeName = dictionary('Tarvex_WBLX')

/**
 * The labels carry their colons here, because these lines go straight into the `lines` of a list.
 * The second edition puts its own lines before them, so this part has to stay at the end.
 */
const cardEnd: Cell[] = [
  ['部位：', 'mrPosition'],
  ['费用(元)：', 'mrCost', amountOrZero],
  ['创建时间：', 'mrCreateTime', dateTime],
  ['创建人：', 'mrCreateUname'],
]

/**
 * All of the second edition's details, and the tail of the first's, which puts project, contract
 * and company before it. The two file pieces find their photos through the relation held in
 * `mrPicBefore` and `mrPicAfter`, the same fields that the upload inputs name.
 */
const repair: Piece[] = [
  ['报修业主/人员姓名', 'mrReportUname'],
  ['联系电话', 'mrReportTel'],
  ['省市区划', 'mrAreaNumber', region],
  ['具体地址', 'mrAddress'],
  ['报修时间', 'mrReportTime', day],
  ['问题描述', 'mrProblem'],
  ['派单人员', 'mrDispatchUname'],
  ['派单时间', 'mrDispatchTime', day],
  ['维修人员', 'mrRepairUname'],
  ['费用(元)', 'mrCost', amountOrZero],
  ['维保类型', 'mrType', typeName],
  ['部位', 'mrPosition'],
  ['维修人员工作反馈', 'mrRepairFeedback'],
  { kind: 'files', label: '维修前图片', relation: 'mrPicBefore' },
  { kind: 'files', label: '维修后图片', relation: 'mrPicAfter' },
]

/**
 * Stores the code under `mrType`, from the same dictionary that `typeName` uses to show it.
 */
const type = input.dictionary('维保类型', 'mrType', 'Tarvex_WBLX', { placeholder: '请选择维保类型' })

/**
 * Each user field fills a name and an id from one choice. The name is what the details show, while
 * `mrRepairUid` is compared with the signed-in user's id during approval, so it must not be
 * dropped.
 */
const reportAndDispatch = [
  input.text('报修业主/人员姓名：', 'mrReportUname'),
  input.text('联系电话', 'mrReportTel', { inputmode: 'tel' }),
  input.text('具体地址', 'mrAddress'),
  input.day('报修时间', 'mrReportTime', { placeholder: '请选择报修时间' }),
  input.user('派单人员', { mrDispatchUname: 'uName', mrDispatchUid: 'uId' }, { picker: 'any' }),
  input.area('问题描述', 'mrProblem', { placeholder: '请输入问题描述' }),
  input.day('派单时间', 'mrDispatchTime', { placeholder: '请选择派单时间' }),
  input.user('维修人员', { mrRepairUname: 'uName', mrRepairUid: 'uId' }, { picker: 'any' }),
]

/**
 * Kept out of `reportAndDispatch` because the first edition places the feedback field between the
 * two.
 */
const position = input.text('部位', 'mrPosition')
/**
 * The upload works with two record fields: the relation in `mrPicBefore` and the ids in
 * `mrPicBeforeIds`. The photos after the repair follow the same pattern, but just the first
 * edition's form offers them.
 */
const photosBefore = input.upload('维修前图片：', { relation: 'mrPicBefore', ids: 'mrPicBeforeIds' })

/**
 * The starting region is held twice: `mrAreaNumber` is '1001', and `mrAreaNumberList` is the path
 * that ends in that number. Change both together. The second edition takes over `save`, `company`,
 * `submit` and these starting values through its spreads, so edits to them apply there as well.
 */
export const MaintenanceRecord = family({
  directory: 'pageC/Maintenance/MaintenanceRecord',
  name: '维保记录',
  code: 'MaintenanceRecord',
  key: 'mrId',
  list: {
    load: getMaintenanceRecordList,
    search: 'pName',
    title: 'pName',
    lines: [['合同名称：', 'conName'], ...cardEnd],
    state: 'mrState',
    canCreate: true,
  },
  details: {
    load: getMaintenanceRecordById,
    pieces: [['项目名称', 'pName'], ['合同名称', 'conName'], ['单位名称', 'mrCName'], ...repair],
    task: { taskname: '维保记录', templatecode: 'MaintenanceRecord', projectid: 'pId' },
  },
  form: {
    save: createOrUpdateMaintenanceRecord,
    heading: '新建维保记录',
    emptyChoices: true,
    company: { cId: 'cId', cCreditCode: 'cCreditCode' },
    initial: { cName: '', mrAreaNumber: '1001', mrAreaNumberList: ['1000', '1001'] },
    fields: [
      ...projectAndContract,
      input.company('单位名称', { mrCName: 'cName', mrCId: 'cId' }),
      type,
      ...reportAndDispatch,
      input.area('维修人员工作反馈：', 'mrRepairFeedback', { placeholder: '请输入工作反馈' }),
      position,
      input.number('费用(元)', 'mrCost'),
      photosBefore,
      input.upload('维修后图片：', { relation: 'mrPicAfter', ids: 'mrPicAfterIds' }),
      input.upload(),
    ],
    submit: { projectid: 'ALL', fileKey: 'filseId', flowid: true },
  },
})

/** The edition for a repair at an address: the same record, without project, contract and company. */
export const MaintenanceRecord_QRTZ = family({
  ...MaintenanceRecord,
  directory: 'pageC/Maintenance/MaintenanceRecord_QRTZ',
  name: '维保记录(Korvel)',
  list: {
    ...MaintenanceRecord.list!,
    search: 'mrReportUname',
    placeholder: '请输入报修业主/人员姓名',
    title: 'mrType',
    titleFormat: typeName,
    lines: [
      ['报修业主/人员姓名：', 'mrReportUname'],
      ['联系电话：', 'mrReportTel'],
      ['报修时间：', 'mrReportTime', cut(10)],
      ...cardEnd,
    ],
  },
  details: {
    load: getMaintenanceRecordById,
    pieces: repair,
    task: { taskname: '维保记录', templatecode: 'MaintenanceRecord_QRTZ', projectid: 'ALL' },
  },
  form: {
    ...MaintenanceRecord.form!,
    heading: '新增维保记录(Korvel)',
    initial: {
      ...MaintenanceRecord.form!.initial,
      mrState: 0,
      pId: undefined,
      pName: undefined,
      conId: '',
      conName: '',
      mrCId: '',
      mrCName: '',
      mrRepairFeedback: '',
      mrCost: '',
      mrPicAfter: '',
      mrPicAfterIds: '',
    },
    // A function, so that the user name is read when it is called. A value placed in `initial`
    // would be read once, when the module loads, and could be empty or belong to an earlier user.
    start: () => ({ mrDispatchUname: store.get('username') }),
    fields: [
      // Hidden. The field is here so that the family has its project picker screens, although the form never opens
      // them.
      input.project({ show: () => false, picker: { bareBelow: true } }),
      type,
      // Shown but not sent: the record has no field for it.
      input.dictionary('材料设备品种：', '_variety', 'Tarvex_WBLX', { placeholder: '请选择材料设备品种' }),
      ...reportAndDispatch,
      position,
      photosBefore,
      input.upload(),
    ],
  },
})
