import type { Row } from '../../../src/records'
import { moment, type Dice } from '../../records/random'
import { companies, owner } from '../../server/people'

const structures = ['框架结构', '框架剪力墙结构', '钢结构']
const flags = `Gas AirDefense AgentConstruction Prefabricated EPC SpongeCity RegularMode DesignAndConstructionIntegration
  WholeProcessManagement`
const techniques = `Bim SmartSite ManagementSystem NewTechnology NewMaterial NewCraft SaveEnergy SaveLand SaveWater SaveMaterial
  DigitalConstruction CentralizedConstruction ProcessConsulting EngineerResponsible`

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
  const first = Math.round((total * dice.between(50, 75)) / 100 / 10000) * 10000
  return [first, total - first].map((fsMoney, place) => ({ fsCode: codes[place], fsMoney }))
}

/** What the register keeps of a project beside its name, its place and its totals. */
export function registered(name: string, number: number, invested: number, dice: Dice): Row {
  const area = dice.between(12_000, 180_000, 100)
  const begun = dice.between(200, 800)
  const done = number % 4 === 0
  const year = moment(begun).slice(0, 4)
  const document = (title: string) => `${title}〔${year}〕${dice.between(10, 400)}号`
  const houseAreas = [300, 280, 250, 220, 160, 140, 110].filter(() => dice.between(0, 2))
  const houses = houseAreas.map((houseArea) => ({ houseArea, houseNumber: dice.between(12, 240) }))
  const answered = (prefix: string, names: string) =>
    Object.fromEntries(names.split(/\s+/).map((name) => [prefix + name, dice.pick([true, true, null])]))

  return {
    pType: typeOf(name).slice(0, 2),
    pNature: typeOf(name).slice(0, 2),
    pMajorType: dice.pick(['01', '02', '03', '04']),
    pSuperviseType: dice.pick(['01', '01,001', '02,002']),
    pProjectStage: done ? '05' : dice.pick(['03', '04']),
    pProjectStatus: done ? '04' : '02',
    pImpState: done ? '03' : '02',
    pProjectCode: `${year}-320111-47-01-${100000 + number * 137}`,
    pProjectAbbreviation: name.replace(/工程$|项目$/, '').slice(-8),
    pNameInitials: `JC${String(number).padStart(3, '0')}`,
    pIntroduction: `${name}由集团公司负责建设，建成后移交使用单位。`,
    pProjectDirector: dice.pick(['李建国', '张伟', '周强']),
    pImpCompany: owner.cName,
    PConstructionUnit: owner.cName,
    pAgentConstructionUnitName: companies[10]!.cName,
    pDesignAndConstructionIntegrationUnit: companies[2]!.cName,
    pRegion: dice.pick(['10068016', '10068014']),

    pIsProjectApproval: 1,
    pPreItemTime: moment(begun + 180),
    pItemTime: moment(begun + 120),
    pConsRelease: moment(begun + 45),
    pInterventionDate: moment(begun + 30),
    pReceiptTime: moment(begun + 20),
    pApplyTilte: `关于${name}可行性研究报告的批复`,
    pApproveBudgetCode: document('江发改'),
    pApproveBudgetDate: moment(begun + 90),
    pInvTilte: `关于${name}初步设计概算的批复`,
    pInvCode: document('江发改投'),
    pInvDate: moment(begun + 60),
    pPreItemNumber: document('江预立'),
    pItemNumber: document('江立项'),
    pPlanNumber: document('江建计'),
    pFeasibilityStudyApprovalCode: document('江发改'),
    pEIAApprovalCode: document('江环审'),
    pAssignmentNo: document('江建任'),
    pLandWarrant: `苏（${year}）江城市不动产权第${dice.digits(7)}号`,
    pConstructionProjectPlanningPermitCode: `建字第3201112${dice.digits(8)}号`,
    pConstructionLandPlanningPermitCode: `地字第3201112${dice.digits(8)}号`,
    pOpinionsOnSiteSelectionForConstructionProjectsCode: `选字第3201112${dice.digits(8)}号`,
    pLandUseRightAssignmentContractCode: `3201112${dice.digits(8)}`,
    pRaiseFunds: invested,
    pFinalAccounts: done ? Math.round(invested * 0.97) : null,
    pFinalAccountsReportDate: done ? moment(20) : null,
    proSourcesFunds: shares(dice, invested, ['01', '02']),
    proInvDetails: shares(dice, invested, ['01', '02']),

    pConstructionStart: moment(begun),
    pConstructionEnd: moment(begun - 1500),
    pInterventionYear: year,
    pInterventionEndYear: String(Number(year) + 4),
    pTotalDuration: dice.between(36, 60),
    pActualStartTime: moment(begun - 12),
    pActualCompleteDate: done ? moment(60) : null,
    pActualTotalDuration: done ? dice.between(34, 62) : null,
    pAcceptanceRecordDate: done ? moment(40) : null,
    pHandoverDate: done ? moment(30) : null,
    pIsProjectSummary: done ? '有' : '无',

    pBuildingScale: area,
    pBuildingUnit: '01',
    pConstructionArea: area,
    pSiteArea: dice.between(20, 160),
    pLandArea: dice.between(9000, 90_000, 10),
    pBasementArea: Math.round(area * 0.2),
    pAirDefenseArea: Math.round(area * 0.06),
    pVolumeRate: dice.between(12, 35) / 10,
    pMaxHeight: dice.between(180, 999) / 10,
    pNumberOfElevators: dice.between(2, 40),
    pBuildingsNumber: dice.between(1, 14),
    pGroundFloors: dice.between(3, 33),
    pUnderGroundFloors: dice.between(1, 3),
    pDesignLife: 50,
    pSuperStructure: dice.pick(structures),
    pBasicStructure: dice.pick(['桩筏基础', '独立基础']),
    pParkingNumber: 620,
    pParkingNumberOn: 120,
    pParkingNumberUn: 500,
    pSeat: houses.reduce((sum, { houseNumber }) => sum + houseNumber, 0),
    pRemarkPlanned: '以规划批复为准',
    proHouseDtls: houses,
    proConstructionAreaDtls: [
      { catName: '地上建筑', catArea: Math.round(area * 0.8) },
      { catName: '地下车库', catArea: Math.round(area * 0.2) },
    ],

    pDesignGrade: '二星级',
    pFourNewTechnologies: '装配式内墙板、铝合金模板',
    pBimTechnology: '设计与施工阶段应用',
    pScaleDescribe: '总包统一协调各专业分包',
    pGreenConstruction: '绿色施工示范工地',
    pContractingMode: '施工总承包',
    ...answered('pIs', flags),
    ...answered('p', techniques),
  }
}
