import { vi } from 'vitest'
import { reactive } from 'vue'
import { filesOf, getApproveList, getTemplatebyfileid, Settingapprovalstatus } from '@/server/api/flow'
import { currentUser } from '@/server/api/organisation'
import { Cancelled, Failure } from '@/server/errors'
import { troublesIn, type Fate } from '../connection'
import { difference, isSame, standing, text, type Person, type Seen } from '../people'
import { answered, confirmed, tell } from '@/ui/confirmed'
import { dayToSave, writtenDate } from '@/ui/date'
import { family, input } from '@/records/index'
import type { Family, Row } from '@/records/types'
import type { Action, FormEnv } from '@/records/form/definition'
import { useEntries, type Entries } from '@/records/form/entries'
import type { ChosenField } from '@/records/form/field'
import { flat } from '@/records/form/input'
import { inTurn, phoneWith } from './phone'
import { platform, type Ways } from './platform'

export interface Setting extends Ways {
  /** The form changes a record that is stored already. */
  change: boolean
  /** The record can be changed only until its approval begins. */
  guarded: boolean
  /** Somebody else may change the record on a computer. */
  together: boolean
  /** The button that is pressed in the end. */
  last: Action
}

export const project = input.project() as ChosenField
export const contract = input.contract('合同', { conName: 'conName', conId: 'conId' }) as ChosenField

function visaOn(server: ReturnType<typeof platform>, { lines, guarded }: Setting): Family {
  const load = server.load as any
  const apart = lines === 'read by a second call'
  return family({
    directory: 'x/Visa',
    name: '签证',
    code: 'Visa',
    key: 'vId',
    list: {
      load: server.list as any,
      title: 'vName',
      lines: [],
      ...(guarded && { canChange: ({ vState }) => vState == 0 }),
    },
    details: { load, pieces: [] },
    form: {
      save: server.save as any,
      fields: [
        project as any,
        contract,
        input.readonly('编号', 'vCode'),
        input.text('名称', 'vName'),
        input.area('说明', 'vNote'),
        input.number('金额', 'vMoney'),
        input.day('日期', 'vDay'),
        input.rows('清单', 'lines', {
          fields: [input.text('材料', 'lName'), input.number('数量', 'lAmount'), input.area('备注', 'lNote')],
          lines: ['lName', 'lAmount', 'lNote'].map((name) => ['', name]),
          ...(apart && { stored: ['lId', server.loadLines] }),
        }),
        input.attachments('附件'),
      ],
      // Records whose lines are read by a second call have no change form.
      ...(!apart && { edit: { load } }),
    },
  })
}

const begun = {
  ...{ pId: 'P0', pName: '项目', conId: 'C0', conName: '合同' },
  ...{ vName: '甲', vNote: '乙', vMoney: 5, vDay: '2026-12-01' },
  lines: [
    { lName: '砂', lAmount: 1 },
    { lName: '石', lNote: '细' },
  ],
}

/** What a person sees of a record, on the phone as on a computer. */
export const seen = (record: Row): Seen => [
  ['项目名称、合同', text(record.pName, record.conName)],
  ['名称', text(record.vName)],
  ['说明', text(record.vNote).replaceAll('※', '')],
  ['金额', text(record.vMoney)],
  ['日期', writtenDate(dayToSave(record.vDay))],
  ['附件', text(record.fileIds)],
  ...(record.lines ?? []).map((line: Row) => [`清单 ${line.lName}`, text(line.lAmount, line.lNote)]),
]

