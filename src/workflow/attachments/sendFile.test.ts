import { beforeEach, expect, test, vi } from 'vitest'
import { store } from '@/phone/store'
import { renewSession } from '@/server/renewal'
import { sendFile } from './sendFile'

vi.mock('@/phone/store')
vi.mock('@/server/renewal')

let answers: { status?: number; response: unknown }[]
let calls: { address: string; headers: Record<string, string>; form: FormData }[]

class Call {
  upload = {}
  status = 200
  response: unknown
  onload = () => {}
  address = ''
  headers: Record<string, string> = {}
  open = (_: string, address: string) => (this.address = address)
  setRequestHeader = (name: string, value: string) => (this.headers[name] = value)
  send(form: FormData) {
    calls.push({ address: this.address, headers: this.headers, form })
    Object.assign(this, answers.shift())
    this.onload()
  }
}
vi.stubGlobal('XMLHttpRequest', Call)

const session: Record<string, string> = {}
beforeEach(() => {
  calls = []
  Object.assign(session, { url: 'http://server:8085', token: 'T1' })
  vi.mocked(store.get).mockImplementation((key) => session[key])
  vi.mocked(renewSession).mockImplementation(async () => void (session.token = 'T2'))
})

const file = new File(['12345'], '方案.pdf')
const send = (kept = false) =>
  sendFile(file, { relationID: 'R', kept, progress: () => {}, signal: new AbortController().signal })

test('sends a file as the file service takes it', async () => {
  answers = [{ response: { success: true, data: [{ id: '1', url: 'u' }] } }]
  expect(await send()).toEqual({ id: '1', url: 'u', name: '方案.pdf', fileSize: 5, relationid: 'R' })

  const { address, headers, form } = calls[0]!
  expect(address).toBe('http://server:8085/fileServer/tvx/uploadFile')
  expect(headers).toEqual({ token: 'T1', accountSign: 'T1' })
  const { files, ...fields } = Object.fromEntries(form)
  expect((files as File).name).toBe('方案.pdf')
  expect(fields).toEqual({
    fileRelationId: 'R',
    uId: '必填',
    code: '必填',
    uName: '',
    tableName: '',
    tableCode: '',
    columnName: '',
    columnCode: '',
  })
})

const expired = { success: false, message: '访问令牌错误' }

test.each([
  ['a new relation', false, { response: expired }],
  ['an existing relation', true, { response: expired }],
  ['an existing relation, refused by status', true, { status: 401, response: null }],
])('an upload into %s goes on after an expired session', async (_, kept, refusal) => {
  answers = [refusal, { response: [{ id: '2' }] }]
  expect(await send(kept)).toMatchObject({ id: '2' })
  expect(calls.map(({ headers }) => headers.token)).toEqual(['T1', 'T2'])
  for (const { form } of calls) expect([form.get('fileRelationId'), form.has('fileNames')]).toEqual(['R', kept])
})

test.each([
  [{ response: { success: false, message: '文件过大' } }, '文件过大'],
  [{ status: 413, response: null }, '上传失败'],
  [{ response: { success: true, data: [] } }, '上传失败'],
])('tells why %j is no uploaded file', async (answer, message) => {
  answers = [answer]
  await expect(send()).rejects.toThrow(message)
})
