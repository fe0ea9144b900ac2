import { createRenderer, defineComponent, watch } from 'vue'
import { afterEach, beforeAll, beforeEach, expect, test, vi, type Mocked } from 'vitest'
import { registerEverything } from '@/areas'
import { screenKey } from '@/navigation/screen'
import type { Screen } from '@/navigation/stack'
import { store } from '@/phone/store'
import { filesOf } from '@/server/api/flow'
import { Cancelled, NoAnswer, NotSent } from '@/server/errors'
import type { FileRecord } from '@/server/files'
import { post } from '@/server/request'
import { answered, confirmed } from '@/ui/confirmed'
import { notice } from '@/ui/feedback'
import { beginTask, endTask, enter, hasEnded, openApproval, takeUp, taskOf, type Task } from '../handover'
import { readingOf } from '../reading'
import { refOf, type TodoTask } from '../todo/rows'
import { idsOf } from '../uploads'
import { conclude } from './aftermath'
import { attempts, outcomeOf, keep, type Attempt } from './attempts'
import { approve, approveAndFinish, consult, decide, objection, sendBack, type Decision } from './decisions'
import { settleLeftovers } from './leftovers'
import { noticeEnd, TaskOver } from './guard'
import { registerApproval } from './parts'
import { startOver } from './overlay'
import { notePhotos, photosNow, takeBack } from './photos'
import { isListed, lookAt } from './standing'
import { lookAhead, readFlow, type Tolerant } from './steps'
import { useDecision } from './useDecision'

vi.mock('@/ui/confirmed', () => ({ answered: vi.fn(), confirmed: vi.fn() }))

type Body = Record<string, any>

/** The requests sent and the responses to give, both named by the last part of the path. */
let sent: [call: string, body: Body][]
let answers: Record<string, unknown>
const names = () => sent.map(([call]) => call)
const bodyOf = (call: string) => sent.find(([name]) => name === call)?.[1]

/** The responses to the requests that check whether the task is open. These requests aren't recorded in `sent`. */
const checks: Body = { getUserTaskList: [{ taskid: 'T1', taskcurrentactid: 'A1' }], getApproveList: [] }

beforeAll(registerEverything)

beforeEach(() => {
  vi.useFakeTimers()
  sent = []
  answers = {}
  failed = []
  for (const ask of [answered, confirmed]) vi.mocked(ask).mockReset().mockResolvedValue(false)
  const kept = new Map<string, string>()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, text: string) => kept.set(key, text),
  })
  vi.stubGlobal('navigator', { onLine: true })
  vi.stubGlobal('fetch', async (address: string, { body }: { body?: string }) => {
    const [path, query] = address.split('?')
    const call = path!.split('/').at(-1)!
    if (!(call in checks)) sent.push([call, body ? JSON.parse(body) : Object.fromEntries(new URLSearchParams(query))])
    const answer = answers[call] ?? checks[call] ?? null
    const refused = typeof answer === 'string' && answer.startsWith('!')
    return new Response(JSON.stringify({ success: !refused, data: answer, message: refused ? answer.slice(1) : '' }))
  })
})
afterEach(() => vi.useRealTimers())

let onBack: () => unknown
const on = (_: string, handler: () => unknown) => ((onBack = handler), () => {})
const pause = (ms = 500) => new Promise<void>((resolve) => setTimeout(resolve, ms))
const write = async (send: () => Promise<unknown>) => (screen.closed ? Promise.reject(new Cancelled()) : send())
const screen = { open: vi.fn(), back: vi.fn(), on, pause, write } as unknown as Mocked<Screen>

function begin(
  templatecode = 'DesignConcept',
  record: Body = { dcId: 'E1', pId: 'P1', cName: 'of the record' },
  activity?: string,
): Task {
  beginTask({ id: 'T1', name: 'row name', recordId: 'E1', activity })
  const task = takeUp({
    id: 'T1',
    name: '',
    recordId: 'E1',
    reading: readingOf({ load: async () => record }, record),
  })
  void openApproval(screen, task, {
    clientid: '',
    companyid: 'ALL',
    condition: JSON.stringify(record),
    filseId: 'E1',
    projectid: 'P1',
    solutionid: '',
    taskid: 'T1',
    taskname: '方案设计',
    templatecode,
    user_id: 'U1',
  })
  return taskOf('T1')
}

let failed: string[]
const tolerant: Tolerant = (name, call) => call.catch(({ message }) => void failed.push(`${name} ${message}`))

const step = { actname: '', actbacktype: 'CanYes', actid: 'A1', actflowid: 'F1' }
const send = (task: Task, decision: Decision) => decide(task, decision, { relationID: '', files: [] }, screen)

test('a task is shared by its own screens only', () => {
  begin()
  expect(screen.open).toHaveBeenLastCalledWith('pageJ/Task/todo', { entityID: 'E1', taskID: 'T1' })
  beginTask({ id: 'T2', name: 'another', recordId: 'E2' })
  expect(() => taskOf('T1')).toThrow()
})

