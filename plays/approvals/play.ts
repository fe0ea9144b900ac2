import { vi } from 'vitest'
import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import type { Screen } from '@/navigation'
import { screenKey } from '@/navigation/screen'
import { store } from '@/phone/store'
import * as flow from '@/server/api/flow'
import { taskList } from '@/server/api/todo'
import { connection, troublesIn, withoutBreak, type Fate } from '../connection'
import { difference, isSame, standing, text, type Person, type Seen } from '../people'
import { Cancelled, Failure } from '@/server/errors'
import { answered, confirmed, tell } from '@/ui/confirmed'
import { beginTask, enter, openApproval, setTaskAside, takeUp, taskOf } from '@/workflow/handover'
import { readingOf } from '@/workflow/reading'
import { idsOf, type Upload } from '@/workflow/uploads'
import { approve, consult, decide, objection, type Decision } from '@/workflow/approval/decisions'
import { partsOf, registerApproval } from '@/workflow/approval/parts'
import { resume, startOver } from '@/workflow/approval/overlay'
import { notePhotos, photoIdsNow, photosNow, takeBack, untilTakenBack } from '@/workflow/approval/photos'
import { useDecision } from '@/workflow/approval/useDecision'

type Row = Record<string, any>

let run = 0
const refOf = (id: string) => ({ id, name: '维修', recordId: 'E1', activity: 'A1', sentAt: `${run}` })
const step = { actid: 'A1', actname: '维修', actbacktype: '', actflowid: 'F1' }
const photo = (id: string) => ({ id, name: `${id}.png`, fileSize: 7, url: '', relationid: 'R1' })

const seen = ({ cost, note }: Row, photos: string[]): Seen => [
  ['费用', text(cost)],
  ['反馈', text(note).trim()],
  ...photos.map((id): [string, string] => [`照片 ${id}`, '']),
]

const isField = ([place]: Seen[number]) => !place.startsWith('照片')

/** In what a platform's answers differ from what it holds. */
export interface Ways {
  /** What its answers never hold of the record. */
  missing: 'nothing' | 'what is empty' | 'total' | 'note' | 'photos'
  /** The record names the state of its contract, and how often it was read. */
  isTalkative: boolean
  /** It notes how often the record was saved, and the details show that. */
  countsSaves: boolean
}

/** A platform with one repair, and the task in which its handler enters what it has cost. */
function platform({ missing, isTalkative, countsSaves }: Ways) {
  const network = connection()
  const columns: Record<string, (value: any) => unknown> = {
    cost: (value) => ((value ?? '') === '' ? null : Number(value)),
    note: (value) => value?.trim() || null,
  }
  const inColumns = (sent: Row): Row =>
    Object.fromEntries(
      Object.entries(sent).map(([member, value]) => [member, (columns[member] ?? ((all) => all))(value)]),
    )
  let record = inColumns({ id: 'E1', cost: 5, note: '好', total: 10, photos: 'R1', state: 1, saves: 1 })
  /** Photos are listed as soon as they are uploaded. A save drops those that it doesn't name. */
  let files = ['P0']
  let answers = 0
  function answer(): Row {
    const isGiven = (member: string, value: unknown) =>
      member !== missing && (missing !== 'what is empty' || value !== null)
    const given = Object.entries(record).filter(([member, value]) => isGiven(member, value))
    const further = isTalkative && answers++ ? { contractState: 7, reads: answers } : {}
    return { ...Object.fromEntries(given), ...further }
  }
  const server = {
    network,
    seen: () => seen(record, files),
    total: () => record.total,
    now: () => record,
    read: async () => network.read(answer()),
    listed: async () => network.read(files.map(photo)),
    upload(id: string) {
      files = [...files, id]
    },
    save({ photoIds, ...sent }: Row) {
      record = { ...record, ...inColumns(sent), saves: record.saves + Number(countsSaves) }
      if (photoIds !== undefined) files = files.filter((id) => photoIds.split(',').includes(id))
    },
  }
  return server
}

