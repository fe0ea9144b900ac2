import { amount, day, dictionary, family, oneIsYes, projectStage, reworded, tags } from '@/records'
import { getProjectList } from '@/server/api/projects'
import { implementer } from './shared'
import { implementation, unit } from './values'

const supervised = tags('Tarvex_XMLBJG', '001', '002')
const buildMode = dictionary('Tarvex_JSMS')
const caliber = dictionary('Tarvex_TZKJ')

/** The enabled projects with their supervision and investment. The details show the list's row and load no record. */
export const ProjectAccount_VSMK = family({
  directory: 'pageH/previous/ProjectAccount_VSMK',
  name: '项目台账',
  key: 'pId',
  list: {
    load: getProjectList,
    filter: { pStatus: 1 },
    search: 'pName',
    title: 'pName',
    titleTarget: (row, { title }) => ({
      path: '../Project_VSMK/Project_VSMKDetails',
      query: { entityID: row.pId, name: title },
    }),
    lines: [
      ['项目编码：', 'pCode'],
      ['建设起始年份：', 'pInterventionYear'],
      ['建设截止年份：', 'pInterventionEndYear'],
      [
        '项目类别（监管）：',
        'pSuperviseType',
        reworded(supervised, (names) =>
          [names]
            .flat()
            .map((name) => `${name}/`)
            .join(''),
        ),
      ],
      ['使用单位：', 'pUseUnit'],
      ['项目阶段：', 'pProjectStage', projectStage],
      ['全过程监管单位：', 'pCompetentDepartmentName'],
      ['建设模式：', 'pBuildModel', buildMode],
      ['投资口径：', 'pInvCaliber', caliber],
    ],
    opens: 'button',
    target: (row) => ({ path: './ProjectAccount_VSMKDetails', query: { par: row } }),
  },
  details: {
    handed: 'par',
    config: ['pImpCompany'],
    pieces: [
      ['项目名称', 'pName'],
      ['项目编码', 'pCode'],
      ['建设起始年份', 'pInterventionYear'],
      ['建设截止年份', 'pInterventionEndYear'],
      ['项目类别（集团）', 'pType', dictionary('Tarvex_XMLBJT')],
      ['项目类别（监管）', 'pSuperviseType', supervised],
      ['使用单位', 'pUseUnit'],
      ['项目阶段', 'pProjectStage', projectStage],
      ['全过程咨管单位', 'pCompetentDepartmentName'],
      [(row, env) => `建筑规模(${unit(row.pBuildingUnit, row, env)})`, 'pBuildingScale'],
      ['是否取得立项批复', 'pIsProjectApproval', oneIsYes],
      ['建设模式', 'pBuildModel', buildMode],
      ['实施单位', implementer],
      ['实施状态', 'pImpState', implementation],
      ['项目总投资(元)', 'pInvTotal', amount],
      ['立项文件标题', 'pApplyTilte'],
      ['立项批复编号', 'pApproveBudgetCode'],
      ['立项批复时间', 'pApproveBudgetDate', day],
      ['投资口径', 'pInvCaliber', caliber],
      ['投资文件标题', 'pInvTilte'],
      ['投资批复编号', 'pInvCode'],
      ['投资批复时间', 'pInvDate', day],
      ['项目匡算(元)', 'pCalculateRoughlyAmount', amount],
      ['项目估算(元)', 'pEstimateAmount', amount],
      ['项目概算(元)', 'pApproveBudget', amount],
      ['建设周期(月)', 'pTotalDuration'],
      ['计划开工时间', 'pPlanStartDate', day],
      ['计划竣工时间', 'pPlanCompleteDate', day],
      ['实际开工时间', 'pActualStartTime', day],
      ['实际竣工时间', 'pActualCompleteDate', day],
      ['实际建设周期(月)', 'pActualTotalDuration'],
      ['项目经度(X)', 'pLongitude'],
      ['项目纬度(Y)', 'pLatitude'],
      ['重大项目类别', 'pMajorType', dictionary('Tarvex_ZDXMLB')],
      ['项目概况', 'pOverview'],
    ],
  },
})