test("what was entered comes back until the task is decided, for its own step and its handler's account only", async () => {
  store.set('userID', 'U1')
  const open = (activity = 'A1') => begin('DesignConcept', undefined, activity)
  const entered = (activity?: string) => open(activity).entered?.mine
  enter(Object.assign(open(), { step }), { cost: 5 }, { cost: 4 })
  expect(open()).toMatchObject({ entered: { mine: { cost: 5 }, read: { cost: 4 } }, step })
  expect(entered('A2')).toBeUndefined()
  store.set('userID', 'U2')
  expect(entered()).toBeUndefined()
  store.set('userID', 'U1')
  await conclude((await send(open(), consult(open(), '请看', ['U2']))).attempt)
  enter(open(), { note: '急' })
  expect(entered()).toEqual({ cost: 5, note: '急' })
  await startOver(open(), screen)
  expect(entered()).toBeUndefined()
  enter(open(), { cost: 6 })
  await conclude((await send(open(), sendBack(open(), '请补充', step, '[laststep]', 0))).attempt)
  expect(entered()).toBeUndefined()
})

test('whoever starts over loses the photos that he has uploaded, but not those that were saved', async () => {
  const [old, saved, wrong] = ['old', 'saved', 'wrong'].map((id) => ({ id, name: `${id}.png`, url: '' }))
  registerApproval('WithSave', async () => ({
    default: { save: () => post('/save')({}), renew: async () => ({ ids }) },
  }))
  const task = begin('WithSave')
  const ids = 'old,saved'
  notePhotos(task, { relationID: 'R1', files: [old!, saved!] }, [old!])
  answers = { submitFlow: '!流程繁忙' }
  await expect(send(task, approve(task, '同意', step))).rejects.toThrow()
  notePhotos(task, { relationID: 'R1', files: [old!, saved!, wrong!] }, [old!, saved!])
  // By now answers show what was saved.
  vi.setSystemTime(Date.now() + 3000)
  await startOver(task, screen)
  answers = { getFileByFileRelationIds: [old, saved, wrong] }
  for (const opened of [task, begin('WithSave')]) {
    expect(opened.entered).toBeUndefined()
    expect((await photosNow(opened, 'R1')).files).toEqual([old, saved])
  }
})

test('the handler takes his own photos back at once, and those of the record with any decision', async () => {
  const save = (_: Body, { files }: { files: FileRecord[] }) => post('/save')({ ids: idsOf(files) })
  registerApproval('WithPhotos', async () => ({ default: { photos: { relation: ({ photos }) => photos, save } } }))
  const [old, wrong, right, others] = ['old', 'wrong', 'right', 'others'].map((id) => ({
    id,
    name: id,
    fileSize: 7,
    url: '',
  }))
  const task = begin('WithPhotos', { id: 'E1', photos: 'R1' })
  notePhotos(task, { relationID: 'R1', files: [right!], removed: [old!, { name: 'wrong', fileSize: 7 }] }, [old!])
  const saved = () => sent.filter(([call]) => call === 'save').map(([, { ids }]) => ids)

  answers.getFileByFileRelationIds = [old, wrong, right, others]
  await takeBack(task, screen)
  expect(saved()).toEqual(['old,right,others'])

  answers.getFileByFileRelationIds = [old, right, others]
  answers.save = '!无权修改'
  const reject = () => send(task, sendBack(task, '请重拍', step, '[laststep]', 0))
  await expect(reject()).rejects.toThrow(Cancelled)
  expect([saved().at(-1), names().includes('sendbackFlow')]).toEqual(['right,others', false])
  vi.mocked(confirmed).mockResolvedValue(true)
  await reject()
  expect(names().at(-1)).toBe('sendbackFlow')
})

test('what the platform notes by itself when photos are taken off is no news, though its answer was lost', async () => {
  let stored: Body = { id: 'E1', photos: 'R1', finished: '' }
  async function save() {
    stored = { ...stored, finished: '2026-12-28' }
    throw new NoAnswer()
  }
  registerApproval('Noted', async () => ({ default: { photos: { relation: ({ photos }) => photos, save } } }))
  const task = begin('Noted', stored)
  task.reading.load = async () => stored
  task.reading.texts = ({ finished }) => [['完成时间', finished]]
  const wrong = { id: 'wrong', name: 'wrong', url: '' }
  notePhotos(task, { relationID: 'R1', files: [], removed: [wrong] }, [])
  answers.getFileByFileRelationIds = [wrong]
  await takeBack(task, screen)
  answers.getFileByFileRelationIds = []
  await send(task, approve(task, '同意', step))
  expect([stored.finished, asked()]).toEqual(['2026-12-28', []])
})

