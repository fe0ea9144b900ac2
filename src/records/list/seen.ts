import { perAccount } from '@/server/account'
import type { Api } from '@/server/request'
import type { Row } from '../types'

/** When each list has first shown its records, by their ids. */
const firstShown = perAccount(() => new Map<Api, Map<string, number>>())

export function noteShown(list: Api, rows: Row[], key: string) {
  const times = firstShown().get(list) ?? new Map<string, number>()
  firstShown().set(list, times)
  for (const { [key]: id } of rows) if (!times.has(String(id))) times.set(String(id), Date.now())
}

/** Whether the list has shown a record before that moment. */
export const wasShown = (list: Api, id: unknown, moment: number) =>
  (firstShown().get(list)?.get(String(id)) ?? moment) < moment
