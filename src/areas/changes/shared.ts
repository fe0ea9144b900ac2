import { map, written, type Format } from '@/records'

/** Whether a change adds costs or days, or saves them. */
export const directions = [
  { value: 0, title: '减少' },
  { value: 1, title: '增加' },
]

export const direction = map(Object.fromEntries(directions.map(({ value, title }) => [value, title])))

/** Puts the direction, which the record keeps in a field of its own, before the amount or the days: "减少 1200". */
export const directed = (field: string, size: Format): Format =>
  written(
    (value, row, env) => {
      const shown = size(value, row, env)
      return shown && `${direction(row[field], row, env)} ${shown}`.trim()
    },
    size.kind,
    size,
  )
