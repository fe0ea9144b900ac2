import { day, wan, type Cell } from '@/records'

// Lines that the design families share with their ledgers.

export const drawingCard: Cell[] = [
  ['设计图名称：', 'ddName'],
  ['设计图类型：', 'ddType'],
  ['版本号：', 'ddVersionNumber'],
  ['创建时间：', 'ddCreateTime', day],
  ['创建人：', 'ddCreateUname'],
]

export const drawingDetails: Cell[] = [
  ['项目名称', 'pName'],
  ['设计图名称', 'ddName'],
  ['设计图类型', 'ddType'],
  ['版本号', 'ddVersionNumber'],
  ['备注', 'ddRemark'],
  ['创建人', 'ddCreateUname'],
  ['创建时间', 'ddCreateTime', day],
]

/** A preliminary design in the layout that shows its design contract. */
export const initialByContract: Cell[] = [
  ['合同编号', 'conCode'],
  ['标段名称', 'secName'],
  ['设计单位', 'conPartyBName'],
  ['项目负责人', 'conPartyBAgent'],
  ['设计内容', 'diContent'],
  ['概算报审额(万元)', 'diEstimatePrice', wan('0')],
  ['开始时间', 'diStart', day],
  ['结束时间', 'diEnd', day],
]
