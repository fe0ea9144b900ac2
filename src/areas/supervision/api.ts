import { get, post } from '@/server/request'

export const getConSupPlanList = post('/pm/v1/conSupPlan/getConSupPlanList')
export const getConSupPlanById = get('/pm/v1/conSupPlan/getConSupPlanById')
export const createOrUpdateConSupPlan = post('/pm/v1/conSupPlan/createOrUpdateConSupPlan')

export const getConSupOnSiteList = post('/pm/v1/conSupOnSite/getConSupOnSiteList')
export const getConSupOnSiteById = get('/pm/v1/conSupOnSite/getConSupOnSiteById')
export const createOrUpdateConSupOnSite = post('/pm/v1/conSupOnSite/createOrUpdateConSupOnSite')

export const getConSupDisclosureList = post('/pm/v1/conSupDisclosure/getConSupDisclosureList')
export const getConSupDisclosureById = get('/pm/v1/conSupDisclosure/getConSupDisclosureById')
export const createOrUpdateConSupDisclosure = post('/pm/v1/conSupDisclosure/createOrUpdateConSupDisclosure')
