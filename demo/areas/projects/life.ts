import type { Row } from '../../../src/records'
import { Dice, moment } from '../../records/random'
import { worksDays } from '../planning/schedule'

/** Where a project stands: its works begin soon, are under way, are complete, or have been handed over to the user. */
export type Phase = 'ahead' | 'underWay' | 'built' | 'inUse'

const phases: [RegExp, Phase][] = [
  [/东湖路|污水|梅岭|南站|老城区/, 'ahead'],
  [/体育|大桥|北城中学/, 'built'],
  [/文化中心|轨道交通|亮化/, 'inUse'],
]

export const phaseOf = ({ pName }: Row): Phase => phases.find(([pattern]) => pattern.test(pName))?.[1] ?? 'underWay'

/** The place that a project shares with its sub-projects. */
export const siteOf = (name: string) => name.split('-')[0]!.replace(/工程$|项目$/, '')

/** How many days ago the works began, together with those of the sub-projects. They lie ahead if it is negative. */
export function begunOf(project: Row): number {
  const dice = new Dice(`begun ${siteOf(project.pName)}`)
  // The acceptance of works that are just complete takes up to 70 days, and is still under way.
  const begun = {
    ahead: () => -dice.between(12, 40),
    underWay: () => dice.between(75, 280),
    built: () => worksDays + dice.between(80, 98),
    inUse: () => worksDays + dice.between(200, 500),
  }
  return begun[phaseOf(project)]()
}

/** A project's dates, from its registration to its final accounts. What hasn't happened yet is null. */
export function lifeOf(project: Row) {
  const phase = phaseOf(project)
  const begun = begunOf(project)
  const done = begun - worksDays - 8
  const once = (happened: boolean, daysAgo: number) => (happened ? moment(daysAgo) : null)
  const isBuilt = phase === 'built' || phase === 'inUse'
  const planned = { pPlanStartDate: moment(begun), pPlanCompleteDate: moment(begun - worksDays + 1) }
  return {
    pCreateTime: moment(begun + 300, 9 * 60 + (begun % 7) * 31),
    pPreItemTime: moment(begun + 270),
    pItemTime: moment(begun + 230),
    pInterventionDate: moment(begun + 220),
    pReceiptTime: moment(begun + 215),
    pApproveBudgetDate: moment(begun + 150),
    pInvDate: moment(begun + 110),
    pConsRelease: moment(begun + 60),
    ...planned,
    pConstructionStart: planned.pPlanStartDate,
    pConstructionEnd: planned.pPlanCompleteDate,
    pInterventionYear: moment(begun + 220).slice(0, 4),
    pInterventionEndYear: planned.pPlanCompleteDate.slice(0, 4),
    pActualStartTime: once(phase !== 'ahead', begun - 5),
    pActualCompleteDate: once(isBuilt, done),
    pAcceptanceRecordDate: once(phase === 'inUse', done - 40),
    pHandoverDate: once(phase === 'inUse', done - 50),
    pFinalAccountsReportDate: once(phase === 'inUse', done - 120),
    // Some editions show these two in days, others in months.
    pTotalDuration: null,
    pActualTotalDuration: null,
  }
}
