import { get, post } from '@/server/request'

export const getSecInfoListNoAuth = post('/pm/v1/secInfo/getSecInfoListNoAuth')
export const getSecInfoById = get('/pm/v1/secInfo/getSecInfoById')
export const getSecNoticeList = post('/pm/v1/notice/getSecNoticeList')
export const getSecDocumentList = post('/pm/v1/secDocument/getSecDocumentList')
export const getSecAnswerQuestionList = post('/pm/v1/answerQuestion/getSecAnswerQuestionList')
export const getSecOpenResultList = post('/pm/v1/openResult/getSecOpenResultList')
export const getSecDeterminResultList = post('/pm/v1/determinResult/getSecDeterminResultList')
export const getWinNoticeList = post('/pm/v1/winNotice/getWinNoticeList')
