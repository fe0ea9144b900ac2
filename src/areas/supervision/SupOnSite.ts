import { cut, dateTime, family, input } from '@/records'
import { createOrUpdateConSupOnSite, getConSupOnSiteById, getConSupOnSiteList } from './api'
import { contract, project } from './fields'

export const SupOnSite = family({
  directory: 'pageA/Supervision/SupOnSite',
  name: '旁站记录',
  code: 'SupOnSite',
  key: 'osId',
  list: {
    load: getConSupOnSiteList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['开始时间：', 'osStartTime', cut(10)],
      ['结束时间：', 'osEndTime', cut(10)],
      ['施工单位：', 'osContractorName'],
      ['创建时间：', 'osCreateTime', dateTime],
      ['创建人：', 'osCreateUname'],
    ],
    state: 'osState',
    canCreate: true,
  },
  details: {
    load: getConSupOnSiteById,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['编号', 'osCode'],
      ['施工单位', 'osContractorName'],
      ['旁站开始时间', 'osStartTime', cut(10)],
      ['旁站结束时间', 'osEndTime', cut(10)],
      ['旁站的关键部位，关键工序', 'osKeyPart'],
      ['旁站的关键部位，关键工序施工情况', 'osKeyPartExplain'],
      ['旁站的问题及处理情况', 'osExplain'],
    ],
    task: { taskname: '旁站记录', templatecode: 'SupOnSite', projectid: 'pId', solutionid: null },
  },
  form: {
    save: createOrUpdateConSupOnSite,
    heading: '新建旁站记录',
    initial: { osState: 0, osContractorName: '', osContractorId: '' },
    fields: [
      project,
      contract('contact'),
      input.text('编号', 'osCode', { placeholder: '请输入编号' }),
      input.company('施工单位', { osContractorName: 'cName', osContractorId: 'cId' }, { screen: 'user' }),
      input.day('旁站开始时间：', 'osStartTime'),
      input.day('旁站结束时间：', 'osEndTime'),
      input.area('旁站的关键部位、关键工序：', 'osKeyPart', { placeholder: '请输入旁站的关键部位、关键工序' }),
      input.area('旁站的关键部位、关键工序施工情况：', 'osKeyPartExplain', {
        placeholder: '旁站的关键部位、关键工序施工情况',
      }),
      input.area('旁站的问题及处理情况：', 'osExplain', { placeholder: '旁站的问题及处理情况' }),
      input.attachments(),
    ],
  },
})
