import { regions } from './region-list'

/**
 * An administrative division; records store its `value`. The client only needs the names in `paths`. The other members
 * complete the tree for a form that lets the user choose a division.
 */
export interface RegionNode {
  value: string
  parent_id: string
  label: string
  short_name: string
  /** "1" province, "2" prefecture, "3" county. */
  district_level: string
  children?: RegionNode[]
}

/** The full name of each division by its id, such as "河北省/直辖县/辛集市". */
export const paths = new Map<string, string>()
let lastId = 10000000

function shortName(name: string, parent?: RegionNode) {
  if (parent && /^(直辖|市辖)/.test(name)) return parent.short_name
  if (name.includes('|')) return name.slice(0, name.indexOf('|'))
  return name.length > 2 ? name.slice(0, -1) : name
}

function create(entry: string, level: number, parent?: RegionNode): RegionNode {
  const [name = '', id = lastId + 1] = entry.split('=')
  lastId = Number(id)
  const node: RegionNode = {
    value: String(id),
    parent_id: parent?.value ?? '10000000',
    label: name.replace('|', ''),
    short_name: shortName(name, parent),
    district_level: String(level),
  }
  if (level < 3) node.children = []
  paths.set(node.value, (parent ? paths.get(parent.value) : '') + node.label + (level < 3 ? '/' : ''))
  return node
}

function readRegions(text: string): RegionNode[] {
  const provinces: RegionNode[] = []
  for (const line of text.trim().split('\n')) {
    if (!line.startsWith(' ')) {
      provinces.push(create(line, 1))
      continue
    }
    const [name = '', counties = ''] = line.trim().split(':')
    const province = provinces.at(-1)!
    const prefecture = create(name, 2, province)
    province.children!.push(prefecture)
    const own = prefecture.label.endsWith('市') ? ['市辖区'] : []
    prefecture.children = [...own, ...counties.split(' ').filter(Boolean)].map((county) =>
      create(county, 3, prefecture),
    )
  }
  return provinces
}

export const data = readRegions(regions)
