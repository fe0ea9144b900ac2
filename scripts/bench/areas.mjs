import { gzipSync } from 'node:zlib'

const areaOf = (chunk) => chunk.moduleIds.map((id) => /\/src\/areas\/([^/]+)\/index\.ts$/.exec(id)?.[1]).find(Boolean)

/**
 * Finds the area that loads the most script when it is opened. It counts the area's definitions and all that they
 * import, from the engine and other areas too, but not what the login screen has loaded already.
 */
export function largestArea(bundle) {
  const chunks = new Map(bundle.filter(({ type }) => type === 'chunk').map((chunk) => [chunk.fileName, chunk]))

  function needed(chunk, found = new Set()) {
    found.add(chunk)
    for (const name of chunk.imports) if (!found.has(chunks.get(name))) needed(chunks.get(name), found)
    return found
  }

  const login = needed([...chunks.values()].find(({ isEntry, name }) => isEntry && name === 'index'))
  const sizeOf = (chunk) => (login.has(chunk) ? 0 : gzipSync(chunk.code).length / 1024)
  const areas = [...chunks.values()].filter(areaOf).map((chunk) => ({
    script: [...needed(chunk)].reduce((sum, part) => sum + sizeOf(part), 0),
    remark: areaOf(chunk),
  }))
  return areas.sort((one, other) => other.script - one.script)[0]
}
