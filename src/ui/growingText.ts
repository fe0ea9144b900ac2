// Vant measures a growing text at each change by collapsing it for a moment. Its screen is shorter then, so the browser
// scrolls it up and leaves it there. The browser also shows the caret before the text grows, and not after.
// The bars that a text can grow under load this script, since the login screen has to do without it.

/** Keeps a text's room while it is measured: its parent stays as high as the text was last. */
new MutationObserver((changes) => {
  for (const { target } of changes)
    if (target instanceof HTMLTextAreaElement)
      target.parentElement?.style.setProperty('min-height', target.style.height)
}).observe(document, { subtree: true, attributeFilter: ['style'] })

/** How much of the page's lower end lies under the keyboard. Only some browsers shorten the page instead. */
const covered = () => Math.round(innerHeight - visualViewport!.offsetTop - visualViewport!.height)

/** Scrolls the line with the caret into sight. A copy of the text that ends at the caret shows where that line is. */
function showCaret(area: Element | null) {
  if (!(area instanceof HTMLTextAreaElement)) return
  const line = area.cloneNode() as HTMLTextAreaElement
  line.value = area.value.slice(0, area.selectionEnd)
  line.rows = 1
  line.style.cssText = `position: absolute; visibility: hidden; width: ${area.offsetWidth}px`
  area.after(line)
  line.style.top = `${area.offsetTop - area.scrollTop + line.scrollHeight - line.offsetHeight}px`
  if (covered() > 0) line.style.scrollMarginBottom = `${covered()}px`
  line.scrollIntoView({ block: 'nearest' })
  line.remove()
}

// Vant measures before the next frame.
addEventListener(
  'input',
  ({ target }) => target instanceof HTMLTextAreaElement && requestAnimationFrame(() => showCaret(target)),
  true,
)

let { height } = visualViewport!
visualViewport!.addEventListener('resize', () => {
  const keyboardOpens = visualViewport!.height < height
  height = visualViewport!.height
  if (keyboardOpens) showCaret(document.activeElement)
})
