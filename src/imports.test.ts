import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { posix } from 'node:path'
import { fileURLToPath } from 'node:url'
import { expect, test } from 'vitest'

const root = fileURLToPath(new URL('.', import.meta.url))
const files = readdirSync(root, { recursive: true, encoding: 'utf8' })
  .map((file) => file.replaceAll('\\', '/'))
  .filter((file) => /\.(ts|vue)$/.test(file) && !file.endsWith('.test.ts'))

function resolved(from: string, name: string) {
  const path = name.startsWith('@/') ? name.slice(2) : posix.join(posix.dirname(from), name)
  return [`${path}.ts`, posix.join(path, 'index.ts')].find((file) => existsSync(root + file)) ?? path
}

/** Every import within src/. An `eager` one runs before the importing file does, unlike a type or dynamic import. */
const imports = files.flatMap((from) => {
  const statements = /^(?:import|export) (type )?[^'=]*?from '([@.][^']*)'|\bimport\('([@.][^']*)'\)/gm
  return [...readFileSync(root + from, 'utf8').matchAll(statements)]
    .filter(([, , named, later]) => /^(@\/|\.)/.test(named ?? later!))
    .map(([, type, named, later]) => ({ from, to: resolved(from, named ?? later!), eager: !type && !later }))
})

const folderOf = (file: string) => file.split('/')[0]!
const areaOf = (file: string) => /^areas\/(\w+)\//.exec(file)?.[1]

test('imports point one way, and the small parts know no server', () => {
  const layers = [['phone', 'ui'], ['navigation', 'server'], ['workflow'], ['records'], ['boards', 'shell'], ['areas']]
  const layerOf = (file: string) => layers.findIndex((folders) => folders.includes(folderOf(file)))
  // The one exception: a component of ui/ may use the screen that it is on.
  const ofScreen = (from: string, to: string) => folderOf(from) === 'ui' && folderOf(to) === 'navigation'
  const upwards = imports.filter(({ from, to }) => layerOf(from) >= 0 && layerOf(to) > layerOf(from))
  expect(upwards.filter(({ from, to }) => !ofScreen(from, to))).toEqual([])
})

test("an area takes from another only what stands in that one's shared.ts", () => {
  const between = imports.filter(({ from, to }) => areaOf(from) && areaOf(to) && areaOf(from) !== areaOf(to))
  expect(between).not.toEqual([])
  expect(between.filter(({ to }) => to !== `areas/${areaOf(to)}/shared.ts`)).toEqual([])
})

test('no files import each other in a circle', () => {
  const cleared = new Set<string>()
  function visit(file: string, way: string[]) {
    expect(way, [...way, file].join(' > ')).not.toContain(file)
    if (cleared.has(file)) return
    for (const { from, to, eager } of imports) if (eager && from === file) visit(to, [...way, file])
    cleared.add(file)
  }
  for (const file of files) visit(file, [])
})
