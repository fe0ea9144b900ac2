import dayjs from 'dayjs'
import type { Row } from '../../../src/records'
import { Dice, moment } from '../../records/random'
import { userByAccount } from '../../server/people'
import { leaves, planOf } from './plans'

const daysAgo = (time: string) => dayjs().startOf('day').diff(time, 'day')
export const ofNode = ({ cpdId, cpId, cpdName, pName }: Row) => ({ cpdId, cpId, cpdName, pName })
export const newestFirst = (field: string) => (one: Row, other: Row) => other[field].localeCompare(one[field])

const begun = leaves.filter(({ cpdPlanStartTime }) => daysAgo(cpdPlanStartTime) > 0)

const errands: [name: string, content: string, report: string][] = [
  ['准备申报材料', '按办事指南备齐申请表、批复文件和图纸，加盖公章后扫描。', '材料已备齐并扫描上传。'],
  ['窗口递交及领件', '向政务服务窗口递交纸质材料，办结后领取批文原件。', '批文原件已领回，交综合办公室存档。'],
]
const helpers = ['demo', 'zhangwei', 'wufang'].map((account) => userByAccount(account)!)

export const subtasks: Row[] = begun
  .flatMap((node, nodeIndex) =>
    errands.map(([pcsTaskName, pcsTaskContent, report], index) => {
      const pcsId = `${node.cpdId}1${index}`
      const { uId, uName } = helpers[(nodeIndex + index) % helpers.length]!
      const done = node.cpdState === 7
      return {
        ...ofNode(node),
        pcsId,
        pcsTaskName,
        pcsTaskContent,
        pcsHandler: uId,
        pcsHandlerName: uName,
        pcsPlanStartTime: node.cpdPlanStartTime,
        pcsPlanEndTime: node.cpdPlanEndTime,
        pcsActualStartTime: done ? node.cpdStartTime : null,
        pcsActualOkTime: done ? node.cpdEndTime : null,
        pcsOkStatus: done ? report : null,
        pcsProve: done ? `sample-proof-${pcsId}` : null,
      }
    }),
  )
  .sort(newestFirst('pcsPlanEndTime'))

const written = (node: Row) => moment(daysAgo(node.cpdPlanStartTime), new Dice(node.cpdId).between(540, 1050))

export const workRecords: Row[] = begun
  .map((node, index) => ({
    ...ofNode(node),
    cpwrId: `${node.cpdId}20`,
    cpwrRemark: [
      `已向${node.cpdAdministration}在线提交申请，取得受理通知书。`,
      `与${node.cpdAdministration}经办人沟通，需补充总平面图和用地红线图。`,
      '已按专家评审意见修改完善，重新上传申报材料。',
    ][index % 3],
    fileRelationId: index % 4 ? `sample-work-${node.cpdId}` : '',
    cpwrCreateUid: node.cpdPersonId,
    cpwrCreateUname: node.cpdPersonName,
    cpwrCreateTime: written(node),
  }))
  .sort(newestFirst('cpwrCreateTime'))

export const experiences: Row[] = begun
  .filter(({ cpdState }, index) => cpdState === 7 && index % 3 === 0)
  .map((node, index) => ({
    ...ofNode(node),
    cpeId: `${node.cpdId}30`,
    cpeContent: [
      '正式申报前先请窗口预审，可以少跑一趟，缩短约一周。',
      '各份材料中的项目名称、代码须与立项批复完全一致，否则会被退件。',
      '本事项可容缺受理，缺少的材料在领证前补齐即可。',
    ][index % 3],
    fileRelationId: `sample-experience-${node.cpdId}`,
    cpeCreateUid: node.cpdPersonId,
    cpeCreateUname: node.cpdPersonName,
    cpeCreateTime: written(node),
  }))
  .sort(newestFirst('cpeCreateTime'))

const reasons = {
  人防工程验收备案: '本项目已缴纳人防易地建设费，无人防工程，申请取消该节点。',
  临时占道及树木迁移审批: '施工方案调整后不再占用市政道路和绿地，申请取消该节点。',
} as Record<string, string>

export const cancellations: Row[] = leaves
  .filter(
    (node) =>
      node.cpdName in reasons && !node.cpdState && daysAgo(node.cpdPlanStartTime) < 0 && planOf(node).state === 7,
  )
  .map((node, index) => ({
    ...ofNode(node),
    pId: planOf(node).pId,
    cdcId: `${node.cpdId}40`,
    cpdCode: node.cpdCode,
    cdcRemark: reasons[node.cpdName],
    state: [7, 0, 1][index % 3],
  }))
