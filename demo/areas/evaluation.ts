/*
 * Builds a chain of demo data for contract evaluations, each stage derived from the one before.
 * Evaluation forms give the items, `evaluation` scores a contract against them, approved
 * evaluations are grouped into `collections`, and approved collections yield `results`. The whole
 * chain runs once when the module loads, so the order of the constants matters. `stores` then
 * offers the lists as services, and the default export rebuilds the collected rows from `records`
 * on each request.
 */
import dayjs from 'dayjs'
import type { Row } from '../../src/records'
import type { Answers } from '../answers'
import type { Approved, Store } from '../area'
import { Dice, moment, stamp } from '../records/random'
import { select } from '../records/select'
import { owner, users } from '../server/people'
import { contracts } from './contracts/contracts'

/**
 * Must run from the highest grade to the lowest: `confirmed` takes the first entry whose
 * `rStartScore` the score reaches. A score of 85 fails 90 and stops at 80, the second grade; in
 * reverse order every score would match the entry that starts at 0.
 */
const grades = [
  { rGrade: '优秀', rStartScore: 90, rEndScore: 100, rRemark: '后续招标中予以加分' },
  { rGrade: '良好', rStartScore: 80, rEndScore: 89, rRemark: '履约正常' },
  { rGrade: '合格', rStartScore: 60, rEndScore: 79, rRemark: '约谈项目负责人，限期改进' },
  { rGrade: '不合格', rStartScore: 0, rEndScore: 59, rRemark: '通报批评，一年内不得参与投标' },
]

type Item = [type: string, content: string, score: number, standard: string]

/**
 * Shared by the construction and supervision forms; a change to its 15 points must be balanced in
 * both to keep their sums at 100.
 */
const staffing: Item = ['人员配备', '主要管理人员按合同到岗履职', 15, '擅自更换或缺岗，每人次扣3分']
const cooperation: Item = ['配合与服务', '及时响应建设单位指令，资料报送完整', 15, '未按时响应或报送，每次扣1分']

/** Each form's items add up to 100. */
const itemsByForm: Record<string, Item[]> = {
  施工合同评价表: [
    staffing,
    ['质量管理', '实体质量及验收一次合格率', 25, '每份质量整改通知扣2分'],
    ['安全文明', '安全措施落实，现场文明施工', 25, '一般隐患每项扣1分，重大隐患每项扣5分'],
    ['进度管理', '关键节点按计划完成', 20, '关键节点每逾期5天扣1分'],
    cooperation,
  ],
  监理合同评价表: [
    staffing,
    ['质量安全控制', '旁站、巡视和平行检验到位', 45, '应发现而未发现的问题，每项扣3分'],
    ['投资控制', '计量与变更审核准确', 25, '审核偏差超过3%，每次扣2分'],
    cooperation,
  ],
  货物合同评价表: [
    ['供货质量', '货物符合合同约定的规格和标准', 50, '进场验收不合格，每批扣5分'],
    ['供货进度', '按约定时间到货', 35, '每逾期3天扣1分'],
    cooperation,
  ],
}

/**
 * The third form is the suspended one, picked by position, so the key order of `itemsByForm`
 * decides both the ids and which form is out of use.
 */
const forms = Object.keys(itemsByForm).map((fName, index) => ({
  fId: `form-${index + 1}`,
  fName,
  fState: index === 2 ? 0 : 1,
  fRemark: index === 2 ? '修订中，暂停使用' : '每季度评价一次，满分100分',
}))

/**
 * Flattens all forms into one list. Order and code start again at 1 for each form, so only `fId`
 * together with `fdOrder` tells two items apart.
 */
const formItems = forms.flatMap(({ fId, fName }) =>
  itemsByForm[fName]!.map(([fdType, fdContent, fdScore, fdStandard], index) => ({
    ...{ fId, fdType, fdContent, fdScore, fdStandard },
    fdOrder: index + 1,
    fdCode: `KH-0${index + 1}`,
    fdCalculationRule: '应得分减去扣分，扣完为止',
  })),
)

