import type { Row } from '../../src/records'
import { page, refuse, type Answers, type Call } from '../answers'
import type { Samples } from '../area'
import { moment } from '../records/random'
import { projects } from './projects/projects'

const service = '/intelligentSafetyService/patrol'
const planned = 'pageN/securityPatrol/patrolPlan'
const made = 'pageN/securityPatrol/patrolPage'

const points = [
  ['基坑西侧', '基坑支护、临边防护及排水'],
  ['1号塔吊', '塔吊基础、限位装置及吊索具'],
  ['总配电房', '配电箱、漏电保护及消防器材'],
  ['生活区', '宿舍用电及消防通道'],
]

const plans = projects.slice(0, 12).map(({ pId, pName }, index) => {
  const id = String(87001 + index)
  const patrolLines = points.map(([siteName, patrolContent], stop) => {
    const line = `${id}${stop + 1}`
    const qrCode = JSON.stringify({ patrolPlanId: id, patrolLineId: line })
    return { id: line, orderNo: stop + 1, siteName, patrolContent, planTime: moment(-stop), qrCode }
  })
  return {
    id,
    pId,
    projectName: pName,
    planName: ['日常安全巡更', '夜间安全巡更', '节假日安全巡更'][index % 3],
    planCode: `XG-${id}`,
    beginTime: moment(20 + index, 0),
    endTime: moment(-40, 0),
    description: '按路线顺序逐点扫码巡检并拍照，发现异常立即上报。',
    createName: '周强',
    createTime: moment(22 + index),
    patrolLines,
  }
})

const patrols = plans.flatMap(({ id, patrolLines }) =>
  patrolLines.map((line, stop) => ({
    patrolPlanId: id,
    patrolLineId: line.id,
    patrolUserName: stop % 2 ? '胡涛' : '周强',
    patrolTime: moment(1, 560 + stop * 15),
    exceptionFlag: stop === 2 ? 1 : 0,
    problemDescription: stop === 2 ? '一具灭火器压力不足，已通知更换。' : '现场情况正常。',
    fileRelationId: `sample-photos-${line.id}`,
  })),
)

export const samples: Samples = { [planned]: { rows: plans }, [made]: { rows: patrols } }

const paged = (rows: Row[], { pageNum, pageSize }: Row) => ({
  rows: page(rows, { page: pageNum, size: pageSize }),
  total: rows.length,
})

function pointAt({ patrolPlanId, patrolLineId }: Row, { records }: Call): Row {
  const plan = records.find(patrolPlanId)?.row
  const line = plan?.patrolLines?.find(({ id }: Row) => id === String(patrolLineId))
  return line ? { ...plan, ...line } : refuse('巡检计划或巡检点不存在')
}

export default {
  [`GET ${service}/plan/page`]: ({ projectName = '', ...request }, { records }) =>
    paged(
      records.rows(`${service}/plan/page`).filter((plan) => plan.projectName.includes(projectName)),
      request,
    ),

  [`GET ${service}/record/pageByPatrolLineId`]: (request, { records }) =>
    paged(
      records.rows(made).filter(({ patrolLineId }) => patrolLineId === request.patrolLineId),
      request,
    ),

  [`GET ${service}/plan/app/detail`]: pointAt,

  [`POST ${service}/record/create`](record, call) {
    pointAt(record, call)
    return call.records.answer(`${service}/record/create`)!(record, call)
  },
} satisfies Answers
