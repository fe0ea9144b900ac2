import { Hono } from 'hono'
import { cors } from 'hono/cors'
import type { Family } from '../src/records'
import { envelope, Refused, type Answers } from './answers'
import { joined, type DemoArea } from './area'
import { Records } from './records/records'
import { files } from './server/files'
import { cameraService } from './server/outside/camera'
import { checkInPage } from './server/outside/checkIn'
import { mapTiles } from './server/outside/map'
import { peopleAnswers, type User } from './server/people'
import { sessionAnswers, sessionOf } from './server/sessions'
import { systemAnswers } from './server/system'
import { icons } from './shell/icons'
import { trialAnswers } from './trials'
import { flowAnswers } from './workflow/answers'
import { Flows } from './workflow/flows'
import { startSampleFlows } from './workflow/samples'

/** The paths that need no login. */
const open = /^\/(Icons|fileServer\/file)\/|\/(loginNotCode|GetConfigValuesByCodes|version)$/

export type Environment = { Variables: { user: User } }

const refusal = (message: string) => ({ success: false, data: null, message })

const common = [peopleAnswers, sessionAnswers, systemAnswers, flowAnswers, trialAnswers]

/** Makes a platform that serves the given families, the common endpoints, and whatever the areas add. */
export function createPlatform(families: Family[], areas: DemoArea[] = []) {
  const answers: Answers = joined([...common, ...areas.map((area) => area.default)], 'is answered twice')
  const records = new Records(families, areas)
  const flows = new Flows(records, areas)
  startSampleFlows(records, flows)
  for (const area of areas) area.prepare?.({ records, flows })
  records.settle()

  const answerTo = (endpoint: keyof Answers) => answers[endpoint] ?? records.answer(endpoint.replace(/^\w+ /, ''))
  for (const endpoint of areas.flatMap(({ amended }) => Object.keys(amended ?? {})))
    if (!answerTo(endpoint as keyof Answers)) throw new Error(`${endpoint} is amended, but nothing answers it`)

  const platform = new Hono<Environment>()

  platform.use(cors())
  // These play services that are no part of a real platform, so they ask for no token.
  platform.route('/outside', checkInPage).route('/outside', cameraService).route('/outside', mapTiles)
  platform.use(async (c, next) => {
    const token = c.req.header('token')
    const user = sessionOf(token)
    if (user) c.set('user', user)
    else if (!open.test(c.req.path)) return c.json(refusal(token ? '访问令牌错误' : '访问令牌为空'))
    return next()
  })

  platform.route('/', icons)
  platform.route('/', files)

  /** The map service gives every place the same address, and says of every point that it lies within the circle. */
  platform.get('/MapApi/v1/*', (c) =>
    c.json(envelope(c.req.path.includes('/isPointInCircle/') || '江城市滨江区江滨大道1号')),
  )

  platform.all('*', async (c) => {
    const { method, path } = c.req
    const endpoint = `${method} ${path}` as keyof Answers
    const answer = answerTo(endpoint)
    if (!answer) return c.json(refusal(`演示平台没有此接口：${path}`), 404)
    const request = method === 'GET' ? c.req.query() : await c.req.json()
    const call = { user: c.get('user'), records, flows, origin: new URL(c.req.url).origin }
    let data = await answer(request, call)
    for (const { amended } of areas) data = (await amended?.[endpoint]?.(data, request, call)) ?? data
    return c.json(envelope(data))
  })

  platform.onError((error, c) => {
    if (error instanceof Refused) return c.json(refusal(error.message))
    console.error(error)
    return c.json(refusal('服务器内部错误'))
  })
  return platform
}
