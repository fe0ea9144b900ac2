/** A question that is asked until it has an answer: again at each call, never twice at once. */
export function once<T>(ask: () => Promise<T>): () => Promise<T> {
  let asked: Promise<T> | undefined
  return () =>
    (asked ??= ask().catch((error) => {
      asked = undefined
      throw error
    }))
}
