/*
 * Fills in the register details of a project: its type, place, building figures, document numbers
 * and funding. `registered` is the entry point and expects a row that already has its name, total
 * and dates. It derives type and phase from the name and draws the rest from the caller's `dice`,
 * so the order of the draws decides the values. `placed` uses a dice of its own, seeded by the
 * site, to keep a project and its sub-projects together.
 */
import type { Row } from '../../../src/records'
import { Dice } from '../../records/random'
import { companies, owner } from '../../server/people'
import { phaseOf, siteOf, type Phase } from './life'

const structures = ['框架结构', '框架剪力墙结构', '钢结构']
/**
 * Endings of field names, parted by spaces or line breaks. `answered` puts `pIs` before these and
 * `p` before the techniques, giving fields such as `pIsGas` and `pBim`.
 */
const flags = `Gas AirDefense AgentConstruction Prefabricated EPC SpongeCity RegularMode DesignAndConstructionIntegration
  WholeProcessManagement`
const techniques = `Bim SmartSite ManagementSystem NewTechnology NewMaterial NewCraft SaveEnergy SaveLand SaveWater SaveMaterial
  DigitalConstruction CentralizedConstruction ProcessConsulting EngineerResponsible`

/**
 * The first match wins, so narrow patterns stand before broad ones. 滨江新城小学 must meet 小学 before 新城,
 * and 东湖路综合管廊 must meet 管廊 before 东湖路; otherwise they would get the type of their surroundings.
 */
const types: [RegExp, string][] = [
  [/小学|中学/, '0102'],
  [/医院/, '0103'],
  [/市政配套|道路|亮化|轨道/, '0201'],
  [/大桥/, '0202'],
  [/管廊|污/, '0203'],
  [/东湖路/, '0201'],
  [/公园/, '0204'],
  [/住宅|安置房|新城/, '0101'],
]

/** A project's type by its name; its first two digits tell buildings from public works. */
export const typeOf = (name: string) => types.find(([pattern]) => pattern.test(name))?.[1] ?? '0104'

/** Splits a total between two funding sources. */
function shares(dice: Dice, total: number, codes: string[]): Row[] {
  // The first share is rounded to whole ten thousands and the second takes the remainder, so both
  // always add up to the total. At 57 percent, 20,100,000 gives 11,457,000, rounded to 11,460,000,
  // which leaves 8,640,000.
  const first = Math.round((total * dice.between(50, 75)) / 100 / 10000) * 10000
  return [first, total - first].map((fsMoney, index) => ({ fsCode: codes[index], fsMoney }))
}

/** Each district of the city with its codes among the areas and in the dictionary. */
const districts = [
  ['滨江区', '10068016', '01'],
  ['高新区', '10068014', '02'],
  ['城东新区', '10068015', '03'],
  ['老城区', '10068017', '04'],
] as const

function placed(name: string, number: number): Row {
  // Seeding by the site rather than the full name gives a sub-project the same road, house number
  // and base coordinates as its parent.
  const dice = new Dice(siteOf(name))
  // Two characters are enough for a match: 城东污水处理厂 contains 城东 though not 城东新区. A name without any
  // of the districts gets a drawn one.
  const [district, pRegion, pEachDistrict] =
    districts.find(([district]) => name.includes(district.slice(0, 2))) ?? dice.pick(districts)
  const road = dice.pick(['建设路', '江滨大道', '科技街'])
  // Sub-projects lie some hundred metres apart.
  const degrees = (from: number, range: number) =>
    Number((from + (dice.between(-range, range) + (number % 5)) / 1000).toFixed(5))
  // The draws run from top to bottom: house number, longitude, latitude. A longitude draw of 10
  // for project number 7 gives 118.62802 + (10 + 2) / 1000 = 118.64002. The largest site has five
  // consecutive numbers, so the remainders by 5 still keep its projects apart.
  return {
    pRegion,
    pEachDistrict,
    pAddress: `江城市${district}${road}${dice.between(1, 300)}号`,
    pLongitude: degrees(118.62802, 60),
    pLatitude: degrees(32.05881, 40),
  }
}

/** The stage, the status and the state of implementation in each phase. */
const stands: Record<Phase, [stage: string, status: string, state: string]> = {
  ahead: ['03', '01', '01'],
  underWay: ['04', '02', '02'],
  built: ['05', '04', '03'],
  inUse: ['06', '04', '03'],
}

/** What is known of a building; roads, bridges and pipes have none of it. */
function building(dice: Dice): Row {
  const area = dice.between(12_000, 180_000, 100)
  const pVolumeRate = dice.between(12, 35) / 10
  const pGroundFloors = dice.between(3, 28)
  const [above, below] = [Math.round(area * 0.8), Math.round(area * 0.2)]
  // The land follows from the area above ground and the volume rate, so the three figures agree.
  // An area of 100,000 has 80,000 above ground, and at a rate of 2 it needs 40,000 of land.
  const pLandArea = Math.round(above / pVolumeRate)
  // A draw of 0 drops a house size. The list may end up empty, and then `pSeat` is 0.
  const houses = [300, 280, 250, 220, 160, 140, 110]
    .filter(() => dice.between(0, 2))
    .map((houseArea) => ({ houseArea, houseNumber: dice.between(12, 240) }))
  // Several fields draw while this object is built, so reordering them changes the values. The
  // height allows 3.4 for each floor: 7 floors give 238 / 10 = 23.8.
  return {
    pBuildingScale: area,
    pBuildingUnit: '01',
    pConstructionArea: area,
    pLandArea,
    pSiteArea: Math.round(pLandArea / 666.7),
    pBasementArea: below,
    pAirDefenseArea: Math.round(area * 0.06),
    pVolumeRate,
    pMaxHeight: Math.round(pGroundFloors * 34) / 10,
    pNumberOfElevators: dice.between(2, 40),
    pBuildingsNumber: dice.between(1, 14),
    pGroundFloors,
    pUnderGroundFloors: dice.between(1, 3),
    pSuperStructure: dice.pick(structures),
    pBasicStructure: dice.pick(['桩筏基础', '独立基础']),
    pParkingNumber: 620,
    pParkingNumberOn: 120,
    pParkingNumberUn: 500,
    pSeat: houses.reduce((sum, { houseNumber }) => sum + houseNumber, 0),
    pRemarkPlanned: '以规划批复为准',
    pDesignGrade: '二星级',
    proHouseDtls: houses,
    proConstructionAreaDtls: [
      { catName: '地上建筑', catArea: above },
      { catName: '地下车库', catArea: below },
    ],
  }
}

