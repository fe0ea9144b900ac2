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

/** The family that shows each step's record, by step code. The hub itself adds the section and the "答疑" rounds. */
export const stepViews: Record<string, Family> = {
  SectionBiddingScheme,
  SectionControlPriceVersionOne,
  SectionNotice,
  SecectionAnnouncementBidding,
  SectionDocument,
  // Inside the hub there is no task to approve, so the lookup of the flow's next step is left out.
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
  // The step's code lacks the stray "a" that the template's code has.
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

/** Replaces `stepViews` when the client is connected to the Beijing edition's server. */
export const beijingViews: Record<string, Family> = {
  ...stepViews,
  SectionNotice: SectionNotice_Bj,
  SectionDeterminResult: SectionDeterminResult_Bj,
  SectionPublicityResults: SectionPublicityResults_Bj,
}
