import type { Row } from '../../../src/records'
import { page, type Answer, type Answers } from '../../answers'
import type { Samples, Saved, World } from '../../area'
import type { Records } from '../../records/records'
import { select } from '../../records/select'
import { keepDocument } from '../../server/files'
import { phaseOf } from '../projects/life'
import { projects } from '../projects/projects'
import { companyById } from '../../server/people'
import { applications } from './applications'
import { chains } from './chains'
import { copied, type Kind } from './kind'
import { matters, type Matter } from './matters'

/** The order matters: a kind's samples are made from those of the kind that it `follows`, which must come earlier. */
const kinds = [...applications, ...chains]

const directoryOf = (kind: Kind) => `pageM/EngineeringChange/${kind.directory}`
const sites = projects.filter((project) => project.pStatus && phaseOf(project) !== 'ahead')
/** Every second site's record is approved, so that a fee can follow it. */
const isApproved = (index: number) => index % 2 === 1

export const samples: Samples = Object.fromEntries(
  kinds.map((kind) => {
    const rows = kind.fee
      ? sites.filter((_, index) => isApproved(index)).map(({ pId }) => ({ pId }))
      : sites.map(({ pId }, index) => ({ pId, ...(isApproved(index) && { [kind.state]: 7 }) }))
    return [directoryOf(kind), { rows }]
  }),
)

const numbered = (letters: string, count: number) =>
  `${letters}-${new Date().getFullYear()}-${String(count).padStart(3, '0')}`

/** What the server reads from the record's contract and project. */
function complete(row: Row, records: Records) {
  const contract = records.find(row.conId)?.row
  row.pConstructionUnitName = records.find(row.pId)?.row.pConstructionUnitName
  if (contract)
    Object.assign(row, copied(contract, 'conCode', 'conMoneyTotal'), { ecContractorName: contract.conPartyBName })
}

/** The main works contract, where the project has one. */
function contractOf({ pId }: Row, records: Records) {
  const own = records.rows('/pm/v1/contract/').filter((contract) => contract.pId === pId)
  return own.find(({ conName }) => conName.endsWith('施工总承包合同')) ?? own[0]!
}

/** Dates a sample record on the day it was created, and puts a fitting document into each of its file fields. */
function furnish(row: Row, { state, day, documents = {} }: Kind, { title }: Matter) {
  const prefix = state.replace('State', '')
  if (day) row[day] = row[`${prefix}CreateTime`]
  for (const [slot, name] of Object.entries(documents)) {
    row[slot] = `${slot}-${row[`${prefix}Id`]}`
    keepDocument(row[slot], `${title}${name}.pdf`)
  }
}

export function prepare({ records }: World) {
  const matterOf = new Map<Row, Matter>()
  for (const kind of kinds) {
    const before = kinds.find(({ directory }) => directory === kind.follows)
    const approved = before ? records.rows(directoryOf(before)).filter((row) => row[before.state] === 7) : []
    const formers = before?.directory === 'ContactList' ? records.rows(directoryOf(before)) : approved
    records.rows(directoryOf(kind)).forEach((row, index, rows) => {
      const former = formers.find(({ pId }) => pId === row.pId) ?? {}
      const contract = contractOf(row, records)
      const matter = matterOf.get(former) ?? matters[index % matters.length]!
      matterOf.set(row, matter)
      Object.assign(
        row,
        copied(contract, 'conId', 'conName'),
        kind.sample(matter, { contract, former, builder: companyById(contract.conPartyBId) }),
      )
      if (kind.number) row[kind.number[0]] = numbered(kind.number[1], rows.length - index)
      furnish(row, kind, matter)
      complete(row, records)
    })
  }
}

export const saved: Saved = Object.fromEntries(
  kinds.map((kind): [string, Saved[string]] => [
    `/pm/v1/${kind.save}`,
    (row, { records }) => {
      // A design change order's number is typed, or stays empty.
      if (kind.number && kind.number[0] !== 'dcoCode')
        row[kind.number[0]] ||= numbered(kind.number[1], records.rows(directoryOf(kind)).length)
      complete(row, records)
    },
  ]),
)

/** A picker sends its keyword in two fields. A row is found if either of them matches. */
const eitherName =
  (path: string, other: string): Answer =>
  (request, { records }) => {
    const { pName, [other]: name, ...filters } = request
    const found = select(records.rows(path), { ...filters, page: '' }, true).filter(
      (row) => (!pName && !name) || (pName && row.pName?.includes(pName)) || (name && row[other]?.includes(name)),
    )
    return request.page ? page(found, request) : found
  }

const searchedTwice = {
  '/pm/v1/contactList/getConContactList': 'conName',
  '/pm/v1/conVisaRecord/getConVisaRecordList': 'cName',
  '/pm/v1/conDco/getConDcoList': 'cName',
  '/pm/v1/conEnis/getConEnisList': 'cName',
  '/pm/v1/conEnVerify/getConEnVerifyList': 'cName',
  '/pm/v1/conSvVerify/getConSvVerifyList': 'cName',
}

export default Object.fromEntries(
  Object.entries(searchedTwice).map(([path, other]) => [`POST ${path}`, eitherName(path, other)]),
) satisfies Answers
