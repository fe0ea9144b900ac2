import { Refusal } from './errors'
import { post } from './request'

interface DictionaryNode {
  value: string
  title: string
  children?: DictionaryNode[] | null
}

/** Titles by value. As an object it already stands in the order of all options: whole numbers first, rising. */
export type Level = Record<string, string>

/** For one code, a level map per tree level: "Tarvex_HTLX", "Tarvex_HTLX.01" ... */
export type DictionaryMap = Record<string, Level>

/** The level maps of several codes together. */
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

/** Asks for dictionaries. Without a tree for every code nothing is handed on: an unnamed value would pass for an empty one. */
export async function GetDictionarayValue(codes: string[], callback: (maps: Record<string, DictionaryMap>) => void) {
  const trees = await getDictionaryTreeByCodes({ codes })
  if (!codes.every((code) => Array.isArray(trees?.[code]))) throw new Refusal('数据字典加载失败')
  callback(Object.fromEntries(codes.map((code) => [code, levelsOf(code, trees[code]!)])))
}

const levelMaps = (names: Names, code: string, levels: string[] = []) =>
  ['', ...levels].map((level) => names[level ? `${code}.${level}` : code])

/** One map over the top and further levels, a later level winning; '' is the top once more. */
export const merged = (names: Names, code: string, levels?: string[]): Level =>
  Object.assign({}, ...levelMaps(names, code, levels))

/** The title that a value has in the merged map. Lists ask for it in every line, so nothing is merged for it. */
export const titleOf = (names: Names, code: string, value: string, levels?: string[]): string =>
  levelMaps(names, code, levels)
    .map((titles) => titles?.[value])
    .findLast((title) => title !== undefined) ?? ''
