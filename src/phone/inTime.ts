/**
 * Gives what `work` gives, or rejects after `limit` ms of silence or when `ended` is aborted. Work whose answer comes in
 * parts calls `heard` at each of them. The abort signal alone isn't enough, since the phone's native calls ignore it.
 */
export async function inTime<T>(
  limit: number,
  work: (signal: AbortSignal, heard: () => void) => Promise<T>,
  ended?: AbortSignal,
): Promise<T> {
  ended?.throwIfAborted()
  const clock = new AbortController()
  let timer: ReturnType<typeof setTimeout>
  const silence = new Promise<never>((_, reject) => {
    clock.signal.addEventListener('abort', () => reject(new Error('no answer in time')))
  })
  const stop = () => clock.abort()
  const heard = () => {
    clearTimeout(timer)
    timer = setTimeout(stop, limit)
  }
  heard()
  ended?.addEventListener('abort', stop)
  try {
    return await Promise.race([work(clock.signal, heard), silence])
  } finally {
    clearTimeout(timer!)
    ended?.removeEventListener('abort', stop)
  }
}