/**
 * Keeps every field name and empties the value: lists become empty lists, everything else null.
 * Readers of the row find the same fields for a road as for a building.
 */
const withoutBuilding = (values: Row): Row =>
  Object.fromEntries(Object.entries(values).map(([field, value]) => [field, Array.isArray(value) ? [] : null]))

/** What the register keeps of a project beside its name, its dates and its totals. */
export function registered(project: Row, number: number, dice: Dice): Row {
  const { pName: name, pInvTotal: invested } = project
  const phase = phaseOf(project)
  const [pProjectStage, pProjectStatus, pImpState] = stands[phase]
  const inUse = phase === 'inUse'
  // Takes the year from the first four characters of the date, so the date must not be null. The
  // callers below pass just those dates that `lifeOf` sets in every phase.
  const document = (title: string, date: string) => `${title}〔${date.slice(0, 4)}〕${dice.between(10, 400)}号`
  // Makes one draw per name. True stands twice among the choices and null once, so null means no
  // answer rather than a no.
  const answered = (prefix: string, names: string) =>
    Object.fromEntries(names.split(/\s+/).map((name) => [prefix + name, dice.pick([true, true, null])]))
  // Compares text, not numbers: '0104' sorts before '02', while '0201' sorts after it because it
  // is longer with the same beginning.
  const isBuilding = typeOf(name) < '02'
  // Made for roads and pipes too, since `withoutBuilding` takes the field names from it. It also
  // uses up draws, so making it for buildings alone would change the later values of the other
  // projects.
  const built = building(dice)

  // The draws continue in the order of the fields below. The caller spreads this result over its
  // own row, so a field given here replaces one of the same name there.
  return {
    ...placed(name, number),
    pType: typeOf(name).slice(0, 2),
    pNature: typeOf(name).slice(0, 2),
    pMajorType: dice.pick(['01', '02', '03', '04']),
    pSuperviseType: dice.pick(['01', '01,001', '02,002']),
    ...{ pProjectStage, pProjectStatus, pImpState },
    pProjectCode: `${project.pItemTime.slice(0, 4)}-320111-47-01-${100000 + number * 137}`,
    pProjectAbbreviation: name.replace(/工程$|项目$/, '').slice(-8),
    pNameInitials: `JC${String(number).padStart(3, '0')}`,
    pIntroduction: `${name}由集团公司负责建设，建成后移交使用单位。`,
    pProjectDirector: dice.pick(['李建国', '张伟', '周强']),
    pImpCompany: owner.cName,
    PConstructionUnit: owner.cName,
    pAgentConstructionUnitName: companies[10]!.cName,
    pDesignAndConstructionIntegrationUnit: companies[2]!.cName,

    pIsProjectApproval: 1,
    pApplyTilte: `关于${name}可行性研究报告的批复`,
    pApproveBudgetCode: document('江发改', project.pApproveBudgetDate),
    pInvTilte: `关于${name}初步设计概算的批复`,
    pInvCode: document('江发改投', project.pInvDate),
    pPreItemNumber: document('江预立', project.pPreItemTime),
    pItemNumber: document('江立项', project.pItemTime),
    pPlanNumber: document('江建计', project.pConsRelease),
    pFeasibilityStudyApprovalCode: document('江发改', project.pApproveBudgetDate),
    pEIAApprovalCode: document('江环审', project.pApproveBudgetDate),
    pAssignmentNo: document('江建任', project.pApproveBudgetDate),
    pLandWarrant: `苏（${project.pInvDate.slice(0, 4)}）江城市不动产权第${dice.digits(7)}号`,
    pConstructionProjectPlanningPermitCode: `建字第3201112${dice.digits(8)}号`,
    pConstructionLandPlanningPermitCode: `地字第3201112${dice.digits(8)}号`,
    pOpinionsOnSiteSelectionForConstructionProjectsCode: `选字第3201112${dice.digits(8)}号`,
    pLandUseRightAssignmentContractCode: `3201112${dice.digits(8)}`,
    pRaiseFunds: invested,
    pFinalAccounts: inUse ? Math.round(invested * 0.97) : null,
    pSourcesFunds: '01',
    proSourcesFunds: shares(dice, invested, ['01', '02']),
    proInvDetails: shares(dice, invested, ['01', '02']),

    pIsProjectSummary: inUse ? '有' : '无',
    pDesignLife: 50,
    ...(isBuilding ? built : withoutBuilding(built)),

    pFourNewTechnologies: isBuilding ? '装配式内墙板、铝合金模板' : '非开挖顶管、温拌沥青',
    pBimTechnology: '设计与施工阶段应用',
    pScaleDescribe: '总包统一协调各专业分包',
    pGreenConstruction: '绿色施工示范工地',
    pContractingMode: '施工总承包',
    ...answered('pIs', flags),
    ...answered('p', techniques),
  }
}
