/*
 * Checks the tree and the paths that are built from the region list when the module loads. An id
 * that the list doesn't give is the one before it plus one, so a lost entry would shift those that
 * follow.
 */
import { expect, test } from 'vitest'
import { data, paths, type RegionNode } from './regions'

/**
 * Puts each node before its children, which is the order in which the ids were given out.
 */
const flat = (nodes: RegionNode[]): RegionNode[] => nodes.flatMap((node) => [node, ...flat(node.children ?? [])])
const all = flat(data)

test('ids rise through a tree of three levels', () => {
  expect(all.every(({ value }, index) => !index || value > all[index - 1]!.value)).toBe(true)
  expect(all.every(({ value }) => /^\d{8}$/.test(value))).toBe(true)
  // Collects the nodes that break the rule: a county with children, or a higher division without.
  expect(all.filter((node) => (node.district_level === '3') !== !node.children?.length)).toEqual([])
})

test.each([
  ['10000001', '10000000', '北京市', '北京', '1'],
  ['10000002', '10000001', '直辖区', '北京', '2'],
  ['10000003', '10000002', '东城区', '东城', '3'],
  ['10000203', '10000002', '西城区', '西城', '3'],
  ['10007362', '10000000', '天津市', '天津', '1'],
  ['10013267', '10000000', '河北省', '河北', '1'],
  ['10066813', '10013267', '直辖县', '河北', '2'],
  ['10067371', '10066813', '辛集市', '辛集', '3'],
  ['10604131', '10000000', '贵州省', '贵州', '1'],
  ['10604132', '10604131', '贵阳市', '贵阳', '2'],
  ['10604133', '10604132', '市辖区', '贵阳', '3'],
  ['10604134', '10604132', '南明区', '南明', '3'],
  ['10698440', '10000000', '新疆维吾尔自治区', '新疆', '1'],
  ['10713697', '10698440', '直辖县', '新疆', '2'],
  ['10714363', '10713697', '铁门关市', '铁门关', '3'],
])('%s is known to the platform', (value, parent_id, label, short_name, district_level) => {
  expect(all.find((node) => node.value === value)).toMatchObject({ parent_id, label, short_name, district_level })
})

// Ids may come as numbers or strings. The provinces' parent, 10000000, has no path of its own.
test.each([
  [10067371, '河北省/直辖县/辛集市'],
  ['10000002', '北京市/直辖区/'],
  ['10000001', '北京市/'],
  ['10000000', ''],
  ['', ''],
  [undefined, ''],
])('the path of %s is "%s"', (id, path) => {
  expect(paths.get(String(id)) ?? '').toBe(path)
})
