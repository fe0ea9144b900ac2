import type { Records } from './records/records'
import type { User } from './server/people'
import type { Flows } from './workflow/flows'

export interface Call {
  user: User
  records: Records
  flows: Flows
  /** The address by which the client reached the platform. */
  origin: string
}

/** Answers one call by returning the `data` of its envelope. To refuse the call, use `refuse`. */
export type Answer = (request: any, call: Call) => unknown

/** Answers by method and path. */
export type Answers = Record<`${'GET' | 'POST'} /${string}`, Answer>

/** A refusal whose message the client shows. */
export class Refused extends Error {}

export const refuse = (message: string): never => {
  throw new Refused(message)
}

/** An answer returns this when its envelope should carry another message than "操作成功". */
export class Said {
  constructor(
    readonly message: string,
    readonly data: unknown = null,
  ) {}
}

export const envelope = (data: unknown) =>
  data instanceof Said
    ? { success: true, data: data.data, message: data.message, statusCode: 200 }
    : { success: true, data: data ?? null, message: '操作成功', statusCode: 200 }

/** One page of a list; a request that names neither page nor size gets the first. */
export function page<T>(rows: T[], { page = 1, size = 10 }: { page?: number | string; size?: number | string }): T[] {
  const start = (Number(page) - 1) * Number(size)
  return rows.slice(start, start + Number(size))
}
