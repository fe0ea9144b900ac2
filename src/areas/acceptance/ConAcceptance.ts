import { cut, family, input } from '@/records'
import { acceptanceList, applicationLines, contract, dateAndContent, people, units } from './acceptance'
import { createOrUpdateCompletionAcceptance, getCompletionAcceptanceById } from './api'

/** Acceptances of every type in one list; the form asks for the type. */
export const ConAcceptance = family({
  directory: 'pageF/Construction/ConAcceptance',
  name: '工程验收',
  code: 'ConAcceptance',
  key: 'caId',
  list: acceptanceList(cut(10)),
  details: {
    load: getCompletionAcceptanceById,
    pieces: applicationLines(cut(10)),
    task: { taskname: '工程验收', templatecode: 'ConAcceptance', projectid: 'pId' },
  },
  form: {
    save: createOrUpdateCompletionAcceptance,
    fields: [
      input.project({ required: '项目不能为空！', picker: { bareBelow: true } }),
      contract,
      ...units({ named: true }),
      input.dictionary('验收类型', 'caType', 'Tarvex_YSLX', {
        required: '验收类型不能为空！',
        placeholder: '请选择验收类型',
      }),
      ...dateAndContent(),
      ...people,
      input.upload('验收成果文件：', { relation: 'caDoc', ids: 'caDocIds' }),
      input.upload(),
    ],
    submit: { handler: { smstype: '0' } },
  },
})
