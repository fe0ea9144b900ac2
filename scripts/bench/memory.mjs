/** What the client holds on its home screen after 200 screens, and after the first 20 of them. */
export async function leftBehind({ page, session, signIn }) {
  await signIn()
  const routers = await page.evaluate(() => [
    ...new Set([...document.querySelectorAll('[data-router]')].map(({ dataset }) => dataset.router)),
  ])
  let opened = 0

  async function heldAfter(screens) {
    while (opened < screens) opened += await page.evaluate(visit, routers.shift())
    await page.waitForTimeout(3000)
    for (let pass = 0; pass < 3; pass++) await session.send('HeapProfiler.collectGarbage')
    const { usedSize } = await session.send('Runtime.getHeapUsage')
    const { nodes } = await session.send('Memory.getDOMCounters')
    return { heap: usedSize / 2 ** 20, nodes }
  }

  const early = await heldAfter(20)
  return [await heldAfter(200), early]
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
