import { cut, dateTime, family, input, map } from '@/records'
import { createOrUpdateQsPlan, getQsPlanById, getQsPlanList } from './api'
import { inspectionType, withOpinion } from './finding'

const kinds = { 0: '质量', 1: '安全' }

export const QsPlan = family({
  directory: 'pageB/QS/QsPlan',
  name: '检查计划',
  code: 'QsPlan',
  key: 'qspId',
  list: {
    load: getQsPlanList,
    search: 'qspName',
    placeholder: '请输入计划名称',
    title: 'qspName',
    lines: [
      ['计划编号：', 'qspCode'],
      ['计划类别：', 'qspType', map(kinds)],
      ['巡检类别：', 'qspCategory', inspectionType],
      ['开始时间：', 'qspStartTime', cut(10)],
      ['结束时间：', 'qspEndTime', cut(10)],
      ['巡检内容：', 'qspContent'],
      ['创建时间：', 'qspCreateTime', dateTime],
      ['创建人：', 'qspCreateUname'],
    ],
    state: 'qspState',
    canCreate: true,
  },
  details: {
    load: getQsPlanById,
    pieces: [
      ['计划编号', 'qspCode'],
      ['计划名称', 'qspName'],
      ['计划类别', 'qspType', map(kinds)],
      ['巡检类型', 'qspCategory', inspectionType],
      ['巡检开始时间', 'qspStartTime', cut(10)],
      ['巡检结束时间', 'qspEndTime', cut(10)],
      ['巡检内容说明', 'qspContent'],
    ],
    task: { taskname: '检查计划', templatecode: 'QsPlan', projectid: 'ALL' },
  },
  form: {
    save: createOrUpdateQsPlan,
    submit: { ...withOpinion, projectid: 'ALL' },
    initial: { pName: '', conName: '', qspState: 0 },
    fields: [
      input.text('计划编号', 'qspCode', { required: '计划编号不能为空！', placeholder: '请输入计划编号' }),
      input.text('计划名称', 'qspName', { required: '计划名称不能为空！', placeholder: '请输入计划名称' }),
      input.choice(
        '计划类别',
        'qspType',
        Object.entries(kinds).map(([value, title]) => ({ value, title })),
      ),
      input.dictionary('巡检类型', 'qspCategory', 'Tarvex_ZLAQJCLX', { placeholder: '巡检类型' }),
      input.day('巡检开始时间：', 'qspStartTime', { placeholder: '请选择开始日期' }),
      input.day('巡检结束时间：', 'qspEndTime', { placeholder: '请选择结束日期' }),
      input.area('巡检内容说明：', 'qspContent', { placeholder: '请输入巡检内容说明' }),
      input.attachments(),
    ],
  },
})
