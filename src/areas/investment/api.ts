/*
 * Binds the investment endpoints to their HTTP methods once, when the module loads, and the
 * families take the results as `load` or `save`. Lists, the save and the statistics go by `post`,
 * and single records by `get`. Each export repeats the last segment of its path.
 */
import { get, post } from '@/server/request'

export const getInvControlManageList = post('/pm/inv/v1/invControlManage/getInvControlManageList')
export const getInvControlManageById = get('/pm/inv/v1/invControlManage/getInvControlManageById')
/**
 * One call serves both creating and updating a record.
 */
export const createOrUpdateInvControlManage = post<string>('/pm/inv/v1/invControlManage/createOrUpdateInvControlManage')

export const getInvPlanYearList = post('/pm/inv/v1/invPlanYear/getInvPlanYearList')
export const getInvPlanYearByIpvId = get('/pm/inv/v1/invPlanYear/getInvPlanYearByIpvId')

// A monthly report's id is also called `icmId`, although it is a different record from those of `invControlManage`.
export const getInvCompleteMonthList = post('/pm/inv/v1/invCompleteMonth/getInvCompleteMonthList')
export const getInvCompleteMonthByIcmId = get('/pm/inv/v1/invCompleteMonth/getInvCompleteMonthByIcmId')
/**
 * Despite its name, it serves as an ordinary list load, for the completion screen.
 */
export const exportInvCompleteMonthStatistics = post('/pm/inv/v1/invCompleteMonth/exportInvCompleteMonthStatistics')

export const getInvProjectPlanList = post('/pm/inv/v1/invProjectPlan/getInvProjectPlanList')
export const getInvFundReleaseByIfrId = get('/pm/inv/v1/invFundRelease/getInvFundReleaseByIfrId')

/**
 * These two paths have no `inv` segment, unlike the others here.
 */
export const getFundSchemeApplyList = post('/pm/v1/fsApply/getFundSchemeApplyList')
export const getFundSchemeApplyById = get('/pm/v1/fsApply/getFundSchemeApplyById')

export const getInvBudgetDeclareList = post('/pm/inv/v1/invBudgetDeclare/getInvBudgetDeclareList')
export const getInvBudgetDeclareByBdId = get('/pm/inv/v1/invBudgetDeclare/getInvBudgetDeclareByBdId')

export const getInvSettlementApplyList = post('/pm/inv/v1/invSettlementApply/getInvSettlementApplyList')
/**
 * The lower-case "sa" in `BysaId` is part of the path too, so keep it.
 */
export const getInvSettlementApplyBysaId = get('/pm/inv/v1/invSettlementApply/getInvSettlementApplyBysaId')

export const getInvFinalAccountsApplyList = post('/pm/inv/v1/invFinal/getInvFinalAccountsApplyList')
export const getInvFinalAccountsApplyByfaId = get('/pm/inv/v1/invFinal/getInvFinalAccountsApplyByfaId')
