/** How long the replica takes to follow, in milliseconds. */
export const delay = 1000

/** Rows that are known by the member `key`. */
interface Store<Row> {
  key: keyof Row & string
  rows: Row[]
}

interface Change {
  store: object
  id: unknown
  time: number
  /** The row before the change, and its place. A new row was nothing. */
  was?: object
  place: number
}

/** The copy of the database from which lists are read. It follows a little later, so it remembers the last changes. */
export class Replica {
  private changes: Change[] = []
  /** Set while the platform answers somebody who sees what is true by now, and whose changes lists show at once. */
  prompt = false

  /** Call it before a row is changed or deleted, with a copy of it, or just after it was added, without one. */
  note<Row extends object>(store: Store<Row>, row: Row, was?: Row) {
    const time = Date.now()
    this.changes = this.changes.filter((change) => change.time > time - delay)
    if (!this.prompt) this.changes.push({ store, id: row[store.key], time, was, place: store.rows.indexOf(row) })
  }

  /** The rows of a store as lists show them. */
  listed<Row extends object>(store: Store<Row>): Row[] {
    const rows = [...store.rows]
    const isLater = ({ time }: Change) => !this.prompt && time > Date.now() - delay
    const later = this.changes.filter((change) => change.store === store && isLater(change))
    for (const { id, was, place } of later.reverse()) {
      const index = rows.findIndex((row) => row[store.key] === id)
      rows.splice(index < 0 ? place : index, index < 0 ? 0 : 1, ...(was ? [was as Row] : []))
    }
    return rows
  }
}
