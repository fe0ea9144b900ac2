import { expect, test } from 'vitest'
import type { Moment } from '@/ui/paged'
import * as ofUsers from '@/workflow/pickers/choices'
import * as others from './choices'

/** What the server receives, as JSON drops what is undefined. */
const sent = (body: unknown) => (body === undefined ? undefined : JSON.parse(JSON.stringify(body)))
const asked = (moment: Moment, keyword?: string) => ({ moment, keyword, page: moment === 'next' ? 2 : 1, size: 10 })
const active = { page: 1, size: 100, uState: 1 }
const approved = { conApprovalState: 7, conProjectId: 'p' }

const choices = { ...ofUsers, ...others }

test.each<[keyof typeof choices, Moment, string | undefined, object]>([
  ['users', 'first', undefined, active],
  ['users', 'search', '', { ...active, uName: '' }],
  ['anyUsers', 'first', undefined, { page: 1, size: 10 }],
  ['anyUsers', 'search', '李', { page: 1, size: 10, uState: 1, uName: '李' }],
  ['companies', 'first', undefined, { page: 1, size: 10 }],
  ['companies', 'search', '三', { cName: '三' }],
  ['allCompanies', 'first', undefined, {}],
  ['contracts', 'search', '路', { page: 1, size: 100, ...approved, conName: '路' }],
  ['sections', 'first', undefined, { page: 1, size: 100, secPid: 'p' }],
  ['pagedUsers', 'next', '李', { page: 2, size: 10, uState: 1, uName: '李' }],
  ['pagedCompanies', 'first', undefined, { page: 1, size: 10, cState: '1', cType: '01', cName: '' }],
  ['pagedCompanies', 'refresh', undefined, { page: 1, size: 10, cState: '1', cType: '01' }],
  ['pagedCompanies', 'search', '三', { cName: '三' }],
  ['pagedContracts', 'next', '', { page: 2, size: 10, ...approved, conName: '' }],
])('%s asks on %s with "%s"', (name, moment, keyword, body) => {
  const { request } = choices[name] as ofUsers.Choice
  expect(sent(request({ ...asked(moment, keyword), project: 'p' }))).toEqual(body)
})

test('contracts and sections are asked for only with a project', () => {
  const { contracts, pagedContracts, sections } = others
  const bodies = [contracts, pagedContracts, sections].map(({ request }) => request(asked('first')))
  expect(bodies).toEqual([undefined, undefined, undefined])
})

test('the cards show a company’s codes, and a contract’s amount only on the picker’s own screen', () => {
  const contract = { conName: '总包', conCode: 'HT1', conType: '0301', conMoneyTotal: 5 }
  const row = { ...contract, cName: '江城建工', cCode: 'DW1', cType: '02', cCreditcode: '9133' }
  const types = { Tarvex_HTLX: { '03': '施工' }, 'Tarvex_HTLX.03': { '0301': '总承包' } }
  const names = { ...types, Tarvex_DWLX: { '02': '施工单位' } }
  const read = ({ title, lines }: Pick<ofUsers.Choice, 'title' | 'lines'>) =>
    [['', title] as const, ...lines!].map((line) => line[0] + ofUsers.shown([...line], row, names)).join(' ')
  const { companies, contracts, contractCards, pagedContracts } = choices
  expect([companies, contracts, contractCards.plain, pagedContracts].map(read)).toEqual([
    '江城建工 单位编码：DW1 单位类型：施工单位 统一社会信用代码：9133',
    '合同名称：总包 合同编码：HT1 合同类型：总承包',
    '总包 合同编码：HT1 合同类型：总承包',
    '合同名称：总包 合同编码：HT1 合同类型：总承包 合同金额（元）：5',
  ])
})
