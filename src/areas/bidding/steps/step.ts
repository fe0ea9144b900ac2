import { biddingMethod, cut, day, wan, type Cell, type ListDefinition, type Row } from '@/records'
import { asUser, firstProject, organisingForm, projectNames, sectionType } from '../values'

// Shared by the records of all bidding steps. The phone shows and approves these records, but doesn't create them.

const projectid = (record: Row) => record.secProjects?.[0]?.pId ?? 'ALL'

/** A step's `details.task`. The template code is often the ledger's name, such as `SectionNoticeAccount`. */
export const handOver = (taskname: string, templatecode: string) => ({
  taskname,
  templatecode,
  projectid,
  solutionid: null,
})

/** A list of the user's records of one step, across all sections. */
export const ledger = (list: Pick<ListDefinition, 'load' | 'lines'> & Partial<ListDefinition>): ListDefinition => ({
  request: asUser,
  search: 'secName',
  placeholder: '搜索工程名称',
  title: firstProject,
  opens: 'button',
  ...list,
})

/**
 * A list's `request` that asks for the user's own records, adding the fields of `own`. A search, and its later pages,
 * cover everybody's records instead.
 */
export const searchingAll =
  (own?: Row): ListDefinition['request'] =>
  (body, _, { began }) =>
    began === 'search' ? body : asUser({ ...body, ...own })

/** The section's lines in the details of the "答疑" rounds and of the bid opening. */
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
