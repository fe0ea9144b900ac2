import { cut, family, projectStage, projectType } from '@/records'
import { getProjectByPid, getProjectList } from '@/server/api/projects'
import { general } from './Project'
import { flag } from './values'

/** A project in full: its basic details, plus construction mode and new technology. */
export const ProjectDetailed = family({
  directory: 'pageH/previous/ProjectDetailed',
  name: '项目明细',
  key: 'pId',
  list: {
    load: getProjectList,
    search: 'pName',
    label: '项目名称：',
    title: 'pName',
    lines: [
      ['项目编码:', 'pCode'],
      ['建设单位:', 'pConstructionUnitName'],
      ['项目类型:', 'pType', projectType],
      ['总建筑面积:', 'pConstructionArea'],
      ['项目阶段:', 'pProjectStage', projectStage],
      ['创建时间:', 'pCreateTime', cut(10)],
      ['创建人:', 'pCreateUserName'],
    ],
  },
  details: {
    load: getProjectByPid,
    pieces: [
      ...general,
      {
        kind: 'section',
        title: '项目建设模式与新技术应用情况',
        open: 2,
        pieces: [
          ['是否代建', 'pIsAgentConstruction', flag],
          ['代建单位', 'pAgentConstructionUnitName'],
          ['绿色建筑设计等级', 'pDesignGrade'],
          ['是否采用装配式', 'pIsPrefabricated', flag],
          ['四新技术应用', 'pFourNewTechnologies'],
          ['BIM技术应用', 'pBimTechnology'],
          ['是否EPC技术', 'pIsEPC', flag],
          ['是否海绵城市', 'pIsSpongeCity', flag],
          ['是否常规模式', 'pIsRegularMode', flag],
          ['是否设计施工一体化', 'pIsDesignAndConstructionIntegration', flag],
          ['是否全过程项管', 'pIsWholeProcessManagement', flag],
          ['设计施工一体化', 'pDesignAndConstructionIntegrationUnit'],
          ['施工配合', 'pScaleDescribe'],
          ['是否使用BIM技术', 'pBim', flag],
          ['是否智慧工地', 'pSmartSite', flag],
          ['是否工程项目管理信息系统', 'pManagementSystem', flag],
          ['是否新技术', 'pNewTechnology', flag],
          ['是否新材料', 'pNewMaterial', flag],
          ['是否新工艺', 'pNewCraft', flag],
          ['是否节能', 'pSaveEnergy', flag],
          ['是否节地', 'pSaveLand', flag],
          ['是否节水', 'pSaveWater', flag],
          ['是否节材', 'pSaveMaterial', flag],
          ['是否数字建造', 'pDigitalConstruction', flag],
          ['绿色建造', 'pGreenConstruction'],
          ['是否集中建设', 'pCentralizedConstruction', flag],
          ['工程承发包模式', 'pContractingMode'],
          ['是否全过程工程咨询', 'pProcessConsulting', flag],
          ['是否工程师负责制', 'pEngineerResponsible', flag],
        ],
      },
    ],
  },
})
