/*
 * Defines the on-site measurement record of a visa and the picker that hands approved ones to
 * VisaFeeApply. Its own form may refer to a contact list through uniGclxd, whose clId is stored as
 * vrClId. Fields added to the rows of getConVisaRecordList can be passed on by the picker, while
 * removing one affects the fee form too.
 */
import { amount, cut, dateTime, input } from '@/records'
import type { Choice } from '@/workflow/pickers/choices'
import { createOrUpdateConVisaRecord, getConVisaRecordByVrId, getConVisaRecordList } from './api'
import { changeRecord } from './changeRecord'
import { uniGclxd } from './ContactList'
import { contractWithAmount, projectFrom } from './fields'

/**
 * The site photos are kept apart from the general attachments by the relation vrPic, which the
 * form input and the files piece in the details must both use. The contact list picker depends on
 * pId, so a project comes first; the choice then writes pId and pName back from the row. cut(10)
 * leaves the ten characters of a year-month-day text and drops the time.
 */
export const VisaRecord = changeRecord({
  directory: 'pageM/EngineeringChange/VisaRecord',
  name: '签证计量备案',
  code: 'VisaRecord',
  key: 'vrId',
  list: {
    load: getConVisaRecordList,
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['工程联系单：', 'clTitle'],
      ['签证计量编号：', 'vrCode'],
      ['现场计量时间：', 'vrTime', cut(10)],
      ['现场计量参加人员：', 'vrParticipant'],
      ['创建时间：', 'vrCreateTime', dateTime],
      ['创建人：', 'vrCreateUname'],
    ],
  },
  details: {
    load: getConVisaRecordByVrId,
    ownTitle: true,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['合同编号', 'conCode'],
      ['合同金额(元)', 'conMoneyTotal', amount],
      ['签证计量编号', 'vrCode'],
      ['现场计量时间', 'vrTime', cut(10)],
      ['现场计量地点', 'vrPlace'],
      ['计量内容', 'vrContent'],
      ['现场计量参加人员', 'vrParticipant'],
      { kind: 'files', label: '现场照片', relation: 'vrPic' },
      ['工程联系单', 'clTitle'],
      ['创建人', 'vrCreateUname'],
      ['创建时间', 'vrCreateTime', cut(10)],
    ],
  },
  form: {
    save: createOrUpdateConVisaRecord,
    heading: '新建签证计量备案',
    fields: [
      projectFrom({ sorted: 'lists' }),
      ...contractWithAmount,
      input.text('签证计量编号:', 'vrCode', { required: '签证计量编号不能为空！', mark: false }),
      input.day('日期', 'vrTime', { required: '现场计量时间不能为空！' }),
      input.text('现场计量地点：', 'vrPlace', { required: '现场计量地点不能为空！', mark: false }),
      input.area('计量内容', 'vrContent', { required: '计量内容不能为空！' }),
      input.text('现场计量参加人员：', 'vrParticipant', { required: '现场计量参加人员不能为空！', mark: false }),
      input.record(
        '工程联系单：',
        { _contactList: 'pNameHistory', pId: 'pId', pName: 'pNameHistory', vrClId: 'clId', clTitle: 'clTitle' },
        uniGclxd,
        { project: 'pId', placeholder: '请选择工程联系单', button: '选择联系单' },
      ),
      input.area('备注', 'vrRemark', { placeholder: '请输入备注' }),
      input.attachments('现场照片：', { relation: 'vrPic', ids: 'vrPicIds' }),
      input.attachments(),
    ],
    initial: { vrState: '0', conCode: '', conMoneyTotal: '', vrClId: '', clTitle: '' },
  },
})

/** The picker of visa records. It offers the approved ones of all projects, as the form has no project yet. */
export const uniQzjlba: Choice = {
  load: getConVisaRecordList,
  // vrState 7 limits the offer to approved records, and conVisaFeeFilter is sent with it unchanged
  // for any search. One keyword fills both cName and pName; its default turns a missing keyword
  // into an empty text.
  request: ({ keyword = '' }) => ({
    cName: keyword,
    pName: keyword,
    vrState: 7,
    conVisaFeeFilter: 2,
    pId: '',
    conName: '',
    cId: '',
    constructionControl: '',
    constructionUnit: '',
    departments: '',
  }),
  search: '搜索项目名称',
  title: 'pName',
  lines: [
    ['合同名称：', 'conName'],
    ['工程联系单：', 'clTitle'],
    ['签证计量编号：', 'vrCode'],
    ['现场计量时间：', 'vrTime', dateTime],
  ],
}
