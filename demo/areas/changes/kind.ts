import type { Row } from '../../../src/records'
import { companyById } from '../../server/people'
import type { Matter } from './matters'

export const [supervisor, designer, consultant] = [companyById('4'), companyById('5'), companyById('7')]

export const unit = (prefix: string, { cId, cName }: Row) => ({ [`${prefix}Id`]: cId, [`${prefix}Name`]: cName })
export const gradeOf = ({ cost }: Matter) => (cost > 1_000_000 ? '03' : cost > 200_000 ? '02' : '01')
export const audited = ({ cost }: Matter) => Math.round((cost * 0.96) / 100) * 100
export const told = ({ reason, after }: Matter) => `${reason}${after}`

interface Site {
  builder: Row
  contract: Row
  /** The record of the step before. */
  former: Row
}

export interface Kind {
  /** The family's directory, without "pageM/EngineeringChange/". */
  directory: string
  save: string
  state: string
  /** The field that the server numbers, and how its numbers begin. */
  number?: [field: string, letters: string]
  /** The field with the day that the record is dated. */
  day?: string
  /** For each file field, the name of its sample document. */
  documents?: Record<string, string>
  follows?: string
  /** A fee application. It has samples only for the projects in which the record before it is approved. */
  fee?: boolean
  sample: (matter: Matter, site: Site) => Row
}

export const copied = (row: Row, ...fields: string[]) => Object.fromEntries(fields.map((field) => [field, row[field]]))
