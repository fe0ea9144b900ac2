import { expect, test } from 'vitest'
import { finishedOnTime, reportedRate, stepsOf, warningOf } from './progress'

const taskEndDate = '2026-03-05 00:00:00'

test.each([
  ['unfinished, late on its end day', null, '2026-03-05 23:30', '临期'],
  ['unfinished, just after its end day', null, '2026-03-06 00:10', '逾期'],
  ['unfinished, and says so by an unset date', '0001-01-01T00:00:00', '2026-03-06 00:10', '逾期'],
  ['finished late on its end day', '2026-03-05 23:30:00', '2026-06-01', '临期'],
  ['finished just after its end day', '2026-03-06 00:10:00', '2026-06-01', '逾期'],
])('the warning of a task that is %s', (_, taskFinishTime, now, warning) => {
  expect(warningOf({ taskEndDate, taskFinishTime }, new Date(now))).toBe(warning)
})

test.each([
  [{ taskEndDate, taskFinishTime: '2026-03-05 23:59:59' }, true],
  [{ taskEndDate: '2026-03-05', taskFinishTime: '2026-03-06 00:00:00' }, false],
  [{ taskEndDate, taskFinishTime: null }, false],
  [{ taskEndDate: null, taskFinishTime: '2026-03-01 08:00:00' }, false],
])('%o is on time: %s', (task, onTime) => {
  expect(finishedOnTime(task)).toBe(onTime)
})

test.each([
  [[], '0'],
  [[10.1, '20.2', null], '30.3'],
  [['60', '70'], '130'],
])('the rates %j add up to %s', (rates, sum) => {
  expect(reportedRate(rates.map((gtpRate) => ({ gtpRate })))).toBe(sum)
})

test.each<[string, [finished: string | null, progress: number | string | null][], number | undefined, number]>([
  [
    'nothing has been reported',
    [
      [null, 0],
      [null, null],
    ],
    undefined,
    0,
  ],
  [
    'the second task is under way',
    [
      ['2026-03-01', 100],
      [null, 40],
      [null, 0],
    ],
    1,
    1,
  ],
  [
    'a later task is finished first',
    [
      [null, '30'],
      [null, '100'],
    ],
    0,
    1,
  ],
  ['all is finished', [['2026-03-01', 100]], undefined, 1],
])('a plan in which %s', (_, tasks, current, finished) => {
  const steps = stepsOf(tasks.map(([taskFinishTime, taskProgress]) => ({ taskFinishTime, taskProgress })))
  expect(steps.flatMap((step, index) => (step.current ? index : []))).toEqual(current === undefined ? [] : [current])
  expect(steps.filter((step) => step.finished)).toHaveLength(finished)
})
