import type { Family, Row } from '../../src/records'
import { sections } from '../areas/bidding/sections'
import { contracts } from '../areas/contracts/contracts'
import { phaseOf, type Phase } from '../areas/projects/life'
import { projects } from '../areas/projects/projects'
import { users } from '../server/people'
import { Dice, moment } from './random'
import { authorsOf } from './roles'
import type { Subject } from './words'

/** The template codes of everyday records. The demo accounts' to-do lists start with a mix of these. */
const everyday =
  `ConStartApply ConOrganizationalDesign ConDelay ConAcceptance02 ContactList ConDco VisaFeeApply EnterApply
  SupPlan SupWorkReportMonthly SafetyRecord DesignConcept DesignConstruction SubcontractRecord AuditSettlement
  AttendanceLeave`.split(/\s+/)

export const isEveryday = ({ details }: Family) => everyday.includes(details?.task?.templatecode ?? '')

/** The user whom a record names as its creator. */
export function creatorOf(row: Row) {
  const names = Object.keys(row).filter((field) => /Create(U|User)[Nn]ame$/.test(field))
  return users.find(({ uName }) => uName === row[names[0]!])
}

/** When a record says that it was created. */
function creationOf(row: Row) {
  const field = Object.keys(row).find((field) => /Create(Time|Date)$/.test(field) && typeof row[field] === 'string')
  return (field && row[field]) || undefined
}

/** The creators of a family's newest records, as indexes into `users`. At -1 a colleague is chosen by chance. */
const starters = [0, 0, -1, 1, 0, 0, -1, 2]

/** The phases of the projects that a kind of record is about. All others are about works under way. */
const phases: [RegExp, Phase[]][] = [
  [/完工|竣工|验收|[结决]算|办退/, ['built']],
  [/维保|保修|移交|档案/, ['inUse']],
  [/[立注]|建议书|可行性|设计(?!划)|勘察|图纸|概算|招标|分派|指挥部|许可证|开工|施工准备|施工组织|监理规划/, ['ahead']],
]

/** Chooses the project of a record by its place in the list. Neighbours in a list get different ones. */
function projectAt({ directory, name }: Family, index: number): Row {
  const fitting = phases.find(([pattern]) => pattern.test(name))?.[1] ?? ['underWay']
  const shuffled = projects
    .filter((project) => project.pStatus && fitting.includes(phaseOf(project)))
    .map((project) => ({ project, rank: new Dice(directory + project.pId).between(0, 1_000_000) }))
    .sort((one, other) => one.rank - other.rank)
  return shuffled[index % shuffled.length]!.project
}

/** A record's contract; without one, its project's works contract. */
function contractOf(family: Family, row: Row, { pId }: Row): Row {
  const named = contracts.find(({ conId }) => conId === row.conId)
  if (named) return named
  const main = contracts.find((contract) => contract.pId === pId)!
  // The row is a contract itself, so its terms follow from its own amount.
  return family.key === 'conId' ? { ...main, ...row } : main
}

const today = Date.parse(moment(0, 0))
const daysSince = (time: string) => Math.round((today - Date.parse(`${time.slice(0, 10)} 00:00`)) / 86_400_000)

/** Chooses what a family's sample record at the given place in its list is about. */
export function subjectOf(family: Family, row: Row, index: number, ours: boolean): Subject {
  const dice = new Dice(family.directory + index)
  const project = projects.find(({ pId }) => pId === row.pId) ?? projectAt(family, index)
  const created = creationOf(row) ?? moment(index * 3 + 1, dice.between(500, 900))
  const age = daysSince(created)
  // Several families may describe one row, so its days depend on nothing but the row.
  const days = new Dice(created)
  const length = days.between(25, 120, 5)
  // Plans are filed before they begin, and results when they are there.
  const begins = /计划/.test(family.name) ? age - days.between(3, 12) : age + length + days.between(2, 9)
  const contract = contractOf(family, row, project)
  return {
    project,
    contract,
    section: sections.find(({ secId }) => secId === row.secId) ?? sections.find(({ pId }) => pId === project.pId)!,
    user: creatorOf(row) || (ours && users[starters[index] ?? -1]) || dice.pick(authorsOf(family.name, contract)),
    created,
    age,
    begins,
    ends: begins - length + 1,
    kind: family.name,
    dice,
  }
}
