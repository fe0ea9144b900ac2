import { day, family } from '@/records'
import { getProjectCpSubtaskById } from '../api'

/** The screens that a node's tabs open: a sub-task's details, and the files of a work record or an experience. */
export const ProcedureHandle = family({
  directory: 'pageD/ConstructionProcedureManage/ProcedureHandle',
  name: '子任务',
  key: 'pcsId',
  details: {
    file: 'subDetail',
    ownTitle: true,
    load: getProjectCpSubtaskById,
    pieces: [
      ['任务名称', 'pcsTaskName'],
      ['办理人', 'pcsHandlerName'],
      ['计划开始时间', 'pcsPlanStartTime', day],
      ['计划结束时间', 'pcsPlanEndTime', day],
      ['任务内容', 'pcsTaskContent'],
      ['实际开始时间', 'pcsActualStartTime', day],
      ['实际完成时间', 'pcsActualOkTime', day],
      ['完成情况', 'pcsOkStatus'],
      { kind: 'files', label: '完成证明', relation: 'pcsProve' },
    ],
  },
  files: { workrecordfujian: { record: 'cpwrId' }, experiencefujian: { record: 'cpeId' } },
})

export const ProcedureHandleFlow = family({
  ...ProcedureHandle,
  directory: 'pageD/ConstructionProcedureManage/ProcedureHandleFlow',
})
