import dayjs from 'dayjs'
import type { Family, Row } from '../../src/records'
import { sections } from '../areas/bidding/sections'
import { contracts } from '../areas/contracts/contracts'
import { phaseOf, type Phase } from '../areas/projects/life'
import { projects } from '../areas/projects/projects'
import { users } from '../server/people'
import { Dice, moment } from './random'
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

function projectsFor({ name }: Family) {
  const fitting = phases.find(([pattern]) => pattern.test(name))?.[1] ?? ['underWay']
  return projects.filter((project) => project.pStatus && fitting.includes(phaseOf(project)))
}

/** Chooses what a family's sample record at the given place in its list is about. */
export function subjectOf(family: Family, row: Row, place: number, ours: boolean): Subject {
  const dice = new Dice(family.directory + place)
  const project = projects.find(({ pId }) => pId === row.pId) ?? dice.pick(projectsFor(family))
  const created = creationOf(row) ?? moment(place * 3 + 1, dice.between(500, 900))
  const age = dayjs().startOf('day').diff(dayjs(created).startOf('day'), 'day')
  // Several families may describe one row, so its days depend on nothing but the row.
  const days = new Dice(created)
  const begins = age - days.between(3, 12)
  const contract =
    contracts.find(({ conId }) => conId === row.conId) ?? contracts.find(({ pId }) => pId === project.pId)!
  return {
    project,
    // A contract's own terms follow from its own amount.
    contract: family.key === 'conId' ? { ...contract, ...row } : contract,
    section: sections.find(({ secId }) => secId === row.secId) ?? sections.find(({ pId }) => pId === project.pId)!,
    user: creatorOf(row) || (ours && users[starters[place] ?? -1]) || dice.pick(users.slice(4, 9)),
    created,
    age,
    begins,
    ends: begins - days.between(25, 120, 5) + 1,
    kind: family.name,
    dice,
  }
}
