import { family, flowState, withColons, type Cell, type Family, type ListDefinition } from '@/records'

interface Mirrored extends Pick<Family, 'directory' | 'name' | 'key'> {
  list: Pick<ListDefinition, 'load' | 'filter' | 'search'> & { state: string }
  /** How the details get their record; by default they show the row. */
  details?: Partial<Family['details']>
  lines: Cell[]
}

/** A ledger whose card and details show the same: the project, then `lines`, then the flow state. */
export const mirrored = ({ list, details = { handed: 'row' }, lines, ...ledger }: Mirrored) =>
  family({
    ...ledger,
    list: { ...list, title: 'pName', lines: withColons(lines) },
    details: { ...details, pieces: [['项目名称', 'pName'], ...lines, ['流程状态', list.state, flowState]] },
  })
