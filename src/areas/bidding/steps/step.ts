import { biddingMethod, cut, day, wan, type Cell, type ListDefinition, type Row } from '@/records'
import { asUser, firstProject, organisingForm, projectNames, sectionType } from '../values'

// What the records of a procedure's steps have in common. They are filed on the platform; the phone reads and approves.

const projectid = (record: Row) => record.secProjects?.[0]?.pId ?? 'ALL'

/** What "去审批" hands over. The template code is often the ledger's, not the step's. */
export const handOver = (taskname: string, templatecode: string) => ({
  taskname,
  templatecode,
  projectid,
  solutionid: null,
})

/** The user's records of one step, over all sections. */
export const ledger = (list: Pick<ListDefinition, 'load' | 'lines'> & Partial<ListDefinition>): ListDefinition => ({
  request: asUser,
  search: 'secName',
  placeholder: '搜索工程名称',
  title: firstProject,
  opens: 'button',
  ...list,
})

/** A search and its further pages look through everybody's records; otherwise the user's own are asked for, with `own`. */
export function searchingAll(own?: Row): ListDefinition['request'] {
  // A further page has an empty keyword both without a search and after an empty one.
  let searched = false
  return (body, moment) => {
    if (moment !== 'next') searched = moment === 'search'
    return searched ? body : asUser({ ...body, ...own })
  }
}

/** The section as the clarifications and the opening repeat it. */
export const tenderedSection: Cell[] = [
  projectNames,
  ['标段名称', 'secName'],
  ['标段类型', 'secType', sectionType],
  ['组织形式', 'secOrganizeForm', organisingForm],
  ['招标方式', 'secBiddingType', biddingMethod],
  ['招标控制价(万元)', 'dAmount', wan('0')],
  ['招标人', 'tendereeName'],
  ['全过程咨询/招标代理单位', 'pCompetentDepartmentName'],
  ['开始时间', 'secStartTime', day],
  ['招标周期', 'secBiddingCycle'],
  ['招标范围', 'secPlace'],
]

export const tenderDay: Cell = ['招标时间', 'secStartTime', cut(10)]
