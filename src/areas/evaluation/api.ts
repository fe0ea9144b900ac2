/*
 * Binds the paths of the evaluation services to request functions that the screens take as their
 * loaders. Only the lookup of an evaluation by peId is a get; the lists and the lookup of a result
 * are posts.
 */
import { get, post } from '@/server/request'

export const getPeFormList = post('/pm/v1/peForm/getPeFormList')
export const getPeFormDetailList = post('/pm/v1/peFormDetail/getPeFormDetailList')

export const getPeInfoList = post('/pm/v1/peInfo/getPeInfoList')
export const getPeInfoByPeId = get('/pm/v1/peInfo/getPeInfoByPeId')

export const getPeInfoCollectList = post('/pm/v1/collect/getPeInfoCollectList')
export const getPeInfoCollectDtlList = post('/pm/v1/collectDtl/getPeInfoCollectDtlList')

export const getPeResultList = post('/pm/v1/peResult/getPeResultList')
export const getPeResultByRid = post('/pm/v1/peResult/getPeResultByRid')
