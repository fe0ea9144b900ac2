import { Refusal } from './errors'
import { post } from './request'

interface DictionaryNode {
  value: string
  title: string
  children?: DictionaryNode[] | null
}

/** Titles by value. An object's key order is the order that options need: integers rising, then the rest as listed. */
export type Level = Record<string, string>

/** One dictionary's levels: its top under "Tarvex_HTLX", the children of "01" under "Tarvex_HTLX.01", and so on. */
export type DictionaryMap = Record<string, Level>

/** The levels of several dictionaries in one object. */
export type Names = DictionaryMap

const getDictionaryTreeByCodes = post<Record<string, DictionaryNode[]>>('/api/v1/SystemManage/getDictionaryTreeByCodes')

function levelsOf(code: string, nodes: DictionaryNode[], levels: DictionaryMap = {}): DictionaryMap {
  levels[code] = {}
  for (const { value, title, children } of nodes) {
    levels[code][value] = title
    if (children?.length) levelsOf(`${code}.${value}`, children, levels)
  }
  return levels
}

/** Loads dictionaries, and throws if any is missing: a value without its title would look like an empty one. */
export async function GetDictionarayValue(codes: string[], callback: (maps: Record<string, DictionaryMap>) => void) {
  const trees = await getDictionaryTreeByCodes({ codes })
  if (!codes.every((code) => Array.isArray(trees?.[code]))) throw new Refusal('数据字典加载失败')
  callback(Object.fromEntries(codes.map((code) => [code, levelsOf(code, trees[code]!)])))
}

const levelMaps = (names: Names, code: string, levels: string[] = []) =>
  ['', ...levels].map((level) => names[level ? `${code}.${level}` : code])

/** Merges a dictionary's top with the given levels, later ones winning. The level '' stands for the top again. */
export const merged = (names: Names, code: string, levels?: string[]): Level =>
  Object.assign({}, ...levelMaps(names, code, levels))

/** Gives the same as `merged(...)[value]`, but without merging, since lists call it for every line. */
export const titleOf = (names: Names, code: string, value: string, levels?: string[]): string =>
  levelMaps(names, code, levels)
    .map((titles) => titles?.[value])
    .findLast((title) => title !== undefined) ?? ''
