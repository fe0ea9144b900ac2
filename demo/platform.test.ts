import { sm2 } from 'sm-crypto-v2'
import { beforeEach, describe, expect, test } from 'vitest'
import { dictionary, family, flowState, input, type Family, type Row } from '../src/records'
import { get, post } from '../src/server/request'
import type { DemoArea } from './area'
import { contracts } from './areas/contracts/contracts'
import { projects } from './areas/projects/projects'
import { createPlatform } from './platform'
import { stamp } from './records/random'
import { demoKey } from './server/key'

const directory = '/pm/v1/survey'

const plans = { load: post('/pm/v1/plan/getPlanList'), request: () => ({}), title: 'spName' }

const Survey = family({
  directory: 'pageX/Survey',
  name: '现场踏勘',
  code: 'Survey',
  key: 'suId',
  list: {
    load: post(`${directory}/getSurveyList`),
    search: 'pName',
    title: 'pName',
    lines: [
      ['踏勘类型：', 'suType', dictionary('Tarvex_XMLX', '01')],
      ['流程状态：', 'suState', flowState],
    ],
    state: 'suState',
  },
  details: {
    load: get(`${directory}/getSurveyById`),
    pieces: [
      ['踏勘人', 'suCreateUname'],
      ['参与单位', (row) => (row.suUnits ?? []).map((unit: Row) => unit.unitName).join('、')],
    ],
    task: { taskname: '现场踏勘', templatecode: 'Survey', projectid: 'pId' },
  },
  form: {
    save: post(`${directory}/createOrUpdateSurvey`),
    fields: [
      input.project(),
      input.number('费用(元)', 'suCost'),
      input.day('踏勘日期', 'suDate'),
      input.rows('参与单位', 'suUnits', {
        fields: [input.text('单位', 'unitName')],
        lines: [['单位', 'unitName']],
        stored: ['unitId'],
      }),
      input.record('踏勘方案', { spName: 'spName', spId: 'spId' }, plans),
      input.attachments(),
    ],
  },
})

const cipher = (text: string) => '04' + sm2.doEncrypt(text, demoKey().publicKey, 1)

let platform: ReturnType<typeof createPlatform>
beforeEach(() => void (platform = createPlatform([Survey])))

async function call(path: string, body?: unknown, token = '') {
  const sent = body ? { method: 'POST', body: JSON.stringify(body) } : {}
  return (await platform.request(path, { ...sent, headers: { token } })).json()
}

const logIn = (uAccount: string, password = 'Demo@2026') =>
  call('/api/v1/SystemManage/loginNotCode', { uAccount, uPassword: cipher(password), uPushId: '' })

/** What one account does; a refusal is answered as its message. */
async function as(account: string) {
  const { token, user } = (await logIn(account)).data
  const ask = async (path: string, body?: unknown) => {
    const { success, data, message } = await call(path, body, token)
    return success ? data : message
  }
  const flow = (name: string, body: Row) => ask(`/tvbpm/v1/flow/${name}`, body)
  return {
    token,
    id: user.id as string,
    ask,
    flow,
    async tasks(record: string): Promise<Row[]> {
      const rows: Row[] = await ask('/pm/v1/todoCenter/getUserTaskList', { page: 1, size: 1000 })
      return rows.filter(({ taskentityid }) => taskentityid === record)
    },
    approve: (taskid: string, nextuser: Row[] = []) =>
      flow('submitFlow', { taskid, nextuser, explain: '同意', operationtype: 'next' }),
  }
}

test('a session needs the right password and its token', async () => {
  expect(await logIn('demo', 'demo')).toMatchObject({ success: false, message: '账号或密码错误' })
  expect((await call(`${directory}/getSurveyList`, {})).message).toBe('访问令牌为空')
  expect((await call(`${directory}/getSurveyList`, {}, 'old')).message).toBe('访问令牌错误')

  const newcomer = await logIn('newcomer')
  expect(newcomer.data.user.uFirstLogin).toBe(1)
  const change = new URLSearchParams({ newPw: cipher('Neu#2026'), oldPw: cipher('Demo@2026') })
  await call(`/api/v1/OrganizationManage/updateUesrPassword?${change}`, undefined, newcomer.data.token)
  expect((await logIn('newcomer')).success).toBe(false)
  expect((await logIn('newcomer', 'Neu#2026')).data.user.uFirstLogin).toBe(0)
})

