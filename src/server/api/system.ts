import { get, post } from '@/server/request'

/** A node of the server's menu tree; top-level nodes carry a title, the others a name. */
export interface RouteNode {
  title?: string
  name?: string
  router?: string
  authority?: { role?: (string | number)[] }
  children?: RouteNode[]
}

/** How often the user opened a function, most often first. */
export interface TapCount {
  routerCode: string
  tapTime: number
}

export interface SystemPower {
  powerCode: string
  powerName: string
}

export const getUserVueRoute = get<RouteNode[]>('/api/v1/SystemManage/getUserVueRoute')
export const routes = get<RouteNode[]>('/api/v1/SystemManage/routes')
export const getSystemPower = get<SystemPower[]>('/api/v1/SystemManage/getSystemPower')
export const updateUesrPassword = get('/api/v1/OrganizationManage/updateUesrPassword')
export const appRcPcByUid = get('/tvx/app/appRePc/appRcPcByUid')
export const getUserToDoSummary = get<{ taskCount: number; carbonCopyCount: number }>(
  '/pm/v1/todoCenter/getUserToDoSummary',
)
export const userTap = get('/tvx/collection/userTap')
export const selectUserTap = get<TapCount[]>('/tvx/collection/selectUserTap')

// The platform offers this one too; no screen calls it.
export const Login = post('/api/v1/SystemManage/login')
