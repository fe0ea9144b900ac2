import { post } from '@/server/request'

export { createOrUpdateContract, getContractByConId } from '@/server/api/contracts'

/** Contracts of one kind, in whatever state. */
export const getHetongList = post('/pm/v1/contract/getContractList')
