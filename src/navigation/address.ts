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

/** The value that a query text was packed from; a broken text is as good as none. */
export function unpack<T>(text: string | undefined): T | undefined {
  try {
    return text ? (JSON.parse(text) as T) : undefined
  } catch {
    return undefined
  }
}
