export interface NodeFields {
  id: string
  name: string
  children: string
}

/** A node as the list shows it, with the node's own id and name beside these. */
export interface TreeRow {
  /** Ids of its ancestors, the root first. */
  parentId: unknown[]
  rank: number
  showChild: boolean
  show: boolean
  /** A node without children. */
  lastRank: boolean
  [field: string]: any
}

/** The nodes in the order they are shown, all closed. */
export function treeRows(nodes: any[], fields: NodeFields, parentId: unknown[] = []): TreeRow[] {
  const rank = parentId.length
  return nodes.flatMap((node) => {
    const { [fields.children]: children, ...own } = node
    const below = Array.isArray(children) ? treeRows(children, fields, [...parentId, node[fields.id]]) : []
    return [{ ...own, parentId, rank, showChild: false, show: rank === 0, lastRank: !below.length }, ...below]
  })
}

/** Opens a row for its direct children, or closes it with everything below. */
export function toggle(rows: TreeRow[], row: TreeRow) {
  row.showChild = !row.showChild
  for (let place = rows.indexOf(row) + 1; rows[place] && rows[place]!.rank > row.rank; place++) {
    const below = rows[place]!
    if (!row.showChild) below.show = below.showChild = false
    else if (below.rank === row.rank + 1) below.show = true
  }
}
