/*
 * Defines the records of how experts were selected: their list, details and form, and the page
 * that shows one selected expert. The type of meeting in srType decides which fields the form and
 * the details show. In the form, experts come from a picker into the rows of
 * secSelectionRecordDtlModels, and repeatExpert copies one of them into the record itself. Tapping
 * an expert in the form or the details hands that row to the second family, which shows it without
 * a loader of its own.
 */
import { cut, day, deletion, family, flowState, input, text, type Cell, type Row, type RowAction } from '@/records'
import type { Choice } from '@/workflow/pickers/choices'
import {
  createOrUpdateSecSelectionRecord,
  deleteSecSelectionRecordById,
  getSecExpertList,
  getSecSelectionRecordById,
  getSecSelectionRecordList,
} from './api'
import { expertCategory, wholePhoneNumber } from './values'

/**
 * The two conditions are exact opposites, so one of them holds for any record. A record without
 * srType counts as in person, because only the value 线上 makes it online.
 */
const online = { show: (record: Row) => record.srType === '线上' }
const inPerson = { show: (record: Row) => record.srType !== '线上' }

/**
 * The picker's source. Its lines match expertLines except for the number of consultations, which
 * is shown only once an expert is in the record.
 */
const experts: Choice = {
  load: getSecExpertList,
  // Only the first page is asked for, so the size is the limit of what can be offered: 1000 while
  // no keyword is given, 100 with one. An empty string is not undefined, so it counts as a keyword
  // and gets 100.
  request: ({ keyword }) => ({ page: 1, size: keyword === undefined ? 1000 : 100, exName: keyword }),
  search: '搜索姓名',
  // Without the fallback, an expert who has no name would be titled "姓名：undefined".
  title: (expert) => `姓名：${expert.exName ?? ''}`,
  lines: [
    ['性别：', 'exSex'],
    ['专家类型：', 'exCategory', expertCategory],
    ['专家类别：', 'exType'],
    ['联系方式：', 'exCellphoneNumber1'],
    ['从事专业：', 'exProfessionalCategory'],
  ],
}

/**
 * Shared by the cards of the details and the rows of the form, so a change here shows in both.
 */
const expertLines: Cell[] = [
  ['性别：', 'exSex'],
  ['专家类型：', 'exCategory', expertCategory],
  ['专家类别：', 'exType'],
  ['联系方式：', 'exCellphoneNumber1'],
  ['从事专业：', 'exProfessionalCategory'],
  ['参与会议/咨询次数：', 'srdCount'],
]

/** Keeps a stored time of day. The change form cuts a time down to its day unless the field has a `stored` option. */
const keepingItsHour = { stored: (day: string) => day }

/**
 * The key `list` has to equal `handed` in SelectedExpert, and './details' has to name its file. If
 * either differs, the page does not get the expert.
 */
const showExpert: RowAction = { label: '详情', run: (expert, { open }) => open('./details', { list: expert }) }

/** The fields that the record copies from the expert chosen last, with their values before any is chosen. */
const header = {
  exId: '',
  exName: '',
  exCategory: '',
  exCellphoneNumber1: '',
  exWorkAddress: '',
  exWorkUnit: null,
  exProfessionalCategory: '',
}

/**
 * Changes the record in place. The fields come from the keys of `header`, so one added there is
 * both given a first value and copied here. With null the earlier values stay; a field that the
 * expert lacks is overwritten with undefined. After experts with exId 3 and then 8, the record
 * holds 8.
 */
function repeatExpert(record: Row, expert: Row | null) {
  if (expert) for (const field of Object.keys(header)) record[field] = expert[field]
}

/**
 * The details and the edit form read through the same loader, so both depend on the same shape of
 * record. In the expert rows, exId is the one field named as stored and also the one that must be
 * distinct, while the names and numbers on the cards are for display.
 */
