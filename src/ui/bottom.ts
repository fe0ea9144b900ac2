/** A scroll handler that runs the task each time the end comes into reach. */
export function atBottom(task: () => unknown) {
  let reached = false
  return ({ target }: Event) => {
    const { scrollTop, clientHeight, scrollHeight } = target as HTMLElement
    const near = scrollTop + clientHeight >= scrollHeight - 60
    if (near && !reached) void task()
    reached = near
  }
}
