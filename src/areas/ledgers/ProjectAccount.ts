import { day, family, projectStage, projectType, searchedAlone } from '@/records'
import { getProjectByPid, getProjectList } from '@/server/api/projects'

/** Unlike the other ledgers, this one lists its records whatever their state. */
export const ProjectAccount = family({
  directory: 'pageE/Statistic/ProjectAccount',
  name: '项目台账',
  key: 'pId',
  list: {
    load: getProjectList,
    search: 'pName',
    request: searchedAlone('pName'),
    distinct: 'pId',
    title: 'pName',
    lines: [
      ['项目编码：', 'pCode'],
      ['项目类型：', 'pType', projectType],
      ['项目阶段：', 'pProjectStage', projectStage],
      ['所属(主管)机构：', 'pCompetentDepartmentName'],
    ],
  },
  details: {
    load: getProjectByPid,
    pieces: [
      ['项目编码', 'pCode'],
      ['项目名称', 'pName'],
      ['项目简称', 'pProjectAbbreviation'],
      ['简称中文首字母', 'pNameInitials'],
      ['建设单位', 'pConstructionUnitName'],
      ['项目类型', 'pType', projectType],
      ['发改批复项目代码', 'pProjectCode'],
      ['使用单位', 'pUseUnit'],
      ['总建筑面积(㎡)', 'pConstructionArea'],
      ['项目主任', 'pProjectDirector'],
      ['项目阶段', 'pProjectStage', projectStage],
      ['所属（主管）机构', 'pCompetentDepartmentName'],
      ['项目概况', 'pOverview'],
      ['项目经度(X)', 'pLongitude'],
      ['项目纬度(Y)', 'pLatitude'],
      ['项目地址', 'pAddress'],
      ['计划开工时间', 'pPlanStartDate', day],
      ['计划竣工时间', 'pPlanCompleteDate', day],
    ],
  },
})
