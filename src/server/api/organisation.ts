import { store } from '@/phone/store'
import { Refusal } from '@/server/errors'
import { get, post } from '@/server/request'

/** A user with the company that new records take over. */
interface UserInfo {
  uId: string
  uName: string
  uCode: string
  cId: string
  cName: string
  cCreditCode: string
}

export interface UserRow {
  uId: string
  uName: string
  cId: string
  cName: string
  uTel: string
}

/** Here the credit code is `cCreditcode`; users and records spell it `cCreditCode`. */
interface CompanyRow {
  cId: string
  cName: string
  cCode: string
  cType: string
  cCreditcode: string
}

interface PositionUserRow {
  uId: string
  uName: string
  dName: string
  pName: string
}

/** `key` and `value` both hold the department's id. */
export interface DepartmentNode {
  key: string
  value: string
  title: string
  children?: DepartmentNode[]
}

export const getUserInfoById = get<UserInfo>('/api/v1/OrganizationManage/getUserInfoById')
export const GetUserList = post<UserRow[]>('/api/v1/OrganizationManage/GetUserList')
export const GetUserPositionList = post<PositionUserRow[]>('/api/v1/OrganizationManage/GetUserPositionList')
export const GetAllCompanyList = post<CompanyRow[]>('/api/v1/OrganizationManage/GetAllCompanyList')
export const getDepartmentTreeList = post<DepartmentNode[]>('/api/v1/OrganizationManage/getDepartmentTreeList')
export const getUserDepartmentByUid = get<{ dId: string; dCode: string; dName: string }[]>(
  '/api/v1/OrganizationManage/getUserDepartmentByUid',
)

/** Loads the logged-in user, with their current company. */
export async function currentUser(): Promise<UserInfo> {
  const user = await getUserInfoById({ uId: store.get('userID') })
  if (!user?.uId && !user?.cId) throw new Refusal('没有找到当前用户的信息')
  return user
}
