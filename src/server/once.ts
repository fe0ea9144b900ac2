/** Caches a request's result. Calls during the request share it, and after a failure the next call tries again. */
export function once<T>(ask: () => Promise<T>): () => Promise<T> {
  let asked: Promise<T> | undefined
  return () =>
    (asked ??= ask().catch((error) => {
      asked = undefined
      throw error
    }))
}
