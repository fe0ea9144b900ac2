import { expect, test } from 'vitest'
import { handlingResult, hasRequests, isCancellable, predecessorOf, standingOf } from './nodes'

test.each([
  [1, '2026-03-01', null, '办理中'],
  [0, '2026-03-10 18:00:00', null, '逾期'],
  [0, '2026-03-11 00:00:00', null, undefined],
  [0, null, null, undefined],
  [0, '0001-01-01T00:00:00', null, undefined],
  [null, '2026-03-01', null, undefined],
  [7, '2026-03-05 00:00:00', '2026-03-05 23:00:00', '按期完成'],
  [7, '2026-03-05 23:00:00', '2026-03-06 00:00:00', '逾期后完成'],
  [7, '2026-03-05', null, '按期完成'],
  [7, null, '2026-03-06', '按期完成'],
])('on 10 March a node in state %s, due %s and ended %s is %s', (cpdState, cpdPlanEndTime, cpdEndTime, name) => {
  expect(standingOf({ cpdState, cpdPlanEndTime, cpdEndTime }, new Date(2026, 2, 10, 9))?.[0]).toBe(name)
})

test.each([
  [{ cpdState: 0, cpdStatus: 1 }, true, true],
  [{ cpdState: 0, cpdStatus: 0 }, false, true],
  [{ cpdState: 0, cpdStatus: null }, false, false],
  [{ cpdState: 1, cpdStatus: 1 }, false, false],
  [{ cpdState: 7, cpdStatus: 0 }, false, false],
  [{ cpdState: 0, cpdStatus: 1, childNodes: [{}] }, false, false],
])('%j may be cancelled: %s, shows its requests: %s', (node, cancellable, requests) => {
  expect([isCancellable(node), hasRequests(node)]).toEqual([cancellable, requests])
})

test('the predecessor is the last match on the first two levels', () => {
  const node = (cpdName: string, cpdCplId: string, ...childNodes: object[]) => ({ cpdName, cpdCplId, childNodes })
  const tree = [node('甲', 'a', node('乙', 'a', node('丙', 'a'), node('丁', 'b'))), node('戊', '')]
  expect(['a', 'b', ''].map((cpdProId) => predecessorOf({ cpdProId }, tree))).toEqual(['乙', '', ''])
})

test('a node is handed in with a copy of itself that lacks what the handling adds', () => {
  const row = {
    cpdId: 'n',
    cpdName: '施工许可',
    cpdPlanStartTime: 1772323200000,
    cpdPlanEndTime: '2026-03-05 00:00:00',
    cpdDoc: 'old',
    cpdCreateUid: 'other',
    fileRelationId: 'old',
    childNodes: [],
    rank: 1,
  }
  const entered = { cpdStartTime: '2026-03-01', cpdEndTime: null, cpdDoc: 'new', fileIds: 'f1,f2' }
  const node = {
    cpdId: 'n',
    cpdName: '施工许可',
    childNodes: [],
    cpdCreateUid: 'u',
    cpdCreateUname: '陈',
    cpdPlanStartTime: 1772323200000,
    cpdPlanEndTime: '2026-03-05',
    cpdStartTime: '2026-03-01',
    cpdEndTime: null,
    cpdDoc: 'new',
  }
  expect(handlingResult(row, { entered, user: { id: 'u', name: '陈' }, pId: 'p', cpdProName: '规划许可' })).toEqual({
    ...node,
    dataRef: node,
    cpdProName: '规划许可',
    fileIds: 'f1,f2',
    pId: 'p',
    fileCode: null,
    fileRelationId: '',
    fileTitle: '施工许可',
    flowState: 7,
  })
})