test('the next step is asked for with the data of handler and creator, half a second after the flow', async () => {
  answers = {
    getTemplatebyfileid: { fileobj: { filecreateuser: 'U0' }, taskboj: { taskcoordination: '沟通中' } },
    getUserInfoById: { uId: 'U', uName: 'name', cName: 'company' },
    getUserDepartmentByUid: [{ dId: 'D', dCode: 'code', dName: 'department' }],
    getNextActivities: { datasstus: 'end' },
  }
  const task = begin()
  const flow = readFlow(task)
  const ahead = lookAhead(task, flow, pause, tolerant)
  await vi.advanceTimersByTimeAsync(499)
  expect(names()).not.toContain('getNextActivities')
  await vi.advanceTimersByTimeAsync(1)
  expect((await flow).consulting).toBe(true)
  expect(await ahead).toMatchObject({ next: [], operationType: 'end', mayConsult: false, mayFinish: false })
  expect(JSON.parse(bodyOf('getNextActivities')!.condition)).toMatchObject({
    dcId: 'E1',
    cName: 'company',
    uId: 'U',
    fileDName: 'department',
    fileCName: 'company',
    fileUId: 'U',
  })
})

test('steps with candidates of their own come first; flags are read by their exact values', async () => {
  answers = {
    getTemplatebyfileid: {},
    GetUserList: [{ uId: 'U7', uName: 'seven' }],
    getNextActivities: {
      Array: [
        { nodeid: 'N1', nodename: 'open', slectType: 'openselect' },
        { nodeid: 'N2', nodename: 'fixed', slectType: 'select', userlist: [{ userid: 'U2', username: 'two' }] },
        { nodeid: 'N3', nodename: 'other', slectType: 'none' },
      ],
      datasstus: 'ignored',
      FlowActivityobj: { actcancoordination: '1', actcanfinish: '1' },
    },
  }
  const task = begin()
  const ahead = lookAhead(task, readFlow(task), pause, tolerant)
  await vi.runAllTimersAsync()
  const { next, ...rest } = await ahead
  expect(rest).toMatchObject({ operationType: 'next', mayConsult: true, mayFinish: false })
  expect(next.map(({ nodeid, userid, children }) => [nodeid, userid, children[0]?.id])).toEqual([
    ['N2', '', 'U2'],
    ['N1', '', 'U7'],
  ])
})

const openStep = { Array: [{ nodeid: 'N1', nodename: 'open', slectType: 'openselect' }] }

test.each([
  [{ getNextActivities: '!流程未配置' }, '流程未配置'],
  [{ getNextActivities: null }, '无法取得流程的下一步'],
  [{ getNextActivities: openStep, GetUserList: '!无权查看用户' }, '无权查看用户'],
  [{ getNextActivities: openStep, GetUserList: null }, '无法取得下一步的办理人'],
])('%j is told as a failure, and not taken for a flow without further steps', async (given, message) => {
  answers = { getTemplatebyfileid: {}, ...given }
  const task = begin()
  const ahead = lookAhead(task, readFlow(task), pause, tolerant)
  await vi.runAllTimersAsync()
  expect((await ahead).operationType).not.toBe('end')
  expect(failed).toEqual([expect.stringContaining(message)])
})

test('a failed file lookup is not a record without files', async () => {
  answers = { getFileByFileRelationIds: '!文件服务不可用' }
  await expect(filesOf(['R1'])).rejects.toThrow('文件服务不可用')
})

test('his photo counts before it is listed, but not once it was listed and somebody else has taken it off', async () => {
  const photo = { id: 'F1', name: '错拍.png', fileSize: 1 } as FileRecord
  notePhotos(begin(), { relationID: 'R1', files: [photo] }, [])
  const seen = []
  for (const listed of [[], [photo], []]) {
    answers = { getFileByFileRelationIds: listed }
    seen.push((await photosNow(begin(), 'R1')).files.length)
  }
  expect(seen).toEqual([1, 1, 0])
})

test('an approval saves what was entered before it goes out, and stops when that is refused', async () => {
  registerApproval('WithPart', async () => ({
    default: {
      check: ({ entered }) => (entered?.mine.cost ? undefined : '请按要求填写'),
      save: (record) => post('/save')(record),
    },
  }))
  answers = { submitFlow: 'TP1', save: '!refused' }
  const task = begin('WithPart', { id: 'E1', cName: 'of the record' })
  expect(await objection(task)).toBe('请按要求填写')
  enter(task, { cost: -1 })
  expect(await objection(task)).toBeUndefined()
  await expect(send(task, approveAndFinish(task, '同意'))).rejects.toThrow('refused')
  expect(names()).toEqual(['save'])

  answers.save = 'E1'
  enter(task, { cost: 7 })
  task.payload.condition = JSON.stringify({ id: 'E1', cName: 'of the handler' })
  task.next = [
    { nodeid: 'N2', userid: 'U2', username: 'two', nodename: 'fixed', activityid: '', disabled: false, children: [] },
  ]
  task.operationType = 'next'
  expect((await send(task, approve(task, '同意', step))).attempt.taskProseeid).toBe('TP1')
  expect(sent.at(-2)).toEqual(['save', { id: 'E1', cName: 'of the record', cost: 7 }])
  const { condition, ...submission } = bodyOf('submitFlow')!
  expect(JSON.parse(condition)).toEqual({ id: 'E1', cName: 'of the handler', cost: 7 })
  expect(submission).toMatchObject({
    explain: '同意',
    file_id: 'E1',
    flowid: 'F1',
    nextuser: [{ actityid: 'N2', nodeid: 'N2', userid: 'U2' }],
    operationtype: 'next',
    taskname: 'row name',
  })
})

