/*
 * Describes the 初步设计 records twice. `DesignInitial` has a list, a details view with its approval
 * task, and a form. `DesignInitial01` is spread from it and keeps its key, loaders, search field
 * and state, but replaces the lines with those of the design contract and removes creation. A
 * change to the first family's loaders therefore reaches both, while a change to its lines
 * doesn't.
 */
import { amount, dateTime, family, input, noOrYes, withColons, yesNo01 } from '@/records'
import { getDesignInitialBydiId } from '@/server/api/design'
import { createOrUpdateDesignInitial, getDesignInitialList } from './api'
import { initialByContract } from './shared'

/**
 * `DesignInitial01` reads `list`, `details` and `details.task` from this object with `!`, so all
 * three must stay defined. Without `details`, reading its `task` would throw while the module
 * loads; without `list`, the spread would add nothing and the loader would be silently missing.
 * The second family must set `form: undefined` explicitly, since the spread would otherwise carry
 * this form over. `diEfs` starts at 0 because its question asks whether a limit is exceeded; the
 * other choices start at 1.
 */
export const DesignInitial = family({
  directory: 'pageF/Design/DesignInitial',
  name: '初步设计',
  code: 'DesignInitial',
  key: 'diId',
  list: {
    load: getDesignInitialList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['初步设计标题：', 'diTitle'],
      ['设计单位：', 'diDesignUnitName'],
      ['创建时间：', 'diCreateTime', dateTime],
      ['创建人：', 'diCreateUname'],
    ],
    state: 'diState',
    canCreate: true,
  },
  details: {
    load: getDesignInitialBydiId,
    pieces: [
      ['项目名称', 'pName'],
      ['初步设计标题', 'diTitle'],
      ['估算金额（元）', 'diEstimate', amount],
      ['初步设计概算金额(元)', 'diBudget', amount],
      ['是否超可研批复标准', 'diEfs', yesNo01],
      ['是否符合设计任务书', 'diDesignBrief', yesNo01],
      ['设计单位', 'diDesignUnitName'],
      ['创建人', 'diCreateUname'],
      ['创建时间', 'diCreateTime', dateTime],
    ],
    task: { taskname: '初步设计', templatecode: 'DesignInitial', projectid: 'pId', solutionid: null },
  },
  form: {
    save: createOrUpdateDesignInitial,
    fields: [
      input.project({ required: '项目不能为空！' }),
      input.text('初步设计标题：', 'diTitle', {
        required: '初步设计标题不能为空！',
        mark: false,
        placeholder: '请输入初步设计标题',
      }),
      input.number('估算金额(元)：', 'diEstimate', {
        required: '估算金额不能为空！',
        mark: false,
        placeholder: '请输入金额',
      }),
      input.number('初步设计概算金额(元)：', 'diBudget', {
        required: '初步设计概算金额不能为空！',
        mark: false,
        placeholder: '请输入金额',
      }),
      input.choice('是否超可研批复标准：', 'diEfs', noOrYes, { initial: 0 }),
      input.choice('是否符合设计任务书：', 'diDesignBrief', noOrYes, { initial: 1 }),
      input.choice('是否符合政府指标：', 'diGovernment', noOrYes, { initial: 1 }),
      input.choice(
        '使用单位是否确认：',
        'diUserConfirm',
        [
          { value: 1, title: '确认' },
          { value: 0, title: '未确认' },
        ],
        { initial: 1 },
      ),
      input.company('设计单位', { diDesignUnitName: 'cName', diDesignUnit: 'cId' }, { screen: 'user' }),
      input.attachments(),
    ],
  },
})

/** The same records as `DesignInitial`, shown with the fields of their design contract. It has no "新建". */
export const DesignInitial01 = family({
  ...DesignInitial,
  directory: 'pageF/Design/DesignInitial01',
  list: {
    ...DesignInitial.list!,
    lines: [...withColons(initialByContract), ['创建时间：', 'diCreateTime', dateTime], ['创建人：', 'diCreateUname']],
    canCreate: false,
  },
  details: {
    ...DesignInitial.details!,
    file: 'DesignInitialDetails',
    pieces: [
      ['项目名称', 'pName'],
      ...initialByContract,
      ['创建人', 'diCreateUname'],
      ['创建时间', 'diCreateTime', dateTime],
    ],
    task: { ...DesignInitial.details!.task!, templatecode: 'DesignInitial01' },
  },
  form: undefined,
})
