/** What a screen is opened with. Texts arrive as they are; anything else travels as JSON text. */
export type Query = Record<string, unknown>

/** "./update" and "../../pageJ/x" are seen from the directory of the screen that names them. */
export function resolvePath(path: string, from = ''): string {
  if (!path.startsWith('.')) return path.replace(/^\//, '')
  const parts = from.split('/').slice(0, -1)
  for (const part of path.split('/')) {
    if (part === '..') parts.pop()
    else if (part !== '.') parts.push(part)
  }
  return parts.join('/')
}

export function pack(query: Query = {}): Record<string, string> {
  const packed: Record<string, string> = {}
  for (const [name, value] of Object.entries(query))
    if (value !== undefined) packed[name] = typeof value === 'string' ? value : JSON.stringify(value)
  return packed
}

function parse(text = ''): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

const isRecord = (value: unknown) => !!value && typeof value === 'object' && !Array.isArray(value)

/** The record that a query text was packed from; a broken text, or one of another shape, is as good as none. */
export function unpack<T extends object>(text: string | undefined): T | undefined {
  const value = parse(text)
  return isRecord(value) ? (value as T) : undefined
}

/** The same for a list of records. */
export function unpackList<T extends object>(text: string | undefined): T[] {
  const value = parse(text)
  return Array.isArray(value) ? value.filter(isRecord) : []
}
