/*
 * Holds the sample companies, departments and users, and answers the queries about them. The lists
 * are built while the module loads, and their order matters: a user copies the names of company
 * and department from the lists above, so those must exist first. The other modules find people
 * through the small lookup functions, while the answers filter the same lists by name and page
 * them.
 */
import { page, refuse, type Answers } from '../answers'

/** The sample organisation: companies, departments and the people in them. */

interface Company {
  cId: string
  cName: string
  cCode: string
  /**
   * The codes agree with the `DWLX` dictionary: the testing centre has 07, as 检测单位 does there.
   */
  cType: string
  cCreditcode: string
  cState: string
}

/**
 * Derives the codes from the id, which must therefore be numeric. Id 1 gives DW0001 and the digits
 * 107919, from 7919 + 100000. Adding 100000 guarantees six digits, and up to id 113 nothing is cut
 * off.
 */
const company = (cId: string, cName: string, cType: string): Company => ({
  cId,
  cName,
  cType,
  cCode: `DW${cId.padStart(4, '0')}`,
  cCreditcode: `91330100MA2${String(Number(cId) * 7919 + 100000).slice(0, 6)}X`,
  cState: '1',
})

/**
 * The first company must stay first, since `owner` is taken by position. Users refer to the others
 * by id.
 */
export const companies: Company[] = [
  company('1', '江城城市建设投资集团有限公司', '01'),
  company('2', '江城第三建筑工程有限公司', '02'),
  company('3', '中南市政工程总承包有限公司', '02'),
  company('4', '华信工程监理有限公司', '03'),
  company('5', '江城建筑设计研究院', '04'),
  company('6', '中岩地质勘察院', '05'),
  company('7', '正诚工程造价咨询有限公司', '06'),
  company('8', '恒安工程检测中心', '07'),
  company('9', '绿源园林景观工程有限公司', '02'),
  company('10', '宏达机电设备安装有限公司', '02'),
  company('11', '江城公共工程代建管理中心', '01'),
  company('12', '明远招标代理有限公司', '06'),
]

/** The company whose staff the demo accounts are. */
export const owner = companies[0]!

/**
 * Expects the id of a listed company as a string. The comparison is strict, so the number 1 finds
 * nothing.
 */
export const companyById = (id: unknown) => companies.find(({ cId }) => cId === id)!

export interface User {
  uId: string
  uAccount: string
  uName: string
  uCode: string
  uTel: string
  uMobile: string
  cId: string
  cName: string
  cCreditCode: string
  /**
   * Empty for people of the outside companies, who belong to no department. Their `depName` is
   * then empty too.
   */
  depId: string
  depName: string
  uPosition: string
  uState: number
  roles: string[]
}

/**
 * An empty `parent` marks the root. The others name the id of a department in this list, or else
 * they would be missing from the tree.
 */
export const departments = [
  { id: '100', name: '集团公司', parent: '' },
  { id: '110', name: '工程管理部', parent: '100' },
  { id: '120', name: '前期开发部', parent: '100' },
  { id: '130', name: '合约造价部', parent: '100' },
  { id: '140', name: '财务资产部', parent: '100' },
  { id: '150', name: '安全质量部', parent: '100' },
  { id: '160', name: '综合办公室', parent: '100' },
  { id: '111', name: '第一项目部', parent: '110' },
  { id: '112', name: '第二项目部', parent: '110' },
]

/**
 * Ids are handed out in the order of the list, from 1001 for `demo` to 1022 for the last user. A
 * user inserted in the middle shifts the ids of all who follow, so new ones belong at the end.
 */
let lastUser = 1000

function user(uAccount: string, uName: string, cId: string, depId: string, uPosition: string, roles = ['2']): User {
  // An unknown company id throws here, while the module loads.
  const { cName, cCreditcode } = companies.find((company) => company.cId === cId)!
  const uId = String(++lastUser)
  // The numbers are made from the four-digit id: 1001 gives the telephone 0571-81001001 and a
  // mobile number of eleven digits.
  return {
    uId,
    uAccount,
    uName,
    uCode: `YG${uId}`,
    uTel: `0571-8${uId}${uId.slice(-3)}`.slice(0, 13),
    uMobile: `1380571${uId}`,
    cId,
    cName,
    cCreditCode: cCreditcode,
    depId,
    depName: departments.find(({ id }) => id === depId)?.name ?? '',
    uPosition,
    uState: 1,
    roles,
  }
}

