import type { RouteNode, TapCount } from '@/server/api/system'
import { flatTable, groupedTable, systemTable, type MenuGroupRow, type MenuItem } from './menus'

type Roles = (string | number)[]

/** A function as a menu shows it. */
export interface MenuFunction extends MenuItem {
  name: string
  /** Its sort key in "常用功能", where the highest comes first. */
  count?: number
}

interface FlatGroup {
  name: string
  menu: MenuFunction[]
}

export interface MenuGroup {
  /** The key of its first tab. */
  routers: string
  /** The heading. It is empty in a group with a tab bar. */
  name: string
  tabs: { name: string; tab: number }[]
  /** The tab to begin with, in groups with a tab bar. */
  current?: number
  menu: (MenuFunction & { tab: number })[]
}

const admits = (node: RouteNode, roles: Roles) =>
  !!node.authority?.role?.some((role) => roles.some((mine) => String(mine) === String(role)))

/** The flat menu: the functions that the server grants and the client knows, with the most used ones first. */
export function get(tree: RouteNode[], roles: Roles, keyword: string, taps: TapCount[]): FlatGroup[] {
  const most: FlatGroup = { name: '常用功能', menu: [] }
  const groups = [most]
  const highest = taps[0]?.tapTime ?? 0
  const countOf = (router: string) => {
    if (router === 'Task') return highest + 2
    if (router === 'TaskProcess') return highest + 1
    return taps.slice(0, 6).find(({ routerCode }) => routerCode === router)?.tapTime
  }

  function visit(node: RouteNode, name: string, group?: FlatGroup) {
    const item = flatTable[node.router ?? '']
    const granted = !!item && admits(node, roles)
    if (granted && name.includes(keyword)) {
      const count = countOf(item.router)
      if (count !== undefined) most.menu.push({ ...item, name, count })
      group?.menu.push({ ...item, name })
    }
    // The children of a function that isn't granted are put into no group.
    const own = item && !granted ? undefined : { name, menu: [] }
    if (own && name) groups.push(own)
    for (const child of node.children ?? []) visit(child, child.name ?? '', own)
  }

  for (const node of tree) visit(node, node.title ?? '')
  most.menu.sort((a, b) => b.count! - a.count!)
  return groups.filter((group) => group.menu.length)
}

/** Maps each router key to the first node that has it, and to that node's label. */
function firstNodes(tree: RouteNode[]) {
  const found = new Map<string, { node: RouteNode; name: string }>()
  const visit = (node: RouteNode, name = '') => {
    if (node.router && !found.has(node.router)) found.set(node.router, { node, name })
    for (const child of node.children ?? []) visit(child, child.name)
  }
  for (const node of tree) visit(node, node.title)
  return found
}

function build(table: MenuGroupRow[], tree: RouteNode[], roles: Roles, tabName: (name: string) => string): MenuGroup[] {
  const nodes = firstNodes(tree)
  const granted = (router: string) => {
    const found = nodes.get(router)
    return found && admits(found.node, roles) ? found : undefined
  }
  return table.flatMap((row) => {
    const keys = Object.keys(row)
    const tabs = keys.flatMap((router, tab) => {
      const found = granted(router)
      return found ? { name: tabName(found.name), tab } : []
    })
    if (!tabs.length) return []
    const menu = Object.values(row).flatMap((items, tab) =>
      items.flatMap((item) => {
        const found = granted(item.router)
        return found ? { ...item, name: found.name, tab } : []
      }),
    )
    const group = { routers: keys[0]!, tabs, menu }
    return keys.length > 1 ? { ...group, name: '', current: 0 } : { ...group, name: tabs[0]!.name }
  })
}

/** The grouped home menu. */
export const getRouters = (tree: RouteNode[], roles: Roles) => build(groupedTable, tree, roles, (name) => name)

/** The menu of a sub-system. Its tabs are narrow, so their names are cut to four characters. */
export const getRouter = (tree: RouteNode[], roles: Roles) =>
  build(systemTable, tree, roles, (name) => name.slice(0, 4))
