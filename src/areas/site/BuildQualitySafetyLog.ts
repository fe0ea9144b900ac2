/*
 * Defines the quality and safety log of a building site as a work report that belongs to a
 * project. `workReport` supplies the loading, the saving and the `wrType` filter. The project
 * replaces its default of 'ALL': the explicit `undefined` in the task overrides it there, and the
 * form submits `pId`.
 */
import { workReport } from '@/areas/reports/shared'
import { cut, flowState, input } from '@/records'

export const BuildQualitySafetyLog = workReport({
  directory: 'pageH/Sitemanagement/UnitsManage/BuildQualitySafetyLog',
  name: '质量安全日志',
  code: 'ConQualitySafetyLog',
  type: '04010101',
  list: {
    search: 'pName',
    // Requests other than 'next' start with an empty project and contract name. `body` is spread
    // last, so its own values win.
    request: (body, moment) => (moment === 'next' ? body : { pName: '', conName: '', ...body }),
    title: 'pName',
    lines: [
      ['日期：', 'wrDate', cut(10)],
      ['创建人：', 'wrCreateUname'],
      ['状态：', 'wrState', flowState],
    ],
    opens: 'button',
    canCreate: true,
    // The loose comparison treats 3 and '3' alike.
    canChange: ({ wrState }) => wrState != 3,
  },
  details: {
    file: 'BuildQualitySafetyLogDetail',
    pieces: [
      ['项目名称', 'pName'],
      ['填报人', 'wrCreateUname'],
      ['日期', 'wrDate', cut(10)],
      ['备注', 'wrContent'],
      { kind: 'files', label: '附件上传', relation: 'fileRelationId' },
    ],
    task: { projectid: undefined },
  },
  form: {
    fields: [
      input.project({ required: '项目不能为空！' }),
      input.readonly('填报人', 'wrCreateUname'),
      input.day('日期', 'wrDate', { required: '日期不能为空!', placeholder: '请选择日期' }),
      input.area('备注', 'wrContent', { placeholder: '请输入备注' }),
      input.attachments(),
    ],
    initial: { pId: '', pName: '', conId: '', conName: '', wrTitle: '' },
    company: {},
    drafts: 'by-template',
    edit: { drafts: 'always' },
    submit: { projectid: 'pId' },
  },
})