export const SecSelectionRecord = family({
  directory: 'pageN/SecExpertManage/SecSelectionRecord',
  name: '专家选取记录',
  code: 'SecSelectionRecord',
  key: 'srId',
  list: {
    load: getSecSelectionRecordList,
    search: 'srContact',
    placeholder: '搜索联系人',
    ownTitle: true,
    label: '会议类型:',
    title: 'srType',
    lines: [
      ['选取时间：', 'srAccessTime', day],
      ['联系人：', 'srContact'],
      ['电话：', 'srPhone'],
      ['流程状态：', 'state', flowState],
    ],
    opens: 'button',
    canCreate: true,
    // Gives the same answer for each row, so the flow state shown in the list has no influence on
    // whether a record can be changed.
    canChange: () => true,
    actions: [deletion(deleteSecSelectionRecordById, 'srId', '专家选取记录')],
  },
  details: {
    file: 'SecSelectionRecordDetail',
    load: getSecSelectionRecordById,
    pieces: [
      ['选取时间', 'srAccessTime', cut(10)],
      ['联系人', 'srContact', text, online],
      ['电话', 'srPhone', text, online],
      ['注意事项', 'srNotes', text, online],
      ['资料清单', 'srDataLists', text, online],
      ['咨询事项', 'srItems', text, online],
      ['会议开始时间', 'srStart', cut(10), inPerson],
      ['会议事项简介', 'srAbout', text, inPerson],
      ['选取人所属主管机构', 'srCompetent', text, inPerson],
      { kind: 'files', label: '附件', relation: 'fileRelationId' },
      {
        kind: 'cards',
        heading: '节点名称',
        rows: 'secSelectionRecordDtlModels',
        label: '姓名：',
        title: 'exName',
        lines: expertLines,
        actions: [showExpert],
      },
    ],
    task: { taskname: '专家选取记录', templatecode: 'SecSelectionRecord', projectid: '', solutionid: null },
  },
  form: {
    save: createOrUpdateSecSelectionRecord,
    fields: [
      input.choice('会议类型', 'srType', ['线下', '线上'], { initial: '线上', required: '会议类型不能为空！' }),
      input.day('选取时间', 'srAccessTime', keepingItsHour),
      input.text('联系人', 'srContact', { ...online, required: '联系人不能为空！', placeholder: '请输入联系人' }),
      input.text('电话', 'srPhone', {
        ...online,
        required: '电话不能为空！',
        rules: [wholePhoneNumber],
        placeholder: '请输入电话号码',
        inputmode: 'tel',
      }),
      input.area('咨询事项', 'srItems', { ...online, required: '咨询事项不能为空！', placeholder: '请输入咨询事项' }),
      input.area('资料清单', 'srDataLists', {
        ...online,
        required: '资料清单不能为空！',
        placeholder: '请输入资料清单',
      }),
      input.area('注意事项', 'srNotes', { ...online, required: '注意事项不能为空！', placeholder: '请输入注意事项' }),
      input.day('会议开始时间：', 'srStart', {
        ...inPerson,
        ...keepingItsHour,
        required: '会议开始时间不能为空！',
        mark: false,
      }),
      input.text('选取人所属主管机构：', 'srCompetent', inPerson),
      input.area('会议事项简介：', 'srAbout', { ...inPerson, placeholder: '请输入会议事项简介' }),
      input.upload(),
      input.rows('专家选取列表：', 'secSelectionRecordDtlModels', {
        choice: experts,
        stored: ['exId'],
        distinct: ['exId', '不能重复选择'],
        cardTitle: (expert) => `姓名:${expert.exName ?? ''}`,
        lines: expertLines,
        actions: [showExpert],
        after: repeatExpert,
      }),
    ],
    initial: { ...header, state: 7 },
    company: {},
    template: { request: ({ entityID }) => ({ entityid: entityID }) },
    submit: { handler: { smstype: '0' }, candidate: 'named' },
    edit: { load: getSecSelectionRecordById },
  },
})

/**
 * Takes its directory from the record's family, so that the relative './details' of showExpert
 * leads here. It has no list, form or loader: what it shows is the row that was handed over, and a
 * field missing from that row cannot be filled in later.
 */
export const SelectedExpert = family({
  directory: SecSelectionRecord.directory,
  name: '专家库内容',
  key: 'exId',
  details: {
    file: 'details',
    handed: 'list',
    pieces: [
      ['姓名', 'exName'],
      ['性别', 'exSex'],
      ['出生日期', 'exBirthday', day],
      ['民族', 'exFamily'],
      ['政治面貌', 'exPolitics'],
      ['专家类别', 'exCategory', expertCategory],
      ['学历学位', 'exEducation'],
      ['联系方式', 'exCellphoneNumber1'],
      ['身份证号', 'exIdNumber'],
      ['单位地址', 'exWorkAddress'],
      ['现任职务', 'exPost'],
      ['从事专业', 'exProfessionalCategory'],
      ['从事专业起始年月', 'exStartDate', day],
      ['专业技术职称', 'exTitle'],
      ['获得技术职称时间', 'exTilteDate', day],
      ['取得执业资格时间', 'exPracticeDate', day],
      ['执业证书编号', 'exPracticeCode'],
      ['执业资格', 'exPracticeQualification'],
      ['职称证书编号', 'exTitleNumber'],
      ['主要工作经历', 'exMainWork'],
      ['专业学术成果', 'exPersonalResult'],
    ],
  },
})
