import type { Family, Row } from '../../src/records'
import { sections } from '../areas/bidding/sections'
import { contracts } from '../areas/contracts/contracts'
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

/** The creators of a family's newest records, as indexes into `users`. At -1 a colleague is chosen by chance. */
const starters = [0, 0, -1, 1, 0, 0, -1, 2]

/**
 * Chooses the project, contract, section, creator and age of a family's sample record at the given place in its list.
 */
export function subjectOf(family: Family, row: Row, place: number, ours: boolean): Subject {
  const dice = new Dice(family.directory + place)
  const age = place * 3 + 1
  const project = projects.find(({ pId }) => pId === row.pId) ?? dice.pick(projects.filter(({ pStatus }) => pStatus))
  return {
    project,
    contract: contracts.find(({ conId }) => conId === row.conId) ?? contracts.find(({ pId }) => pId === project.pId)!,
    section: sections.find(({ secId }) => secId === row.secId) ?? sections.find(({ pId }) => pId === project.pId)!,
    user: creatorOf(row) || (ours && users[starters[place] ?? -1]) || dice.pick(users.slice(4, 9)),
    created: moment(age, dice.between(500, 900)),
    age,
    kind: family.name,
    dice,
  }
}
