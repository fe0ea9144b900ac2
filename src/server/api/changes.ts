import { get, post } from '@/server/request'

export const getContactLisByClId = get('/pm/v1/contactList/getContactLisByClId')
export const getConEcByEcId = get('/pm/v1/conEc/getConEcByEcId')
export const getConEcFeeByEcfId = post('/pm/v1/conEcFee/getConEcFeeByEcfId')