describe('the records of a family', () => {
  test('are made from its definition', async () => {
    const { ask } = await as('demo')
    const rows: Row[] = await ask(`${directory}/getSurveyList`, { page: 1, size: 100 })
    expect(new Set(rows.map(({ suState }) => suState))).toEqual(new Set([0, 1, 2, 7]))
    for (const row of rows) {
      expect(projects.find(({ pId }) => pId === row.pId)?.pName).toBe(row.pName)
      expect(row).toMatchObject({ suType: expect.stringMatching(/^010\d$/), suCost: expect.any(Number) })
      expect(row.suUnits[0].unitName).toBeTruthy()
    }
  })

  test('bring what their form offers for choice', async () => {
    const { ask } = await as('demo')
    const [plan] = await ask('/pm/v1/plan/getPlanList', { page: 1, size: 10 })
    expect(plan).toMatchObject({ spId: expect.any(String), spName: expect.any(String) })
  })

  test('are listed by page and filter', async () => {
    const { ask } = await as('demo')
    const list = (request: Row): Promise<Row[]> => ask(`${directory}/getSurveyList`, request)
    const pages = await Promise.all([1, 2, 3, 4].map((page) => list({ page, size: 10, pName: '' })))
    expect(pages.map((rows) => rows.length)).toEqual([10, 10, 3, 0])

    const [{ pName }] = (await list({ page: 1, size: 1 })) as [Row]
    const found = await list({ page: 1, size: 100, pName: pName.slice(1, 5), sort: 'x' })
    expect(found.length).toBeGreaterThan(0)
    expect(found.every((row) => row.pName.includes(pName.slice(1, 5)))).toBe(true)
    expect((await list({ page: 1, size: 100, suState: '7' })).every(({ suState }) => suState === 7)).toBe(true)
  })

  test('are created, changed and deleted', async () => {
    const { ask, id: suCreateUid } = await as('demo')
    const suId = await ask(`${directory}/createOrUpdateSurvey`, { pId: '2001', pName: '新项目', suCreateUid })
    expect(await ask(`${directory}/createOrUpdateSurvey`, { suId, suCost: 5 })).toBe(suId)
    const saved = await ask(`${directory}/getSurveyById?suId=${suId}`)
    expect(saved).toMatchObject({ pName: '新项目', suCost: 5, suState: 0, suCreateUname: '陈晓峰' })
    expect((await ask(`${directory}/getSurveyList`, { page: 1, size: 10 }))[0].suId).toBe(suId)
    await ask(`${directory}/deleteSurveyById`, { suId })
    expect(await ask(`${directory}/getSurveyById?suId=${suId}`)).toBe('记录不存在或已被删除')
  })
})

test('a save is kept as a database would keep it', async () => {
  const { ask } = await as('demo')
  const save = (survey: Row) => ask(`${directory}/createOrUpdateSurvey`, survey)
  const suId: string = await save({
    suCost: '12.50',
    suDate: '2026-03-05',
    suBegins: '2026-03-05T08:30:00.000Z',
    suEnds: '0001-01-01T00:00:00',
    suNote: '',
    suPlace: '东门',
    suUnits: [{ unitName: '甲' }, { unitName: '0001-01-02' }, { unitName: '丙' }],
    suSteps: [{ stepName: '看图' }, { stepName: '测量' }],
    fileRelationId: 'photos',
    fileIds: 'one,two',
  })
  const read = (): Promise<Row> => ask(`${directory}/getSurveyById?suId=${suId}`)
  const created = await read()
  expect(created).toMatchObject({ suCost: 12.5, suDate: '2026-03-05 00:00:00', suNote: null, fileRelationId: 'photos' })
  expect(created).toMatchObject({ suBegins: stamp(new Date('2026-03-05T08:30:00Z')), suUpdateUname: '陈晓峰' })
  expect(created).toMatchObject({ suEnds: '0001-01-01T00:00:00' })
  expect(created).not.toHaveProperty('fileIds')
  const [third, second, first] = created.suUnits
  expect(second).toMatchObject({ unitName: '0001-01-02' })
  expect(first).toMatchObject({ unitName: '甲', unitId: expect.any(String), suId, unitSort: 1 })

  const steps: Row[] = created.suSteps
  const suUnits = [{ unitName: '丁' }, { ...third, unitName: '戊' }, first]
  await save({ suId, suPlace: null, suCost: '', suUnits, suSteps: steps })
  const changed = await read()
  expect(changed).toMatchObject({ suPlace: '东门', suCost: null, suDate: created.suDate })
  const added = expect.objectContaining({ unitName: '丁', unitSort: 4 })
  expect(changed.suUnits).toEqual([added, { ...third, unitName: '戊' }, first])
  expect(changed.suSteps.map(({ stepName }: Row) => stepName)).toEqual(['看图', '测量'])
  const ids = [...steps, ...changed.suSteps].map(({ stepId }) => stepId)
  expect(new Set(ids).size, 'lines that are all new').toBe(4)
})

