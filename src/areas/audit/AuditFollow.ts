import { workReport } from '@/areas/reports/shared'
import { cut } from '@/records'

/** The auditor's weekly report on a running project. */
export const AuditFollow = workReport({
  directory: 'pageE/Audit/AuditFollow',
  name: '跟踪审计',
  code: 'AuditFollow',
  type: '0502',
  list: {
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['标题：', 'wrTitle'],
      ['开始时间：', 'wrStartTime', cut(10)],
      ['结束时间：', 'wrEndTime', cut(10)],
      ['创建人：', 'wrCreateUname'],
    ],
    state: 'wrState',
  },
  details: {
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['填报人', 'wrCreateUname'],
      ['开始时间', 'wrStartTime', cut(10)],
      ['结束时间', 'wrEndTime', cut(10)],
      ['标题', 'wrTitle'],
      ['项目进度', 'wrProjectSchedule'],
      ['周报内容', 'wrContent'],
    ],
  },
})