const asked = () =>
  [...vi.mocked(confirmed).mock.calls, ...vi.mocked(answered).mock.calls].map(([{ message }]) => message)
const clash = '费用：您的是“2”，他人的是“1”'

test.each<
  [
    string,
    Partial<Task> & { values?: Body },
    Body,
    answer: boolean | undefined,
    saved: Body | undefined,
    questions: string[],
  ]
>([
  ['nobody else has changed anything', { values: { cost: 2 } }, {}, false, { cost: 2 }, []],
  ['only what isn’t shown has changed', { values: { cost: 2 } }, { reads: 9 }, false, { cost: 2, reads: 9 }, []],
  ['a text has changed', {}, { text: '停工' }, true, { text: '停工' }, ['内容：现在是“停工”']],
  ['a text has changed, and the handler looks at it', {}, { text: '停工' }, false, undefined, ['内容：现在是“停工”']],
  ['a figure has changed that he left alone', {}, { cost: 1 }, true, { cost: 1 }, ['费用：现在是“1”']],
  ['his figure has changed', { values: { cost: 2 } }, { cost: 1 }, true, { cost: 2 }, [clash]],
  ['his figure has changed, and he gives way', { values: { cost: 2 } }, { cost: 1 }, false, undefined, [clash]],
  ['he puts that question off', { values: { cost: 2 } }, { cost: 1 }, undefined, undefined, [clash]],
  ['a colleague has changed it as he did', { values: { cost: 2 } }, { cost: 2 }, false, { cost: 2 }, []],
  [
    'the consulted don’t answer for texts',
    { operationType: 'coordination' },
    { text: '停工' },
    false,
    { text: '停工' },
    [],
  ],
  [
    'the consulted answer for their figures',
    { operationType: 'coordination', values: { cost: 2 } },
    { cost: 1 },
    true,
    { cost: 2 },
    [clash],
  ],
])('an approval when %s', async (_, given, changes, answer, saved, questions) => {
  registerApproval('Merged', async () => ({
    default: { names: { cost: '费用' }, save: (record) => post('/save')(record) },
  }))
  vi.mocked(confirmed).mockResolvedValue(!!answer)
  vi.mocked(answered).mockResolvedValue(answer)
  const record = { id: 'E1', text: '正常', cost: 0, reads: 1 }
  const task = begin('Merged', record)
  task.reading.texts = ({ text }) => [['内容', text]]
  task.reading.load = async () => ({ ...record, ...changes })
  const { values, ...rest } = given
  if (values) enter(task, values)
  const decision = send(Object.assign(task, rest), approve(task, '同意', step))
  await (saved ? decision : expect(decision).rejects.toThrow(Cancelled))
  expect(bodyOf('save')).toEqual(saved && { ...record, ...saved })
  expect(names().includes('submitFlow')).toBe(!!saved)
  expect(asked()).toEqual(questions.map((question) => expect.stringContaining(question)))
})

test('whoever only decides is told of changed texts too, but not that they can’t be read', async () => {
  const record = { id: 'E1', text: '正常' }
  const task = begin('DesignConcept', record)
  task.reading.texts = ({ text }) => [['内容', text]]
  task.reading.load = () => Promise.reject(new NotSent('无网络'))
  await send(task, approve(task, '同意', step))
  task.reading.load = () => new Promise(() => {})
  const unread = send(task, sendBack(task, '请补充', step, '[laststep]', 0))
  await vi.advanceTimersByTimeAsync(10_000)
  await unread
  expect(asked()).toEqual([])
  task.reading.load = async () => ({ id: 'E1', text: '停工' })
  await expect(send(task, sendBack(task, '请补充', step, '[laststep]', 0))).rejects.toThrow(Cancelled)
  expect(asked()).toEqual([expect.stringContaining('内容：现在是“停工”')])
})

test.each([
  ['what the server has made of it is no news', true, '内容：现在是“停工”'],
  [
    'nobody can tell that from what others have changed if it can’t be read',
    false,
    '内容：现在是“停工”\n合计：现在是“9”',
  ],
])('a record is read right after its save: %s', async (name, isUp, news) => {
  let stored: Body = { id: 'E1', text: '正常', total: 0 }
  let wasSaved = false
  async function save(record: Body) {
    stored = { ...record, total: 9 }
    wasSaved = true
  }
  registerApproval(name, async () => ({ default: { save } }))
  const task = begin(name, stored)
  task.reading.load = async () => (isUp || !wasSaved ? stored : Promise.reject(new NotSent('无网络')))
  task.reading.texts = ({ text, total }) => [
    ['内容', text],
    ['合计', total],
  ]
  answers.submitFlow = '!流程繁忙'
  const press = () => expect(send(task, approve(task, '同意', step))).rejects.toThrow()
  await press()
  await vi.advanceTimersByTimeAsync(0)
  isUp = true
  stored = { ...stored, text: '停工' }
  await press()
  expect(asked()).toEqual([news])
})

