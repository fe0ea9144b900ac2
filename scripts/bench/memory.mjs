/**
 * What the client holds on its home screen after 200 screens, and after the first 20 of them. Going `onward` through
 * the menu, it also keeps the code of every area on the way; otherwise the first 20 are opened again and again.
 */
export const leftBehind =
  ({ onward }) =>
  async ({ page, session, signIn }) => {
    await signIn()
    const menu = await page.evaluate(() => [
      ...new Set([...document.querySelectorAll('[data-router]')].map(({ dataset }) => dataset.router)),
    ])
    let functions = 0
    let screens = 0

    async function openUntil(count, routers) {
      while (screens < count) screens += await page.evaluate(visit, routers[functions++ % routers.length])
      // Toasts and timers of the last screen run out.
      await page.waitForTimeout(3000)
      return held(session)
    }

    const early = await openUntil(20, menu)
    return [await openUntil(200, onward ? menu : menu.slice(0, functions)), early]
  }

async function held(session) {
  for (let pass = 0; pass < 3; pass++) await session.send('HeapProfiler.collectGarbage')
  const { usedSize } = await session.send('Runtime.getHeapUsage')
  const { nodes } = await session.send('Memory.getDOMCounters')
  return { heap: usedSize / 2 ** 20, nodes }
}

/** Opens a function, its first record and its form, as far as it has them, and closes them. Gives their number. */
async function visit(router) {
  const screens = () => [...document.querySelectorAll('.screen')]
  const front = () => screens().at(-1)
  const pause = (ms) => new Promise((resolve) => setTimeout(resolve, ms))

  async function settled() {
    await pause(150)
    for (let tries = 0; tries < 100 && front().querySelector('.van-loading[role=status]'); tries++) await pause(50)
  }

  async function within(control, further = async () => 0) {
    const depth = screens().length
    if (!control) return 0
    control.click()
    await settled()
    if (screens().length === depth) return 0
    const count = 1 + (await further())
    front().querySelector('.van-nav-bar__left').click()
    await settled()
    if (screens().length > depth) throw new Error(`${front().dataset.path} stays open`)
    return count
  }

  const create = () => [...front().querySelectorAll('button')].find(({ innerText }) => innerText.trim() === '新建')
  return within(
    document.querySelector(`[data-router="${router}"]`),
    async () => (await within(front().querySelector('article.pressable'))) + (await within(create())),
  )
}
