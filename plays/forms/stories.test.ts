import { expect, test, vi } from 'vitest'
import type { Row } from '@/records/types'
import { begin, type Play, type Setting } from './play'

// Stories that once ended badly.

vi.mock('@/ui/confirmed')
vi.mock('@/ui/feedback')
vi.mock('@/server/api/flow')
vi.mock('@/server/api/organisation')
vi.mock('@/server/dictionary')

const usual: Setting = {
  ...{ together: true, change: true, guarded: false, lines: 'within it', days: 'texts', habits: [], last: 'submit' },
}
const type = (play: Play, field: string, value: unknown) =>
  play.act('phone', () => play.phone.form().enter(field, value))
const colleague = (play: Play, field: string, value: unknown) => play.edit(({ enter }) => enter(field, value))

test.each<[string, Partial<Setting>, (play: Play) => Promise<unknown>]>([
  [
    'a new record with files has arrived unanswered, and a colleague corrects it',
    { change: false },
    async (play) => {
      await type(play, 'vName', '甲')
      await play.act('phone', () => {
        play.phone.form().record.fileIds = 'F1'
        play.phone.form().enter('fileRelationId', 'R1')
      })
      await play.press('save', ['arrives, its answer is lost'])
      await colleague(play, 'vName', '乙')
    },
  ],
  [
    'a colleague takes back what was entered after a lost save',
    {},
    async (play) => {
      await type(play, 'vNote', '')
      await play.press('submit', ['lost'])
      await type(play, 'vNote', '急')
      await play.press('submit', ['answered', 'refused'])
      await colleague(play, 'vNote', '')
      await type(play, 'vName', '丙')
    },
  ],
  [
    'a colleague removes a line that was added after a lost save',
    {},
    async (play) => {
      await play.press('submit', ['lost'])
      const { lines } = play.phone.form().record
      await type(play, 'lines', [...lines, { lName: '砂1', lAmount: '', lNote: '' }])
      await play.press('submit', ['answered', 'refused'])
      await play.edit(({ record, enter }) =>
        enter(
          'lines',
          record.lines.filter((line: Row) => line.lName !== '砂1'),
        ),
      )
    },
  ],
  [
    'a text is corrected a while after a refused submission, and the server writes it in its own way',
    { together: false, change: false, habits: ['notes in its own words'] },
    async (play) => {
      await type(play, 'vNote', '甲')
      await play.press('submit', ['answered', 'refused'])
      await play.wait()
      await type(play, 'vNote', '乙')
    },
  ],
  [
    'a text is cleared before a refused submission, and the platform leaves out what is empty',
    { together: false, habits: ['nothing of what is empty'] },
    async (play) => {
      await type(play, 'vNote', '')
      await play.press('submit', ['answered', 'refused'])
      await play.wait()
    },
  ],
  [
    'a new record with files is changed between two lost saves, of which the first has arrived',
    { together: false, change: false },
    async (play) => {
      await type(play, 'fileRelationId', 'R1')
      await play.press('save', ['arrives, its answer is lost'])
      await type(play, 'vNote', '甲')
      await play.press('save', ['lost'], true, false)
    },
  ],
  [
    'of two lost saves the second has arrived, a colleague corrects the record, and a text of that save is cleared',
    { change: false },
    async (play) => {
      await type(play, 'fileRelationId', 'R1')
      await play.press('save', ['lost'])
      await type(play, 'vNote', '甲')
      await play.press('save', ['arrives, its answer is lost'])
      await colleague(play, 'vName', '乙')
      await type(play, 'vNote', '')
    },
  ],
  [
    'two people correct a text that begins with a day',
    {},
    async (play) => {
      await colleague(play, 'vName', '2026-03-05 日报')
      await play.restart()
      await type(play, 'vName', '2026-03-05 日报：停工')
      await colleague(play, 'vName', '复工')
    },
  ],
])('%s', async (_, setting, happen) => {
  const play = await begin({ ...usual, ...setting })
  await happen(play)
  expect(await play.end()).toBe('')
})
