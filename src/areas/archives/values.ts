import { dictionary, map, text, type Cell } from '@/records'

const period = map({ '01': '永久', '02': '长期' })

/**
 * How long each party keeps its copy of a directory's files. Most screens show "永久" or "长期" only for the owner, and
 * the stored code for contractor, designer and supervisor.
 */
export const retention = (colon: string, owner = period, others = text): Cell[] => [
  [`建设单位${colon}`, 'adRpBuild', owner],
  [`施工单位${colon}`, 'adRpConstruction', others],
  [`设计单位${colon}`, 'adRpDesign', others],
  [`监理单位${colon}`, 'adRpSupervisor', others],
  [`城建档案馆${colon}`, 'adRpCity', dictionary('Tarvex_JSDAGBGMS')],
]
