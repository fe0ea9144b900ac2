import { get, post } from '@/server/request'

export const getProAssignmentList = post('/pm/v1/proAssignment/getProAssignmentList')
export const getProAssignmentById = get('/pm/v1/proAssignment/getProAssignmentById')
export const createOrUpdateProAssignment = post('/pm/v1/proAssignment/createOrUpdateProAssignment')

export const getPreCommandPostList = post('/pm/v1/commandPost/getPreCommandPostList')
export const getPreCommandPostById = get('/pm/v1/commandPost/getPreCommandPostById')

export const getReportedPersonnelList = post('/pm/v1/OA/repPersonnel/getReportedPersonnelList')
export const getReportedPersonnelById = get('/pm/v1/OA/repPersonnel/getReportedPersonnelById')

export const getPreProjectRegisterList = post('/pm/v1/projectRegister/getPreProjectRegisterList')
export const getPreProjectRegisterById = post('/pm/v1/projectRegister/getPreProjectRegisterById')
export const approvalPreProjectRegister = post('/pm/v1/projectRegister/approvalPreProjectRegister')

export const getPreConstructionPermitList = post('/pm/v1/constructionPermit/getPreConstructionPermitList')
export const getPreConstructionPermitById = get('/pm/v1/constructionPermit/getPreConstructionPermitById')

export const getProConstructionPlanList = post('/pm/v1/proConstPlanList/getProConstructionPlanList')
export const getProConstructionPlanById = get('/pm/v1/proConstPlan/getProConstructionPlanById')
