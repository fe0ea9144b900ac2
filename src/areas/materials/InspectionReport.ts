import { cut, family, text, yesNo01, type Target } from '@/records'
import { dayToSave } from '@/ui/date'
import { getMeInspectionReportByIrId, getMeInspectionReportList } from './api'

const toSampling: Target = ({ wiId }) =>
  wiId
    ? { path: 'pageG/MaterialEquipment/WitnessInspection/WitnessInspectionDetail', query: { entityID: wiId } }
    : '暂无记录'

export const InspectionReport = family({
  directory: 'pageG/MaterialEquipment/InspectionReport',
  name: '检测报告',
  code: 'InspectionReport',
  key: 'irId',
  list: {
    load: getMeInspectionReportList,
    search: 'pName',
    placeholder: '搜索项目和合同名称',
    request: (body) => ({ ...body, conName: body.pName }),
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['检测报告名称：', 'irName'],
      ['是否合格：', 'irResult', yesNo01],
      ['检测日期：', 'irDate', cut(10)],
      ['创建人：', 'irCreateUname'],
      ['创建日期：', 'irCreateTime', cut(10)],
    ],
    state: 'irState',
  },
  details: {
    file: 'InspectionReportDetail',
    load: getMeInspectionReportByIrId,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['进场编号', 'eaCode'],
      ['见证送检', () => '查看见证送检详情', text, { link: toSampling }],
      ['检测报告名称', 'irName'],
      ['检测结果是否合格', 'irResult', yesNo01],
      ['检测报告日期', 'irDate', cut(10)],
      ['备注', 'irRemark'],
    ],
    task: {
      taskname: '检测报告',
      templatecode: 'InspectionReport',
      projectid: 'ALL',
      condition: (report) => ({ ...report, irDate: report.irDate && dayToSave(report.irDate) }),
    },
  },
})
