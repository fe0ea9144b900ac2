import { get, post } from '@/server/request'

export const getContractWithMoneyPayList = post('/pm/v1/contract/getContractWithMoneyPayList')
export const getContractWithMoneyPayByConId = get('/pm/v1/contract/getContractWithMoneyPayByConId')

export const getGuaranteeLetterBackAndSignByglbId = get(
  '/pm/guarantee/v1/GuaranteeLetter/getGuaranteeLetterBackAndSignByglbId',
)
