import { configValues } from '@/server/api/config'
import { getDepartmentTreeList, type DepartmentNode } from '@/server/api/organisation'
import type { Level } from '@/server/dictionary'
import { rowsOf } from '@/server/request'

export const departments = 'departments'
export const regions = 'regions'
export const areas = 'projectArea'

/** Department names by id. If an id appears twice, its first node wins. */
function titlesOf(nodes: DepartmentNode[], titles: Level = {}): Level {
  for (const { value, title, children } of nodes) {
    titles[value] ??= title ?? ''
    titlesOf(children ?? [], titles)
  }
  return titles
}

interface Area {
  value: string
  label: string
  children?: Area[]
}

/** Parses the server's `projectArea` setting, a JSON tree, into paths by id, such as "江城市/" and "江城市/滨江区". */
function pathsOf(text: string): Level {
  try {
    const tree = JSON.parse(text) as Area[]
    const paths = tree.flatMap(({ value, label, children }) => [
      [value, `${label}/`],
      ...(children ?? []).map((child) => [child.value, `${label}/${child.label}`]),
    ])
    return Object.fromEntries(paths) as Level
  } catch {
    return {}
  }
}

/** The name under which a failure of each of these requests is shown. */
export const namesElsewhere: Record<string, string> = {
  [departments]: '部门名称',
  [regions]: '行政区划',
  [areas]: '项目区域',
}

/** Names by id that formats use like a dictionary, but that don't come from the dictionary endpoint. */
export const elsewhere: Record<string, () => Promise<Level>> = {
  [departments]: async () => titlesOf(await rowsOf(getDepartmentTreeList({}))),
  [regions]: async () => Object.fromEntries((await import('@/server/regions')).paths),
  [areas]: async () => pathsOf((await configValues(areas))[areas]),
}
