import type { Family, Row } from '../../src/records'
import { users } from '../people'
import { contracts, projects, sections } from '../projects'
import { Dice, moment } from './random'
import type { Subject } from './words'

/** Who of the demo accounts created a record, by their place; nobody at -1. */
const starters = [0, 0, -1, 1, 0, 0, -1, 2]

/** What the sample record at a place of its family is about. */
export function subjectOf(family: Family, row: Row, place: number, ours: boolean): Subject {
  const dice = new Dice(family.directory + place)
  const age = place * 3 + 1
  const project = projects.find(({ pId }) => pId === row.pId) ?? dice.pick(projects.filter(({ pStatus }) => pStatus))
  return {
    project,
    contract: contracts.find(({ conId }) => conId === row.conId) ?? contracts.find(({ pId }) => pId === project.pId)!,
    section: sections.find(({ secId }) => secId === row.secId) ?? sections.find(({ pId }) => pId === project.pId)!,
    user: (ours && users[starters[place % starters.length]!]) || dice.pick(users.slice(4, 9)),
    created: moment(age, dice.between(500, 900)),
    age,
    kind: family.name,
    dice,
  }
}
