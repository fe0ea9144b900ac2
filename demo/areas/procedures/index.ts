import dayjs from 'dayjs'
import type { Row } from '../../../src/records'
import { page, refuse, Said, type Answers, type Call } from '../../answers'
import type { Approved, Samples, Saved, Store } from '../../area'
import { stamp } from '../../records/random'
import { fileRows } from '../../server/files'
import { users } from '../../server/people'
import { cancellations, experiences, newestFirst, ofNode, subtasks, workRecords } from './entries'
import { library, retired, templates } from './library'
import { leaves, plans, settle, trees } from './plans'

const service = '/pm/v1/ConstructionProcedure'

export const stores: Store[] = [
  { service: `${service}/proCp/`, key: 'cpId', state: 'state', rows: plans },
  { service: `${service}/proCplTemplate/`, key: 'cpltId', rows: templates },
  { service: `${service}/rojectCpSubtask/`, key: 'pcsId', rows: subtasks },
  { service: `${service}/proCpWorkRecord/`, key: 'cpwrId', rows: workRecords },
  { service: `${service}/proCpExperience/`, key: 'cpeId', rows: experiences },
  { service: `${service}/cpDtlCancel/`, key: 'cdcId', state: 'state', rows: cancellations },
]

const screens = 'pageD/ConstructionProcedureManage'
const ofFirstPlan = { words: { cpId: [plans[0]!.cpId] } }

export const samples: Samples = {
  [`${screens}/ProjectProcedure`]: ofFirstPlan,
  [`${screens}/ProcedureQuery/ProcedureStatistics`]: ofFirstPlan,
  [`${screens}/ProcedureQuery/HandleStatistics`]: { words: { uId: [users[0]!.uId] } },
}

const nodeOf = ({ cpdId }: Row) => leaves.find((node) => node.cpdId === cpdId) ?? refuse('建设程序不存在')
const named = (row: Row) => void Object.assign(row, ofNode(nodeOf(row)))

export const saved: Saved = {
  [`${service}/rojectCpSubtask/createOrUpdateProjectCpSubtask`]: named,
  [`${service}/proCpWorkRecord/createOrUpdateProCpWorkRecord`]: named,
  [`${service}/proCpExperience/createOrUpdateProCpExperience`]: named,
}

function change(node: Row, values: Row) {
  Object.assign(node, values)
  trees.get(node.cpId)!.forEach(settle)
}

export const approved: Approved = {
  ConstructionProcedureChange: (request) => change(nodeOf(request), { cpdStatus: 0 }),
}

/** The nodes that count: those of approved plans that weren't cancelled. */
const counted = ({ records }: Call) =>
  leaves.filter(({ cpId, cpdStatus }) => cpdStatus && records.find(cpId)?.row.state === 7)

const isDone = ({ cpdState }: Row) => cpdState === 7
const isOpen = (node: Row) => !isDone(node)
const isOverdue = (node: Row) => isOpen(node) && node.cpdPlanEndTime < stamp()
const kinds: Record<string, (node: Row) => boolean> = { 1: () => true, 2: isDone, 3: isOpen, 4: isOverdue }

const countsOf = (nodes: Row[]) => ({
  cpDtlCount: nodes.length,
  unfinishedCount: nodes.filter(isOpen).length,
  overTimeCount: nodes.filter(isOverdue).length,
})

const distinct = (nodes: Row[], field: string) => new Set(nodes.map((node) => node[field])).size
const inProject = (rows: Row[], { pName = '' }: Row) => rows.filter((row) => row.pName.includes(pName))
const lastDone = (call: Call) => counted(call).filter(isDone).sort(newestFirst('cpdCreateTime'))

