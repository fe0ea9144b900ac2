import fc from 'fast-check'
import { test, vi } from 'vitest'
import type { Fate } from '../connection'
import { search, step, type Step } from '../search'
import type { Row } from '@/records/types'
import type { Action } from '@/records/form/definition'
import type { Entries } from '@/records/form/entries'
import { begin, contract, project, type Play } from './play'
import type { Habit, Ways } from './platform'

// Random sequences of what people do with a form over a bad connection. Here stand their steps, and in play.ts what must
// hold in the end. phone.ts opens the real form, and platform.ts is the platform that it talks to.

vi.mock('@/ui/confirmed')
vi.mock('@/ui/feedback')
vi.mock('@/server/api/flow')
vi.mock('@/server/api/organisation')
vi.mock('@/server/dictionary')

type Edit = (entries: Entries, play: Play) => unknown

const line = fc.record({
  lName: fc.constantFrom('水泥', '钢筋'),
  lAmount: fc.constantFrom('', '10', '20'),
  lNote: fc.constantFrom('', '急'),
})

/** Of the lines that two people enter each is unlike all others, so that one can tell what has become of it. */
const typed = ({ lName, lAmount, lNote }: Row, { together, next }: Play): Row =>
  together ? { lName: lName + next(), lAmount: lAmount && next(), lNote } : { lName, lAmount, lNote }

const newProject = ({ next }: Play) => ({ pId: `P${next()}`, pName: `项目${next()}` })

const edit = <T>(given: fc.Arbitrary<T>, enter: (given: T, ...to: Parameters<Edit>) => unknown): fc.Arbitrary<Edit> =>
  given.map((each) => (entries, play) => enter(each, entries, play))
const nothing = fc.constant(undefined)
const place = fc.nat(2)

/** What can be entered on the phone and on the computer. */
const edits = [
  edit(fc.constantFrom('vName', 'vNote'), (field, { enter }, { next }) => enter(field, `文字${next()}`)),
  edit(fc.constantFrom('vName', 'vNote', 'vMoney', 'vDay'), (field, { enter }) => enter(field, '')),
  edit(nothing, (_, { enter }, { next }) => enter('vMoney', String(next()))),
  edit(nothing, (_, { enter }, { next }) => enter('vDay', `${2000 + next()}-01-01`)),
  edit(nothing, (_, { take }, { next }) => take(contract, { conId: `C${next()}`, conName: `合同${next()}` })),
  edit(line, (added, { record, enter }, play) => enter('lines', [...(record.lines ?? []), typed(added, play)])),
  edit(place, (at, { record, enter }) => {
    enter('lines', record.lines?.filter((_: Row, index: number) => index !== at) ?? [])
  }),
]

/** A line is removed and typed again. On the computer it can be changed where it stands. */
const retyped = (keepsId: boolean) =>
  edit(fc.tuple(place, line), ([at, given], { record, enter }, play) => {
    const { [at]: old, ...others } = record.lines ?? []
    if (!old) return
    const { lName, lAmount } = typed(given, play)
    enter('lines', [...Object.values(others), { ...(keepsId ? old : { lNote: old.lNote }), lName, lAmount }])
  })

const phoneEdits = [
  ...edits,
  retyped(false),
  // Some platforms write 0 where nothing was entered, so nobody can tell these apart when two people enter them.
  edit(nothing, (_, { enter }, { together }) => !together && enter('vMoney', '0')),
  edit(nothing, (_, { record, enter }, { next }) => {
    record.fileIds = `F${next()}`
    enter('fileRelationId', `R${next()}`)
  }),
]
const computerEdits = [...edits, retyped(true), edit(nothing, (_, { take }, play) => take(project, newProject(play)))]

const action = fc.constantFrom<Action>('save', 'submit')
const fate = fc.constantFrom<Fate>(
  'answered',
  'answered without an id',
  'refused',
  'lost',
  'lost, and the network breaks',
  'arrives, its answer is lost',
  'arrives, and the network breaks',
  'arrives late',
  'arrives, and the app ends',
)
/** The second call of a press is the submission of what the first has saved. */
const fates = fc.oneof(fc.array(fate, { maxLength: 2 }), fc.tuple(fc.constant<Fate>('answered'), fate))
const answer = fc.constantFrom(true, false, undefined)
const isUp = fc.integer({ min: 0, max: 5 }).map((chance) => chance < 5)

const always = (run: (play: Play) => unknown, isPossible?: (play: Play) => boolean) =>
  fc.constant(step(run, isPossible))

const onPhone: fc.Arbitrary<Step<Play>>[] = [
  ...phoneEdits.map((edit) =>
    edit.map((change) => step((play: Play) => play.act('phone', () => change(play.phone.form(), play)))),
  ),
  always((play) => play.choose(newProject(play))),
  always(
    ({ act, phone }) => act('phone', phone.back),
    ({ phone }) => phone.canGoBack(),
  ),
  always(({ restart }) => restart()),
  always(({ wait }) => wait()),
  fc.tuple(action, fates, answer, isUp).map((given) => step(({ press }: Play) => press(...given))),
]

const isFree = (play: Play) => play.isFree()
const doneOnComputer: fc.Arbitrary<(play: Play) => unknown>[] = [
  ...computerEdits.map((edit) => edit.map((change) => (play: Play) => play.edit((entries) => change(entries, play)))),
  fc.constantFrom(1, 7).map(
    (state) =>
      ({ approve }: Play) =>
        approve(state),
  ),
]
const onComputer: fc.Arbitrary<Step<Play>>[] = [
  ...doneOnComputer.map((deed) => deed.map((run) => step(run, isFree))),
  // While the person with the phone is asked something.
  fc
    .tuple(action, fc.oneof(...doneOnComputer))
    .map(([action, run]) => step((play) => play.press(action, [], true, true, () => isFree(play) && run(play)))),
]

/** It never tells what others have cleared in a record that was not read before. */
const silent = 'nothing of what is empty'
const habits: Habit[] = [
  'lines in another order',
  'new ids for lines',
  'details with the contract',
  'lines that are counted when they are read',
  'drafts without a state',
  'the number of changed rows as the answer to a change',
  silent,
]
/** What others change there can't be seen. */
const partial: Habit[] = ['details without lines', 'details without relation', 'lines without notes']

/** Nobody could change such a record, since its form would lack what can't be read. */
const isChangeable = ({ lines, habits }: Ways) =>
  lines !== 'read by a second call' && !partial.some((habit) => habits.includes(habit))

const setting = (together: boolean) =>
  fc
    .record({
      together: fc.constant(together),
      change: fc.boolean(),
      guarded: fc.boolean(),
      lines: fc.constantFrom<Ways['lines']>('within it, without ids', 'within it', 'read by a second call'),
      days: fc.constantFrom<Ways['days']>('texts', 'timestamps', 'texts in UTC'),
      habits: fc.subarray([...habits, ...(together ? [] : partial)]),
      last: action,
    })
    .filter((setting) => (setting.change ? isChangeable(setting) : !together || !setting.habits.includes(silent)))

test('whoever works alone is never asked about others, and what his form showed is stored', () =>
  search(begin, setting(false), onPhone))

test('of what two people enter nothing is lost unasked, and nothing is stored that neither entered', () =>
  search(begin, setting(true), [...onPhone, ...onComputer]))