test('what others change right after a lost save is news', async () => {
  let stored: Body = { id: 'E1', text: '正常', cost: 1 }
  registerApproval('Lost', async () => ({ default: { save: () => Promise.reject(new NoAnswer()) } }))
  const task = begin('Lost', stored)
  task.reading.load = async () => stored
  task.reading.texts = ({ text }) => [['内容', text]]
  enter(task, { cost: 2 })
  await expect(send(task, approve(task, '同意', step))).rejects.toThrow(NoAnswer)
  stored = { ...stored, text: '停工' }
  await vi.advanceTimersByTimeAsync(2000)
  await expect(send(task, approve(task, '同意', step))).rejects.toThrow(Cancelled)
  expect(asked()).toEqual(['内容：现在是“停工”'])
})

test('what he has entered is forgotten with the decision, though its record is read back later', async () => {
  // The other tests' task isn't over.
  store.set('userID', 'U3')
  registerApproval('Slow', async () => ({ default: { save: async () => {} } }))
  const record = { id: 'E1', cost: 1 }
  const task = begin('Slow', record)
  enter(task, { cost: 2 })
  let answer!: (record: Body) => void
  const loads = [Promise.resolve(record), new Promise<Body>((resolve) => (answer = resolve))]
  task.reading.load = () => loads.shift() ?? Promise.resolve(record)
  answers.submitFlow = '!流程繁忙'
  await expect(send(task, approve(task, '同意', step))).rejects.toThrow()
  answers.submitFlow = 'TP1'
  await conclude((await send(task, approve(task, '同意', step))).attempt)
  answer({ ...record, cost: 2 })
  await vi.advanceTimersByTimeAsync(10_000)
  expect(begin('Slow', record).entered).toBeUndefined()
})

test('what he has gone back to is saved again if a save between may have arrived', async () => {
  const stored: Body = { id: 'E1', cost: 1000 }
  const save = vi.fn(async (record: Body) => void Object.assign(stored, record))
  registerApproval('Reverted', async () => ({ default: { names: { cost: '费用' }, save } }))
  const task = begin('Reverted', { ...stored })
  task.reading.load = async () => ({ ...stored })
  async function press(cost: string) {
    enter(task, { cost })
    await send(task, approve(task, '同意', step)).catch(() => {})
  }
  // Nothing has followed on that decision, so it counts as unanswered.
  await press('900')
  // From now on the record can't be read, and he goes on despite that.
  task.reading.load = () => Promise.reject(new NoAnswer())
  vi.mocked(confirmed).mockResolvedValue(true)
  save.mockImplementationOnce(async (record) => {
    Object.assign(stored, record)
    throw new NoAnswer()
  })
  await press('910')
  await press('900')
  expect([stored.cost, save.mock.calls.length]).toEqual(['900', 3])
})

test('a text that is another at every reading is told once', async () => {
  let visits = 0
  const task = begin('DesignConcept', { visits })
  task.reading.load = async () => ({ visits: ++visits })
  task.reading.texts = (record) => [['阅读量', `${record.visits}`]]
  vi.mocked(confirmed).mockResolvedValue(true)
  await send(task, approve(task, '同意', step))
  expect(confirmed).toHaveBeenCalledTimes(1)
  expect(names()).toContain('submitFlow')
})

test.each(['流程繁忙', ''])(
  'whoever corrects what he saved before is not taken for somebody else (%s)',
  async (refusal) => {
    let stored: Body = { id: 'E1', cost: 1000 }
    async function save(record: Body) {
      stored = record
      if (!refusal) throw new NoAnswer()
    }
    const templatecode = `Corrected${refusal}`
    registerApproval(templatecode, async () => ({ default: { names: { cost: '费用' }, save } }))
    const task = begin(templatecode, stored)
    task.reading.load = async () => stored
    answers.submitFlow = `!${refusal}`
    for (const cost of ['900', '910', '920']) {
      enter(task, { cost })
      await expect(send(task, approve(task, '同意', step))).rejects.toThrow()
    }
    expect([stored.cost, vi.mocked(answered).mock.calls]).toEqual(['920', []])
    stored = { ...stored, cost: 800 }
    await expect(send(task, approve(task, '同意', step))).rejects.toThrow()
    expect(asked()).toEqual([expect.stringContaining('“800”')])
  },
)

test('what others may have added to is read again after each question', async () => {
  let photos = 'a'
  vi.mocked(confirmed).mockImplementation(async () => !!(photos += ',b'))
  const renew = async () => ({ photos })
  registerApproval('Joined', async () => ({ default: { renew, save: (record) => post('/save')(record) } }))
  const task = begin('Joined', { id: 'E1', text: '正常' })
  task.reading.texts = ({ text }) => [['内容', text]]
  task.reading.load = async () => ({ id: 'E1', text: '停工' })
  await send(task, approve(task, '同意', step))
  expect(bodyOf('save')).toEqual({ id: 'E1', text: '停工', photos: 'a,b' })
})

