import type { Context } from 'hono'

/** What the platform wraps every answer in. */
export const ok = (c: Context, data: unknown = null, message = '操作成功') => c.json({ success: true, data, message, statusCode: 200 })

/** A refusal whose message the client shows. */
export class Refused extends Error {}

export const refuse = (message: string): never => {
  throw new Refused(message)
}
