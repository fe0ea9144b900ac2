import { getContractList, getSecInfoByPId } from '@/server/api/contracts'
import { GetAllCompanyList } from '@/server/api/organisation'
import type { Choice } from '@/workflow/pickers/choices'
import { contractTypeIn } from '../common'
import { amount, dictionary } from '../formats'
import type { Row } from '../types'

const contractName = (row: Row) => `合同名称：${row.conName ?? ''}`
const contractLines: NonNullable<Choice['lines']> = [
  ['合同编码：', 'conCode'],
  ['合同类型：', 'conType', contractTypeIn('01', '02', '03', '06')],
]

/** The layouts of a contract's card in a picker. */
export const contractCards = {
  named: { title: contractName, lines: contractLines },
  plain: { title: 'conName', lines: contractLines },
  amount: { title: contractName, lines: [...contractLines, ['合同金额（元）：', 'conMoneyTotal', amount]] },
} satisfies Record<string, Pick<Choice, 'title' | 'lines'>>

// Choices for a popup. Each sets its own page size.

export const companies: Choice = {
  search: '搜索单位名称',
  title: 'cName',
  lines: [
    ['单位编码：', 'cCode'],
    ['单位类型：', 'cType', dictionary('Tarvex_DWLX')],
    ['统一社会信用代码：', 'cCreditcode'],
  ],
  load: GetAllCompanyList,
  request: ({ keyword }) => (keyword === undefined ? { page: 1, size: 10 } : { cName: keyword }),
}

/** Every company in one answer. */
export const allCompanies: Choice = { ...companies, request: ({ keyword }) => ({ cName: keyword }) }

/** The project's approved contracts. */
export const contracts: Choice = {
  ...contractCards.named,
  search: '搜索合同名称',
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
    ['标段类型：', 'secType', dictionary('Tarvex_BDLX')],
  ],
  load: getSecInfoByPId,
  request: ({ project, keyword }) => (project ? { page: 1, size: 100, secPid: project, secName: keyword } : undefined),
}

// Choices for a full screen. They use the list's page and size.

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
