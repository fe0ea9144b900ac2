import { dateTime, dictionary, family, flowState, input } from '@/records'
import { createOrUpdateOaWorkorder, getOaWorkorderById, getOaWorkorderList } from './api'
import { toChange } from './fields'

const fields = (inputmode?: 'tel') => [
  input.project({ required: '项目名称不能为空！', picker: { bareBelow: true } }),
  input.contract('合同名称', { conId: 'conId', conName: 'conName' }),
  input.readonly('填写人', 'woCreateUname'),
  input.text('联系方式', 'woPhoneNumber', {
    required: '联系方式不能为空！',
    placeholder: '请输入联系方式',
    inputmode,
  }),
  input.dictionary('工单类型', 'woType', 'Tarvex_GDLX', {
    initial: '02',
    required: '工单类型不能为空！',
    placeholder: '请选择工单类型',
  }),
  input.dictionary('优先级', 'woPriority', 'Tarvex_GDYXJ', {
    initial: '03',
    required: '优先级不能为空！',
    placeholder: '请选择优先级',
  }),
  input.text('标题', 'woTitle', { required: '标题不能为空！', placeholder: '请输入标题' }),
  input.area('具体描述', 'woContent', { required: '具体描述不能为空！', placeholder: '请输入具体描述' }),
  input.upload(),
]

export const WorkOrder = family({
  directory: 'pageH/OA/WorkOrder',
  name: '工单',
  code: 'WorkOrder',
  key: 'woId',
  list: {
    load: getOaWorkorderList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['标题：', 'woTitle'],
      ['编号：', 'woCode'],
      ['工单类型：', 'woType', dictionary('Tarvex_GDLX')],
      ['创建时间：', 'woCreateTime', dateTime],
      ['创建人：', 'woCreateUname'],
      ['流程状态：', 'woState', flowState],
    ],
    opens: 'button',
    canCreate: true,
    canChange: ({ woState }) => woState == 0,
  },
  details: {
    load: getOaWorkorderById,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['编号', 'woCode'],
      ['创建时间', 'woCreateTime', dateTime],
      ['填写人', 'woCreateUname'],
      ['联系方式', 'woPhoneNumber'],
      ['工单类型', 'woType', dictionary('Tarvex_GDLX')],
      ['优先级', 'woPriority', dictionary('Tarvex_GDYXJ')],
      ['标题', 'woTitle'],
      ['具体描述', 'woContent'],
    ],
    task: { projectid: 'pId', taskname: '工单', templatecode: 'WorkOrder' },
  },
  form: {
    save: createOrUpdateOaWorkorder,
    fields: fields(),
    initial: { pId: '', pName: '', conId: '', conName: '' },
    edit: { load: getOaWorkorderById, fields: toChange(fields('tel')) },
    submit: { projectid: 'ALL', flowid: true },
  },
})