export default {
  [`POST ${service}/proCpLibrary/getProCpLibraryTreeList`]: () => [...library, retired],

  [`GET ${service}/proCpDtl/getProCpDtlTreeByCpId`]: ({ cpId }) => trees.get(cpId) ?? [],
  [`GET ${service}/proCpDtl/getProCpDtlByPid`]: ({ pId }) =>
    trees.get(plans.find((plan) => plan.pId === pId)?.cpId) ?? [],

  [`POST ${service}/proCpDtl/submitProcessingResults`]({ dataRef: _, ...result }, { user, records }) {
    const node = nodeOf(result)
    if (node.cpdPersonId !== user.uId) refuse('只有责任人可以提交成果')
    if (!node.cpdStatus) refuse('该建设程序已取消')
    if (isDone(node)) refuse('该建设程序已办理完成')
    records.database.write(node, 'cpdId', result, user)
    change(node, {
      cpdState: 7,
      cpdEndTime: node.cpdEndTime || stamp(),
      cpdCreateUname: user.uName,
      cpdCreateTime: stamp(),
    })
    return new Said('提交成功')
  },

  /** The user's open nodes that are due within half a year of the day. */
  [`POST ${service}/proCpDtl/getProCpDtlTemporaryListByuid`](request, call) {
    const limit = stamp(dayjs(request.temporaryTime).add(6, 'month').toDate())
    const due = counted(call).filter(
      (node) => isOpen(node) && node.cpdPersonId === call.user.uId && node.cpdPlanEndTime < limit,
    )
    return page(inProject(due, request).sort(newestFirst('cpdPlanEndTime')).reverse(), request)
  },

  [`POST ${service}/proCpDtl/getAchievementsList`]: (request, call) =>
    page(
      inProject(lastDone(call), request).flatMap((node) =>
        fileRows(node.cpdDoc, call.origin).map((file) => ({
          ...file,
          ...ofNode(node),
          fileName: file.name,
          fileCreateUName: node.cpdCreateUname,
          fileUploadTime: node.cpdCreateTime,
        })),
      ),
      request,
    ),

  [`POST ${service}/proCp/statisticalUserProCp`](request, call) {
    const rows = users.flatMap(({ uId, uName }) => {
      const nodes = counted(call).filter(({ cpdPersonId }) => cpdPersonId === uId)
      const completeCount = nodes.filter(isDone).length
      return nodes.length ? { uId, uName, userCpCount: distinct(nodes, 'cpId'), completeCount, ...countsOf(nodes) } : []
    })
    return page(rows, request)
  },

  [`POST ${service}/proCp/statisticalProCp`](request, call) {
    const rows = inProject(plans, request).flatMap(({ cpId, pName, pCode }) => {
      const nodes = counted(call).filter((node) => node.cpId === cpId)
      const completedCount = nodes.filter(isDone).length
      const totalDays = nodes.reduce((days, { cpdDays }) => days + cpdDays, 0)
      return nodes.length ? { cpId, pName, pCode, completedCount, totalDays, ...countsOf(nodes) } : []
    })
    return page(
      rows.sort((one, other) => other.overTimeCount - one.overTimeCount),
      request,
    )
  },

  [`POST ${service}/proCpDtl/getProCpDtlListByStatistics`](request, call) {
    const by = request.queryType === 1 ? 'cpdPersonId' : 'cpId'
    const nodes = counted(call).filter((node) => node[by] === request[by] && kinds[request.statisticalType]?.(node))
    return page(nodes, request).map((node) => ({ ...node, cType: node.cpdAdministration }))
  },

  [`POST ${service}/proCpDtl/statisticalProCpAndDtl`](_, call) {
    const nodes = counted(call)
    return {
      projectCount: call.records.rows('/pm/v1/project/getProjectList').length,
      cpCount: distinct(nodes, 'cpId'),
      cpDtlCount: nodes.length,
      completeCpDtlCount: nodes.filter(isDone).length,
      cpDtlCreateUserCount: distinct(nodes, 'cpdPersonId'),
    }
  },

  [`POST ${service}/proCpDtl/getProCpDtlComplateList`]: (request, call) => page(lastDone(call), request),

  [`POST ${service}/proCpDtl/statisticalProCpDtlByTimeFrame`]({ startTime, endTime }, call) {
    const within = (field: string) => (node: Row) =>
      !dayjs(node[field]).isBefore(startTime) && !dayjs(node[field]).isAfter(endTime)
    return {
      actualComplete: lastDone(call).filter(within('cpdEndTime')).length,
      planComplete: counted(call).filter(within('cpdPlanEndTime')).length,
    }
  },
} satisfies Answers
