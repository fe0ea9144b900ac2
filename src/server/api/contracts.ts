import { get, post } from '@/server/request'

export const getContractList = post('/pm/v1/contract/getContractList')
export const getContractByConId = get('/pm/v1/contract/getContractByConId')
export const createOrUpdateContract = post<string>('/pm/v1/contract/createOrUpdateContract')
export const createOrUpdateContractWithMoneyPay = post('/pm/v1/contract/createOrUpdateContractWithMoneyPay')
export const BjPushContractWhenConPay = get('/pm/v1/contract/BjPushContractWhenConPay')
export const getConPayList = post('/pm/v1/conPay/getConPayList')
export const getConPayBypayId = get('/pm/v1/conPay/getConPayBypayId')
export const createOrUpdateConPay = post<string>('/pm/v1/conPay/createOrUpdateConPay')
export const getGuaranteeLetterSignList = post('/pm/guarantee/v1/GuaranteeLetter/getGuaranteeLetterSignList')
export const getGuaranteeLetterSignByglsId = get('/pm/guarantee/v1/GuaranteeLetter/getGuaranteeLetterSignByglsId')
export const getSecInfoByPId = post('/pm/v1/secInfo/getSecInfoByPId')
