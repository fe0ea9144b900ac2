/*
 * Declares two families that share a directory: patrol plans, and the patrols made at one point of
 * a plan. The second is a list as well, but lives in the file `details` and filters by the
 * `entityID` it is opened with. Its photo link leads to `picture`, a screen that the plan family
 * registers.
 */
import { defineAsyncComponent } from 'vue'
import { cut, day, family, oneIsYes, text } from '@/records'
import { detail, page, pageByPatrolLineId } from './api'
import PatrolRoute from './PatrolRoute.vue'

const directory = 'pageN/securityPatrol/patrolPlan'
/**
 * Both patrol lists number their pages with `pageNum` and `pageSize` and find their items under
 * `rows`.
 */
const dialect = { page: 'pageNum', size: 'pageSize', rows: 'rows' }

export const patrolPlan = family({
  directory,
  name: '安全巡更',
  key: 'id',
  list: {
    load: page,
    dialect,
    // The first request always carries a `projectName`. The body is spread last, so a name it
    // already holds replaces the empty one.
    request: (body, moment) => (moment === 'first' ? { projectName: '', ...body } : body),
    search: 'projectName',
    ownTitle: true,
    title: 'projectName',
    lines: [
      ['计划名称：', 'planName'],
      ['计划编号：', 'planCode'],
      ['计划开始日期：', 'beginTime', cut(10)],
      ['计划结束日期：', 'endTime', cut(10)],
      ['创建人：', 'createName'],
      ['创建时间：', 'createTime', day],
    ],
    opens: 'button',
  },
  details: {
    load: detail,
    pieces: [
      ['项目名称', 'projectName'],
      ['计划名称', 'planName'],
      ['计划编号', 'planCode'],
      ['计划开始时间', 'beginTime', day],
      ['计划结束时间', 'endTime', day],
      ['巡检说明', 'description'],
      { kind: 'heading', text: '巡检路线' },
      { kind: 'component', component: PatrolRoute },
    ],
  },
  screens: { picture: () => import('./PatrolPhotos.vue') },
})

/** One line of a plan, which is a patrol point: its QR code, and the patrols that were made there. */
export const patrolLine = family({
  directory,
  name: '巡检记录',
  key: 'id',
  list: {
    file: 'details',
    load: pageByPatrolLineId,
    dialect,
    paging: 'first',
    // Without an `entityID` the filter still holds `patrolLineId`, as an empty string.
    filter: ({ entityID = '' }) => ({ patrolLineId: entityID }),
    ownTitle: true,
    above: defineAsyncComponent(() => import('./PatrolPoint.vue')),
    label: '巡检人:',
    title: 'patrolUserName',
    lines: [
      ['巡检时间：', 'patrolTime', day],
      [
        '巡检图片:',
        () => '查看照片',
        text,
        { link: ({ fileRelationId }) => ({ path: './picture', query: { fileid: fileRelationId ?? '' } }) },
      ],
      ['是否异常：', 'exceptionFlag', oneIsYes],
      ['问题描述：', 'problemDescription'],
    ],
    opens: 'nothing',
    empty: '暂无巡检记录',
  },
})