/**
 * `month()` counts from 0, so May is 4, 4 / 3 rounds down to 1, and the result is quarter 2.
 */
const quarterOf = (date: string) => Math.floor(dayjs(date).month() / 3) + 1

/**
 * `index` is the contract's place in the sorted list and steers age, state, unit and the size of
 * the deductions.
 */
function evaluation(contract: Row, index: number): Row {
  const { pId, pName, conId, conName, conCode, conType, conMoneyTotal, conPartyBId, conPartyBName } = contract
  const dice = new Dice(`evaluation ${conId}`)
  // The gaps widen with the square: indexes 0 to 4 give 2, 3, 6, 11 and 18, and the twentieth
  // contract gives 363. Recent quarters get several evaluations, while the list still reaches far
  // back.
  const age = 2 + index * index
  const peDate = moment(age)
  // The most an item can lose is 2, 4, 6 or 8 points, depending on `index % 4`. With five items
  // the total stays at 60 or more, and no item goes below zero, as the smallest is worth 15.
  const peInfoDetails = itemsByForm.施工合同评价表!.map(([pedType, pedContent, pedShouldScore, pedStandard]) => ({
    ...{ pedType, pedContent, pedShouldScore, pedStandard },
    pedActualScore: pedShouldScore - dice.between(0, 2 + (index % 4) * 2),
  }))
  // Added up from the very rows that are stored as details, so the total always matches them.
  const peTeamScore = peInfoDetails.reduce((sum, { pedActualScore }) => sum + pedActualScore, 0)
  // The first five evaluations get listed states, the rest 7. `??` is needed for this, since `||`
  // would turn the valid state 0 at index 2 into 7.
  return {
    ...{ pId, pName, conId, conName, conCode, conType, conMoneyTotal, peDate, peInfoDetails, peTeamScore },
    peId: `evaluation-${conId}`,
    peFlowState: [1, 7, 0, 2, 1][index] ?? 7,
    peCreateTime: moment(age, 15 * 60),
    peCompanyName: conPartyBName,
    pePm: users.find(({ cId }) => cId === conPartyBId)?.uName ?? '徐健',
    pePmId: `330102${dice.between(1975, 1988)}0${dice.between(1, 9)}${dice.between(10, 28)}${dice.digits(4)}`,
    peComPrincipal: dice.pick(['孙国平', '马建军', '周海涛']),
    peComPrincipalTel: `139${dice.digits(8)}`,
    peConstructionUnitName: owner.cName,
    pBuildUnitName: owner.cName,
    peUnitName: index % 2 ? '第二项目部' : '第一项目部',
    peType: '季度考核',
    peYear: peDate.slice(0, 4),
    peQuarter: quarterOf(peDate),
    peConStartDate: contract.conPlanStartDate,
    peConEndDate: contract.conPlanEndDate,
    peAdministrativeSanction: peTeamScore < 78 ? 1 : 0,
    pePetitionRecord: 0,
    peNames: '陈晓峰、周强、刘洋',
    peTeamMeetingTime: peDate,
    peTeamOpinion: peTeamScore < 85 ? '履约基本正常，安全文明施工和节点工期需加强。' : '履约情况良好，质量、进度受控。',
    peRemark: '已核对本季度检查记录。',
  }
}

/** The later in this list, the longer ago is the evaluation, so the contracts that began last come first. */
const evaluations = contracts
  .filter(
    ({ conCategory, conSup, conPlanStartDate }) => conCategory === 1 && conSup === '0' && conPlanStartDate < moment(30),
  )
  .sort((one, other) => other.conPlanStartDate.localeCompare(one.conPlanStartDate))
  .slice(0, 20)
  .map(evaluation)

