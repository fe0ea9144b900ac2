import { rowsOf } from './request'

type Body = Record<string, any>

/**
 * Loads one page of a request that has a `page` and a `size`. `next` is the request for the page after it, if this one
 * came full. `known` are the rows of the earlier pages: a server that ignores `page` sends them again, and that ends
 * the list.
 */
export async function readPage(
  load: (body: Body) => Promise<any[] | null | undefined>,
  body: Body,
  known: any[] = [],
): Promise<{ rows: any[]; next?: Body }> {
  const before = new Set(known.map((row) => JSON.stringify(row)))
  const answer = await rowsOf(load(body))
  const rows = answer.every((row) => before.has(JSON.stringify(row))) ? [] : answer
  return { rows, next: body.page && rows.length === body.size ? { ...body, page: body.page + 1 } : undefined }
}
