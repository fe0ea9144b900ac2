import { amount, dateTime, day, dictionary, family, projectStage, region, tags } from '@/records'
import { getProjectByPid, getProjectList } from '@/server/api/projects'
import { houseLines } from './houses'
import { areaCards, hasOrNot, inUse } from './values'

/** In this edition a project record is a section of a parent project. */
export const Project_QRTZ = family({
  directory: 'pageH/previous/Project_QRTZ',
  name: '项目标段',
  key: 'pId',
  list: {
    load: getProjectList,
    filter: { filterParentCollection: true },
    search: 'pName',
    placeholder: '搜索项目标段名称',
    title: 'pName',
    lines: [
      ['项目名称：', 'pParentName'],
      ['项目标段编号：', 'pCode'],
      ['所属地区统建室：', 'pCompetentDepartmentName'],
      ['项目标段阶段：', 'pProjectStage', projectStage],
      ['总套数：', 'pSeat'],
      ['创建人：', 'pCreateUserName'],
      ['创建时间：', 'pCreateTime', dateTime],
    ],
  },
  details: {
    load: getProjectByPid,
    pieces: [
      {
        kind: 'section',
        title: '基本信息',
        open: 5,
        pieces: [
          ['项目名称', 'pParentName'],
          ['项目编号', 'pParentCode'],
          ['项目标段名称', 'pName'],
          ['项目标段类型', 'pType', tags('Tarvex_XMBDLX')],
          ['项目标段编号', 'pCode'],
          ['项目标段阶段', 'pProjectStage', projectStage],
          ['总建筑面积(㎡)', 'pConstructionArea'],
          ['用地面积(亩)', 'pSiteArea'],
          ['建设单位', 'pConstructionUnitName'],
          ['项目标段概况', 'pOverview'],
          ['状态', 'pStatus', inUse],
          ['所属地区', 'pEachDistrict', dictionary('Tarvex_SSQY')],
          ['所属主管机构', 'pCompetentDepartmentName'],
        ],
      },
      {
        kind: 'section',
        title: '基本信息2',
        open: 4,
        pieces: [
          ['项目标段地址', 'pAddress'],
          ['省市区划', 'pRegion', region],
          ['项目标段经度(X)', 'pLongitude'],
          ['项目标段纬度(Y)', 'pLatitude'],
          ['计划开工时间', 'pPlanStartDate', day],
          ['计划竣工时间', 'pPlanCompleteDate', day],
          ['总工期(天)', 'pTotalDuration'],
          ['实际开工时间', 'pActualStartTime', day],
          ['实际竣工时间', 'pActualCompleteDate', day],
          ['实际工期(天)', 'pActualTotalDuration'],
          ['竣工验收备案时间', 'pAcceptanceRecordDate', day],
          ['竣工移交时间', 'pHandoverDate', day],
          ['有无项目总结', 'pIsProjectSummary', hasOrNot],
        ],
      },
      {
        kind: 'section',
        title: '项目投资及审批情况',
        open: 4,
        pieces: [
          ['项目标段筹款总额(元)', 'pRaiseFunds', amount],
          ['不动产权(土地)证书编号', 'pLandWarrant'],
          ['建设工程规划许可证编号', 'pConstructionProjectPlanningPermitCode'],
          // The server spells this field in two ways.
          [
            '建设用地规划许可证编号',
            (row) => row.pConstructionLandPlanningPermitCode || row.pConstructionLandPlanningPermitcode,
          ],
          ['建设项目选址意见书编号', 'pOpinionsOnSiteSelectionForConstructionProjectsCode'],
          ['土地使用权出让合同书编号', 'pLandUseRightAssignmentContractCode'],
        ],
      },
      {
        kind: 'section',
        title: '项目信息管理',
        open: 3,
        pieces: [
          ['容积率', 'pVolumeRate'],
          ['占地面积(亩)', 'pLandArea'],
          ['地下建筑面积(㎡)', 'pBasementArea'],
          ['人防面积(㎡)', 'pAirDefenseArea'],
          ['最大高度(米)', 'pMaxHeight'],
          ['地上车位(个)', 'pParkingNumberOn'],
          ['地下车位(个)', 'pParkingNumberUn'],
          ['栋数(栋)', 'pBuildingsNumber'],
          ['基础结构', 'pBasicStructure'],
          ['总面积(㎡)', 'pConstructionArea'],
          areaCards,
        ],
      },
      {
        kind: 'section',
        title: '规划套数',
        pieces: [...houseLines, ['总套数', 'pSeat'], ['规划套数备注', 'pRemarkPlanned']],
      },
    ],
  },
})
