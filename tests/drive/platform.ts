import { sm2 } from 'sm-crypto-v2'
import type { Family, Row } from '@/records'
import type { FileRecord } from '@/server/files'
import { demoKey } from '../../demo/server/key'
import { address } from '../app'

interface Endpoint {
  method: 'GET' | 'POST'
  path: string
}

async function call({ method, path }: Endpoint, data: Row, token = '') {
  const query = method === 'GET' ? `?${new URLSearchParams(data)}` : ''
  const body = method === 'GET' ? undefined : JSON.stringify(data)
  const answer = await (await fetch(address() + path + query, { method, body, headers: { token } })).json()
  if (!answer.success) throw new Error(`${path}: ${answer.message}`)
  return answer.data
}

const sessions = new Map<string, Promise<Row>>()

/** What the platform answers to the account's login. */
export function sessionOf(uAccount: string): Promise<Row> {
  if (!sessions.has(uAccount)) {
    const uPassword = '04' + sm2.doEncrypt('Demo@2026', demoKey().publicKey, 1)
    sessions.set(uAccount, call({ method: 'POST', path: '/api/v1/SystemManage/loginNotCode' }, { uAccount, uPassword }))
  }
  return sessions.get(uAccount)!
}

/**
 * Calls the platform directly, with an endpoint of an `api.ts` or the path of a POST. It throws when the call is
 * refused.
 */
export const ask = async (endpoint: Endpoint | string, data: Row = {}, account = 'demo'): Promise<any> =>
  call(
    typeof endpoint === 'string' ? { method: 'POST', path: endpoint } : endpoint,
    data,
    (await sessionOf(account)).token,
  )

/** Makes a record for this test alone: a copy of one of the family's samples, with these values. */
export const sampleOf = ({ directory, key }: Family, values?: Row): Promise<Row> =>
  ask('/api/demo/sample', { directory, key, values })

/** Reads a record from the platform. If the family's details read it by its id, the same endpoint is used. */
export const storedRecord = ({ details, key }: Family, id: string): Promise<Row> =>
  details?.load && !details.request ? ask(details.load, { [key]: id }) : ask('/api/demo/record', { id })

/** Starts a record's flow. The default handler is somebody whose to-do list no other test reads. */
export async function startFlow(id: string, code: string, { handler = 'zhouqiang', taskCode = '' } = {}) {
  const { user } = await sessionOf(handler)
  await ask('/api/demo/flow', { id, code, taskCode, handler: user.id }, 'zhangwei')
}

/** The record's open task and its handler's account, or null once the flow has ended. */
export const waitingTask = (id: string): Promise<{ taskid: string; account: string } | null> =>
  ask('/api/demo/waiting', { id })

/** The files of these relations on the platform. The file service answers them without the usual envelope. */
export const filesOf = async (...relations: string[]): Promise<FileRecord[]> => {
  const { token } = await sessionOf('demo')
  const path = '/fileServer/fileRecord/getFileByFileRelationIds'
  return (await fetch(address() + path, { method: 'POST', headers: { token }, body: JSON.stringify(relations) })).json()
}
