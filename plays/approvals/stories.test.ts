import { expect, test, vi } from 'vitest'
import { begin, type Play, type Ways } from './play'

// Stories that once ended badly.

vi.mock('@/ui/confirmed')
vi.mock('@/server/api/flow')
vi.mock('@/server/api/todo')

const usual: Ways & { together: boolean } = {
  ...{ together: false, missing: 'nothing', isTalkative: false, countsSaves: false },
}

test.each<[string, Partial<typeof usual>, (play: Play) => Promise<unknown>]>([
  [
    'the handler starts over right after a refused decision, and corrects what that has saved',
    {},
    async (play) => {
      await play.enter({ note: '文字1 ' })
      await play.press('通过', ['answered', 'refused'], true, true)
      await play.startOver()
      await play.enter({ note: '文字2 ' })
    },
  ],
  [
    'a colleague clears a note, and does so again after the handler’s own was saved unanswered',
    { together: true, missing: 'what is empty' },
    async (play) => {
      await play.edit({ note: '' })
      await play.enter({ note: '文字1 ' })
      await play.press('通过', ['arrives, its answer is lost'], true, true)
      await play.edit({ note: '' })
      await play.enter({ cost: '12' })
    },
  ],
  [
    'the handler starts over after a save whose answer was lost, and opens the approval again',
    {},
    async (play) => {
      await play.enter({ cost: '11' })
      await play.press('通过', ['arrives, and the network breaks'], true, true)
      await play.startOver()
      await play.enter({ cost: '12' })
      await play.reopen()
    },
  ],
])('%s', async (_, ways, run) => {
  const play = await begin({ ...usual, ...ways })
  await run(play)
  expect(await play.end()).toBe('')
})