test.each([
  ['ProjectRegister_JT', 'end', '1', ['approvalPreProjectRegister']],
  ['ConstructionProgressPay', 'end', '1', ['GetConfigValuesByCodes', 'BjPushContractWhenConPay']],
  ['ConstructionProgressPay', 'end', 1, ['GetConfigValuesByCodes']],
  ['RetentionPay', 'next', '1', []],
])(
  '%s submitted as "%s" with the push set to %j is followed by %j',
  async (code, operationType, BJPayPushstatus, followers) => {
    answers = { submitFlow: 'TP1', GetConfigValuesByCodes: { BJPayPushstatus } }
    const task = begin(code)
    task.operationType = operationType
    await conclude((await send(task, approve(task, '同意', step))).attempt)
    await vi.runAllTimersAsync()
    expect(names().slice(names().indexOf('submitFlow') + 1)).toEqual(['fileentitycreate', ...followers])
    expect(attempts()).toEqual([])
  },
)

test.each([
  ['next', 0],
  ['coordination', 0],
  ['end', 1],
])('a refused registration call after an approval with "%s" is said %i times', async (operationType, times) => {
  answers = { submitFlow: 'TP1', approvalPreProjectRegister: '!未审批完成' }
  const task = begin('ProjectRegister')
  task.operationType = operationType
  await conclude((await send(task, approve(task, '同意', step))).attempt)
  await vi.runAllTimersAsync()
  expect([vi.mocked(answered).mock.calls.length, attempts()]).toEqual([times, []])
})

test('a follow-up call that is done is neither sent nor asked about again with the one that is still open', async () => {
  vi.mocked(answered).mockResolvedValue(true)
  const first = vi.fn(async () => {})
  const second = vi.fn(async () => {}).mockRejectedValueOnce(new NotSent('无网络'))
  for (const [name, send] of Object.entries({ first, second }))
    registerApproval('Followed', async () => ({ default: { followUp: { name, send } } }))
  const task = begin('Followed')
  await conclude((await send(task, approve(task, '同意', step))).attempt)
  await vi.runAllTimersAsync()
  await settleLeftovers(screen)
  await vi.runAllTimersAsync()
  expect([first, second, vi.mocked(answered)].map(({ mock }) => mock.calls.length)).toEqual([1, 2, 0])
  expect(attempts()).toEqual([])
})

test('what follows a decision is noted for the account that sent it, whoever is logged in by then', async () => {
  registerApproval('Slow', async () => ({ default: { followUp: { name: 'slow', send: () => pause(1000) } } }))
  store.set('userID', 'U1')
  const task = begin('Slow')
  await conclude((await send(task, approve(task, '同意', step))).attempt)
  await vi.advanceTimersByTimeAsync(500)
  store.set('userID', 'U2')
  await vi.runAllTimersAsync()
  store.set('userID', 'U1')
  expect(attempts()).toEqual([])
})

test('a decision that is left during its checks sends nothing, and no mask covers the next screen', async () => {
  const task = begin()
  const shown: unknown[] = []
  const note = (now: typeof notice.value) => {
    shown.push(now?.text)
    screen.closed = true
  }
  const stop = watch(notice, note, { flush: 'sync' })
  await expect(send(task, approveAndFinish(task, '同意'))).rejects.toThrow(Cancelled)
  stop()
  screen.closed = false
  expect([names(), shown]).toEqual([[], ['提交中...', undefined]])
})

test('a send-back names its target as the operation, a consultation everybody who was chosen', async () => {
  const task = begin()
  await send(task, sendBack(task, '请补充', step, '[initiator]', 1))
  expect(bodyOf('sendbackFlow')).toMatchObject({
    activityid: 'A1',
    backtype: '[laststep]',
    operationtype: '[initiator]',
    returntype: 1,
    taskname: 'row name',
  })
  await send(task, consult(task, '请看', ['U2', 'U2']))
  expect(bodyOf('initiateCommunication')).toMatchObject({
    fileid: 'E1',
    nextuser: [
      { uid: 'U2', actityid: '' },
      { uid: 'U2', actityid: '' },
    ],
    taskname: '方案设计',
  })
})

const row = (tpUserName: string, tpResult = '', tpExplain = '') => ({
  actname: '',
  tpUserName,
  tpResult,
  tpExplain,
  tpStarttime: '',
  tpDotime: tpResult && '2026-01-01 08:00:00',
})
const mine = row('me', '同意', '同意')
const refused = '!无权访问'
const consulting = (taskcoordination: string | null) => ({ getTemplatebyfileid: { taskboj: { taskcoordination } } })
const done = (...ids: string[]) => ({
  getUserTaskProcessList: ids.map((tpId) => ({ tpId, tpEntityid: 'E1', tpExplain: '同意' })),
})
const { getUserTaskList: listed } = checks
const atNextStep = [{ taskid: 'T1', taskcurrentactid: 'A2' }]

