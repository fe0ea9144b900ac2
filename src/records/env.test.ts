import { expect, test, vi } from 'vitest'
import { useEnv } from './env'

const kept = vi.hoisted((): Record<string, string> => ({ url: 'http://one', userID: '1' }))
vi.mock('@/phone/store', () => ({ store: { get: (key: string) => kept[key] } }))
const ask = vi.hoisted(() => vi.fn())
vi.mock('@/server/dictionary', () => ({ GetDictionarayValue: ask }))

test('titles are remembered for the next screen, but never for another server, however late they come', async () => {
  const titles = { A: { A: { '01': '施工' } } }
  const answers: (() => void)[] = []
  ask.mockImplementation((_, take) => new Promise<void>((done) => answers.push(() => done(take(titles)))))
  useEnv(['A'])
  answers[0]!()
  expect(useEnv(['A']).names).toEqual(titles.A)

  kept.url = 'http://other'
  expect(useEnv(['A']).names).toEqual({})
  answers[1]!()
  expect(useEnv(['A']).names).toEqual({})
})
