/*
 * Describes the 方案设计 records: a list that allows creation, a details view with its approval task,
 * and the form that saves them. The three parts meet only through field names such as `dcName` and
 * `dcPlanStart`, so a renamed field has to change in each of them. The details loader comes from
 * the shared server module, while the list and save calls are the area's own.
 */
import { dateTime, day, family, input, yesNo } from '@/records'
import { getDesignConceptById } from '@/server/api/design'
import { createOrUpdateDesignConcept, getDesignConceptList } from './api'

/**
 * The yes/no questions are toggles that start at `true`, and the details show them through
 * `yesNo`. `DesignInitial` instead uses choices starting at 0 or 1 and shows them through
 * `yesNo01`, so the input kind and the formatter belong together. The company picker fills two
 * fields from one choice: `dcUnitName` takes the company's `cName` and `dcUnitId` its `cId`.
 */
export const DesignConcept = family({
  directory: 'pageF/Design/DesignConcept',
  name: '方案设计',
  code: 'DesignConcept',
  key: 'dcId',
  list: {
    load: getDesignConceptList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['方案设计名称：', 'dcName'],
      ['创建时间：', 'dcCreateTime', dateTime],
      ['创建人：', 'dcCreateUname'],
    ],
    state: 'dcState',
    canCreate: true,
  },
  details: {
    load: getDesignConceptById,
    pieces: [
      ['项目名称', 'pName'],
      ['方案设计名称', 'dcName'],
      ['计划开始时间', 'dcPlanStart', day],
      ['计划完成时间', 'dcPlanEnd', day],
      ['图纸版本编号', 'dcDrawingVersion'],
      ['图纸专业', 'dcDrawingSpecialty'],
      ['是否按可研报告', 'dcFsr', yesNo],
      ['是否符合设计任务书', 'dcAssignment', yesNo],
      ['是否符合政府指标', 'dcGovernment', yesNo],
      ['方案是否已审查', 'dcExamine', yesNo],
      ['创建人', 'dcCreateUname'],
      ['创建时间', 'dcCreateTime', dateTime],
    ],
    task: { taskname: '方案设计', templatecode: 'DesignConcept', projectid: 'pId' },
  },
  form: {
    save: createOrUpdateDesignConcept,
    fields: [
      input.project({ required: '项目不能为空！' }),
      input.text('方案设计名称:', 'dcName', { required: '方案设计名称不能为空！', mark: false }),
      input.company('设计单位', { dcUnitName: 'cName', dcUnitId: 'cId' }, { screen: 'user', placeholder: '选择单位' }),
      input.day('计划开始时间：', 'dcPlanStart'),
      input.day('计划完成时间：', 'dcPlanEnd'),
      input.text('图纸版本编号:', 'dcDrawingVersion'),
      input.text('图纸专业', 'dcDrawingSpecialty'),
      input.toggle('是否按可研报告：', 'dcFsr', { initial: true }),
      input.toggle('是否符合设计任务书：', 'dcAssignment', { initial: true }),
      input.toggle('是否符合政府指标：', 'dcGovernment', { initial: true }),
      input.toggle('使用单位是否确认：', 'dcUser', { initial: true }),
      input.toggle('方案是否已审查：', 'dcExamine', { initial: true }),
      input.attachments(),
    ],
  },
})