export const users: User[] = [
  user('demo', '陈晓峰', '1', '111', '项目工程师', ['1', '2']),
  user('leader', '李建国', '1', '110', '部门负责人', ['1', '2']),
  user('director', '王志远', '1', '100', '分管领导', ['1', '2']),
  user('newcomer', '赵新', '1', '112', '项目工程师'),
  user('zhangwei', '张伟', '1', '120', '前期专员'),
  user('liuyang', '刘洋', '1', '130', '造价工程师'),
  user('huangmin', '黄敏', '1', '140', '会计'),
  user('zhouqiang', '周强', '1', '150', '安全主管'),
  user('wufang', '吴芳', '1', '160', '文员'),
  user('xujian', '徐健', '2', '', '项目经理'),
  user('sunli', '孙丽', '2', '', '资料员'),
  user('majun', '马军', '3', '', '项目经理'),
  user('zhuhong', '朱红', '4', '', '总监理工程师'),
  user('hutao', '胡涛', '4', '', '监理工程师'),
  user('guojing', '郭静', '5', '', '设计负责人'),
  user('helei', '何磊', '6', '', '勘察负责人'),
  user('gaofeng', '高峰', '7', '', '造价咨询师'),
  user('linyan', '林燕', '8', '', '检测员'),
  user('luogang', '罗刚', '9', '', '项目经理'),
  user('liangchao', '梁超', '10', '', '项目经理'),
  user('songjie', '宋杰', '11', '', '代建负责人'),
  user('tangxue', '唐雪', '12', '', '招标代理'),
]

/**
 * Accepts the id as number or string, since requests may carry either.
 */
export const userById = (id: unknown) => users.find(({ uId }) => uId === String(id))
export const userByAccount = (account: unknown) => users.find(({ uAccount }) => uAccount === account)

interface DepartmentNode {
  key: string
  value: string
  title: string
  children: DepartmentNode[]
}

/**
 * Calls itself with each department's id until nothing lies below: 110 gets 111 and 112 as
 * children, and those get empty lists. No department may have an empty id, as the search for its
 * children would begin at the root again and never end.
 */
const departmentsBelow = (parent: string): DepartmentNode[] =>
  departments
    .filter((department) => department.parent === parent)
    .map(({ id, name }) => ({ key: id, value: id, title: name, children: departmentsBelow(id) }))

/**
 * Keeps the rows whose field contains the keyword. A missing keyword counts as empty text, which
 * every row contains, so the whole list stays.
 */
const named = <T>(rows: T[], field: keyof T, keyword: unknown) =>
  rows.filter((row) => String(row[field]).includes(String(keyword ?? '')))

/**
 * The position list is paged before the extra names are added, so just the rows of that page are
 * copied. The department query gives an empty list for an unknown user or one without a
 * department.
 */
export const peopleAnswers: Answers = {
  'GET /api/v1/OrganizationManage/getUserInfoById': ({ uId }) => userById(uId) ?? refuse('用户不存在'),

  'POST /api/v1/OrganizationManage/GetUserList': (request) => page(named(users, 'uName', request.uName), request),

  'POST /api/v1/OrganizationManage/GetUserPositionList': (request) =>
    page(named(users, 'uName', request.uName), request).map((user) => ({
      ...user,
      dName: user.depName,
      pName: user.uPosition,
    })),

  'GET /api/v1/OrganizationManage/getUserDepartmentByUid': ({ uId }) =>
    departments
      .filter(({ id }) => id === userById(uId)?.depId)
      .map(({ id, name }) => ({ dId: id, dCode: `BM${id}`, dName: name })),

  /** A request without `page` gets the whole list. */
  'POST /api/v1/OrganizationManage/GetAllCompanyList'(request) {
    const found = named(companies, 'cName', request.cName)
    // A `page` of 0 also counts as missing.
    return request.page ? page(found, request) : found
  },

  'POST /api/v1/OrganizationManage/getDepartmentTreeList': () => departmentsBelow(''),
}
