/*
 * Binds the list endpoints that belong to the ledgers, all by `post`. There is no call for a
 * single record here: ledgers such as the evaluation and acceptance ones hand the list's row to
 * their details instead.
 */
import { post } from '@/server/request'

export const getPeInfoListNoAuth = post('/pm/v1/peInfo/getPeInfoListNoAuth')

/**
 * The design endpoints have their own `/pm/design/v1` prefix.
 */
export const getDesignInitialListNoAuth = post('/pm/design/v1/designInitial/getDesignInitialListNoAuth')
export const getDesignConstructionListNoAuth = post('/pm/design/v1/designConstruction/getDesignConstructionListNoAuth')
export const getDesignConceptListNoAuth = post('/pm/design/v1/designConcept/getDesignConceptListNoAuth')
export const getDesignFeasibilityListNoAuth = post('/pm/design/v1/designFeasibility/getDesignFeasibilityListNoAuth')
export const getDesignDrawingListNoAuth = post('/pm/design/v1/designDrawing/getDesignDrawingListNoAuth')

/**
 * The four endpoints of this group have no `NoAuth` suffix, unlike the others here.
 */
export const getSecBiddingSchemeList = post('/pm/v1/biddingScheme/getSecBiddingSchemeList')
export const getControlPriceList = post('/pm/v1/controlPrice/getControlPriceList')
export const getQeReportList = post('/pm/v1/qeReport/getQeReportList')
export const getSecBidSecurityList = post('/pm/v1/bidSecurity/getSecBidSecurityList')

export const getMaintenanceWarrantyListNoAuth = post('/pm/v1/maintenanceWarranty/getMaintenanceWarrantyListNoAuth')
export const getMaintenanceRecordListNoAuth = post('/pm/v1/maintenanceRecord/getMaintenanceRecordListNoAuth')

export const getConContactListNoAuth = post('/pm/v1/contactList/getConContactListNoAuth')
export const getConEcListNoAuth = post('/pm/v1/conEc/getConEcListNoAuth')
export const getConDcoListNoAuth = post('/pm/v1/conDco/getConDcoListNoAuth')
export const getConEcFeeListNoAuth = post('/pm/v1/conEcFee/getConEcFeeListNoAuth')

/**
 * Serves all three acceptance ledgers, which narrow it by `caType`.
 */
export const getCompletionAcceptanceListNoAuth = post('/pm/v1/acceptance/getCompletionAcceptanceListNoAuth')
/**
 * The prefix is `/pm/completion/v1`, not the `/pm/v1` of the line above.
 */
export const getCompletionFilingListNoAuth = post('/pm/completion/v1/filing/getCompletionFilingListNoAuth')
