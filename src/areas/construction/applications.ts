import {
  dateTime,
  day,
  family,
  input,
  kept,
  type Cell,
  type Family,
  type Field,
  type Format,
  type ListDefinition,
  type SubmitDefinition,
} from '@/records'
import type { Api } from '@/server/request'
import * as api from './api'
import { project, title } from './fields'

interface Application {
  /** Serves as the directory's last part, the template code and the task code. */
  code: string
  name: string
  /** The prefix of the record's field names: "co" gives `coId` and `coTitle`. */
  prefix: string
  calls: [list: Api, byId: Api, save: Api]
  /** The format of the creation time on the card. */
  created: Format
  /** What follows the title: `lines` on the card, `pieces` in the details and `fields` on the form. */
  lines?: Cell[]
  pieces?: Cell[]
  fields?: Field[]
  badge?: ListDefinition['badge']
  submit?: SubmitDefinition
}

/** A contractor's application on a project, with a title, a remark and attachments. */
function application({ code, name, prefix, calls: [list, byId, save], created, ...own }: Application): Family {
  const { lines = [], pieces = [], fields = [], badge, submit } = own
  return family({
    directory: `pageF/Construction/${code}`,
    name,
    code,
    key: `${prefix}Id`,
    list: {
      load: list,
      search: 'pName',
      title: 'pName',
      lines: [
        ['项目名称：', 'pName'],
        ['标题：', `${prefix}Title`],
        ...lines,
        ['创建时间：', `${prefix}CreateTime`, created],
        ['创建人：', `${prefix}CreateUname`],
      ],
      state: `${prefix}State`,
      badge,
      canCreate: true,
    },
    details: {
      file: 'detail',
      load: byId,
      pieces: [
        ['项目名称', 'pName'],
        ['标题', `${prefix}Title`],
        ...pieces,
        ['备注', `${prefix}Remark`],
        ['创建人', `${prefix}CreateUname`],
        ['创建日期', `${prefix}CreateTime`, day],
      ],
      task: { taskname: name, templatecode: code, projectid: 'pId', solutionid: null },
    },
    form: {
      save,
      fields: [
        project,
        title(`${prefix}Title`),
        ...fields,
        input.area('备注', `${prefix}Remark`, { placeholder: '请输入备注' }),
        input.upload(),
      ],
      submit,
    },
  })
}

export const ConStartApply = application({
  code: 'ConStartApply',
  name: '开工申请',
  prefix: 'sa',
  calls: [api.getConStartApplyList, api.getConStartApplyById, api.createOrUpdateConStartApply],
  created: dateTime,
})

export const ConExamine = application({
  code: 'ConExamine',
  name: '施工准备审核',
  prefix: 'ex',
  calls: [api.getConExamineList, api.getConExamineById, api.createOrUpdateConExamine],
  created: dateTime,
})

export const ConDelay = application({
  code: 'ConDelay',
  name: '工程延期报审',
  prefix: 'de',
  calls: [api.getConDelayList, api.getConDelayById, api.createOrUpdateConDelay],
  created: day,
  lines: [
    ['延期原因：', 'deReason'],
    ['延期天数：', 'deDays', kept],
  ],
  // Some servers send a delay's state as `coState`, the field of the completion application.
  badge: [(row) => row.deState ?? row.coState],
  pieces: [
    ['延期原因', 'deReason'],
    ['延期天数', 'deDays'],
  ],
  fields: [
    input.area('延期原因', 'deReason', { required: '延期原因不能为空！', placeholder: '请输入延期原因' }),
    input.number('延期天数', 'deDays', { required: '延期天数不能为空！', strict: true, placeholder: '请输入延期天数' }),
  ],
  submit: { refusal: '获取下一步经办人失败，返回上一页面' },
})

export const ConComplete = application({
  code: 'ConComplete',
  name: '完工申请',
  prefix: 'co',
  calls: [api.getConCompleteList, api.getConCompleteById, api.createOrUpdateConComplete],
  created: day,
  pieces: [
    ['开工时间', 'coStart', day],
    ['完工时间', 'coEnd', day],
  ],
  fields: [input.day('开工时间', 'coStart'), input.day('完工时间', 'coEnd')],
})