test('an answer also names the states and times of other records, which a save leaves there', async () => {
  const { ask } = await as('demo')
  const { conId } = contracts[0]!
  const sent = { conId, suName: '踏勘' }
  const suId: string = await ask(`${directory}/createOrUpdateSurvey`, sent)
  const read = async (): Promise<Row> => ask(`${directory}/getSurveyById?suId=${suId}`)
  const first = await read()
  expect(first).toMatchObject({ conApprovalState: 7, conUpdateUname: expect.any(String), suState: 0 })
  const creation = Object.keys(first).filter((member) => member.includes('Create'))
  expect(creation).toEqual(['conCreateTime', 'suCreateUname'])

  await ask(`${directory}/createOrUpdateSurvey`, { ...first, conApprovalState: 1 })
  expect(await read()).toMatchObject({ conApprovalState: 7 })
})

describe('areas', () => {
  const own: DemoArea = { default: { 'GET /pm/v1/own': () => 1 } }
  const other = { ...Survey, directory: 'pageX/Other' }

  test.each<[string, Family[], DemoArea[]]>([
    ['GET /pm/v1/own is answered twice', [], [own, own]],
    ["can't read pageX/Other", [{ ...other, details: { pieces: [undefined!] } }], []],
    ['saves records by suId already', [Survey, { ...other, key: 'otId' }], []],
    ['samples for pageX/Slip', [Survey], [{ samples: { 'pageX/Slip': {} } }]],
    ['nothing answers it', [], [{ amended: { 'GET /pm/v1/none': () => 1 } }]],
  ])('keep the platform from starting: %s', (message, families, areas) => {
    expect(() => createPlatform(families, areas)).toThrow(message)
  })

  test('share one store, which their hooks see', async () => {
    const ledger = { directory: 'pageX/Ledger', name: '台账', key: 'id', list: { ...Survey.list!, lines: [] } }
    const area: DemoArea = {
      samples: { 'pageX/Survey': { words: { suCost: [7] } } },
      saved: { [Survey.form!.save.path]: (row) => void (row.suCode = `TK-${row.suId}`) },
      approved: { Survey: (row) => void (row.suDone = true) },
    }
    platform = createPlatform([ledger, Survey], [area])
    const { ask, flow } = await as('demo')
    const suId = await ask(Survey.form!.save.path, { tCode: 'Survey' })
    await flow('Settingapprovalstatus', { fileid: suId, filestatus: 7 })
    const [created, sample] = await ask(ledger.list.load.path, { page: 1, size: 10 })
    expect(created).toMatchObject({ id: suId, suCode: `TK-${suId}`, suState: 7, suDone: true })
    expect(sample).toMatchObject({ id: sample.suId, suCost: 7 })
  })

  test("find rows for every tab, and for every project an approved predecessor with its card's lines", async () => {
    const request = ({ project }: Row) => ({ page: 1, pId: project, suState: 7 })
    const surveys = {
      load: Survey.list!.load,
      request,
      title: 'pName',
      lines: [['踏勘编号：', 'suCode'] as [string, string]],
    }
    const tabs: NonNullable<Family['list']>['tabs'] = [
      ['待办', { filter: { reKind: 1 } }],
      ['已办', { filter: { reKind: 2 } }],
    ]
    const Report = family({
      directory: 'pageX/Report',
      name: '踏勘报告',
      key: 'reId',
      list: { load: post('/pm/v1/report/getReportList'), title: 'pName', lines: [], tabs },
      form: { save: post('/pm/v1/report/saveReport'), fields: [input.record('踏勘', { suId: 'suId' }, surveys)] },
    })
    platform = createPlatform([Report, Survey])
    const { ask } = await as('demo')
    for (const reKind of [1, 2]) expect(await ask(Report.list!.load.path, { reKind })).not.toEqual([])
    for (const { pId, pName } of projects)
      expect((await ask(surveys.load.path, request({ project: pId })))[0]).toMatchObject({
        pName,
        suCode: expect.stringMatching(/^JC-/),
      })
  })
})

