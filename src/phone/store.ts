/** The phone's key-value store: synchronous, kept over restarts. A key that was never written reads as ''. */
const prefix = 'pm:'

export const store = {
  // Values come from outside the program's types; the readers know what they wrote.
  get(key: string): any {
    const text = localStorage.getItem(prefix + key)
    return text === null ? '' : JSON.parse(text)
  },
  set(key: string, value: unknown) {
    localStorage.setItem(prefix + key, JSON.stringify(value ?? ''))
  },
  remove(key: string) {
    localStorage.removeItem(prefix + key)
  },
}
