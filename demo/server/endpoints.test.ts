import { sm2 } from 'sm-crypto-v2'
import { expect, test, vi } from 'vitest'
import { platform } from '../index'
import { demoKey } from './key'

/** Endpoints are noted as the client declares them, which also catches those whose path a function puts together. */
const declared = vi.hoisted(() => new Set<string>())

vi.mock('../../src/server/request', async (original) => {
  const request = await original<typeof import('../../src/server/request')>()
  const noting = (declare: typeof request.get) => (path: string) => {
    const endpoint = declare(path)
    declared.add(`${endpoint.method} ${path}`)
    return endpoint
  }
  return { ...request, get: noting(request.get), post: noting(request.post) }
})

import.meta.glob(['../../src/**/api.ts', '../../src/server/**/*.ts', '!**/*.test.ts'], { eager: true })

async function call(endpoint: string, data: object, token = '') {
  const [method, path] = endpoint.split(' ')
  return platform.request(path!, { method, headers: { token }, body: method === 'GET' ? null : JSON.stringify(data) })
}

/** No screen calls these, and what the real platform answers to them isn't known, so the demo invents nothing. */
const notPlayed = [
  'GET /pm/Archive/v1/archiveFiletemplate/getArchiveFiletemplateByAdId',
  'POST /api/v1/SystemManage/login',
  'POST /fileServer/fileRecord/getFileCountByRelationIds',
  'POST /pm/OA/AttendanceLocation/getOaAttendanceLocationList',
  'POST /pm/v1/documentRelease/getSecDocumentRelease',
  'POST /pm/v1/project/getProjectByProOrganization',
  'POST /tvbpm/v1/flow/Stopprocess',
]

test('the platform answers every endpoint that the client declares, but for a few that no screen calls', async () => {
  const account = { uAccount: 'demo', uPassword: '04' + sm2.doEncrypt('Demo@2026', demoKey().publicKey, 1) }
  const { token } = (await (await call('POST /api/v1/SystemManage/loginNotCode', account)).json()).data
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const unanswered: string[] = []
  for (const endpoint of declared) {
    // An empty request may well be refused. This only checks that something answers the path.
    const answer = await call(endpoint, {}, token)
    const text = await answer.text()
    if (!answer.ok || text.includes('访问令牌')) unanswered.push(endpoint)
  }
  expect(declared).toContain('POST /api/v1/SystemManage/getDictionaryTreeByCodes')
  expect(unanswered.sort()).toEqual(notPlayed)
}, 60_000)