/** One person fills in a form on the phone. Another may have the same record open on a computer. */
export async function begin(setting: Setting) {
  const { change, guarded, lines, days, habits, together } = setting
  const server = platform(setting)
  const visa = visaOn(server, setting)
  const stored = () => server.records[0]!
  const story = [
    `${change ? 'A stored record' : 'A new record'}${guarded ? ', to be changed only before its approval' : ''}.`,
    `Its lines are ${lines}, its days ${days}.${habits.length ? ` The platform gives ${habits.join(', ')}.` : ''}`,
  ]
  const faults: string[] = []
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 5, 9, 30) })
  let serial = 0
  /** What the person with the phone answers to whatever he is asked. */
  let reply: boolean | undefined
  let acceptsTwo = false
  let last: { action: Action; shown: Seen } | undefined
  /** The record as it went to approval, and whether the person with the phone has heard of that. */
  let approved: { state: number; seen: Seen; isKnown?: boolean } | undefined

  function tellHim(text: string) {
    story.push(`    ${text.trim().replaceAll('\n', '；')}`)
    if (approved && /状态|审批|提交|生效/.test(text)) approved.isKnown = true
  }

  /** What happens on the computer while the first question stands there. */
  let meanwhile: (() => unknown) | undefined

  async function ask({ title = '', message = '', confirmButtonText = '确认', cancelButtonText = '取消' }: Row) {
    tellHim(`${title} ${message} → ${reply ? confirmButtonText : reply === false ? cancelButtonText : 'not now'}`)
    if (reply && /重复的记录/.test(message)) acceptsTwo = true
    if (confirmButtonText !== '用我的' || reply === undefined) return reply
    const [winner, his]: [Person, Row] = reply ? ['phone', phone.form().record] : ['computer', stored()]
    for (const question of message.split('\n'))
      if (!entered.settle(question, winner, seen(his))) faults.push(`nobody else has changed this: ${question}`)
    return reply
  }

  async function askSlowly(question: Row) {
    const answer = await ask(question)
    server.network.arrive()
    const change = meanwhile
    meanwhile = undefined
    await change?.()
    return answer
  }

  function approve(record: Row, state: number) {
    record.vState = state
    if (record === stored()) approved = { state, seen: seen(record) }
  }

  const recordOf = (id: string) => server.records.find(({ vId }) => vId === id)!
  const submit = ({ fileid }: Row) => server.network.write(() => approve(recordOf(fileid), 7))

  for (const question of [answered, confirmed, tell])
    vi.mocked(question as typeof answered).mockImplementation(askSlowly)
  vi.mocked(getTemplatebyfileid).mockResolvedValue({ filetemplate: { tId: 't', tNeedflow: 0 } } as any)
  vi.mocked(currentUser).mockResolvedValue({ cId: '1' } as any)
  vi.mocked(getApproveList).mockResolvedValue([])
  vi.mocked(filesOf).mockImplementation(async ([relation]) => [{ name: `${relation}.pdf` }] as any)
  vi.mocked(Settingapprovalstatus).mockImplementation(submit as any)
  if (change) server.edit({}, (record) => Object.assign(record, begun))
  const phone = await phoneWith(visa, stored()?.vId)
  const entered = standing(seen(phone.form().record))

  /** Somebody does something that may change what he sees, perhaps only at one `place`. */
  async function act(by: Person, task: () => unknown, place?: string) {
    const record = () => (by === 'phone' ? phone.form().record : stored())
    const now = () => seen(record()).filter(([each]) => !place || each === place)
    const before = now()
    await task()
    entered.note(by, before, now())
    if (!isSame(before, now())) story.push(`${by}: ${difference(before, now())}`)
  }

  async function restart() {
    const before = seen(phone.form().record)
    const isBack = await phone.restart()
    const changed = difference(before, seen(phone.form().record))
    story.push(`The app ends. The form ${isBack ? 'comes back' : 'is opened again'}.`)
    // It may show by now what others have changed, and one whose approval has begun may not open again.
    if (changed && !together && (isBack || !approved))
      faults.push(`the form has come back with another content: ${changed}`)
    if (!isBack && approved) approved.isKnown = true
  }

  async function press(
    action: Action,
    given: Fate[] = [],
    answer: boolean | undefined = true,
    isUp = true,
    change?: () => unknown,
  ) {
    const before = approved
    // If the record can't be read again before others remove a new line from it, nobody can tell whether it has arrived.
    const fates = together ? given.filter((fate) => fate !== 'arrives, and the network breaks') : given
    const ended = new Promise<void>((endApp) => Object.assign(server.network, { fates: [...fates], isUp, endApp }))
    story.push(`phone: ${action === 'save' ? '保存' : '提交'}${troublesIn(fates, isUp)}`)
    last = { action, shown: seen(phone.form().record) }
    reply = answer
    meanwhile = change
    try {
      await Promise.race([phone.press(action), ended.then(restart)])
    } catch (error) {
      if (error instanceof Failure) tellHim(error.message)
      else if (!(error instanceof Cancelled)) throw error
    }
    if (!before || before.isKnown || approved?.isKnown) return
    if (approved !== before) faults.push('an approved record was submitted again without a word')
    if (!isSame(before.seen, seen(stored()))) faults.push('an approved record was changed without a word')
  }

  /** What is wrong with the record that is stored in the end. */
  function* wrong() {
    const held = seen(stored())
    if ((stored().vState ?? 0) !== (approved?.state ?? 0)) yield 'the approved record is a draft again'
    if (last?.action === 'submit' && !approved) yield 'the record was not submitted'
    // He was told that what he has entered since isn't stored.
    if (approved?.isKnown && isSame(held, approved.seen)) return
    if (together) yield* entered.faults(held)
    else if (last && !isSame(last.shown, held))
      yield `stored isn't what the form showed: ${difference(last.shown, held)}`
  }

  return {
    phone,
    isOpen: phone.isOpen,
    together,
    /** A number that nothing else has in this story. */
    next: () => ++serial,
    act,
    restart,
    press,

    /** Whether others can find the record, and may change it. */
    isFree: () => server.records.length === 1 && !stored().vState,

    async wait() {
      await inTurn()
      story.push('A while passes.')
    },

    choose: (row: Row) => act('phone', () => phone.choose(project, row), '项目名称、合同'),

    async edit(change: (entries: Entries) => void) {
      // Nobody is as fast as the client, which reads a record again after a failure.
      await inTurn()
      const { fields } = visa.form!
      const entriesOf = (record: Row) =>
        useEntries(flat(fields), reactive(record), {} as FormEnv, { conId: '', conName: '' })
      await act('computer', () => server.edit(stored(), (record) => change(entriesOf(record))))
    },

    /** Somebody takes the record to its approval on a computer, and perhaps has it approved. */
    approve(state: number) {
      approve(stored(), state)
      vi.mocked(getApproveList).mockResolvedValue([{}] as any)
      story.push(`computer: the record ${state === 7 ? 'is approved' : 'goes to approval'}`)
    },

    /** From now on the network holds. Gives the story, if it ends badly. */
    async end() {
      for (let tries = 0; tries < 4 && phone.isOpen(); tries++) await press(setting.last)
      if (phone.isOpen() && !(together && approved?.isKnown)) faults.push('the form never closes')
      if (server.records.length === 1) faults.push(...wrong())
      else if (!acceptsTwo) faults.push(`${server.records.length} records are stored`)
      return faults.length ? [...story, '', ...faults].join('\n') : ''
    },
  }
}

export type Play = Awaited<ReturnType<typeof begin>>
