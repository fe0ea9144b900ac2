/** The parameters that a screen is opened with. Strings arrive unchanged, and any other value as JSON text. */
export type Query = Record<string, unknown>

/**
 * Resolves a relative path against the screen `from`: "./update" from "pageF/Design/index" is "pageF/Design/update".
 */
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

/** Parses a record from a query value. Gives undefined if the text is missing, is broken or isn't an object. */
export function unpack<T extends object>(text: string | undefined): T | undefined {
  const value = parse(text)
  return isRecord(value) ? (value as T) : undefined
}

/** Parses a list of records from a query value. Gives an empty list if the text isn't one. */
export function unpackList<T extends object>(text: string | undefined): T[] {
  const value = parse(text)
  return Array.isArray(value) ? value.filter(isRecord) : []
}
