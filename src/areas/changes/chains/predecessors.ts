import { input, kept } from '@/records'
import type { Api } from '@/server/request'
import type { Choice } from '@/workflow/pickers/choices'
import {
  getConDcoList,
  getConEnBudgetList,
  getConEnisList,
  getConEnVerifyList,
  getConSvisList,
  getConSvVerifyList,
} from '../api'

interface Picker {
  load: Api
  state: string
  /** The request fields that carry the search keyword. */
  searched: string[]
  sizes: [first: number, search: number]
  title?: string
  lines: [label: string, field: string][]
}

/** A picker of the chain's previous record. It offers the approved ones of the form's project. */
const approved = ({ load, state, searched, sizes: [first, search], title = 'pName', lines }: Picker): Choice => ({
  load,
  request({ project, keyword }) {
    if (!project) return undefined
    const words = Object.fromEntries(searched.map((field) => [field, keyword]))
    return { ...words, page: 1, size: keyword === undefined ? first : search, [state]: 7, pId: project }
  },
  search: '搜索项目名称',
  title,
  lines: lines.map(([label, field]) => [label, field, kept]),
})

export const uniSjbgd = approved({
  load: getConDcoList,
  state: 'dcoState',
  searched: ['cName', 'pName'],
  sizes: [100, 100],
  lines: [
    ['合同名称：', 'conName'],
    ['资料编号：', 'dcoCode'],
    ['专业名称：', 'dcoMajor'],
  ],
})

export const uniGcqszld = approved({
  load: getConEnisList,
  state: 'enisState',
  searched: ['cName', 'pName'],
  sizes: [10, 10],
  title: 'enisProjectName',
  lines: [
    ['编号：', 'enisCode'],
    ['提出单位：', 'enisProposedName'],
  ],
})

export const uniSgfajys = approved({
  load: getConEnBudgetList,
  state: 'enbState',
  searched: ['pName'],
  sizes: [100, 10],
  lines: [
    ['施工方：', 'enbContractorName'],
    ['施工预算(元)：', 'enbBudget'],
  ],
})

export const uniGclhs = approved({
  load: getConEnVerifyList,
  state: 'envState',
  searched: ['cName', 'pName'],
  sizes: [100, 100],
  lines: [
    ['编号：', 'envCode'],
    ['工程名称：', 'envProjectName'],
  ],
})

export const uniXcqzzld = approved({
  load: getConSvisList,
  state: 'svisState',
  searched: ['pName'],
  sizes: [10, 10],
  lines: [
    ['编号：', 'svisCode'],
    ['提出单位：', 'svisProposedName'],
  ],
})

export const uniXcqzgclhs = approved({
  load: getConSvVerifyList,
  state: 'svvState',
  searched: ['cName', 'pName'],
  sizes: [100, 10],
  lines: [
    ['编号：', 'svvCode'],
    ['工程名称：', 'svvProjectName'],
  ],
})

interface Predecessor {
  /** The predecessor's id field. The new record stores the id under the same name. */
  id: string
  /** The field that stores the predecessor's project name, if the record has one. */
  named?: string
  /** A text field to fill with that project name. The user may edit it, so choosing another project keeps it. */
  fills?: string
  placeholder: string
  required?: string
}

export const predecessor = (
  label: string,
  choice: Choice,
  { id, named = '_predecessor', fills, ...wording }: Predecessor,
) =>
  input.record(label, { [named]: 'pName', [id]: id }, choice, {
    ...wording,
    checks: id,
    mark: false,
    project: 'pId',
    button: '请选择',
    after: (record, { pName }) => fills && (record[fills] = pName),
  })
