import { dateTime, family, input } from '@/records'
import { CreateOrUpdateProChangeName, getPreProjectChangeNameById, getPreProjectChangeNameByPage } from './api'

export const ProjectName = family({
  directory: 'pageH/previous/ProjectName',
  name: '项目更名',
  code: 'ProjectName',
  key: 'pcnId',
  list: {
    load: getPreProjectChangeNameByPage,
    search: 'pcnName',
    title: 'pcnOldName',
    lines: [
      ['新项目名称：', 'pcnNewName'],
      ['修改原因：', 'pcnModifyReason'],
      ['创建人：', 'pcnCreateUname'],
      ['创建时间：', 'pcnCreateTime', dateTime],
    ],
    state: 'pcnState',
    canCreate: true,
  },
  details: {
    load: getPreProjectChangeNameById,
    pieces: [
      ['原项目名称', 'pcnOldName'],
      ['新项目名称', 'pcnNewName'],
      { kind: 'files', label: '证明文件', relation: 'pcnAttachment' },
      ['修改原因', 'pcnModifyReason'],
    ],
    task: { taskname: '项目更名', templatecode: 'ProjectName', projectid: 'pId' },
  },
  form: {
    save: CreateOrUpdateProChangeName,
    heading: '新建项目更名',
    emptyChoices: true,
    initial: { pcnAttachmentIds: '', pcnFlowstate: 0 },
    fields: [
      input.project({ taken: { pId: 'pId', pcnOldName: 'pName' }, picker: { flat: true }, required: '项目不能为空！' }),
      input.text('项目新名称', 'pcnNewName', { required: '新项目名称不能为空！', mark: false }),
      input.area('修改原因', 'pcnModifyReason', { required: '修改原因不能为空！', placeholder: '请输入修改原因' }),
      input.attachments(),
    ],
    // The details show `pcnAttachment` as the proof, so the form's attachments are stored there too.
    beforeSave: (record) => ({ ...record, pcnAttachment: record.fileRelationId }),
    submit: { fileKey: 'filseId', flowid: true, handler: { smstype: '0' }, candidate: 'named' },
  },
})
