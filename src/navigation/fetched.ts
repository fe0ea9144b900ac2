type Fetch<T> = () => Promise<T>

const come = new WeakMap<Fetch<unknown>, unknown>()

/** Code that has come once is there at once: a second import would let a frame pass before the screen's first call. */
export async function fetched<T>(fetch: Fetch<T>): Promise<T> {
  if (!come.has(fetch)) come.set(fetch, await fetch())
  return come.get(fetch) as T
}

/** Fetches code that the next taps will need, one piece after the other. A failure is told by the screen that needs it. */
export async function fetchAhead(...pieces: Fetch<unknown>[]) {
  for (const piece of pieces) await fetched(piece).catch(() => {})
}
