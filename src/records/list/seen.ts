import { perAccount } from '@/server/account'
import type { Api } from '@/server/request'
import type { Row } from '../types'

interface Shown {
  /** When the list has first shown its records, by their ids. */
  first: Map<string, number>
  /** When it was shown, the latest first, and whether that was all of it. */
  times: { time: number; isWhole: boolean }[]
}

const lists = perAccount(() => new Map<Api, Shown>())

export function noteShown(list: Api, rows: Row[], key: string, isWhole: boolean) {
  const shown: Shown = lists().get(list) ?? { first: new Map(), times: [] }
  lists().set(list, shown)
  shown.times = [{ time: Date.now(), isWhole }, ...shown.times.slice(0, 9)]
  for (const { [key]: id } of rows) if (!shown.first.has(String(id))) shown.first.set(String(id), Date.now())
}

/** Whether the list has shown a record before that moment. */
export const wasShown = (list: Api, id: unknown, moment: number) =>
  (lists().get(list)?.first.get(String(id)) ?? moment) < moment

/** Whether the list was last shown whole before that moment. What it lacked has come since. */
export const wasWhole = (list: Api, moment: number) =>
  !!lists()
    .get(list)
    ?.times.find(({ time }) => time < moment)?.isWhole
