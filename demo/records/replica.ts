import type { Row } from '../../src/records'
import type { Collection } from './collections'

/** How long the copy takes to follow, in milliseconds. */
export const delay = 1000

interface Change {
  collection: Collection
  id: unknown
  time: number
  /** The row before the change, and its place. A new row was nothing. */
  was?: Row
  place: number
}

/** The copy of the database from which lists are read. It follows a little later, so it remembers the last changes. */
export class Replica {
  private changes: Change[] = []

  /** Call it before a row is changed or deleted, or just after it was added. */
  note(collection: Collection, row: Row, isNew = false) {
    const { key, rows } = collection
    const time = Date.now()
    const was = isNew ? undefined : structuredClone(row)
    this.changes = this.changes.filter((change) => change.time > time - delay)
    this.changes.push({ collection, id: row[key], time, was, place: rows.indexOf(row) })
  }

  /** The rows that a store held at this time. */
  rowsAt(collection: Collection, moment: number): Row[] {
    const { key } = collection
    const rows = [...collection.rows]
    const later = this.changes.filter((change) => change.collection === collection && change.time > moment)
    for (const { id, was, place } of later.reverse()) {
      const index = rows.findIndex((row) => row[key] === id)
      rows.splice(index < 0 ? place : index, index < 0 ? 0 : 1, ...(was ? [was] : []))
    }
    return rows
  }
}
