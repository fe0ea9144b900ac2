type Fetch<T> = () => Promise<T>

const come = new WeakMap<Fetch<unknown>, unknown>()

/** Caches a dynamic import. Importing a loaded module again would delay the screen's first request by a frame. */
export async function fetched<T>(load: Fetch<T>): Promise<T> {
  if (!come.has(load)) {
    // Chromium doesn't ask again for a module that has failed, so a page that seems offline asks for itself first.
    if (globalThis.navigator?.onLine === false) await fetch(location.href, { cache: 'no-store' })
    come.set(load, await load())
  }
  return come.get(load) as T
}

/** Preloads modules one after the other. A failure is ignored here: the screen that needs the module reports it. */
export async function fetchAhead(...pieces: Fetch<unknown>[]) {
  for (const piece of pieces) await fetched(piece).catch(() => {})
}
