import { expect, test, vi } from 'vitest'
import { readingOf, type ShownText } from '../reading'
import { newsIn } from './overlay'

vi.mock('@/phone/store')

const load = async () => ({})
const plan = (...texts: string[]) => texts.map((text): ShownText => ['支付条款', text])

test.each<[string, ShownText[], ShownText[], string]>([
  ['a removed line among others of its name', plan('首付', '尾款'), plan('首付'), '支付条款：不再有“尾款”'],
  ['a line that is now like another', plan('30%', '70%'), plan('70%', '70%'), '支付条款：现在是“70%”'],
  ['a cleared text', [['备注：', '停工']], [['备注：', '']], '备注：现在是空'],
  ['a line that is shown no more', [['备注：', '停工']], [], '备注：不再有“停工”'],
  ['an empty line that is shown no more', [['备注：', '']], [], ''],
  ['a line without a name', [['', '质量：90']], [['', '质量：60']], '现在是“质量：60”'],
])('%s', (_, before, now, news) => {
  const texts = ({ lines }: Record<string, any>) => lines
  expect(newsIn({ lines: now }, readingOf({ load, texts }, { lines: before })).join()).toBe(news)
})

test('a list that comes in another order is no news, even if only its first row is shown', () => {
  const [first, second] = [{ pName: '一期' }, { pName: '二期' }]
  const texts = ({ projects }: Record<string, any>): ShownText[] => [['项目', projects[0].pName]]
  const reading = readingOf({ load, texts }, { projects: [first, second] })
  expect(newsIn({ projects: [second, first] }, reading)).toEqual([])
  expect(newsIn({ projects: [second] }, reading)).toEqual(['项目：现在是“二期”'])
})

test('the form that a server gives to what somebody has sent is no news to him', async () => {
  const texts = ({ cost, day }: Record<string, any>): ShownText[] => [
    ['费用', String(cost)],
    ['日期', day],
  ]
  const seen = { cost: '860.50', day: '2026-12-15 22:45:10' }
  const reading = readingOf({ load, texts }, { cost: 1, day: '2026-01-01' })
  await reading.save(seen, load)
  expect(newsIn({ cost: 860.5, day: '2026-12-15 22:45:00' }, reading)).toEqual([])
  expect(newsIn({ ...seen, cost: 900 }, reading)).toEqual(['费用：现在是“900”'])
})
