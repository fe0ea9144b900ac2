import { Hono } from 'hono'
import { cors } from 'hono/cors'
import type { Family } from '../src/records'
import { envelope, Refused, type Answers } from './answers'
import { files } from './files'
import { flowAnswers } from './flow/answers'
import { Flows } from './flow/flows'
import { startSampleFlows } from './flow/samples'
import { icons } from './icons'
import { peopleAnswers, type User } from './people'
import { Records } from './records/records'
import { sessionAnswers, sessionOf } from './sessions'
import { systemAnswers } from './system'

/** What answers before anybody has logged in. */
const open = /^\/(Icons|fileServer\/file)\/|\/(loginNotCode|GetConfigValuesByCodes|version)$/

export type Environment = { Variables: { user: User } }

const refusal = (message: string) => ({ success: false, data: null, message })

/** A platform with the given record families and answers beside the common ones. */
export function createPlatform(families: Family[], more: Answers = {}) {
  const records = new Records(families)
  const flows = new Flows(records)
  startSampleFlows(records, flows)
  const answers: Answers = { ...peopleAnswers, ...sessionAnswers, ...systemAnswers, ...flowAnswers, ...more }
  const platform = new Hono<Environment>()

  platform.use(cors())
  platform.use(async (c, next) => {
    const token = c.req.header('token')
    const user = sessionOf(token)
    if (user) c.set('user', user)
    else if (!open.test(c.req.path)) return c.json(refusal(token ? '访问令牌错误' : '访问令牌为空'))
    return next()
  })

  platform.route('/', icons)
  platform.route('/', files)

  /** The map service names every place alike and finds every point in its circle. */
  platform.get('/MapApi/v1/*', (c) =>
    c.json(envelope(c.req.path.includes('/isPointInCircle/') || '江城市滨江区江滨大道1号')),
  )

  platform.all('*', async (c) => {
    const { method, path } = c.req
    const answer = answers[`${method} ${path}` as keyof Answers] ?? records.answer(path)
    if (!answer) return c.json(refusal(`演示平台没有此接口：${path}`), 404)
    const request = method === 'GET' ? c.req.query() : await c.req.json()
    return c.json(envelope(await answer(request, { user: c.get('user'), records, flows })))
  })

  platform.onError((error, c) => {
    if (error instanceof Refused) return c.json(refusal(error.message))
    console.error(error)
    return c.json(refusal('服务器内部错误'))
  })
  return platform
}
