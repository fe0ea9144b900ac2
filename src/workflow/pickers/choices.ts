import { getContractList, getSecInfoByPId } from '@/server/api/contracts'
import { GetAllCompanyList, GetUserList, GetUserPositionList } from '@/server/api/organisation'
import { titleOf, type Names } from '@/server/dictionary'
import type { Api } from '@/server/request'
import type { PageRequest } from '@/server/paged'

type Row = Record<string, any>

export interface Asked extends PageRequest {
  /** The project whose rows are offered. */
  project?: string
}

/** Describes a picker: the request for its rows, and how a row is shown. */
export interface Choice {
  /** The title of the popup in a form; the field's label by default. */
  heading?: string
  load: Api
  /** Builds the request's body. Undefined sends no request, for example while no project is chosen. */
  request: (asked: Asked) => Row | undefined
  /**
   * If true, `request` is called for every page. Otherwise it is called for the first, and its body is sent again with
   * the next `page` as long as the pages are full.
   */
  paged?: boolean
  /** Placeholder of the search bar; without one there is no search. */
  search?: string
  title: Source
  lines?: [label: string, value: Source][]
  /** The codes of the dictionaries to load. The functions in `title` and `lines` get them as `names`. */
  dictionaries?: string[]
  /** A toast to show when the list is empty. */
  none?: string
}

type Source = string | ((row: Row, names: Names) => unknown)

/** The text to show for a row's value. Null, undefined, 0 and false are shown as empty. */
export const shown = (source: Source, row: Row, names: Names) =>
  String((typeof source === 'string' ? row[source] : source(row, names)) || '')

const userCard = {
  search: '搜索姓名',
  title: 'uName',
  lines: [
    ['单位：', 'cName'],
    ['办公电话：', 'uTel'],
  ],
} satisfies Partial<Choice>

const companyCard = {
  search: '搜索单位名称',
  title: 'cName',
  lines: [
    ['单位编码：', 'cCode'],
    ['单位类型：', (row: Row, names: Names) => names.Tarvex_DWLX?.[row.cType]],
    ['统一社会信用代码：', 'cCreditcode'],
  ],
  dictionaries: ['Tarvex_DWLX'],
} satisfies Partial<Choice>

const contractName = (row: Row) => `合同名称：${row.conName ?? ''}`
const contractLines: NonNullable<Choice['lines']> = [
  ['合同编码：', 'conCode'],
  ['合同类型：', (row, names) => titleOf(names, 'Tarvex_HTLX', row.conType, ['01', '02', '03', '06'])],
]

/** The layouts of a contract's card in a picker. */
export const contractCards = {
  named: { title: contractName, lines: contractLines },
  plain: { title: 'conName', lines: contractLines },
  amount: { title: contractName, lines: [...contractLines, ['合同金额（元）：', 'conMoneyTotal']] },
} satisfies Record<string, Pick<Choice, 'title' | 'lines'>>

// Choices for a popup. Each sets its own page size.

/** Active users. */
export const users: Choice = {
  ...userCard,
  load: GetUserList,
  request: ({ keyword }) => ({ page: 1, size: 100, uState: 1, uName: keyword }),
}

/** Active users, a thousand per page unless the user searches. */
export const allUsers: Choice = {
  ...users,
  request: ({ keyword }) => ({ page: 1, size: keyword === undefined ? 1000 : 100, uState: 1, uName: keyword }),
}

/** Users of every state; a search finds the active ones. */
export const anyUsers: Choice = {
  ...users,
  request: ({ keyword }) => ({ page: 1, size: 10, uState: keyword === undefined ? undefined : 1, uName: keyword }),
}

/** Users with their department and position. */
export const positionUsers: Choice = {
  ...userCard,
  lines: [
    ['部门：', 'dName'],
    ['岗位：', 'pName'],
  ],
  load: GetUserPositionList,
  request: ({ keyword }) => ({ page: 1, size: 1000, uName: keyword }),
}

export const companies: Choice = {
  ...companyCard,
  load: GetAllCompanyList,
  request: ({ keyword }) => (keyword === undefined ? { page: 1, size: 10 } : { cName: keyword }),
}

/** Every company in one answer. */
export const allCompanies: Choice = { ...companies, request: ({ keyword }) => ({ cName: keyword }) }

/** The project's approved contracts. */
export const contracts: Choice = {
  ...contractCards.named,
  search: '搜索合同名称',
  dictionaries: ['Tarvex_HTLX'],
  load: getContractList,
  request: ({ project, keyword }) =>
    project ? { page: 1, size: 100, conApprovalState: 7, conProjectId: project, conName: keyword } : undefined,
}

/** The project's bidding sections. */
export const sections: Choice = {
  search: '搜索标段名称',
  title: (row) => `项目名称：${row.secProjects?.[0]?.pName ?? ''}`,
  lines: [
    ['标段名称：', 'secName'],
    ['标段编码：', 'secCode'],
    ['标段类型：', (row, names) => names.Tarvex_BDLX?.[row.secType]],
  ],
  dictionaries: ['Tarvex_BDLX'],
  load: getSecInfoByPId,
  request: ({ project, keyword }) => (project ? { page: 1, size: 100, secPid: project, secName: keyword } : undefined),
}

// Choices for a full screen. They use the list's page and size.

export const pagedUsers: Choice = {
  ...users,
  paged: true,
  request: ({ page, size, keyword }) => ({ page, size, uState: 1, uName: keyword }),
}

/** Active companies of type "01". A search finds companies of any state and type, without paging. */
export const pagedCompanies: Choice = {
  ...companies,
  paged: true,
  request: ({ page, size, keyword, moment }) =>
    moment === 'search'
      ? { cName: keyword }
      : { page, size, cState: '1', cType: '01', cName: moment === 'first' ? '' : keyword },
}

export const pagedContracts: Choice = {
  ...contracts,
  ...contractCards.amount,
  paged: true,
  none: '没有合同',
  request: ({ page, size, project, keyword }) =>
    project ? { page, size, conApprovalState: 7, conProjectId: project, conName: keyword } : undefined,
}