let server: ReturnType<typeof platform>
const save = async (record: Row) => {
  const sent = JSON.parse(JSON.stringify(record))
  await server.network.write(() => server.save(sent))
}

registerApproval('Repair', async () => ({
  default: {
    names: { cost: '费用', note: '反馈' },
    fieldsOf: ({ cost, note }) => ({ cost, note }),
    valuesOf: ({ cost, note }) => ({ cost, note, total: Number(cost ?? 0) * 2 }),
    renew: async (task) => ({ photoIds: await photoIdsNow(task, 'R1') }),
    save,
    photos: {
      relation: ({ photos }) => photos,
      save: (record, { files }) => save({ ...record, photoIds: idsOf(files) }),
    },
  },
}))

/** A handler enters something on the phone and passes his task. Another may change the record on a computer. */
export async function begin({ together, ...ways }: Ways & { together: boolean }) {
  vi.useFakeTimers({ toFake: ['Date'] })
  const wait = (ms: number) => vi.setSystemTime(Date.now() + ms)
  /** Meanwhile the client reads back what it has saved. */
  async function rest() {
    for (let times = 0; times < 20; times++) await new Promise(setImmediate)
  }
  /** Until the client has read his last save back, nobody could tell that the count has changed by it. */
  const readBack = async () => ways.countsSaves && rest()
  run++
  /** Nobody can see what the platform leaves out. */
  const isSaid = ([place]: Seen[number]) => ways.missing !== 'note' || place !== '反馈'
  const kept = new Map<string, string>()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, text: string) => kept.set(key, text),
  })
  store.set('username', '张三')
  server = platform(ways)
  const story = [`The platform answers in its way: ${JSON.stringify(ways)}`]
  const faults: string[] = []
  const history: Row[] = [{ tpUserName: '李四', tpResult: '同意', tpDotime: '2026-01-01 08:00:00', tpExplain: '' }]
  let serial = 10
  let reply: boolean | undefined
  let told = ''
  let isPassed = false
  /** What the approval screen shows, the photos apart from the rest. */
  let photos: Upload = { relationID: 'R1', files: [] }
  let shown: Seen = []
  /** Takes up the task of a colleague who was asked for advice. */
  let colleague: (() => void) | undefined
  /** What happens on the computer while a decision is under way that fails. */
  let meanwhile: (() => void) | undefined
  /** How many screens the last decision has closed. */
  let closed = 0

  const task = () => taskOf('T1')
  const onScreen = () =>
    seen(
      { ...task().record, ...task().entered?.mine },
      photos.files.map(({ id }) => id),
    )
  const screen = {
    closed: false,
    on: () => () => {},
    open: async () => {},
    back: (depth: number) => (closed = depth),
    async pause(ms: number) {
      wait(ms)
      await new Promise(setImmediate)
    },
    write: (send: () => unknown) => send(),
  } as unknown as Screen

  async function ask({ title = '', message = '', confirmButtonText = '确认', cancelButtonText = '取消' }: Row) {
    const answer = reply ? confirmButtonText : reply === false ? cancelButtonText : 'not now'
    story.push(`    ${title} ${message.replaceAll('\n', '；')} → ${answer}`)
    told += message
    if (!together && /他人也修改|和您打开时不同/.test(title + message)) faults.push('he was asked about others')
    const [winner, his]: [Person, Seen] = reply ? ['phone', onScreen()] : ['computer', server.seen()]
    for (const line of message.split('\n'))
      if (confirmButtonText !== '用我的') entered.tell(line)
      else if (reply !== undefined && !entered.settle(line, winner, his))
        faults.push(`nobody else has changed this: ${line}`)
    return reply
  }

  /** The flow engine takes the decision. From now on the record counts as it is. */
  function pass() {
    isPassed = true
    history.push({ tpUserName: '张三', tpResult: '同意', tpDotime: '2026-01-02 08:00:00', tpExplain: '同意' })
    const approved = server.seen()
    faults.push(...entered.faults(approved))
    for (const [place, text] of approved.filter(isField).filter(isSaid))
      if (!shown.some((each) => isSame([each], [[place, text]])) && !told.includes(text || '空'))
        faults.push(`${place} was approved as “${text}”, which he hasn't seen`)
    if (server.total() !== Number(new Map(approved).get('费用')) * 2) faults.push('the total is that of another cost')
    return 'TP1'
  }

  for (const question of [answered, confirmed, tell]) vi.mocked(question as typeof answered).mockImplementation(ask)
  vi.mocked(flow.getApproveList).mockImplementation(async () => server.network.read(history) as any)
  vi.mocked(taskList).mockImplementation(async () =>
    server.network.read((isPassed ? ['T2'] : ['T1', 'T2']).map((taskid) => ({ taskid, taskcurrentactid: 'A1' }))),
  )
  vi.mocked(flow.filesOf).mockImplementation(() => server.listed())
  vi.mocked(flow.getTemplatebyfileid).mockResolvedValue({ taskboj: {} } as any)
  vi.mocked(flow.submitFlow.withMessage).mockImplementation((async ({ taskid }: Row) => {
    const data = server.network.write(taskid === 'T1' ? pass : () => 'TP2')
    await data.catch(() => taskid === 'T1' && meanwhile?.())
    return { data: await data }
  }) as any)
  vi.mocked(flow.initiateCommunication.withMessage).mockImplementation((async () => ({
    data: await server.network.write(() => 'TP0'),
  })) as any)

  /** Somebody opens his task from the list, reads the record and goes to its approval. */
  async function read(id: string, operationType: string) {
    const ref = refOf(id)
    beginTask(ref)
    const record = await server.read()
    const texts = ({ total, saves }: Row): [string, string][] => [
      ['合计', text(total)],
      ['版本', text(saves)],
    ]
    const reading = readingOf({ load: server.read, texts, state: 'state' }, record)
    const payload = { filseId: 'E1', taskid: id, templatecode: 'Repair', condition: JSON.stringify(record) } as any
    await openApproval(screen, takeUp({ ...ref, reading, history: history.slice() as any }), payload)
    Object.assign(taskOf(id), { step, operationType })
    for (const part of await partsOf('Repair')) resume(part, taskOf(id))
  }

  /** He goes back to the details, which can't be read again. */
  async function reopen() {
    story.push('phone: opens the approval again')
    const { reading, payload, step, operationType } = task()
    await openApproval(screen, takeUp({ ...refOf('T1'), reading }), payload)
    Object.assign(task(), { step, operationType })
    for (const part of await partsOf('Repair')) resume(part, task())
  }

  async function open() {
    // A mask keeps him from it until then.
    await untilTakenBack(refOf('T1'))
    await readBack()
    story.push('phone: opens the task')
    await read('T1', 'next')
    photos = await photosNow(task(), 'R1')
    told = ''
  }

  await open()
  const entered = standing(server.seen())

  async function act(by: Person, change: () => unknown) {
    const now = () => (by === 'phone' ? onScreen() : server.seen())
    // Nobody is as fast as the client, which reads back what it has saved.
    const pause = async () => by === 'computer' && rest()
    await pause()
    const before = now()
    await change()
    await pause()
    entered.note(by, before, now())
    if (!isSame(before, now())) story.push(`${by}: ${difference(before, now())}`)
  }

  async function press(name: string, fates: Fate[], answer: boolean | undefined, isUp: boolean) {
    await readBack()
    // Nor could anybody if it can't be read back.
    if (ways.countsSaves) fates = fates.map(withoutBreak)
    Object.assign(server.network, { fates: [...fates], isUp })
    story.push(`phone: ${name}${troublesIn(fates, isUp)}`)
    reply = answer
    shown = onScreen()
    closed = 0
    const kind = name === '通过' ? 'approve' : 'consult'
    const decisionOf = (explain: string): Decision =>
      kind === 'approve' ? approve(task(), explain, step) : consult(task(), explain, ['U2'])
    let decision!: ReturnType<typeof useDecision<object>>
    const setup = () => ((decision = useDecision(task(), kind)), () => null)
    await renderToString(createSSRApp({ setup }).provide(screenKey, screen))
    decision.opinion.value = '同意'
    try {
      await decision.submit(decisionOf, kind === 'approve' ? await objection(task()) : undefined)
    } catch (error) {
      if (error instanceof Failure) story.push(`    ${error.message}`)
      else if (!(error instanceof Cancelled)) throw error
    }
    Object.assign(server.network, { fates: [], isUp: true })
    // He was led back to the details or to the list, or is as soon as he leaves this screen.
    if ((closed || task().showsOld) && !isPassed) await open()
  }

  function edit(values: Row) {
    const record: Row = { ...server.now(), ...values }
    server.save({ ...record, total: Number(record.cost) * 2 })
  }

  return {
    next: () => ++serial,
    isOpen: () => !isPassed,
    press,
    open,
    reopen,

    enter: (values: Row) =>
      act('phone', () => {
        const [[field, value]] = Object.entries(values) as [[string, string]]
        // A field that shows this already doesn't report it.
        if (text({ ...task().record, ...task().entered?.mine }[field]) !== value) enter(task(), values)
      }),

    /** The upload screen shows the photos, and gives back what the handler has made of them. */
    async changePhotos(change: (ids: string[]) => string[]) {
      await untilTakenBack(refOf('T1'))
      await act('phone', async () => {
        const before = photos.files
        const ids = change(before.map(({ id }) => id))
        const files = ids.map(photo)
        ids.filter((id) => !before.some((file) => file.id === id)).forEach(server.upload)
        const removed = before.filter(({ id }) => !ids.includes(id))
        photos = { relationID: 'R1', files }
        notePhotos(task(), { relationID: 'R1', files, removed }, before)
        void takeBack(task(), screen)
      })
    },

    /** He gives up what he has entered, and sees the record again. */
    async startOver() {
      story.push('phone: 重新填写')
      for (const line of await startOver(task(), screen)) entered.tell(line)
      photos = await photosNow(task(), 'R1')
      await takeBack(task(), screen)
      entered.beginAnew([...onScreen().filter(isSaid), ...server.seen().filter((each) => !isSaid(each))])
    },

    edit: (values: Row) =>
      act('computer', async () => {
        await untilTakenBack(task())
        edit(values)
      }),
    editMeanwhile(values: Row) {
      meanwhile = () => {
        const before = server.seen()
        edit(values)
        entered.note('computer', before, server.seen())
        story.push(`    meanwhile on the computer: ${difference(before, server.seen())}`)
        meanwhile = undefined
      }
    },
    async upload(id: string) {
      // Nobody is as fast as the client, which reads the photos just before it saves them.
      await untilTakenBack(task())
      await act('computer', () => server.upload(id))
    },

    isConsulted: () => !!colleague,
    /** A colleague is asked for advice, and opens the record in the client on a phone of his own. */
    async askColleague() {
      await rest()
      story.push('colleague: opens the task')
      const back = setTaskAside()
      await read('T2', 'coordination')
      colleague = setTaskAside()
      back()
    },
    /** He answers with "通过", and has entered nothing. */
    async answerAsColleague() {
      await untilTakenBack(refOf('T1'))
      await rest()
      story.push('colleague: 通过')
      const back = setTaskAside()
      colleague!()
      colleague = undefined
      reply = true
      const before = server.seen()
      await decide(taskOf('T2'), approve(taskOf('T2'), '同意', step), { relationID: '', files: [] }, screen)
      back()
      const changed = difference(before, server.seen())
      if (changed) faults.push(`a colleague who has entered nothing changes this: ${changed}`)
    },

    async end() {
      for (let tries = 0; tries < 5 && !isPassed; tries++) await press('通过', [], true, true)
      await untilTakenBack(refOf('T1'))
      await rest()
      if (!isPassed) faults.push('the task can’t be passed')
      return faults.length ? [...story, '', ...faults].join('\n') : ''
    },
  }
}

export type Play = Awaited<ReturnType<typeof begin>>