// The user has passed the step before this one too, with the same words.
test.each<[string, Attempt['kind'], unknown, unknown, Body, string, string]>([
  ['nothing has changed', 'approve', listed, [mine], {}, 'open', 'missed'],
  ['the history lists the waiting step', 'approve', listed, [mine, row('me')], {}, 'open', 'missed'],
  ['a parallel handler said the same', 'approve', listed, [mine, row('other', '同意', '同意')], {}, 'open', 'missed'],
  ['the history has it', 'approve', [], [mine, mine, row('other')], {}, 'gone', 'arrived'],
  ['a namesake said the same, or the to-do list lags', 'approve', listed, [mine, mine], {}, 'unknown', 'unknown'],
  [
    'the history names the user otherwise, newest first',
    'approve',
    [],
    [row('Me', '同意', '同意'), row('me', '同意', '同意')],
    {},
    'gone',
    'unknown',
  ],
  ['the to-do answer holds no list', 'approve', {}, [mine], {}, 'unknown', 'unknown'],
  ['only the history tells', 'approve', refused, [mine, mine], {}, 'gone', 'arrived'],
  ['the task keeps its id at the next step', 'approve', atNextStep, refused, done('P1', 'P2'), 'gone', 'arrived'],
  ['only the earlier step is in the done list', 'approve', [], refused, done('P1'), 'gone', 'unknown'],
  ['another phone decided the opposite', 'reject', [], [mine, mine], {}, 'gone', 'missed'],
  ['the history lags behind', 'approve', [], [mine], {}, 'gone', 'unknown'],
  ['the to-do list is refused', 'approve', refused, [mine], {}, 'unknown', 'unknown'],
  ['a consultation runs without a row', 'consult', listed, [mine], consulting('沟通中'), 'open', 'arrived'],
  ['no consultation runs', 'consult', listed, [mine], consulting(null), 'open', 'missed'],
  ['the consultation has ended', 'endConsult', listed, [mine], consulting(null), 'open', 'arrived'],
  ['all have answered', 'endConsult', listed, [mine, row('other', '沟通')], consulting(null), 'open', 'unknown'],
  ['the flow is refused', 'endConsult', listed, [mine], { getTemplatebyfileid: refused }, 'open', 'unknown'],
])('after a lost answer: %s', async (_, kind, getUserTaskList, getApproveList, further, standing, fate) => {
  store.set('username', 'me')
  answers = { getUserTaskList, getApproveList, ...further }
  const task = { id: 'T1', name: 'row name', recordId: 'E1', activity: 'A1' }
  const before = { history: [mine], consulting: kind === 'endConsult' }
  const sight = await lookAt(task, [mine])
  expect([
    sight.standing,
    await outcomeOf({ task, kind, explain: '同意', before, time: Date.now() } as Attempt, sight),
  ]).toEqual([standing, fate])
})

test('a consultation that turns out to have arrived leaves its task in the to-do list', async () => {
  answers = consulting('沟通中')
  const task = begin()
  const { id, name, recordId } = task
  const listedTask = { id, name, recordId }
  beginTask(listedTask)
  const before = { history: [], consulting: false }
  const sent = { key: 'K1', time: Date.now() - 3000, task: listedTask, explain: '请看', content: '', before }
  keep({ ...sent, kind: 'consult' })
  await expect(noticeEnd(task)).rejects.toThrow(TaskOver)
  expect(hasEnded(listedTask)).toBe(false)
})

test('a task that is over stays out of the to-do list for a minute, unless it comes back', () => {
  const row = { id: 'T1', name: '', recordId: 'E1', activity: 'A1', sentAt: '08:00' }
  beginTask(row)
  // Details that were opened in another way don't know when the task was sent.
  endTask({ id: 'T1', name: '', recordId: 'E1' })
  const rows = [row, { ...row, activity: 'A2' }, { ...row, sentAt: '08:01' }, { ...row, id: 'T2' }]
  expect(rows.map(hasEnded)).toEqual([true, false, false, false])
  vi.advanceTimersByTime(60_001)
  expect(hasEnded(row)).toBe(false)
})

test.each([
  ['2026-01-01 07:59:00', 'arrived'],
  ['2026-01-01 06:00:00', 'unknown'],
])('a decision sent at %s, whose words stand in the history at eight, has the fate "%s"', async (sent, fate) => {
  store.set('username', 'me')
  vi.setSystemTime('2026-01-02')
  const attempt = {
    kind: 'finish',
    explain: '同意',
    time: Date.parse(sent),
    before: { history: [row('other', '同意')] },
  }
  const history = [...attempt.before.history, mine]
  expect(await outcomeOf(attempt as Attempt, { standing: 'gone', listed: false, history })).toBe(fate)
})

