import { type Api } from '@/server/request'
import { toast } from '@/ui/feedback'
import type { Place, Row } from '../types'
import type { Levels } from './definition'

export const nodeKey = (levels: Levels) => levels.as ?? 'str'

export const childrenOf = (node: Row | undefined, { children }: Levels): Row[] => node?.[children!] ?? []

/** In a tree that loads level by level, any node may have children. */
export const leadsOn = (node: Row, levels: Levels) =>
  levels.leadsOn?.(node) ?? (!levels.children || childrenOf(node, levels).length > 0)

export async function descend(node: Row, levels: Levels, on: Place, load?: Api) {
  const { screen, probe, filter, named, leaf = '没有下级' } = levels
  const found = async () => !probe || (await load!({ ...probe, ...filter!(node, on.query) }))?.length
  if (!leadsOn(node, levels) || !(await found())) return typeof leaf === 'string' ? toast.fail(leaf) : leaf()
  await on.open(`./${screen}`, { ...on.query, name: named ? on.title : undefined, [nodeKey(levels)]: node })
}
