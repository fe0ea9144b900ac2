import { Hono } from 'hono'
import { ok } from './answer'
import { dictionaries } from './dictionaries'
import { menu } from './menu'
import type { User } from './people'

/** Configuration values; each can be set by an environment variable such as DEMO_CONFIG_menu=1. */
const configuration: Record<string, string> = {
  companyName: '江城城市建设投资集团有限公司',
  mainTitle: '项目管理云平台',
  menu: '2',
}

const configured = (code: string) => process.env[`DEMO_CONFIG_${code}`] ?? configuration[code]

export const system = new Hono<{ Variables: { user: User } }>()

system.get('/api/v1/SystemManage/GetConfigValuesByCodes', (c) => {
  const codes = (c.req.query('codes') ?? '').split(',')
  return ok(c, Object.fromEntries(codes.map((code) => [code, configured(code)])))
})

system.post('/api/v1/SystemManage/GetConfigList', async (c) => {
  const { conCode } = await c.req.json()
  const conValue = configured(conCode)
  return ok(c, conValue === undefined ? [] : [{ conCode, conValue }])
})

system.post('/api/v1/SystemManage/getDictionaryTreeByCodes', async (c) => {
  const { codes } = (await c.req.json()) as { codes: string[] }
  return ok(c, Object.fromEntries(codes.map((code) => [code, dictionaries[code] ?? []])))
})

system.get('/api/v1/SystemManage/getUserVueRoute', (c) => ok(c, menu))

system.get('/api/v1/SystemManage/getSystemPower', (c) =>
  ok(c, menu.slice(1).map(({ router, name }) => ({ powerCode: router, powerName: name }))),
)

system.get('/api/v1/SystemManage/routes', (c) => ok(c, menu.filter(({ router }) => router === c.req.query('powerCode'))))

system.get('/pm/v1/todoCenter/getUserToDoSummary', (c) => ok(c, { taskCount: 0, carbonCopyCount: 0 }))

system.get('/tvx/app/appRePc/appRcPcByUid', (c) => ok(c))

const taps = new Map<string, Map<string, number>>()

system.get('/tvx/collection/userTap', (c) => {
  const { uid = '', router = '' } = c.req.query()
  const mine = taps.get(uid) ?? new Map<string, number>()
  taps.set(uid, mine.set(router, (mine.get(router) ?? 0) + 1))
  return ok(c)
})

system.get('/tvx/collection/selectUserTap', (c) => {
  const mine = [...(taps.get(c.req.query('uid') ?? '') ?? [])]
  return ok(c, mine.sort(([, a], [, b]) => b - a).map(([routerCode, tapTime]) => ({ routerCode, tapTime })))
})
