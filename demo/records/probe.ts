import type { Row } from '../../src/records'

/** What a function reads of a record: its fields, and for those that hold lists the fields of the entries. */
export type Reads = Map<string, Reads | undefined>

const listNames = new Set(['0', 'map', 'flatMap', 'filter', 'find', 'forEach', 'some', 'every', 'at', 'reduce'])

/** A record that notes what is read of it. */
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

/** An empty text that turns out to be a list when it is used as one. */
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

export function readsOf(read: (row: Row, ...rest: any[]) => unknown): Reads {
  const reads: Reads = new Map()
  try {
    read(watched(reads), { names: {}, config: {}, query: {} })
  } catch {
    // What was read before the function gave up still counts.
  }
  return reads
}
