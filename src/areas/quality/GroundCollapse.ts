import { cut, dateTime, family, input } from '@/records'
import { createOrUpdateQsGroundCollapse, getQsGroundCollapseById, getQsGroundCollapseList } from './api'

export const GroundCollapse = family({
  directory: 'pageB/QS/GroundCollapse',
  name: '地面坍塌情况',
  code: 'GroundCollapse',
  key: 'gcId',
  list: {
    load: getQsGroundCollapseList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['有无地面坍塌：', 'gcHas'],
      ['处理时间：', 'gcHandleTime', cut(10)],
      ['创建时间：', 'gcCreateTime', dateTime],
      ['创建人：', 'gcCreateUname'],
    ],
    state: 'gcState',
    canCreate: true,
  },
  details: {
    load: getQsGroundCollapseById,
    pieces: [
      ['项目名称', 'pName'],
      ['有无地面坍塌', 'gcHas'],
      ['发现和处理地面坍塌情况', 'gcExplain'],
      ['处理时间', 'gcHandleTime', cut(10)],
      ['创建人', 'gcCreateUname'],
      ['创建时间', 'gcCreateTime', dateTime],
    ],
    attachments: true,
  },
  form: {
    save: createOrUpdateQsGroundCollapse,
    submit: { fileKey: 'filseId', flowid: true },
    fields: [
      input.project({ required: '项目不能为空' }),
      input.text('有无地面坍塌：', 'gcHas', { required: '有无地面坍塌情况不能为空', mark: false }),
      input.area('发现和处理地面坍塌情况：', 'gcExplain', { required: '发现和处理地面坍塌情况不能为空', mark: false }),
      input.day('处理时间', 'gcHandleTime', { placeholder: '请选择时间' }),
      input.attachments(),
    ],
  },
})
