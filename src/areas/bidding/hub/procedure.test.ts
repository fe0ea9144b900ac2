import { expect, test } from 'vitest'
import { procedureOf, type StepFileGroup, type StepFileRow } from './procedure'

const code = 'SectionDocument'
const longer = 'SectionDocumentRelease'

const file = (fileid: string, fileflowstatus: StepFileRow['fileflowstatus'], filecode = code): StepFileRow => ({
  filecode,
  fileid,
  filesectionid: 's',
  fileflowstatus,
})
const group = (typeName: string, ...fileList: StepFileRow[]): StepFileGroup => ({ typeName, fileList })
const last = group('other')
const activity = { acttemplatecode: code, actname: '招标文件' }

test.each<[string, StepFileGroup[], string, string]>([
  ['approved', [group(code, file('a', 7)), last], 'finish', 'a'],
  ['approved, as text', [group(code, file('a', '7')), last], 'finish', 'a'],
  ['sent back', [group(code, file('a', 2)), last], 'error', 'a'],
  ['ended', [group(code, file('a', '9')), last], 'error', 'a'],
  ['a draft', [group(code, file('a', 0)), last], 'process', 'a'],
  ['without a state', [group(code, file('a', null)), last], 'process', 'a'],
  ['filed twice', [group(code, file('a', 2), file('b', 7)), last], 'finish', 'b'],
  ['filed again in a later group', [group(code, file('a', 7)), group('x', file('b', 1)), last], 'process', 'b'],
  ['not filed', [group(code), last], 'wait', ''],
  ['in a group without a list', [{ typeName: code, fileList: null }, last], 'wait', ''],
  ['without any group', [], 'wait', ''],
  ['only in the last group', [last, group(code, file('a', 7))], 'wait', ''],
  ['behind an empty group of a longer code', [group(longer), group(code, file('a', 7)), last], 'finish', 'a'],
  ['empty behind a filled longer code', [group(longer, file('r', 7, longer)), group(code), last], 'wait', ''],
  ['known only by a longer code', [group(longer, file('r', 7, longer)), last], 'process', ''],
])('a step %s', (_, groups, status, fileid) => {
  expect(procedureOf([activity], groups).steps).toMatchObject([{ status, fileid }])
})

test('the rounds of clarification come from the group of exactly that name', () => {
  const answers = 'SectionAnswerQuestion'
  const rounds = [file('1', 7, answers), file('2', 1, answers)]
  const other = group(`${answers}Account`, file('3', 7, answers))
  expect(procedureOf([], [other, group(answers, ...rounds), last]).rounds).toEqual(rounds)
  expect(procedureOf([], [other, last]).rounds).toEqual([])
})