test.each<[string, (page: number, size: number) => [from: number, count: number] | undefined]>([
  ['cuts pages down to 20 rows', (page, size) => [(page - 1) * Math.min(size, 20), Math.min(size, 20)]],
  ['cuts them, but counts by the size that was asked', (page, size) => [(page - 1) * size, Math.min(size, 20)]],
  ['refuses large pages', (page, size) => (size > 50 ? undefined : [(page - 1) * size, size])],
  ['ignores pages', () => [0, 350]],
])('a task is found among hundreds on a server that %s', async (_, cut) => {
  const rows = Array.from({ length: 350 }, (_, taskid) => ({ taskid, taskname: 'row name' }) as unknown as TodoTask)
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    const { page, size } = JSON.parse(body)
    const part = cut(page, size)
    return Response.json({ success: !!part, data: part && rows.slice(part[0], part[0] + part[1]) })
  })
  const task = refOf(rows[275]!)
  expect([await isListed(task), await isListed({ ...task, id: '999' })]).toEqual([true, false])
})

const { createApp } = createRenderer<object, object>({
  insert() {},
  remove() {},
  patchProp() {},
  setText() {},
  setElementText() {},
  createElement: () => ({}),
  createText: () => ({}),
  createComment: () => ({}),
  parentNode: () => null,
  nextSibling: () => null,
})

function decideOn(task: Task, kind: Parameters<typeof useDecision>[1] = 'approve') {
  let decision!: ReturnType<typeof useDecision<object>>
  const view = defineComponent(() => ((decision = useDecision(task, kind)), () => null))
  createApp(view).provide(screenKey, screen).mount({})
  return decision
}

test('one press sends one decision, binds its files and returns to the list after a second', async () => {
  answers = { submitFlow: 'TP1' }
  store.set('userID', 'U1')
  const task = begin()
  const send = vi.fn((explain: string) => approve(task, explain, step))
  const { opinion, upload, busy, submit } = decideOn(task)
  screen.back.mockClear()

  await submit(send)
  expect(notice.value?.text).toBe('意见不能为空!')
  opinion.value = '同意'
  await submit(send, '请选择沟通人员！')
  expect([notice.value?.text, send.mock.calls.length]).toEqual(['请选择沟通人员！', 0])

  await expect(submit(async () => Promise.reject(new Error('refused')))).rejects.toThrow('refused')
  expect([busy.value, onBack()]).toEqual([false, false])

  upload.value = {
    relationID: 'R1',
    files: [
      { id: 'a', name: 'a.png', url: '' },
      { id: 'b', name: 'b.pdf', url: '' },
    ],
  }
  void submit(send)
  void submit(send)
  await vi.advanceTimersByTimeAsync(999)
  expect([send.mock.calls.length, notice.value?.text, screen.back.mock.calls.length]).toEqual([1, '提交成功', 0])
  expect(sent.slice(1)).toEqual([
    ['fileentitycreate', { file_relation_id: 'R1', fileid: 'E1', ids: 'a,b', taskProseeid: 'TP1', uid: 'U1' }],
  ])
  await vi.advanceTimersByTimeAsync(1)
  expect(screen.back.mock.calls).toEqual([[3]])
  // Whoever is quicker than that also comes to the list, and not to a task that looks open.
  expect([onBack(), screen.back.mock.calls]).toEqual([true, [[3], [3]]])
})

test('an unsent opinion comes back for its own decision and account, until it is sent', async () => {
  const task = begin()
  store.set('userID', 'U1')
  decideOn(task, 'reject').opinion.value = '请补充图纸'
  expect(decideOn(task, 'approve').opinion.value).toBe('')
  store.set('userID', 'U2')
  expect(decideOn(task, 'reject').opinion.value).toBe('')
  store.set('userID', 'U1')
  const { opinion, submit } = decideOn(task, 'reject')
  expect(opinion.value).toBe('请补充图纸')
  void submit((explain) => sendBack(task, explain, step, '[laststep]', 0))
  await vi.runAllTimersAsync()
  expect(decideOn(task, 'reject').opinion.value).toBe('')
})

test('what a colleague has changed stays after a refused decision, and he who gives way decides on that', async () => {
  let stored: Body = { id: 'E1', cost: 1, note: '原' }
  registerApproval('Shared', async () => ({
    default: { names: { cost: '费用', note: '说明' }, save: async (record: Body) => void (stored = { ...record }) },
  }))
  const task = begin('Shared', stored)
  task.reading.load = async () => structuredClone(stored)
  enter(task, { cost: 2, note: '原' })
  vi.mocked(confirmed).mockResolvedValue(true)
  answers.submitFlow = '!流程繁忙'
  const press = () => send(task, approve(task, '同意', step))
  stored = { ...stored, note: '同事写的' }
  await expect(press()).rejects.toThrow('流程繁忙')
  await expect(press()).rejects.toThrow('流程繁忙')
  expect([stored.cost, stored.note, vi.mocked(answered).mock.calls.length]).toEqual([2, '同事写的', 0])

  stored = { ...stored, cost: 9 }
  enter(task, { cost: 3 })
  await expect(press()).rejects.toThrow(Cancelled)
  expect([stored.cost, task.entered!.mine.cost]).toEqual([9, 9])
})
