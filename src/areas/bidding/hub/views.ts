import type { Family } from '@/records'
import { SectionCalibrationScheme, SectionDeterminResult, SectionDeterminResult_Bj } from '../steps/award'
import { SectionBidderElimination, SectionBidSecurity, SectionQeGroup, SectionQeReport } from '../steps/bidders'
import { SectionDocument, SectionDocument_VSMK, SectionDocumentRelease } from '../steps/documents'
import { SectionBidEvaluationExpert, SectionBrightMoon, SectionEvalReport } from '../steps/evaluation'
import { SecctionPriceResultsf, SectionInquiryTeam } from '../steps/inquiry'
import { SecectionAnnouncementBidding, SectionNotice, SectionNotice_Bj } from '../steps/notice'
import { SectionEvalReport_Bj, SectionOpenResult } from '../steps/opening'
import { otherProcurements } from '../steps/otherProcurement'
import { SectionChallengeComplaints, SectionPublicityResults, SectionPublicityResults_Bj } from '../steps/publicity'
import { SectionBiddingScheme, SectionControlPriceVersionOne, SectionDocument_Bj } from '../steps/scheme'
import { SectionWinNotice } from '../steps/winNotice'

/** What shows a step's record, by the step's code. The section itself and the clarifications are the hub's own. */
export const stepViews: Record<string, Family> = {
  SectionBiddingScheme,
  SectionControlPriceVersionOne,
  SectionNotice,
  SecectionAnnouncementBidding,
  SectionDocument,
  // Inside the hub the flow isn't asked for its next step.
  SectionDocument_VSMK: {
    ...SectionDocument_VSMK,
    details: { ...SectionDocument_VSMK.details!, afterLoad: undefined },
  },
  SectionDocument_Bj,
  SectionDocumentRelease,
  SectionQeGroup,
  SectionQeReport,
  SectionBidSecurity,
  SectionInquiryTeam,
  SecctionPriceResultsf,
  ...otherProcurements,
  // The procedure spells this step without the template's stray "a".
  SectionReviewSignatureFiling: otherProcurements.SectionReviewaSignatureFiling,
  SectionOpenResult,
  SectionBidderElimination,
  SectionBrightMoon,
  SectionBidEvaluationExpert,
  SectionEvalReport,
  SectionEvalReport_Bj,
  SectionCalibrationScheme,
  SectionDeterminResult,
  SectionPublicityResults,
  SectionChallengeComplaints,
  SectionWinNotice,
}

/** The same where the bound server is the Beijing edition's. */
export const beijingViews: Record<string, Family> = {
  ...stepViews,
  SectionNotice: SectionNotice_Bj,
  SectionDeterminResult: SectionDeterminResult_Bj,
  SectionPublicityResults: SectionPublicityResults_Bj,
}
