import { companies, users } from './people'
import { Dice, moment } from './records/random'
import { registered } from './register'
import type { Row } from '../src/records'

// Projects with their parts.
const tree: Record<string, string[]> = {
  滨江新城综合开发项目: ['滨江新城一期住宅', '滨江新城二期住宅', '滨江新城小学', '滨江新城市政配套'],
  江城市第一人民医院迁建工程: ['门诊综合楼', '住院楼', '医技楼'],
  高新区科创产业园: ['科创产业园一标段', '科创产业园二标段'],
  东湖路改造工程: ['东湖路道路工程', '东湖路综合管廊'],
  '城东污水处理厂（二期）': ['污水处理构筑物', '厂外管网'],
  江城大桥维修加固工程: [],
  市民文化中心: ['文化中心大剧院', '文化中心图书馆'],
  '南站片区安置房（A地块）': [],
  梅岭公园提升工程: [],
  江城市体育中心: ['体育馆', '游泳馆'],
  轨道交通三号线配套工程: ['三号线东段', '三号线西段'],
  老城区雨污分流改造: [],
  北城中学扩建工程: [],
  滨江路亮化工程: [],
}

let number = 0

function project(name: string, parent?: Row): Row {
  const pId = String(2000 + ++number)
  const dice = new Dice(pId)
  const use = dice.pick(['江城市机关事务管理局', '江城公共设施运营有限公司', '江城城市资产经营有限公司'])
  const invested = dice.between(20_000_000, 900_000_000, 100_000)
  const user = dice.pick(users.slice(0, 9))
  return {
    pId,
    pName: name,
    pCode: `JC-${2023 + (number % 4)}-${String(number).padStart(3, '0')}`,
    pParentId: parent?.pId ?? '0',
    pParentName: parent?.pName ?? '',
    pParentCode: parent?.pCode ?? '',
    // One of them may no longer be chosen.
    pStatus: name.includes('亮化') ? null : '1',
    state: 7,
    pLongitude: Number((118.62802 + dice.between(-60, 60) / 1000).toFixed(5)),
    pLatitude: Number((32.05881 + dice.between(-40, 40) / 1000).toFixed(5)),
    pAddress: `江城市${dice.pick(['滨江区', '高新区', '城东新区'])}${dice.pick(['建设路', '江滨大道', '科技街'])}${dice.between(1, 300)}号`,
    pOverview: `${name}位于江城市，总投资约${Math.round(invested / 10000)}万元，计划分阶段实施。`,
    pInvTotal: invested,
    Cumulativeinvestment: Math.round(invested * 0.4),
    pApproveBudget: invested,
    pCalculateRoughlyAmount: Math.round(invested * 1.1),
    pEstimateAmount: Math.round(invested * 1.05),
    pUseUnit: use,
    pApprovalUnit: '江城市发展和改革委员会',
    pConstructionUnitName: companies[0]!.cName,
    paConcentrateUnitName: companies[0]!.cName,
    paConcentrateUnitId: companies[0]!.cId,
    pCompetentDepartment: '工程管理部',
    pCompetentDepartmentName: '工程管理部',
    pPlanStartDate: moment(dice.between(300, 900)),
    pPlanCompleteDate: moment(-dice.between(60, 700)),
    pCreateTime: moment(dice.between(300, 1200), dice.between(500, 1060)),
    pCreateUserName: user.uName,
    ...registered(name, number, invested, dice),
  }
}

export const projects: Row[] = Object.entries(tree).flatMap(([name, parts]) => {
  const parent = project(name)
  return [parent, ...parts.map((part) => project(`${name.replace(/工程$|项目$/, '')}-${part}`, parent))]
})

/** The type of company that signs a contract of a category; builders sign the rest. */
const trades: Record<number, string> = { 2: '03', 4: '01' }
const partnersFor = (category: number) => companies.slice(1).filter(({ cType }) => cType === (trades[category] ?? '02'))

// Category, kind and what the contract is about.
const works: [number, string, string][] = [
  [1, '0101', '施工总承包合同'],
  [2, '0303', '监理服务合同'],
  [3, '0202', '设备采购合同'],
  [4, '0501', '委托代建合同'],
  [0, '07', '补偿协议'],
]

/** What a contract of a category is worth. */
const sizes: Record<number, [from: number, to: number]> = {
  0: [800_000, 12_000_000],
  1: [30_000_000, 200_000_000],
  2: [800_000, 4_000_000],
  3: [2_000_000, 28_000_000],
  4: [1_500_000, 9_000_000],
}

/** Answers are kept as the forms send them. */
const independent: Row = { conSup: '0', conMasterConName: '', conSupIsChangeMoney: '0', conSupIsChangeDuration: '0' }

/** Adds work, money and days to another contract. */
const supplementOf = (conMasterConName: string, dice: Dice): Row => ({
  conSup: '1',
  conMasterConName,
  conSupIsChangeMoney: '1',
  conSupChangeMonType: '1',
  conSupChangeMoney: dice.between(80_000, 900_000, 1000),
  conSupChangeDurType: '1',
  conSupChangeDuration: dice.between(10, 90, 5),
})

/** Every project has a works contract and two others, nearly all approved. */
export const contracts: Row[] = projects.flatMap((project, place) =>
  [works[0]!, works[1 + (place % 4)]!, works[1 + ((place + 1) % 4)]!].map(([conCategory, conType, kind], index) => {
    const conId = String(5000 + place * 3 + index)
    const dice = new Dice(conId)
    // Only the first two builders are general contractors.
    const partner = dice.pick(partnersFor(conCategory).slice(0, index ? undefined : 2))
    const total = dice.between(...sizes[conCategory]!, 1000)
    const name = `${project.pName}${kind}`
    const supplement = place % 4 === 3 && index === 0
    return {
      conId,
      conCategory,
      conType,
      conName: supplement ? `${name}补充协议` : name,
      conCode: `HT-${2024 + (place % 3)}-${conId}`,
      conProjectId: project.pId,
      conProjectName: project.pName,
      pId: project.pId,
      pName: project.pName,
      conPartyAName: companies[0]!.cName,
      conPartyAId: companies[0]!.cId,
      conPartyBName: partner.cName,
      conPartyBId: partner.cId,
      conMoneyTotal: total,
      conCurrency: '01',
      ...(supplement ? supplementOf(name, dice) : independent),
      conDate: moment(dice.between(30, 700)),
      conApprovalState: place % 7 === 6 && index === 2 ? 1 : 7,
    }
  }),
)

export const sections: Row[] = projects.flatMap((project, place) =>
  ['施工', '监理'].map((kind, index) => {
    const secId = String(7000 + place * 2 + index)
    const dice = new Dice(secId)
    const secBiddingType = ['01', '02', '04', '03', '05'][(place * 2 + index) % 5]!
    // Large works are always put out to tender.
    const large = !index && secBiddingType <= '02'
    return {
      secId,
      secName: `${project.pName}${kind}标段`,
      secCode: `BD-${secId}`,
      secType: index ? '02' : '01',
      secPid: project.pId,
      pId: project.pId,
      pName: project.pName,
      secProjects: [{ pId: project.pId, pName: project.pName, pCode: project.pCode }],
      secBiddingType,
      secMoney: large ? dice.between(8_000_000, 160_000_000, 1000) : dice.between(400_000, 3_800_000, 1000),
      secFlowState: 7,
    }
  }),
)
