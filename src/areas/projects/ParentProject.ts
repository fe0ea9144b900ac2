import { unpack } from '@/navigation'
import {
  amount,
  amountOrZero,
  dateTime,
  family,
  fundingSource,
  map,
  projectType,
  written,
  type Family,
  type Piece,
  type Row,
} from '@/records'
import { getProjectList } from '@/server/api/projects'
import { getProjectNameUsedBeforeListById } from './api'

export const parentState = map({ 0: '禁用', 1: '可用' })

/** The list of parent projects. It hands the pressed row to the details. */
export const parentList = (details: string, lines: NonNullable<Family['list']>['lines']): Family['list'] => ({
  load: getProjectList,
  filter: { filterParentCollection: false },
  search: 'pName',
  title: 'pName',
  lines: [['项目编码：', 'pCode'], ...lines, ['创建人：', 'pCreateUserName'], ['创建时间：', 'pCreateTime', dateTime]],
  target: (row, { title }) => ({ path: `./${details}`, query: { entityID: row.pId, list: row, name: title } }),
})

/** The fields that the details take from the list's row: the companies' names and the nested lists. */
function partsOf(row: Row): Row {
  const { pConstructionUnitName, pCompetentDepartmentName, proHouseDtls, proConstructionAreaDtls, proSourcesFunds } =
    row
  return { pConstructionUnitName, pCompetentDepartmentName, proHouseDtls, proConstructionAreaDtls, proSourcesFunds }
}

/** How the details load a parent project. The fields from the list's row are shown even if that request fails. */
export const parentReading = {
  async read(pId: string, query: Record<string, string>): Promise<Row> {
    const project: Row = (await getProjectNameUsedBeforeListById({ pId }))?.project ?? {}
    return { ...project, ...partsOf(unpack<Row>(query.list) ?? project) }
  },
  meanwhile: (query: Record<string, string>) => partsOf(unpack<Row>(query.list) ?? {}),
}

/** A project without the amount has 0 of it, but nothing is known of a project that couldn't be read. */
export const amountOfRead = written((value, row, env) => (row.pId ? amountOrZero(value, row, env) : ''), 'amount', {
  amount: true,
})

export const parentAreas: Piece = {
  kind: 'cards',
  heading: '建筑面积详情',
  rows: 'proConstructionAreaDtls',
  lines: [
    ['名称：', 'catName'],
    ['面积(m²)：', 'catArea'],
  ],
}

export const parentFunds: Piece = {
  kind: 'cards',
  heading: '资金来源',
  rows: 'proSourcesFunds',
  lines: [
    ['资金来源：', 'fsCode', fundingSource],
    ['金额(元)：', 'fsMoney', amount],
  ],
}

export const ParentProject = family({
  directory: 'pageH/previous/ParentProject',
  name: '父项目',
  key: 'pId',
  list: parentList('ParentProjectDetails', [
    ['所属(主管)机构：', 'pCompetentDepartmentName'],
    ['总建筑面积(m²)：', 'pConstructionArea'],
    ['批复概算总额(元)：', 'pApproveBudget', amount],
  ]),
  details: {
    ...parentReading,
    pieces: [
      ['项目名称', 'pName'],
      ['项目类型', 'pType', projectType],
      ['项目编号', 'pCode'],
      ['任务书编号', 'pAssignmentNo'],
      ['建设房屋总规划套数(套)', 'pSeat'],
      ['占地面积(亩)', 'pLandArea'],
      ['所属（主管）机构', 'pCompetentDepartmentName'],
      ['项目地址', 'pAddress'],
      ['状态', 'pStatus', parentState],
      ['总建筑面积(m²)', 'pConstructionArea'],
      ['批复概算总额(元)', 'pApproveBudget', amountOfRead],
      parentAreas,
      parentFunds,
    ],
  },
})
