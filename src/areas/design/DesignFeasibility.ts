/*
 * Describes the 可行性研究报审 records as a list, a details view with its approval task, and a form. The
 * form asks only for the project, a report name, a remark and attachments. The unit, scope,
 * investment and dates in the other two views therefore have to come from the loaded record.
 */
import { dateTime, day, family, input, wan } from '@/records'
import { getDesignFeasibilityById } from '@/server/api/design'
import { createOrUpdateDesignFeasibility, getDesignFeasibilityList } from './api'

/**
 * The label of `dfInvestment` names 万元 and the value goes through `wan('0')` in both tables, so
 * the label's unit and the formatter must change together.
 */
export const DesignFeasibility = family({
  directory: 'pageF/Design/DesignFeasibility',
  name: '可行性研究报审',
  code: 'DesignFeasibility',
  key: 'dfId',
  list: {
    load: getDesignFeasibilityList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['标段名称：', 'secName'],
      ['编制单位：', 'dfUnit'],
      ['项目负责人：', 'dfPm'],
      ['可研范围：', 'dfScope'],
      ['估算报审额(万元)：', 'dfInvestment', wan('0')],
      ['开始时间：', 'dfStart', day],
      ['结束时间：', 'dfEnd', day],
      ['创建时间：', 'dfCreateTime', dateTime],
      ['创建人：', 'dfCreateUname'],
    ],
    state: 'dfState',
    canCreate: true,
  },
  details: {
    load: getDesignFeasibilityById,
    pieces: [
      ['项目名称', 'pName'],
      ['标段名称', 'secName'],
      ['编制单位', 'dfUnit'],
      ['项目负责人', 'dfPm'],
      ['可研范围', 'dfScope'],
      ['估算报审额(万元)', 'dfInvestment', wan('0')],
      ['开始时间', 'dfStart', day],
      ['结束时间', 'dfEnd', day],
      ['创建人', 'dfCreateUname'],
      ['创建时间', 'dfCreateTime', dateTime],
    ],
    task: { taskname: '可行性研究报审', templatecode: 'DesignFeasibility', projectid: 'pId' },
  },
  form: {
    save: createOrUpdateDesignFeasibility,
    fields: [
      input.project({ required: '项目不能为空！' }),
      input.text('可研报告名称:', 'dfName', { required: '可研报告名称不能为空！', mark: false }),
      input.area('备注', 'dfRemark', { placeholder: '请输入备注' }),
      input.attachments(),
    ],
  },
})
