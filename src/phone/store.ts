/** The phone's key-value store: synchronous, kept over restarts. A key that was never written reads as ''. */
const prefix = 'pm:'

let stored = (_key: string): void => {}
/** Runs after every change of the store, with the changed key. There is one such handler. */
export const onStored = (handler: typeof stored) => void (stored = handler)

export const store = {
  // Stored values have no type: the caller knows what it wrote under the key.
  get(key: string): any {
    const text = localStorage.getItem(prefix + key)
    return text === null ? '' : JSON.parse(text)
  },
  set(key: string, value: unknown) {
    localStorage.setItem(prefix + key, JSON.stringify(value ?? ''))
    stored(prefix + key)
  },
  remove(key: string) {
    localStorage.removeItem(prefix + key)
    stored(prefix + key)
  },
}
