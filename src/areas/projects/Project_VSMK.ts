import {
  area,
  day,
  department,
  dictionary,
  family,
  flowState,
  fundingSource,
  month,
  oneIsYes,
  projectStage,
  tags,
  text,
  wan,
  type Cell,
  type Piece,
} from '@/records'
import { getProjectByPid, getProjectList } from '@/server/api/projects'
import { formerValues } from '@/server/api/records'
import { implementation, unit } from './values'

const traced = { changes: true }

/** The card's lines, shared with the list of project changes. */
export const cardLines: Cell[] = [
  ['项目编码：', 'pCode'],
  ['全过程咨管单位：', 'pCompetentDepartmentName'],
  ['使用单位：', 'pUseUnit'],
  ['项目类别（集团）：', 'pType', dictionary('Tarvex_XMLBJT')],
  ['实施状态：', 'pImpState', implementation],
  ['项目阶段：', 'pProjectStage', projectStage],
  ['创建人：', 'pCreateUserName'],
  ['创建时间：', 'pCreateTime', day],
  ['流程状态：', 'state', flowState],
]

/** Numbered cards for the investment entries in the nested list `rows`. */
export const investments = (rows: string, format: Cell[2]): Piece => ({
  kind: 'cards',
  heading: '投资明细',
  rows,
  title: (_, __, index) => index + 1,
  lines: [
    ['投资分类：', 'fsCode', format],
    ['金额(万元)：', 'fsMoney', wan()],
  ],
})

/** Details in which changed values are marked. A project shows its last change, and `ProjectChange` a proposed one. */
export const marked = (...money: Piece[]): Piece[] => [
  {
    kind: 'section',
    title: '基本信息',
    pieces: [
      ['项目名称', 'pName', text, traced],
      ['项目概况', 'pOverview', text, traced],
      [
        '建设起止年月',
        'pConstructionStart',
        month,
        {
          changes: { title: '建设开始年月' },
          and: ['~', 'pConstructionEnd', month, { changes: { title: '建设截止年月' } }],
        },
      ],
      ['是否取得立项批复', 'pIsProjectApproval', oneIsYes, traced],
      ['项目类别（监管）', 'pSuperviseType', tags('Tarvex_XMLBJG', '01', '02'), traced],
      ['专业类别', 'pType', dictionary('Tarvex_XMLB'), traced],
      ['项目编号', 'pCode'],
      ['建设模式', 'pBuildModel', dictionary('Tarvex_JSMS'), traced],
      ['业主单位', 'pUseUnit', text, traced],
      ['实施单位', 'pImpCompany', text, traced],
      ['全过程咨管单位', 'pCompetentDepartmentName', text, { changes: { by: 'pCompetentDepartment', as: department } }],
      ['所属区域', 'pRegion', area, traced],
      ['项目阶段', 'pProjectStage', projectStage, traced],
      ['实施状态', 'pImpState', implementation, traced],
      ['项目总投资(万元)', 'pInvTotal', wan('0'), traced],
      ['重大项目类别', 'pMajorType', dictionary('Tarvex_ZDXMLB'), traced],
      ['立项审批单位', 'pApprovalUnit', text, traced],
      ['考核类别', 'pCheckType', dictionary('Tarvex_KHLB'), traced],
      ['文件标题', 'pApplyTilte', text, traced],
      ['批复编号', 'pApproveBudgetCode', text, traced],
      ['批复时间', 'pApproveBudgetDate', day, traced],
      { kind: 'files', label: '批复文件', relation: 'pCommitteeApprovaDocument' },
      { kind: 'files', label: '其他文件', relation: 'pOther' },
    ],
  },
  {
    kind: 'section',
    title: '投资信息',
    pieces: [
      ['项目总投资(万元)', 'pInvTotal', wan('0'), traced],
      ['投资口径', 'pInvCaliber', dictionary('Tarvex_TZKJ'), traced],
      ...money,
      ['文件标题', 'pInvTilte', text, traced],
      ['批复编号', 'pInvCode', text, traced],
      ['批复时间', 'pInvDate', day, traced],
      { kind: 'files', label: '批复文件', relation: 'pInvFile' },
    ],
  },
  {
    kind: 'section',
    title: '其他信息',
    pieces: [
      [
        '建筑规模',
        'pBuildingScale',
        text,
        { ...traced, and: ['', 'pBuildingUnit', unit, { changes: { title: '建筑规模单位' } }] },
      ],
      ['项目经度(X)', 'pLongitude', text, traced],
      ['项目纬度(Y)', 'pLatitude', text, traced],
      ['项目匡算(万元)', 'pCalculateRoughlyAmount', wan('0'), traced],
      ['项目估算(万元)', 'pEstimateAmount', wan('0'), traced],
      ['项目概算(万元)', 'pApproveBudget', wan('0'), traced],
      ['计划开工时间', 'pPlanStartDate', day, traced],
      ['计划竣工时间', 'pPlanCompleteDate', day, traced],
      ['建设周期(月)', 'pTotalDuration', text, traced],
      ['实际开工时间', 'pActualStartTime', day, traced],
      ['实际竣工时间', 'pActualCompleteDate', day, traced],
      ['实际建设周期(月)', 'pActualTotalDuration', text, traced],
    ],
  },
]

/** In this edition a new project goes through an approval. */
export const Project_VSMK = family({
  directory: 'pageH/previous/Project_VSMK',
  name: '项目信息',
  key: 'pId',
  list: { load: getProjectList, search: 'pName', title: 'pName', lines: cardLines, opens: 'button' },
  details: {
    load: getProjectByPid,
    changes: formerValues,
    pieces: marked(investments('proInvDetails', dictionary('Tarvex_XMTZFL')), {
      kind: 'cards',
      heading: '资金来源',
      rows: 'proSourcesFunds',
      lines: [
        ['资金来源：', 'fsCode', fundingSource],
        ['金额(万元)：', 'fsMoney', wan()],
      ],
    }),
    task: { taskname: '项目新增', templatecode: 'Project_VSMK', projectid: 'pId' },
  },
})
