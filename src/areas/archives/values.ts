import { dictionary, orStored, type Cell } from '@/records'

const period = orStored(dictionary('Tarvex_BGQX'))

/** How long each party keeps its copy of a directory's files. */
export const retention = (colon: string): Cell[] => [
  [`建设单位${colon}`, 'adRpBuild', period],
  [`施工单位${colon}`, 'adRpConstruction', period],
  [`设计单位${colon}`, 'adRpDesign', period],
  [`监理单位${colon}`, 'adRpSupervisor', period],
  [`城建档案馆${colon}`, 'adRpCity', dictionary('Tarvex_JSDAGBGMS')],
]
