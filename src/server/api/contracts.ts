import { get, post } from '@/server/request'

export const getContractList = post('/pm/v1/contract/getContractList')
/** Contracts of one kind, in whatever state. */
export const getHetongList = getContractList
export const getContractByConId = get('/pm/v1/contract/getContractByConId')
export const createOrUpdateContract = post<string>('/pm/v1/contract/createOrUpdateContract')
export const createOrUpdateContractWithMoneyPay = post('/pm/v1/contract/createOrUpdateContractWithMoneyPay')
export const BjPushContractWhenConPay = get('/pm/v1/contract/BjPushContractWhenConPay')
export const createOrUpdateConPay = post<string>('/pm/v1/conPay/createOrUpdateConPay')
export const getSecInfoByPId = post('/pm/v1/secInfo/getSecInfoByPId')
export const getBankAccountList = post('/pm/account/v1/bankAccount/getBankAccountList')
export const getSubcontractorRecordList = post('/pm/sub/v1/subcontractorRecord/getSubcontractorRecordList')
