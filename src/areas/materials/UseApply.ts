import { defineAsyncComponent, h } from 'vue'
import { cut, family, text, type Place } from '@/records'
import { getMeEnterApplyByEaId, getMeUseApplyList } from './api'
import { applicationDetails, appliedLines } from './delivery'

const none = () => '暂无记录'

const ApplyFilters = defineAsyncComponent(() => import('./ApplyFilters.vue'))

/** The details show the entry application ("进场报审") that is released for use, and that record goes to approval. */
export const UseApply = family({
  directory: 'pageG/MaterialEquipment/UseApply',
  name: '使用报审',
  code: 'UseApply',
  key: 'eaId',
  list: {
    load: getMeUseApplyList,
    // The endpoint finds only a project's id, which nobody knows. So the project is chosen instead of typed.
    above: (given: { list: Place }) => h(ApplyFilters, { ...given, projectOnly: true }),
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['进场编号：', 'eaCode'],
      ['创建人：', 'uaCreateUname'],
      ['创建时间：', 'uaCreateTime', cut(10)],
    ],
    state: 'uaState',
  },
  details: {
    file: 'UseApplyDetail',
    load: getMeEnterApplyByEaId,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['进场日期', 'eaDate', cut(10)],
      ['监理单位', 'eaSupervisorName'],
      ['设计单位', 'eaDesignName'],
      [
        '进场报审记录',
        'eaCode',
        text,
        { link: ({ eaId }) => ({ path: applicationDetails, query: { entityID: eaId } }) },
      ],
      ['进场验货记录', none],
      ['见证送检记录', none],
      ['检测结果', none],
      ['工程部位', 'eaProjectLocation'],
      appliedLines(50),
    ],
    task: { taskname: '使用报审', templatecode: 'UseApply', projectid: 'ALL' },
  },
})
