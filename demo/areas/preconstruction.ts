import type { Row } from '../../src/records'
import type { Answers } from '../answers'
import type { Samples } from '../area'
import type { Make, Subject } from '../records/words'
import { companies, owner, users } from '../server/people'
import { contractor, naming, supervisor } from './contracts/works'
import { phaseOf } from './projects/life'
import { projects } from './projects/projects'
import { typeOf } from './projects/register'

const agent = () => companies.findLast(({ cType }) => cType === '01')!

const of =
  (field: string): Make =>
  ({ project }) =>
    project[field]

/** A percentage of the project's total investment, in units of 10,000 yuan. */
const share = ({ pInvTotal }: Row, percent: number) => Math.round((pInvTotal * percent) / 1_000_000)
const part =
  (percent: number): Make =>
  ({ project }) =>
    share(project, percent)

const staffOf = (company: string) => users.find(({ cId }) => cId === company)?.uName
const phone = ({ dice }: Subject) => `138${dice.digits(8)}`

const isPlanned = (project: Row) => project.pParentId === '0' && phaseOf(project) === 'underWay'

/** A project's row in the year's plan. */
const planned = (project: Row): Row => ({
  pName: project.pName,
  cplPType: project.pType === '01' ? '房屋建筑' : '市政工程',
  cplInvestor: owner.cName,
  cplBuildContent: project.pOverview,
  cplBuildNature: phaseOf(project) === 'ahead' ? '新建' : '续建',
  cplBuildPeriod: `${project.pInterventionYear}-${project.pInterventionEndYear}`,
  cplPlannedInvestment: project.pInvTotal,
  cplInvestmentLastYear: share(project, 15) * 10_000,
  cplProgressLastYear: '完成前期手续，已开工',
  cplMunicipalFunds: share(project, 12) * 10_000,
  cplCountyFunds: share(project, 4) * 10_000,
  cplEnterpriseFunds: share(project, 6) * 10_000,
  cplBankLoans: share(project, 8) * 10_000,
  cplOtherFunds: 0,
  cplLandArea: project.pSiteArea,
  cplNewLandArea: Math.round(project.pSiteArea / 5),
  cplConstructionSite: project.pAddress,
  cplMajorProjects: '已列入市重大项目计划',
  cplSpecialPlan: '已列入市城乡建设专项规划',
  cplLiableCompany: owner.cName,
  cplLiableMan: project.pProjectDirector,
  cplRemarks: '',
})

const plannedWords = Object.keys(planned(projects[0]!)).map((field): [string, Make] => [
  field,
  ({ project }) => planned(project)[field],
])

/** Every third report says that people leave the project; the others say that some come. */
const isLeaving = (age: number) => age % 9 === 7

export const samples: Samples = {
  'pageH/previous/ProjectRegister': {
    words: {
      prCategory: of('pType'),
      prType: ({ project }) => typeOf(project.pName),
      prEstimatedAmount: part(100),
      proSourcesFundsRegs: ({ project }) => [
        { fsCode: '01', fsMoney: share(project, 60) },
        { fsCode: '02', fsMoney: share(project, 100) - share(project, 60) },
      ],
      prProjectStatus: of('pProjectStatus'),
      prNature: ['01'],
      prUseUnit: of('pUseUnit'),
      prReason: of('pOverview'),
      prCommitteeProjectCode: of('pProjectCode'),
    },
  },
  'pageH/previous/ProjectRegister_JT': {
    words: {
      prInvNature: ['政府投资'],
      prSourcesOfBunds: ['01'],
      prConstructionCost: part(72),
      prContractPrice: part(6),
      prPurchasePrice: part(10),
      prReportedAmount: part(100),
    },
  },
  'pageH/previous/ProjectAssignment': {
    words: {
      ...naming(agent, 'paUnitId', 'paUnitName'),
      paApprovalNo: of('pItemNumber'),
      paStartYear: of('pInterventionYear'),
      paEndYear: of('pInterventionEndYear'),
      paContentOther: ['', '配合办理竣工备案'],
      paProposal: ['建议委托代建管理中心实施全过程管理，按批复概算控制投资。'],
    },
  },
  'pageH/previous/ProConstructionPlan': {
    words: {
      ...Object.fromEntries(plannedWords),
      proConstPlanListModels: ({ project }) =>
        [project, ...projects.filter((other) => other !== project && isPlanned(other)).slice(0, 2)].map(planned),
    },
  },
  'pageH/previous/ConstructionPermit': {
    words: {
      cpOverview: of('pOverview'),
      cpContractPrice: ({ contract }) => contract.conMoneyTotal,
      cpCreateCName: [owner.cName],
      preConstructionPermitUnits: (subject) =>
        [owner, contractor(subject), supervisor(subject)].map(({ cId, cName, cType }) => ({
          cpuCName: cName,
          cpuCType: cType,
          cpuPmUname: staffOf(cId),
          cpuTel: phone(subject),
        })),
    },
  },
  'pageH/previous/CommandPost': {
    words: {
      comOverview: of('pOverview'),
      comInvestment: of('pInvTotal'),
      comCreateCName: [owner.cName],
      preCommandPostDtls: (subject) =>
        ['李建国', '张伟', '周强'].map((comdUname, index) => ({
          comdPostCode: `0${index + 1}`,
          comdCName: owner.cName,
          comdUname,
          comdTel: phone(subject),
        })),
    },
  },
  'pageH/previous/ReportedPersonnel': {
    words: {
      rpType: ({ age }) => (isLeaving(age) ? '03' : '01'),
      repPersonnelDtls: ({ age }) =>
        users.slice(3 + (age % 4), 5 + (age % 4)).map(({ uId, uName, depName, uPosition }) => ({
          ...{ uId, uName },
          pdName: depName,
          ppName: uPosition,
          rpdType: isLeaving(age) ? '移除' : '新增',
        })),
      rpRemark: ['人员资格证书和社保证明已核验。', ''],
    },
  },
  'pageH/previous/DesignProposalRegister_Sporadic': {
    words: {
      ppProName: ['办公楼屋面防水维修', '东湖路人行道修补', '梅岭公园路灯更换', '安置房小区围墙加固'],
      ppCode: ({ dice }) => `LX-${dice.digits(6)}`,
      ppInvestment: ({ dice }) => dice.between(30_000, 480_000, 1000),
      ppRemark: ['现状破损，影响正常使用，拟按原标准修复，工期约三十天。'],
    },
  },
}

export default {
  /**
   * The client calls this after every approved step and ignores the answer. The flow has updated the record already.
   */
  'POST /pm/v1/projectRegister/approvalPreProjectRegister': () => null,
} satisfies Answers
