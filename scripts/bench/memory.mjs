/** What the client holds after opening the same 20 screens ten times, and what it held after the first time. */
export async function sameScreens(phone) {
  const { menu, walk } = await signedIn(phone)
  const early = await walk(menu, 20)
  return [(await walk(menu.slice(0, early.functions), 200 - early.screens)).held, early.held]
}

/**
 * Goes through 200 different screens twice. The first round loads the code of every area on its way, so the heap must
 * grow. The second round needs nothing new: what grows then is a leak.
 */
export async function differentScreens(phone) {
  const { menu, walk } = await signedIn(phone)
  const early = await walk(menu, 20)
  const first = await walk(menu.slice(early.functions), 200 - early.screens)
  const second = await walk(menu, early.screens + first.screens)
  if (second.functions !== early.functions + first.functions) throw new Error('The second round took another way')

  const pair = (one, other) => ({ firstHeap: one.heap, firstNodes: one.nodes, ...other })
  return [pair(first.held, second.held), pair(early.held, first.held)]
}

async function signedIn({ page, session, signIn }) {
  await signIn()
  const menu = await page.evaluate(() => [
    ...new Set([...document.querySelectorAll('[data-router]')].map(({ dataset }) => dataset.router)),
  ])

  /** Visits the functions in turn until `count` screens were open, and measures back on the home screen. */
  async function walk(routers, count) {
    let functions = 0
    let screens = 0
    while (screens < count) screens += await page.evaluate(visit, routers[functions++ % routers.length])
    // The last screen's toasts and timers must run out first.
    await page.waitForTimeout(3000)
    return { functions, screens, held: await held(session) }
  }

  return { menu, walk }
}

async function held(session) {
  for (let pass = 0; pass < 3; pass++) await session.send('HeapProfiler.collectGarbage')
  const { usedSize } = await session.send('Runtime.getHeapUsage')
  const { nodes } = await session.send('Memory.getDOMCounters')
  return { heap: usedSize / 2 ** 20, nodes }
}

/** Opens and closes a function's list, its first record and its form, as far as it has them. Returns how many opened. */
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
