import type { Row } from '../../../src/records'
import { sections } from '../../projects'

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

/** Who has a step's record now: the first handler, the last, or its creator again. */
export type Stand = 'first' | 'last' | 'back'

/** Where the first sections of the list stand. */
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

export interface Filed {
  section: Row
  code: string
  /** Absent once it is approved. */
  stand?: Stand
}

/** Of the other sections every seventh hasn't begun, and the rest are through. */
export const filed: Filed[] = sections.flatMap((section, place) => {
  const steps = stepsOf(section)
  const [open, stand] = underWay[place] ?? []
  const done = open ? steps.slice(0, steps.indexOf(open)) : place % 7 === 5 ? [] : steps
  // Questions are answered in rounds.
  const answers = 'SectionAnswerQuestion'
  const codes = done.includes(answers) || open === answers ? [...done, answers] : done
  return [...codes.map((code) => ({ section, code })), ...(open ? [{ section, code: open, stand }] : [])]
})
