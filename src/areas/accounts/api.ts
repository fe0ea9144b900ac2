import { get, post } from '@/server/request'

export const getBankAccountList = post('/pm/account/v1/bankAccount/getBankAccountList')
export const getBankAccountById = get('/pm/account/v1/bankAccount/getBankAccountById')
export const createOrUpdateBankAccount = post<string>('/pm/account/v1/bankAccount/createOrUpdateBankAccount')

export const getBankAccountChangeList = post('/pm/account/v1/accountChange/getBankAccountChangeList')
export const getBankAccountChangeById = get('/pm/account/v1/accountChange/getBankAccountChangeById')
export const createOrUpdateBankAccountChange = post<string>(
  '/pm/account/v1/accountChange/createOrUpdateBankAccountChange',
)
