import { get, post } from '@/server/request'
import type { Activity, StepFileGroup } from './hub/procedure'

export const getSecInfoList = post('/pm/v1/secInfo/getSecInfoList')
export const createOrUpdateSecInfo = post<string>('/pm/v1/secInfo/createOrUpdateSecInfo')

export const getSecBiddingPlanList = post('/pm/v1/biddingPlan/getSecBiddingPlanList')
export const getSecBiddingPlanById = get('/pm/v1/biddingPlan/getSecBiddingPlanById')
export const createOrUpdateSecBiddingPlan = post<string>('/pm/v1/biddingPlan/createOrUpdateSecBiddingPlan')
export const getSecBiddingPlanChangeList = post('/pm/v1/biddingPlanChange/getSecBiddingPlanChangeList')
export const getSecBiddingPlanChangeById = get('/pm/v1/biddingPlanChange/getSecBiddingPlanChangeById')

export const getSecProcurementFilingList = post('/pm/v1/procurementFiling/getSecProcurementFilingList')
export const getSecProcurementFilingById = get('/pm/v1/procurementFiling/getSecProcurementFilingById')
export const createOrUpdateSecProcurementFiling = post<string>(
  '/pm/v1/procurementFiling/createOrUpdateSecProcurementFiling',
)

// The steps of a section's bidding procedure, and the records filed for them.
export const getFlow = post<{ Flowactivtys?: Activity[] } | null>('/tvbpm/v1/flow/getFlow')
export const getFilebySecid = post<StepFileGroup[] | null>('/tvbpm/v1/flow/getFilebySecid')

// The steps before the bid opening.
export const getSecBiddingSchemeById = get('/pm/v1/biddingScheme/getSecBiddingSchemeById')
export const getControlPriceBycpId = get('/pm/v1/controlPrice/getControlPriceBycpId')
export const getSecNoticeByNid = get('/pm/v1/notice/getSecNoticeByNid')
export const createOrUpdateSecNotice = post<string>('/pm/v1/notice/createOrUpdateSecNotice')
export const getSecAnnouncementBiddingById = get('/pm/v1/announcement/getSecAnnouncementBiddingById')
export const getSecDocumentBydId = get('/pm/v1/secDocument/getSecDocumentBydId')
export const updateSecDocumentById = post('/pm/v1/secDocument/updateSecDocumentById')
export const getSecDocumentReleaseById = get('/pm/v1/documentRelease/getSecDocumentReleaseById')
export const getSecAnswerQuestionByaqId = get('/pm/v1/answerQuestion/getSecAnswerQuestionByaqId')
export const getSecQeGroupByQegId = get('/pm/v1/qeGroup/getSecQeGroupByQegId')
export const getQeReportByQerId = get('/pm/v1/qeReport/getQeReportByQerId')
export const getSecBidSecurityById = get('/pm/v1/bidSecurity/getSecBidSecurityById')
export const getSecInquiryTeam = post('/pm/v1/inquiryTeam/getSecInquiryTeam')
export const getSecInquiryTeamBySitId = get('/pm/v1/inquiryTeam/getSecInquiryTeamBySitId')
export const getSecPriceResultsf = post('/pm/v1/priceResultsf/getSecPriceResultsf')
export const getSecPriceResultsfBySprId = get('/pm/v1/priceResultsf/getSecPriceResultsfBySprId')
export const getSecOtherProcurementById = get('/pm/v1/otherProcurement/getSecOtherProcurementById')

// The steps from the bid opening to the winner's notice.
export const getSecOpenResultById = get('/pm/v1/openResult/getSecOpenResultById')
export const getSecBidderEliminationById = get('/pm/v1/bidderElimination/getSecBidderEliminationById')
export const getSecBrightMoonById = get('/pm/v1/brightMoon/getSecBrightMoonById')
export const getSecBidEvaluationExpertById = get('/pm/v1/bee/getSecBidEvaluationExpertById')
export const getSecEvalReportByErId = get('/pm/v1/evalReport/getSecEvalReportByErId')
export const getSecCalibrationSchemeById = get('/pm/v1/calibrationScheme/getSecCalibrationSchemeById')
export const getSecDeterminResultById = get('/pm/v1/determinResult/getSecDeterminResultById')
export const getSecPublicityResultsList = post('/pm/v1/publicityResults/getSecPublicityResultsList')
export const getSecPublicityResultsById = get('/pm/v1/publicityResults/getSecPublicityResultsById')
export const getSecChallengeComplaintsList = post('/pm/v1/challenge/getSecChallengeComplaintsList')
export const getSecChallengeComplaintsById = get('/pm/v1/challenge/getSecChallengeComplaintsById')
export const getWinNoticeByWnId = get('/pm/v1/winNotice/getWinNoticeByWnId')

// The platform offers this one too; no screen calls it.
export const getSecDocumentRelease = post('/pm/v1/documentRelease/getSecDocumentRelease')
