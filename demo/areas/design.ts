/*
 * Holds the sample values of the design screens, keyed by screen path. Fixed lists cover the
 * descriptive texts, while functions read the `project` they are given. Because several screens
 * read the same project fields, their investment figures agree from the proposal through to the
 * initial design.
 */
import type { Samples } from '../area'
import { nameOf } from '../records/roles'
import type { Make } from '../records/words'
import { companyById } from '../server/people'
import { typeOf } from './projects/register'

/**
 * The names are matched to the ids by position, so both lists must keep the same order.
 */
const [designer, consultant] = ['5', '7'].map((id) => companyById(id).cName)

/**
 * Defers the lookup until a project is known. `pEstimateAmount`, for example, feeds both
 * `dfInvestment` and `diEstimate`, which therefore match.
 */
const of =
  (field: string): Make =>
  ({ project }) =>
    project[field]
const section =
  (kind: string): Make =>
  ({ project }) =>
    `${project.pName}${kind}标段`

/**
 * Spread into two screens below, so both name the same section, designer and agent.
 */
const designContract = {
  secName: section('设计'),
  conPartyBName: [designer],
  conPartyBAgent: nameOf('设计'),
}

export const samples: Samples = {
  'pageF/Design/PreProApproval': {
    words: {
      paType: ({ project }) => typeOf(project.pName),
      paOverview: of('pOverview'),
      // Divides by 10,000, unlike the amounts read through `of`: 250,000,000 becomes 25,000.
      paTotalInv: ({ project }) => project.pInvTotal / 10_000,
      // A deep copy, so that editing the sample's list of funds can't change the project itself.
      proFundingSources: ({ project }) => structuredClone(project.proSourcesFunds),
    },
  },
  'pageF/Design/DesignProposal': {
    words: {
      dpInvestment: of('pCalculateRoughlyAmount'),
      dpRemark: ['已征求规划、环保部门意见。', '估算已含征地拆迁费用。'],
    },
  },
  'pageF/Design/DesignProposalRegister': {
    words: {
      ppInvestment: of('pCalculateRoughlyAmount'),
      ppRemark: of('pOverview'),
    },
  },
  'pageF/Design/DesignFeasibility': {
    words: {
      secName: section('咨询'),
      dfUnit: [consultant],
      dfPm: nameOf('咨询'),
      dfScope: ['建设必要性、选址、建设规模与方案、投资估算及资金筹措。'],
      dfInvestment: of('pEstimateAmount'),
    },
  },
  'pageF/Design/DesignInitial': {
    words: {
      diEstimate: of('pEstimateAmount'),
      diBudget: of('pApproveBudget'),
      diEfs: [0],
      diDesignBrief: [1],
    },
  },
  'pageF/Design/DesignInitial01': {
    words: {
      ...designContract,
      diContent: ['各专业初步设计说明、图纸及工程概算。'],
      diEstimatePrice: of('pApproveBudget'),
    },
  },
  'pageF/Design/DesignConstruction': {
    words: { ...designContract, dcContent: ['全套施工图及计算书。', '按审图意见修改后的施工图。'] },
  },
  'pageF/Design/DesignDrawing': {
    words: {
      ddName: ['总平面图', '基础平面布置图', '给排水系统图', '配电系统图'],
      ddType: ['总图', '结构施工图', '给排水施工图', '电气施工图'],
      ddRemark: ['已通过施工图审查。', '按图纸会审意见修改，替换上一版。', ''],
    },
  },
  'pageF/Design/DesignGeology': {
    words: {
      secName: section('勘察'),
      conPartyBAgent: nameOf('勘察'),
      dgSurveyContent: [
        '详细勘察，钻孔86个，含原位测试和室内土工试验。',
        '初步勘察，钻孔24个，查明地层分布和地下水位。',
      ],
    },
  },
  'pageF/Design/DesignCompleted': {
    words: {
      dcCategory: ['01,02', '03', '04,05'],
      dcConstruPm: nameOf('施工'),
      dcSuperviPm: nameOf('监理'),
      dcDesignPm: nameOf('设计'),
      dcEditor: nameOf('施工'),
      dcContent: ['按设计变更和现场签证修改的全套竣工图，已加盖竣工图章。'],
    },
  },
}
