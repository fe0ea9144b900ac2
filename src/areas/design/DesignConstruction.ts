/*
 * Describes the 施工图设计 records as a list, a details view with its approval task, and a form. The
 * list and details show contract fields such as `conCode` and `conPartyBName` that the form
 * doesn't ask for, so these have to arrive with the loaded record. The form in turn collects its
 * own `dc…` fields and hands them to the area's save call.
 */
import { cut, dateTime, day, family, input, noOrYes, tags } from '@/records'
import { getDesignConstructionBydcId } from '@/server/api/design'
import { createOrUpdateDesignConstruction, getDesignConstructionList } from './api'

/**
 * `dcSpecialty` is picked from the dictionary `Tarvex_TZZY` and shown through `tags` with the same
 * code; change both together, or the details would look up a stored value in another dictionary.
 * The two choices store numbers and start differently: `dcGovernment` starts at 0, while
 * `dcUserConfirm` starts at 1, so 确认 is preselected.
 */
export const DesignConstruction = family({
  directory: 'pageF/Design/DesignConstruction',
  name: '施工图设计',
  code: 'DesignConstruction',
  key: 'dcId',
  list: {
    load: getDesignConstructionList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同编号：', 'conCode'],
      ['标段名称：', 'secName'],
      ['设计单位：', 'conPartyBName'],
      ['项目负责人：', 'conPartyBAgent'],
      ['设计内容：', 'dcContent'],
      ['开始时间：', 'dcPlanStart', day],
      ['结束时间：', 'dcPlanEnd', day],
      ['创建时间：', 'dcCreateTime', dateTime],
      ['创建人：', 'dcCreateUname'],
    ],
    state: 'dcState',
    canCreate: true,
  },
  details: {
    load: getDesignConstructionBydcId,
    pieces: [
      ['项目名称', 'pName'],
      ['合同编号', 'conCode'],
      ['标段名称', 'secName'],
      ['专业类别', 'dcSpecialty', tags('Tarvex_TZZY')],
      ['设计单位', 'conPartyBName'],
      ['项目负责人', 'conPartyBAgent'],
      ['设计内容', 'dcContent'],
      ['计划开始时间', 'dcPlanStart', cut(10)],
      ['计划完成时间', 'dcPlanEnd', cut(10)],
      ['创建人', 'dcCreateUname'],
      ['创建时间', 'dcCreateTime', dateTime],
    ],
    task: { taskname: '施工图设计', templatecode: 'DesignConstruction', projectid: 'pId', solutionid: null },
  },
  form: {
    save: createOrUpdateDesignConstruction,
    fields: [
      input.project({ required: '项目不能为空！' }),
      input.text('施工图名称:', 'dcName', { required: '施工图名称不能为空！', mark: false }),
      input.number('预算金额(元):', 'dcBudget', { placeholder: '请输入金额' }),
      input.dictionary('日照分析', 'dcSunshine', 'Tarvex_RZFX'),
      input.dictionary('图纸专业', 'dcSpecialty', 'Tarvex_TZZY'),
      input.dictionary('基坑支护论证：', 'dcFps', 'Tarvex_JKZFLZ'),
      input.choice('是否符合政府指标：', 'dcGovernment', noOrYes, { initial: 0 }),
      input.choice(
        '使用单位是否确认：',
        'dcUserConfirm',
        [
          { value: 1, title: '确认' },
          { value: 0, title: '未确认' },
        ],
        { initial: 1 },
      ),
      input.day('计划开始时间：', 'dcPlanStart', { placeholder: '请选择时间' }),
      input.day('计划完成时间：', 'dcPlanEnd', { placeholder: '请选择时间' }),
      input.attachments(),
    ],
  },
})
