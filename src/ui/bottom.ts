/** Whether the user has scrolled so far down that the next rows should come. */
export const nearBottom = ({ scrollTop, clientHeight, scrollHeight }: HTMLElement) =>
  scrollTop + clientHeight >= scrollHeight - 60

/** Makes a scroll handler that runs the task once each time the user gets near the bottom. */
export function atBottom(task: () => unknown) {
  let reachedEnd = -Infinity
  return ({ target }: Event) => {
    const scroller = target as HTMLElement
    const { clientHeight, scrollHeight } = scroller
    // The last scroll event may come only when another screen covers this one.
    if (!clientHeight) return
    if (!nearBottom(scroller)) reachedEnd = -Infinity
    // One jump can go from the old bottom straight to that of the next page, and a list that is loaded again may end
    // higher up. Both count again. A small change in height, such as a taller last line, doesn't.
    else if (Math.abs(scrollHeight - reachedEnd) > clientHeight / 2) {
      reachedEnd = scrollHeight
      void task()
    }
  }
}
