import { expect, test } from 'vitest'
import { flat, type Cell, type Env, type Row } from '@/records'
import { isShown, labelOf, linesOf } from '@/records/cells'
import { newRecord } from '@/records/form/useForm'
import { AgentConstructionContract } from './AgentConstructionContract'
import { CommodityContract } from './CommodityContract'
import { ConstructionContract } from './ConstructionContract'
import { GeneralContract } from './GeneralContract'
import { ServiceContract } from './ServiceContract'

const env = (config: Record<string, string> = {}): Env => ({ names: {}, config, query: {}, state: {} })

const labels = (config?: Record<string, string>, record: Row = {}, kind = ConstructionContract) =>
  kind.details!.pieces.flatMap((piece) => {
    if (Array.isArray(piece)) return isShown(piece, record, env(config)) ? labelOf(piece[0], record, env(config)) : []
    return piece.kind === 'files' && piece.show?.(record, env(config)) ? piece.label : []
  })

test.each([
  ['the section takes the middle of three parts', { conSecName: '1,标段名称,1' }, ['标段名称'], ['工程名称']],
  ['and keeps its label otherwise', { conSecName: '1,标段名称' }, ['工程名称'], ['标段名称']],
  [
    'the agent is renamed with his number and telephone',
    { conPartyBAgent: '1,1,代理人' },
    ['代理人', '代理人社保号', '代理人手机号'],
    ['乙方经办人'],
  ],
  [
    'only where both switches are on',
    { conPartyBAgent: '1,0,代理人' },
    ['乙方经办人', '乙方经办人联系电话'],
    ['代理人'],
  ],
  [
    'one setting removes the basis by its whole name',
    { contractFieldFemoval: 'conBasisFile' },
    ['发包依据', '发包依据附件'],
    [],
  ],
  ['and nothing else', { contractFieldFemoval: 'conBasis,conPayClause' }, ['发包依据附件', '支付条款'], ['发包依据']],
  [
    'its namesake removes the files and the clauses',
    { 'ContractFieldFemoval[]': 'conBasisFile,conPayClause' },
    ['发包依据', '验收条款'],
    ['发包依据附件', '支付条款'],
  ],
  ['any text shows the legal representative', { 'conPartyBLegal[]': '0' }, ['法人代表'], ['技术负责人']],
])('%s', (_, config, shown, hidden) => {
  expect(labels(config)).toEqual(expect.arrayContaining(shown))
  for (const label of hidden) expect(labels(config)).not.toContain(label)
})

test.each([
  ['goods hide their clauses until the setting is known', CommodityContract, {}, '支付条款', false],
  ['an empty setting brings them back', CommodityContract, { contractFieldFemoval: '' }, '支付条款', true],
  ['goods follow the small one', CommodityContract, { contractFieldFemoval: 'conBasisFile' }, '发包依据附件', false],
  ["services don't", ServiceContract, { contractFieldFemoval: 'conBasisFile' }, '发包依据附件', true],
  ['a general contract has no agent by itself', GeneralContract, {}, '乙方经办人', false],
  ['but by any value', GeneralContract, { 'conPartyBAgent[]': '0' }, '乙方经办人', true],
])('%s', (_, kind, config, label, shown) => {
  expect(labels(config, {}, kind).includes(label)).toBe(shown)
})

/** The value that the details show for a label. */
const read = (record: Row, label: string) => {
  const cells = ConstructionContract.details!.pieces.filter((piece): piece is Cell => Array.isArray(piece))
  return linesOf(cells, record, env()).find((line) => line.label === label)?.value
}

test('a new contract carries its choices from the start, but no project before one is chosen', () => {
  const form = AgentConstructionContract.form!
  const record = newRecord(form, flat(form.fields))
  expect(record).toMatchObject({
    conCategory: '4',
    secName: '',
    conPartyAId: '',
    conMasterConName: '',
    conPartyBName: '',
    conSupIsChangeMoney: '',
  })
  expect(JSON.parse(JSON.stringify(record))).not.toHaveProperty('conProjectId')
  expect(JSON.parse(JSON.stringify(record))).not.toHaveProperty('conSupIsChangeDuration')
})

// The forms store 1 and 0.
test.each([
  ['1', '是'],
  ['是', '是'],
  ['0', '否'],
  ['否', '否'],
  ['', ''],
])('the answer %s reads %s, and only yes opens what depends on it', (conSup, answer) => {
  const record = { conSup, conMasterConName: '总承包合同' }
  expect(read(record, '是否补充合同')).toBe(answer)
  expect(read(record, '主合同')).toBe(answer === '是' ? '总承包合同' : undefined)
})

test.each([
  ['the answer itself', { conSupIsChangeDuration: '0' }, '否'],
  ['the changed days without it', { conSupChangeDuration: 20 }, '是'],
  ['the answer that a goods form keeps as the direction', { conSupChangeDurType: '0' }, '否'],
  ['shortened days, whose direction is 0 too', { conSupChangeDurType: '0', conSupChangeDuration: 20 }, '是'],
  ['nothing, when neither is known', {}, ''],
])('whether the duration changes is told by %s', (_, record, told) => {
  expect(read({ conSup: '1', ...record }, '是否需更改工期')).toBe(told)
})

test.each([
  [12345, '12345.00元'],
  ['12345.6', '12345.60元'],
  ['1,200', '1,200元'],
  [null, ''],
])('a contract over %s reads %s in the list', (conMoneyTotal, read) => {
  const lines = linesOf(ConstructionContract.list!.lines, { conMoneyTotal }, env())
  expect(lines.find(({ label }) => label === '合同金额：')!.value).toBe(read)
})
