import { screensOfArea } from '@/records'
import { BiddingPlan, BiddingPlanChange, BiddingPlanLine, PlanChangeLine } from './BiddingPlan'
import { BidHandle } from './hub/BidHandle'
import { SecProcurementFiling } from './SecProcurementFiling'
import { SectionBudgetLine, SectionInfo, SectionInfo_Bj, SectionInfoAccount } from './SectionInfo'
import { SectionAnswerQuestion } from './steps/answers'
import { SectionCalibrationScheme, SectionDeterminResult, SectionDeterminResult_Bj } from './steps/award'
import { SectionBidderElimination, SectionBidSecurity, SectionQeGroup, SectionQeReport } from './steps/bidders'
import { SectionDocument, SectionDocument_VSMK, SectionDocumentRelease } from './steps/documents'
import { SectionBidEvaluationExpert, SectionBrightMoon, SectionEvalReport } from './steps/evaluation'
import { SecctionPriceResultsf, SectionInquiryTeam } from './steps/inquiry'
import {
  NoticeFiling,
  OlderSectionNotice,
  SecectionAnnouncementBidding,
  SectionNotice,
  SectionNotice_Bj,
} from './steps/notice'
import { SectionOpenResult } from './steps/opening'
import { otherProcurements } from './steps/otherProcurement'
import {
  SectionChallengeComplaints,
  SectionChallengeComplaintsAccount,
  SectionPublicityResults,
  SectionPublicityResults_Bj,
} from './steps/publicity'
import { SectionBiddingScheme, SectionControlPriceVersionOne } from './steps/scheme'
import { SectionWinNotice } from './steps/winNotice'

export const families = [
  SectionInfo,
  SectionBudgetLine,
  SectionInfo_Bj,
  SectionInfoAccount,
  BiddingPlan,
  BiddingPlanLine,
  BiddingPlanChange,
  PlanChangeLine,
  SecProcurementFiling,
  BidHandle,
  SectionBiddingScheme,
  SectionControlPriceVersionOne,
  SectionNotice,
  SectionNotice_Bj,
  OlderSectionNotice,
  SecectionAnnouncementBidding,
  SectionDocument,
  SectionDocument_VSMK,
  SectionDocumentRelease,
  SectionAnswerQuestion,
  SectionQeGroup,
  SectionQeReport,
  SectionBidSecurity,
  SectionInquiryTeam,
  SecctionPriceResultsf,
  ...Object.values(otherProcurements),
  SectionOpenResult,
  SectionBidderElimination,
  SectionBrightMoon,
  SectionBidEvaluationExpert,
  SectionEvalReport,
  SectionCalibrationScheme,
  SectionDeterminResult,
  SectionDeterminResult_Bj,
  SectionPublicityResults,
  SectionPublicityResults_Bj,
  SectionChallengeComplaints,
  SectionChallengeComplaintsAccount,
  SectionWinNotice,
]

const blank = () => import('@/ui/EmptyState.vue')

export const screens = {
  // NoticeFiling comes first, so that OlderSectionNotice below replaces its `update` screen.
  ...screensOfArea([NoticeFiling]),
  ...screensOfArea(families, {
    'pageK/SectionManage/BidCalendar/index': blank,
    'pageK/SectionManage/SectionDocumentAccount/update': blank,
    'pageK/SectionManage/SectionOpenResultAccount/update': blank,
    'pageK/SectionManage/SectionDeterminResultAccount/update': blank,
    'pageK/SectionManage/SectionPublicityResultsAccount/update': blank,
  }),
}
