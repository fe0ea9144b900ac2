import { cut, dateTime, dictionary, family, input } from '@/records'
import { createOrUpdateConSupDisclosure, getConSupDisclosureById, getConSupDisclosureList } from './api'
import { contract, outsideProject, project } from './fields'

const typeName = dictionary('Tarvex_GCJDLX')

export const SupDisclosure = family({
  directory: 'pageA/Supervision/SupDisclosure',
  name: '工程交底',
  code: 'SupDisclosure',
  key: 'disId',
  list: {
    load: getConSupDisclosureList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['交底单位：', 'disUnitName'],
      ['被交底单位：', 'disUnitDName'],
      ['交底类型：', 'disType', typeName],
      ['交底日期：', 'disDate', cut(10)],
      ['创建时间：', 'disCreateTime', dateTime],
      ['创建人：', 'disCreateUname'],
    ],
    state: 'disState',
    canCreate: true,
  },
  details: {
    load: getConSupDisclosureById,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['交底单位', 'disUnitName'],
      ['被交底单位', 'disUnitDName'],
      ['交底类型', 'disType', typeName],
      ['交底日期', 'disDate', cut(10)],
      ['交底内容', 'disContent'],
      { kind: 'files', label: '交底记录', relation: 'disFile', folded: true },
    ],
    task: { taskname: '工程交底', templatecode: 'SupDisclosure', projectid: 'pId', solutionid: null },
  },
  form: {
    save: createOrUpdateConSupDisclosure,
    heading: '新建工程交底',
    initial: { disState: 0 },
    fields: [
      project,
      contract(),
      input.company('交底单位', { disUnitName: 'cName', disUnitId: 'cId' }, { required: '交底单位不能为空！' }),
      input.company('被交底单位：', { disUnitDName: 'cName', disUnitDId: 'cId' }, { required: '被交底单位不能为空！' }),
      input.dictionary('交底类型', 'disType', 'Tarvex_GCJDLX', {
        required: '交底类型不能为空！',
        placeholder: '请选择交底类型',
      }),
      input.day('日期', 'disDate'),
      input.area('交底内容', 'disContent', { placeholder: '请输入交底内容' }),
      input.attachments('交底记录：', { relation: 'disFile', ids: 'disFileIds' }),
      input.attachments(),
    ],
    submit: outsideProject,
  },
})
