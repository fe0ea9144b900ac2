/*
 * Builds the request functions of the change area, which the record definitions plug in as `load`
 * and `save`. A line binds a path once at import; the request itself is made when the screen calls
 * the function. Lists and saves go through post, single records through get. Contact lists, change
 * applications and their fees have no single-record loader here, as their definitions import it
 * from the shared server api.
 */
import { get, post } from '@/server/request'

/**
 * Feeds three places: the list screen, the picker uniGclxd and the extra load in the details of
 * ChangeApply. A change of its row fields touches them all.
 */
export const getConContactList = post('/pm/v1/contactList/getConContactList')
export const createOrUpdateContactList = post<string>('/pm/v1/contactList/createOrUpdateContactList')

export const getConEcmList = post('/pm/v1/conEcm/getConEcmList')
export const getConEcmById = get('/pm/v1/conEcm/getConEcmById')
export const createOrUpdateConEcm = post<string>('/pm/v1/conEcm/createOrUpdateConEcm')

/**
 * Also behind the picker uniBgsxsq, whose rows fill the fee form, so contractor and supervisor
 * fields matter here even where the list does not show them.
 */
export const getConEcList = post('/pm/v1/conEc/getConEcList')
export const createOrUpdateConEc = post<string>('/pm/v1/conEc/createOrUpdateConEc')

export const getConEcFeeList = post('/pm/v1/conEcFee/getConEcFeeList')
export const createOrUpdateConEcFee = post<string>('/pm/v1/conEcFee/createOrUpdateConEcFee')

/**
 * Also behind the picker uniQzjlba, which sends far more filters than a keyword.
 */
export const getConVisaRecordList = post('/pm/v1/conVisaRecord/getConVisaRecordList')
export const getConVisaRecordByVrId = get('/pm/v1/conVisaRecord/getConVisaRecordByVrId')
export const createOrUpdateConVisaRecord = post<string>('/pm/v1/conVisaRecord/createOrUpdateConVisaRecord')

export const getConVisaFeeList = post('/pm/v1/conVisaFee/getConVisaFeeList')
export const getConVisaFeeByVfId = get('/pm/v1/conVisaFee/getConVisaFeeByVfId')
export const createOrUpdateConVisaFee = post<string>('/pm/v1/conVisaFee/createOrUpdateConVisaFee')

export const getConDcoList = post('/pm/v1/conDco/getConDcoList')
/**
 * Called with { dcoId } by the details of ConDcBudget too, to name the sheet a budget belongs to.
 */
export const getConDcoByDcoId = get('/pm/v1/conDco/getConDcoByDcoId')
export const createOrUpdateConDco = post<string>('/pm/v1/conDco/createOrUpdateConDco')

export const getConDcBudgetList = post('/pm/v1/conDcBudget/getConDcBudgetList')
export const getConDcBudgetByDcbId = get('/pm/v1/conDcBudget/getConDcBudgetByDcbId')
export const createOrUpdateConDcBudget = post<string>('/pm/v1/conDcBudget/createOrUpdateConDcBudget')

export const getConEnisList = post('/pm/v1/conEnis/getConEnisList')
/**
 * Called with { enisId } by the details of ConEnBudget too, which show the enisCode it returns.
 */
export const getConEnisById = get('/pm/v1/conEnis/getConEnisById')
export const createOrUpdateConEnis = post<string>('/pm/v1/conEnis/createOrUpdateConEnis')

export const getConEnBudgetList = post('/pm/v1/conEnBudget/getConEnBudgetList')
export const getConEnBudgetById = get('/pm/v1/conEnBudget/getConEnBudgetById')
export const createOrUpdateConEnBudget = post<string>('/pm/v1/conEnBudget/createOrUpdateConEnBudget')

export const getConEnVerifyList = post('/pm/v1/conEnVerify/getConEnVerifyList')
export const getConEnVerifyById = get('/pm/v1/conEnVerify/getConEnVerifyById')
export const createOrUpdateConEnVerify = post<string>('/pm/v1/conEnVerify/createOrUpdateConEnVerify')

export const getConEncrList = post('/pm/v1/conEncr/getConEncrList')
export const getConEncrById = get('/pm/v1/conEncr/getConEncrById')
export const createOrUpdateConEncr = post<string>('/pm/v1/conEncr/createOrUpdateConEncr')

export const getConSvisList = post('/pm/v1/conSvis/getConSvisList')
export const getConSvisById = get('/pm/v1/conSvis/getConSvisById')
export const createOrUpdateConSvis = post<string>('/pm/v1/conSvis/createOrUpdateConSvis')

export const getConSvVerifyList = post('/pm/v1/conSvVerify/getConSvVerifyList')
export const getConSvVerifyById = get('/pm/v1/conSvVerify/getConSvVerifyById')
export const createOrUpdateConSvVerify = post<string>('/pm/v1/conSvVerify/createOrUpdateConSvVerify')

export const getConSvcrList = post('/pm/v1/conSvcr/getConSvcrList')
export const getConSvcrById = get('/pm/v1/conSvcr/getConSvcrById')
export const createOrUpdateConSvcr = post<string>('/pm/v1/conSvcr/createOrUpdateConSvcr')
