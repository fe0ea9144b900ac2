type Fetch<T> = () => Promise<T>

const come = new WeakMap<Fetch<unknown>, unknown>()

/** Caches a dynamic import. Importing a loaded module again would delay the screen's first request by a frame. */
export async function fetched<T>(fetch: Fetch<T>): Promise<T> {
  if (!come.has(fetch)) come.set(fetch, await fetch())
  return come.get(fetch) as T
}

/** Preloads modules one after the other. A failure is ignored here: the screen that needs the module reports it. */
export async function fetchAhead(...pieces: Fetch<unknown>[]) {
  for (const piece of pieces) await fetched(piece).catch(() => {})
}