/** A collection holds the approved evaluations of one unit and quarter. The two newest aren't approved yet. */
const collections: Row[] = []
for (const { peId, peFlowState, peUnitName, peYear, peQuarter, peCreateTime } of evaluations) {
  // Only approved evaluations (state 7) are collected; the others belong to no collection.
  if (peFlowState !== 7) continue
  // The id is made of the grouping values themselves, so evaluations of the same unit, year and
  // quarter meet in one collection.
  const pecId = `collection-${peUnitName}-${peYear}-${peQuarter}`
  if (!collections.some((collection) => collection.pecId === pecId))
    collections.push({
      pecId,
      pecFlowState: collections.length < 2 ? 1 : 7,
      pecConstructionUnitName: owner.cName,
      pecUnitName: peUnitName,
      pecYear: peYear,
      pecQuarter: peQuarter,
      pecDate: peCreateTime,
      pecUname: peUnitName === '第一项目部' ? '陈晓峰' : '周强',
      peConstructionUnitName: owner.cName,
      ...{ peUnitName, peYear, peQuarter },
      peRemark: '本季度评价已全部完成。',
      peIds: [],
    })
  // Always finds a collection, because a missing one was pushed just above.
  collections.find((collection) => collection.pecId === pecId)!.peIds.push(peId)
}

/** The meeting that approves a collection confirms the teams' scores. */
const confirmed = ({ peTeamScore }: Row) => ({
  peJoin: 1,
  peFinalScore: peTeamScore,
  peFinalGrade: grades.find(({ rStartScore }) => peTeamScore >= rStartScore)!.rGrade,
})

/**
 * Returns copies of the evaluations with their `pecId`. Those in an approved collection also get
 * the final score and grade, the others just `peJoin: 0`. The collections come in as a parameter
 * because one caller passes the initial list and another the rows held in `records`.
 */
const collected = (collections: Row[]): Row[] =>
  collections.flatMap(({ pecId, pecFlowState, peIds }) =>
    evaluations
      .filter(({ peId }) => peIds.includes(peId))
      .map((row) => ({ ...row, pecId, ...(pecFlowState === 7 ? confirmed(row) : { peJoin: 0 }) })),
  )

/**
 * Covers the collections that are approved from the start. The first three results are still in
 * state 1 and have no signing time; the rest were signed two days after delivery.
 */
const results = collected(collections.filter(({ pecFlowState }) => pecFlowState === 7)).map((row, index) => ({
  ...row,
  rState: index < 3 ? 1 : 7,
  rDeliveryTime: stamp(dayjs(row.peDate).add(2, 'day').toDate()),
  rSignState: '已送达',
  rSignUname: null,
  rSignTime: index < 3 ? null : stamp(dayjs(row.peDate).add(4, 'day').toDate()),
  rSignContent: null,
}))

export const stores: Store[] = [
  { service: '/pm/v1/peGradeRule/', key: 'rId', rows: grades },
  { service: '/pm/v1/peForm/', key: 'fId', rows: forms },
  { service: '/pm/v1/peInfo/', key: 'peId', state: 'peFlowState', rows: evaluations },
  { service: '/pm/v1/collect/', key: 'pecId', state: 'pecFlowState', rows: collections },
  { service: '/pm/v1/peResult/', key: 'rId', rows: results },
]

export const approved: Approved = {
  Result(result) {
    // Fills in the current time only where none is set, so a result signed earlier keeps its time.
    // The fields below are overwritten in either case.
    result.rSignTime ??= stamp()
    Object.assign(result, {
      rSignState: '已签收',
      rSignUname: result.peComPrincipal,
      rSignContent: '对评价结果无异议。',
    })
  },
}

export default {
  'POST /pm/v1/collectDtl/getPeInfoCollectDtlList': (request, { records }) =>
    select(collected(records.rows('/pm/v1/collect/')), request),

  'POST /pm/v1/peFormDetail/getPeFormDetailList': (request) => select(formItems, request),
} satisfies Answers
