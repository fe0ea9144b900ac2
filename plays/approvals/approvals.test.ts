import fc from 'fast-check'
import { test, vi } from 'vitest'
import type { Fate } from '../connection'
import { search, step, type Step } from '../search'
import { begin, type Play, type Ways } from './play'

// Random sequences of what a handler does before he passes his task, over a bad connection. The people and what must hold
// stand in play.ts. It reads like forms.test.ts, which does the same for a form.

vi.mock('@/ui/confirmed')
vi.mock('@/server/api/flow')
vi.mock('@/server/api/todo')

const always = (run: (play: Play) => unknown, isPossible?: (play: Play) => boolean) =>
  fc.constant(step(run, isPossible))

const fate = fc.constantFrom<Fate>(
  'answered',
  'refused',
  'lost',
  'lost, and the network breaks',
  'arrives, its answer is lost',
  'arrives, and the network breaks',
)
const answer = fc.constantFrom(true, false, undefined)
const isUp = fc.integer({ min: 0, max: 5 }).map((chance) => chance < 5)
const at = fc.nat(2)
const without = (at: number) => (ids: string[]) => ids.filter((_, index) => index !== at)

const onPhone: fc.Arbitrary<Step<Play>>[] = [
  always(({ enter, next }) => enter({ cost: String(next()) })),
  // Keyboards leave a space behind a word, which the platform takes away.
  always(({ enter, next }) => enter({ note: `文字${next()} ` })),
  // Only the colleague clears a note: of two who send the same, nobody could tell whose it is.
  fc.constantFrom({ cost: '' }, { cost: '5' }).map((values) => step(({ enter }: Play) => enter(values))),
  always(({ changePhotos, next }) => changePhotos((ids) => [...ids, `P${next()}`])),
  at.map((at) => step(({ changePhotos }: Play) => changePhotos(without(at)))),
  always(({ startOver }) => startOver()),
  always(({ open }) => open()),
  always(({ reopen }) => reopen()),
  fc
    .tuple(fc.constantFrom('通过', '发起沟通'), fc.array(fate, { maxLength: 2 }), answer, isUp)
    .map((given) => step(({ press }: Play) => press(...given))),
]

const onComputer: fc.Arbitrary<Step<Play>>[] = [
  always(({ edit, next }) => edit({ cost: next() })),
  always(({ edit, next }) => edit({ note: `文字${next()}` })),
  always(({ edit }) => edit({ note: '' })),
  always(({ editMeanwhile, next }) => editMeanwhile({ cost: next() })),
  always(({ editMeanwhile, next }) => editMeanwhile({ note: `文字${next()}` })),
  always(({ upload, next }) => upload(`P${next()}`)),
  always(({ askColleague }) => askColleague()),
  always(
    ({ answerAsColleague }) => answerAsColleague(),
    ({ isConsulted }) => isConsulted(),
  ),
]

const setting = (together: boolean) =>
  fc.record({
    together: fc.constant(together),
    // What others change there can't be seen.
    missing: fc.constantFrom<Ways['missing']>(
      'nothing',
      'what is empty',
      'total',
      'photos',
      ...(together ? [] : ['note' as const]),
    ),
    isTalkative: fc.boolean(),
    countsSaves: fc.boolean(),
  })

test('whoever works alone is never asked about others, and approves what his screen showed', () =>
  search(begin, setting(false), onPhone))

test('whoever approves what others change too knows what he approves, and nothing is lost unasked', () =>
  search(begin, setting(true), [...onPhone, ...onComputer]))
