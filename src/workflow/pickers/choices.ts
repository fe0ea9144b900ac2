import { GetUserList } from '@/server/api/organisation'
import type { Names } from '@/server/dictionary'
import type { Api } from '@/server/request'
import type { PageRequest } from '@/server/paged'

type Row = Record<string, any>

export interface ChoiceRequest extends PageRequest {
  /** The project whose rows are offered. */
  project?: string
}

/** What a format gets besides the row. Only the names of coded values are known in a picker. */
const envOf = (names: Names) => ({ names, config: {}, query: {}, state: {} })

/** Turns a value into text. It is satisfied by the formats of the record engine. */
interface Format {
  (value: any, row: Row, env: ReturnType<typeof envOf>): string | string[]
  /** The code of the dictionary to load for it. */
  dictionary?: string
  /** Shows the value as an amount. */
  amount?: boolean
}

/** A field's name, or a function that computes the value. */
type Source = string | ((row: Row) => unknown)
type Line = [label: string, value: Source, format?: Format]

/** Describes a picker: the request for its rows, and how a row is shown. */
export interface Choice {
  /** The title of the popup in a form; the field's label by default. */
  heading?: string
  load: Api
  /** Builds the request's body. Undefined sends no request, for example while no project is chosen. */
  request: (asked: ChoiceRequest) => Row | undefined
  /**
   * If true, `request` is called for every page. Otherwise it is called for the first, and its body is sent again with
   * the next `page` as long as the pages are full.
   */
  paged?: boolean
  /** Placeholder of the search bar; without one there is no search. */
  search?: string
  title: Source
  lines?: Line[]
  /** A toast to show when the list is empty. */
  none?: string
}

/** What a line or the title shows. Without a format, null, undefined, 0 and false are shown as empty. */
export function shown([, source, format]: Line, row: Row, names: Names = {}) {
  const value = typeof source === 'string' ? row[source] : source(row)
  return format ? format(value, row, envOf(names)) : String(value || '')
}

// Choices for a popup. Each sets its own page size.

/** Active users. */
export const users: Choice = {
  search: '搜索姓名',
  title: 'uName',
  lines: [
    ['单位：', 'cName'],
    ['办公电话：', 'uTel'],
  ],
  load: GetUserList,
  request: ({ keyword }) => ({ page: 1, size: 100, uState: 1, uName: keyword }),
}

/** Users of every state; a search finds the active ones. */
export const anyUsers: Choice = {
  ...users,
  request: ({ keyword }) => ({ page: 1, size: 10, uState: keyword === undefined ? undefined : 1, uName: keyword }),
}

// Choices for a full screen. They use the list's page and size.

export const pagedUsers: Choice = {
  ...users,
  paged: true,
  request: ({ page, size, keyword }) => ({ page, size, uState: 1, uName: keyword }),
}
