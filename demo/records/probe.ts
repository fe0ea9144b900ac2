import type { Row } from '../../src/records'

/**
 * The fields that a function reads of a record. A field that it uses as a list maps to the fields read of the entries.
 */
export type Reads = Map<string, Reads | undefined>

const listNames = new Set(['0', 'map', 'flatMap', 'filter', 'find', 'forEach', 'some', 'every', 'at', 'reduce'])

/** A stand-in for a record, which notes every field that is read of it. */
function watched(reads: Reads): Row {
  return new Proxy(
    {},
    {
      get(_, field) {
        if (typeof field !== 'string') return undefined
        if (!reads.has(field)) reads.set(field, undefined)
        return value(reads, field)
      },
    },
  )
}

/**
 * A stand-in for a field's value. It acts as an empty text, or as a list of one entry if `map` or the like is called.
 */
function value(reads: Reads, field: string): unknown {
  return new Proxy(new String(''), {
    get(text, name) {
      if (name === Symbol.toPrimitive) return () => ''
      if (typeof name !== 'string' || !listNames.has(name)) {
        const own = Reflect.get(text, name, text)
        return typeof own === 'function' ? own.bind(text) : own
      }
      const entry = reads.get(field) ?? new Map()
      reads.set(field, entry)
      if (name === '0') return watched(entry)
      return (use: unknown) => {
        const used = typeof use === 'function' ? use(watched(entry), 0) : watched(entry)
        return name === 'map' || name === 'flatMap' || name === 'filter' ? [used] : watched(entry)
      }
    },
  })
}

/** Runs a function on a stand-in record to learn which fields it needs: `(row) => row.dcName` needs `dcName`. */
export function readsOf(read: (row: Row, ...rest: any[]) => unknown): Reads {
  const reads: Reads = new Map()
  try {
    read(watched(reads), { names: {}, config: {}, query: {}, state: {} })
  } catch {
    // The function may fail on a stand-in. The fields that it read until then still count.
  }
  return reads
}
