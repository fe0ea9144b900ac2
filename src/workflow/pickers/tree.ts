export interface NodeFields {
  id: string
  name: string
  children: string
}

/** A node of the flattened tree: its own fields, and these for its display. `rank` is its depth, 0 at the root. */
export interface TreeRow {
  /** Ids of its ancestors, the root first. */
  parentId: unknown[]
  rank: number
  showChild: boolean
  show: boolean
  /** A node without children. */
  lastRank: boolean
  /** Its children haven't been asked for yet. */
  unread?: boolean
  [field: string]: any
}

/** Flattens a tree into rows in display order, all collapsed. */
export function treeRows(nodes: any[], fields: NodeFields, parentId: unknown[] = []): TreeRow[] {
  const rank = parentId.length
  return nodes.flatMap((node) => {
    const { [fields.children]: children, ...own } = node
    const below = Array.isArray(children) ? treeRows(children, fields, [...parentId, node[fields.id]]) : []
    return [{ ...own, parentId, rank, showChild: false, show: rank === 0, lastRank: !below.length }, ...below]
  })
}

/** Marks a row as expandable, since it may have children that aren't loaded yet. */
export const unread = (row: TreeRow): TreeRow => ({ ...row, lastRank: false, unread: true })

/** Inserts the loaded children below their row. */
export function branch(rows: TreeRow[], row: TreeRow, children: any[], fields: NodeFields) {
  const below = treeRows(children, fields, [...row.parentId, row[fields.id]])
  rows.splice(rows.indexOf(row) + 1, 0, ...below.map(unread))
  Object.assign(row, { unread: false, lastRank: !below.length })
}

/** Expands a row to show its direct children, or collapses it with all its descendants. */
export function toggle(rows: TreeRow[], row: TreeRow) {
  row.showChild = !row.showChild
  for (let index = rows.indexOf(row) + 1; rows[index] && rows[index]!.rank > row.rank; index++) {
    const below = rows[index]!
    if (!row.showChild) below.show = below.showChild = false
    else if (below.rank === row.rank + 1) below.show = true
  }
}
