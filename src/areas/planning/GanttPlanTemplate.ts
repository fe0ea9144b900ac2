/*
 * Describes the list, details and form for plan templates. The details take the record handed over
 * in `str` instead of loading it, so they show what the list already had. The form saves with
 * plain cancel and confirm buttons and no approval flow, and it stamps the template with the
 * current user and time.
 */
import dayjs from 'dayjs'
import { store } from '@/phone/store'
import { uuid } from '@/phone/uuid'
import { dateTime, family, input, map, projectType } from '@/records'
import { createOrUpdateGanttPlanTemplate, getGanttPlanTemplateList } from './api'
import { planType } from './values'

export const GanttPlanTemplate = family({
  directory: 'pageE/Plan/GanttPlanTemplate',
  name: '计划模板管理',
  key: 'ptId',
  list: {
    load: getGanttPlanTemplateList,
    search: 'ptName',
    placeholder: '搜索模板名称',
    title: 'ptName',
    lines: [
      ['项目类型：', 'ptPType', projectType],
      ['计划类型：', 'ptPlanType', planType],
      ['创建人：', 'ptCreateUname'],
      ['创建时间：', 'ptCreateTime', dateTime],
      ['最近修订人：', 'ptEditUname'],
      ['最近修订时间：', 'ptEditTime', dateTime],
    ],
    canCreate: true,
  },
  details: {
    handed: 'str',
    pieces: [
      ['模板名称', 'ptName'],
      ['项目类型', 'ptPType', projectType],
      ['计划类型', 'ptPlanType', planType],
      ['状态', 'ptState', map({ 1: '可用', 0: '禁用' })],
      { kind: 'files', label: '模板文件', relation: 'ptFile' },
    ],
  },
  form: {
    save: createOrUpdateGanttPlanTemplate,
    withoutFlow: { cancel: '取消', confirm: '确认' },
    initial: { ptFileIds: '' },
    // Evaluated when called, not when the module loads, so the user and time are current and each
    // call makes a new `ptFile`. The details find the attachments by that same field, so a
    // constant id would be shared by several templates.
    start: () => ({
      ptFile: uuid(),
      ptEditUid: store.get('userID'),
      ptEditUname: store.get('username'),
      ptEditTime: dayjs().format(),
    }),
    fields: [
      input.text('模板名称', 'ptName', { required: '模板名称不能为空！' }),
      input.dictionary('项目类型', 'ptPType', 'Tarvex_XMLX', { levels: ['01', '02'], placeholder: '请选择项目类型' }),
      input.dictionary('计划类型', 'ptPlanType', 'Tarvex_JHLX', {
        placeholder: '请选择计划类型',
        required: '计划类型不能为空！',
        mark: false,
      }),
      input.choice(
        '状态',
        'ptState',
        [
          { value: 1, title: '可用' },
          { value: 0, title: '禁用' },
        ],
        { initial: 1 },
      ),
      input.attachments('附件上传：', { button: '上传附件' }),
    ],
  },
})
