/** Matches every JSON string. If a colon follows, the string is a key. */
const quoted = /"(?:[^"\\]|\\.)*"(\s*:)?/g

/** The entries of a warning's JSON text, in their written order. Empty if the text isn't a JSON object. */
export function sourcesOf(content: unknown): [label: string, value: unknown][] {
  if (typeof content !== 'string' || !/^\s*\{/.test(content)) return []
  try {
    const values = JSON.parse(content)
    // JavaScript moves numeric keys such as "2025" to the front. Prefixing every key with "_" keeps the order.
    const marked = JSON.parse(content.replace(quoted, (text, colon) => (colon ? `"_${text.slice(1)}` : text)))
    return Object.keys(marked).map((name) => {
      const value = values[name.slice(1)]
      return [name.slice(1), value && typeof value === 'object' ? JSON.stringify(value) : value]
    })
  } catch {
    return []
  }
}
