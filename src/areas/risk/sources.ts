/** Every text in quotes; a colon behind it makes it a member's name. */
const quoted = /"(?:[^"\\]|\\.)*"(\s*:)?/g

/** The members of a warning's JSON text in the order in which they stand; none where that is no object. */
export function sourcesOf(content: unknown): [label: string, value: unknown][] {
  if (typeof content !== 'string' || !/^\s*\{/.test(content)) return []
  try {
    const values = JSON.parse(content)
    // An object puts names like "2025" first, unless something stands before them.
    const marked = JSON.parse(content.replace(quoted, (text, colon) => (colon ? `"_${text.slice(1)}` : text)))
    return Object.keys(marked).map((name) => {
      const value = values[name.slice(1)]
      return [name.slice(1), value && typeof value === 'object' ? JSON.stringify(value) : value]
    })
  } catch {
    return []
  }
}
