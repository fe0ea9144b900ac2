import type { Row } from '../../../src/records'
import dayjs from 'dayjs'
import { contracts } from '../contracts/contracts'
import { laterSections, mainSections, sections } from './sections'

/** The steps after the section's own approval, by its bidding method. */
const procedures: Record<string, string> = {
  '01': `SectionBiddingScheme SectionControlPriceVersionOne SectionNotice SecectionAnnouncementBidding SectionQeGroup
    SectionQeReport SectionDocument SectionDocumentRelease SectionAnswerQuestion SectionBidSecurity SectionOpenResult
    SectionBidderElimination SectionBidEvaluationExpert SectionEvalReport SectionBrightMoon SectionCalibrationScheme
    SectionDeterminResult SectionPublicityResults SectionChallengeComplaints SectionWinNotice`,
  '02': `SectionBiddingScheme SectionDocument_VSMK SectionAnswerQuestion SectionOpenResult SectionDeterminResult
    SectionPublicityResults SectionChallengeComplaints SectionWinNotice`,
  '03': `SectionNegotiationNotice SectionNegotiationDocument SectionNegotiatingGroup SectionCandidatePublicity
    SectionReviewSignatureFiling SectionWinNotice`,
  '04': 'SectionPatrolPriceNotice SectionPatrolPriceGroup SectionInquiryTeam SecctionPriceResultsf SectionWinNotice',
  '05': `SectionProcurementDocuments SectionDocument_Bj SectionNotice SectionProcurementTeam SectionEvalReport_Bj
    SectionDeterminResult SectionPublicityResults`,
}

export const stepsOf = ({ secBiddingType }: Row) => (procedures[secBiddingType] ?? procedures['05']!).split(/\s+/)

/** Who has a step's record now: the first handler, the last handler, or its creator, to whom it was sent back. */
export type Stand = 'first' | 'last' | 'back'

/** The step that is under way in each of the first later sections. */
const underWay: [step: string, Stand][] = [
  ['SectionEvalReport', 'first'],
  ['SectionDocument_VSMK', 'last'],
  ['SecctionPriceResultsf', 'back'],
  ['SectionReviewSignatureFiling', 'first'],
  ['SectionDeterminResult', 'last'],
  ['SectionAnswerQuestion', 'first'],
  ['SectionDocument_VSMK', 'first'],
  ['SectionInquiryTeam', 'first'],
  ['SectionNegotiationDocument', 'back'],
  ['SectionNotice', 'first'],
  ['SectionQeReport', 'last'],
  ['SectionWinNotice', 'first'],
]

/** A section's place among the later ones, or -1. */
const placeOf = ({ secId }: Row) => laterSections.findIndex((section) => section.secId === secId)

/** The works contract that a section led to. */
export const contractOf = (section: Row) =>
  mainSections.some(({ secId }) => secId === section.secId)
    ? contracts.find(({ pId }) => pId === section.pId)
    : undefined

/** How many days ago a section's bidding began. */
export function begun(section: Row): number {
  const contract = contractOf(section)
  return contract ? dayjs().diff(contract.conCreateTime, 'day') + 63 : 45 + placeOf(section) * 3
}

/** How many days ago a step was taken. The step under way is today's, and those after it lie ahead. */
export function ageOf(section: Row, code: string): number {
  const steps = stepsOf(section)
  const step = steps.indexOf(code)
  const open = steps.indexOf(underWay[placeOf(section)]?.[0] ?? '')
  if (open >= 0 && step > open) return (open - step) * 10
  const pace = open >= 0 ? begun(section) / (open + 1) : 60 / steps.length
  return Math.round(begun(section) - (step + 1) * pace)
}

export interface Filed {
  section: Row
  code: string
  /** Days since it was filed. */
  age: number
  /** Absent once it is approved. */
  stand?: Stand
}

/**
 * The records of all sections' steps. Of the later sections not in `underWay`, every seventh hasn't begun. All others
 * are done.
 */
export const filed: Filed[] = sections.flatMap((section) => {
  const index = placeOf(section)
  const steps = stepsOf(section)
  const [open, stand] = underWay[index] ?? []
  const done = open ? steps.slice(0, steps.indexOf(open)) : index % 7 === 5 ? [] : steps
  const step = (code: string, before = 0) => ({ section, code, age: ageOf(section, code) + before })
  // Bidders' questions are answered in rounds, so this step gets a second, earlier record.
  const answers = 'SectionAnswerQuestion'
  const firstRound = done.includes(answers) || open === answers ? [step(answers, 1)] : []
  return [...done.map((code) => step(code)), ...firstRound, ...(open ? [{ ...step(open), stand }] : [])]
})