describe('a flow', () => {
  async function submitted() {
    const [demo, leader, director] = await Promise.all([as('demo'), as('leader'), as('director')])
    const record: string = await demo.ask(`${directory}/createOrUpdateSurvey`, { pId: '2001', pName: '新项目' })
    await demo.flow('submitFlow', {
      file_id: record,
      taskid: '',
      templatecode: 'Survey',
      nextuser: [{ userid: leader.id }],
      explain: '',
    })
    const state = async () => (await demo.ask(`${directory}/getSurveyById?suId=${record}`)).suState
    const taskOf = async (person: typeof demo) => (await person.tasks(record))[0]?.taskid
    return { demo, leader, director, record, state, taskOf }
  }

  test('leads through both steps to an approved record', async () => {
    const { demo, leader, director, record, state, taskOf } = await submitted()
    expect(await state()).toBe(1)
    const first = await taskOf(leader)
    expect(await director.approve(first)).toBe('该任务由其他人员办理，您不能操作')

    const next = await leader.flow('getNextActivities', { taskid: first, templatecode: 'Survey' })
    expect(next).toMatchObject({ datasstus: 'next', Array: [{ nodename: '分管领导审批' }] })
    const decision = await leader.approve(first, [{ userid: director.id }])
    expect(await leader.approve(first)).toBe('任务不存在或已办理')
    await leader.flow('fileentitycreate', { taskProseeid: decision, file_relation_id: 'notes', ids: '' })

    const last = await taskOf(director)
    expect(await director.flow('getNextActivities', { taskid: last })).toEqual({ datasstus: 'end' })
    await director.approve(last)
    expect(await state()).toBe(7)
    const history: Row[] = await demo.flow('getApproveList', { entityid: record })
    expect(history.map(({ tpUserName }) => tpUserName)).toEqual(['陈晓峰', '李建国', '王志远'])
    expect(await demo.ask(`/tvbpm/v1/flow/getfilerelationlist?request=${record}`)).toMatchObject({
      Relationids: ['notes'],
    })
    const [copy] = await demo.ask('/pm/v1/todoCenter/getUserCarbonCopyList', { page: 1, size: 10 })
    expect(copy).toMatchObject({ ccFileid: record, ccRead: '未读' })
  })

  test.each([
    { operationtype: '[laststep]', returntype: 0, waits: 'leader', resumes: 'director' },
    { operationtype: '[initiator]', returntype: 0, waits: 'demo', resumes: 'leader' },
    { operationtype: '[initiator]', returntype: 1, waits: 'demo', resumes: 'director' },
  ] as const)(
    'sent back $operationtype with $returntype waits for $waits, then for $resumes',
    async ({ waits, resumes, ...target }) => {
      const { taskOf, state, ...people } = await submitted()
      await people.leader.approve(await taskOf(people.leader))
      await people.director.flow('sendbackFlow', {
        taskid: await taskOf(people.director),
        explain: '请补充',
        ...target,
      })
      expect(await state()).toBe(waits === 'demo' ? 2 : 1)
      await people[waits].approve(await taskOf(people[waits]))
      expect(await taskOf(people[resumes])).toBeTruthy()
    },
  )

  test('waits while others are consulted', async () => {
    const { demo, leader, record, taskOf } = await submitted()
    const taskid = await taskOf(leader)
    const consulting = async () =>
      (await leader.flow('getTemplatebyfileid', { entityid: record, taskid, templatecode: '' })).taskboj
        .taskcoordination === '沟通中'
    await leader.flow('initiateCommunication', { taskid, nextuser: [{ uid: demo.id }], explain: '请说明' })
    expect(await consulting()).toBe(true)
    await demo.flow('stopCommunicating', { taskid: await taskOf(demo), explain: '已说明' })
    expect(await consulting()).toBe(false)
    expect(await taskOf(leader)).toBe(taskid)
  })
})

test('an uploaded file is found by its relation and read with a token', async () => {
  const { token } = await as('demo')
  const form = new FormData()
  form.append('fileRelationId', 'mine')
  form.append('files', new File(['合同正文'], '合同.txt'))
  await platform.request('/fileServer/tvx/uploadFile', { method: 'POST', headers: { token }, body: form })
  const [file] = await call('/fileServer/fileRecord/getFileByFileRelationIds', ['mine'], token)
  expect(file).toMatchObject({ name: '合同.txt', fileSuffix: 'txt', fileSize: 12, relationid: 'mine' })
  expect(await (await platform.request(`${file.url}/${token}`)).text()).toBe('合同正文')
  expect((await platform.request(`${file.url}/none`)).status).toBe(404)
})
