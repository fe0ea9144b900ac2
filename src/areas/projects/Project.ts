import {
  amount,
  cut,
  dictionary,
  family,
  fundingSource,
  projectStage,
  text,
  wan,
  wholeDate,
  type Piece,
} from '@/records'
import { getProjectByPid, getProjectList } from '@/server/api/projects'
import { getFiledLastChangeByKey } from '@/server/api/records'
import { areaCards, flag, fundCards, hasOrNot, inUse, mainType, majorType, place } from './values'

const date = cut(10)

/** The project's basic details. `ProjectDetailed` adds further sections to them. */
export const general: Piece[] = [
  {
    kind: 'section',
    title: '基本信息',
    pieces: [
      ['项目名称', 'pName', text, { changes: { silent: true } }],
      ['项目类型', 'pType', mainType],
      ['使用单位', 'pUseUnit'],
      ['发改委批复项目代码', 'pProjectCode'],
      ['建设单位', 'PConstructionUnit'],
      ['任务书编号', 'pAssignmentNo'],
      ['项目简称', 'pProjectAbbreviation'],
      ['项目简介', 'pIntroduction'],
      ['项目概况', 'pOverview'],
      ['状态', 'pStatus', inUse],
      ['项目编号', 'pCode'],
      ['项目阶段', 'pProjectStage', projectStage],
      ['项目状态', 'pProjectStatus', dictionary('Tarvex_XMJSZT')],
      ['所属(主管)机构', 'pCompetentDepartmentName'],
      ['重大项目类别', 'pMajorType', majorType],
      ['项目简称中文首字母', 'pNameInitials'],
    ],
  },
  {
    kind: 'section',
    title: '基本信息2',
    pieces: [
      ['项目地址', 'pAddress'],
      ['项目经度', 'pLongitude'],
      [(_, { config }) => config.pProjectDirectorLabel || '项目主任', 'pProjectDirector'],
      ['计划开工时间', 'pPlanStartDate', date],
      ['总工期(天)', 'pTotalDuration'],
      ['实际开工时间', 'pActualStartTime', date],
      ['实际工期(天)', 'pActualTotalDuration'],
      ['项目介入时间', 'pInterventionDate', date],
      ['项目接收时间', 'pReceiptTime', date],
      ['竣工移交时间', 'pHandoverDate', date],
      ['所在区域', 'pRegion', place],
      ['项目纬度', 'pLatitude'],
      ['计划竣工时间', 'pPlanCompleteDate', date],
      ['实际竣工时间', 'pActualCompleteDate', date],
      ['项目介入年份', 'pInterventionYear'],
      ['竣工验收备案时间', 'pAcceptanceRecordDate', date],
      ['有无项目总结', 'pIsProjectSummary', hasOrNot],
    ],
  },
  {
    kind: 'section',
    title: '项目投资及审批情况',
    open: 2,
    pieces: [
      ['资金来源', 'pSourcesFunds', fundingSource],
      ['估算批复投资(元)', 'pEstimateAmount', amount],
      ['决算审计审定金额(元)', 'pFinalAccounts', amount],
      ['决算审计报告出具时间', 'pFinalAccountsReportDate', wholeDate],
      ['《建设工程规划许可证》编号：', 'pConstructionProjectPlanningPermitCode'],
      ['《建设项目选址意见书》', 'pOpinionsOnSiteSelectionForConstructionProjectsCode'],
      ['可研批复文件编号', 'pFeasibilityStudyApprovalCode'],
      ['概算批复编号', 'pApproveBudgetCode'],
      ['批复概算投资(元)', 'pApproveBudget', amount],
      ['匡算批复投资', 'pCalculateRoughlyAmount', amount],
      ['概算批复时间', 'pApproveBudgetDate', date],
      ['《建设用地规划许可证》编号：', 'pConstructionLandPlanningPermitCode'],
      ['《土地使用权出让合同书》编号：', 'pLandUseRightAssignmentContractCode'],
      ['环评批复编号：', 'pEIAApprovalCode'],
      fundCards,
    ],
  },
  {
    kind: 'section',
    title: '项目信息管理',
    open: 2,
    pieces: [
      ['容积率', 'pVolumeRate'],
      ['占地面积(㎡)', 'pLandArea'],
      ['地下室面积(㎡)', 'pBasementArea'],
      ['电梯数量(个)', 'pNumberOfElevators'],
      ['栋数(栋)', 'pBuildingsNumber'],
      ['上部结构', 'pSuperStructure'],
      ['地上层数(层)', 'pGroundFloors'],
      ['是否燃气', 'pIsGas', flag],
      ['项目接收时间', 'pReceiptTime', date],
      ['学位/床位/座位/展位/房屋', 'pSeat'],
      ['最大高度(m)', 'pMaxHeight'],
      ['人防面积', 'pAirDefenseArea'],
      ['车位(个)', 'pParkingNumber'],
      ['设计使用年限(年)', 'pDesignLife'],
      ['基础结构', 'pBasicStructure'],
      ['地下层数(层)', 'pUnderGroundFloors'],
      ['是否人防', 'pIsAirDefense', flag],
      ['建筑总面积(㎡)', 'pConstructionArea'],
      areaCards,
    ],
  },
]

export const Project = family({
  directory: 'pageH/previous/Project',
  name: '项目信息',
  key: 'pId',
  list: {
    load: getProjectList,
    search: 'pName',
    // A search sends its keyword in three fields, without a page. The next page's number is therefore computed from the
    // number of rows shown.
    request({ page, size, pName }, moment, { shown }) {
      const words = { pName, pCompetentDepartment: pName, Cumulativeinvestment: pName }
      if (moment === 'search') return words
      if (moment === 'first') return { page, size: String(size) }
      if (moment === 'refresh') return { page, size }
      return { page: Math.ceil(shown / size) + 1, size, ...(pName && words) }
    },
    label: '项目名称：',
    title: 'pName',
    lines: [
      ['项目编码:', 'pCode'],
      ['项目所属:', (row) => row.pCompetentDepartmentName || row.pCompetentDepartment],
      ['建设单位:', 'pConstructionUnitName'],
      ['计划开始时间:', 'pPlanStartDate', date],
      ['计划竣工时间:', 'pPlanCompleteDate', date],
      ['项目性质:', 'pNature', dictionary('Tarvex_XMLX')],
      ['投资额（万元）:', 'Cumulativeinvestment', wan()],
      ['项目阶段:', 'pProjectStage', projectStage],
      ['创建时间:', 'pCreateTime', date],
      ['创建人:', 'pCreateUserName'],
    ],
  },
  details: {
    load: getProjectByPid,
    config: ['pProjectDirectorLabel'],
    // Only the project's name is marked as changed, and only if the former name differs.
    async changes(id, record) {
      const former = (await getFiledLastChangeByKey({ fcrKey: id }))?.pName
      return former !== (await record).pName ? { pName: former } : {}
    },
    pieces: general,
  },
})
