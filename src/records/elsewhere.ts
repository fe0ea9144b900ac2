import { getDepartmentTreeList, type DepartmentNode } from '@/server/api/organisation'
import type { Level } from '@/server/dictionary'
import { rowsOf } from '@/server/request'

export const departments = 'departments'

/** The first node that carries an id names it. */
function titlesOf(nodes: DepartmentNode[], titles: Level = {}): Level {
  for (const { value, title, children } of nodes) {
    titles[value] ??= title ?? ''
    titlesOf(children ?? [], titles)
  }
  return titles
}

/** Titles that a format names like a dictionary's, though another call brings them. */
export const elsewhere: Record<string, () => Promise<Level>> = {
  [departments]: async () => titlesOf(await rowsOf(getDepartmentTreeList({}))),
}
