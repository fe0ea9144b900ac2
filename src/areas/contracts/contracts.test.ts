import { expect, test } from 'vitest'
import type { Cell, Env, Row } from '@/records'
import { isShown, labelOf, linesOf } from '@/records/cells'
import { ConstructionContract } from './ConstructionContract'

const env = (config: Record<string, string> = {}): Env => ({ names: {}, config, query: {} })

const labels = (config?: Record<string, string>, record: Row = {}) =>
  ConstructionContract.details!.pieces.flatMap((piece) => {
    if (Array.isArray(piece)) return isShown(piece as Cell, record, env(config)) ? labelOf(piece as Cell, record, env(config)) : []
    return piece.kind === 'files' && piece.show?.(record, env(config)) ? piece.label : []
  })

test.each([
  ['the section takes the middle of three parts', { conSecName: '1,标段名称,1' }, ['标段名称'], ['工程名称']],
  ['and keeps its label otherwise', { conSecName: '1,标段名称' }, ['工程名称'], ['标段名称']],
  ['the agent is renamed with his number and telephone', { conPartyBAgent: '1,1,代理人' }, ['代理人', '代理人社保号', '代理人手机号'], ['乙方经办人']],
  ['only where both switches are on', { conPartyBAgent: '1,0,代理人' }, ['乙方经办人', '乙方经办人联系电话'], ['代理人']],
  ['one setting removes the basis by its whole name', { contractFieldFemoval: 'conBasisFile' }, ['发包依据', '发包依据附件'], []],
  ['and nothing else', { contractFieldFemoval: 'conBasis,conPayClause' }, ['发包依据附件', '支付条款'], ['发包依据']],
  ['its namesake removes the files and the clauses', { 'ContractFieldFemoval[]': 'conBasisFile,conPayClause' }, ['发包依据', '验收条款'], ['发包依据附件', '支付条款']],
  ['any text shows the legal representative', { 'conPartyBLegal[]': '0' }, ['法人代表'], ['技术负责人']],
])('%s', (_, config, shown, hidden) => {
  expect(labels(config)).toEqual(expect.arrayContaining(shown))
  for (const label of hidden) expect(labels(config)).not.toContain(label)
})

test.each([
  [12345, '12345.00元'],
  ['12345.6', '12345.60元'],
  [null, ''],
])('a contract over %s reads %s in the list', (conMoneyTotal, read) => {
  const lines = linesOf(ConstructionContract.list!.lines, { conMoneyTotal }, env())
  expect(lines.find(({ label }) => label === '合同金额：')!.value).toBe(read)
})
