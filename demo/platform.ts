import { Hono } from 'hono'
import { cors } from 'hono/cors'
import { Refused } from './answer'
import type { User } from './people'
import { sessionOf, sessions } from './sessions'
import { system } from './system'

/** What answers before anybody has logged in. */
const open = ['/api/v1/SystemManage/loginNotCode', '/api/v1/SystemManage/GetConfigValuesByCodes']

export const platform = new Hono<{ Variables: { user: User } }>()

platform.use(cors())

platform.use(async (c, next) => {
  if (open.includes(c.req.path) || c.req.path.startsWith('/Icons/')) return next()
  const token = c.req.header('token')
  const user = sessionOf(token)
  if (!user) return c.json({ success: false, data: null, message: token ? '访问令牌错误' : '访问令牌为空' })
  c.set('user', user)
  return next()
})

platform.route('/', sessions)
platform.route('/', system)

platform.notFound((c) => c.json({ success: false, data: null, message: `演示平台没有此接口：${c.req.path}` }, 404))

platform.onError((error, c) => {
  if (!(error instanceof Refused)) console.error(error)
  return c.json({ success: false, data: null, message: error instanceof Refused ? error.message : '服务器内部错误' })
})
