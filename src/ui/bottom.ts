/** A scroll handler that runs the task each time the end comes into reach. */
export function atBottom(task: () => unknown) {
  let reachedEnd = -Infinity
  return ({ target }: Event) => {
    const { scrollTop, clientHeight, scrollHeight } = target as HTMLElement
    if (scrollTop + clientHeight < scrollHeight - 60) reachedEnd = -Infinity
    // One jump can lead from an end to the next; a changed last line alone makes no new end.
    else if (scrollHeight > reachedEnd + clientHeight / 2) {
      reachedEnd = scrollHeight
      void task()
    }
  }
}
