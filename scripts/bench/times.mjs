/** Milliseconds that a person looks at a screen before the next tap. */
const glance = 1500

export async function scriptSize({ page, open }) {
  await open()
  await page.waitForLoadState('networkidle')
  return page.evaluate(() => {
    const scripts = performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js'))
    return { script: scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1024 }
  })
}

export async function firstPaint({ page, open }) {
  await open()
  const paint = await page.evaluate(
    () =>
      new Promise((resolve) =>
        new PerformanceObserver((entries) => {
          const [paint] = entries.getEntriesByName('first-contentful-paint')
          if (paint) resolve(paint.startTime)
        }).observe({ type: 'paint', buffered: true }),
      ),
  )
  return { paint }
}

/** Times three openings: the first list after the login, a record's details, and another list of the same area. */
export async function openings({ page, signIn }) {
  const shown = []

  async function opening(control, awaited) {
    await page.waitForTimeout(glance)
    const time = await page.evaluate(untilDrawn, { control, awaited })
    await page.waitForTimeout(glance)
    shown.push(await page.locator('.screen:visible').evaluate((screen) => screen.textContent.replace(/\s/g, '')))
    return time
  }

  async function back() {
    await page.locator('.screen:visible .van-nav-bar__left').click()
    // Without a pause the client would take the next tap on the arrow for the second half of a double tap.
    await page.waitForTimeout(600)
  }

  await signIn()
  const first = await opening('[data-router="DesignConcept"]', 'article')
  const details = await opening('article', 'dd')
  await back()
  await back()
  const later = await opening('[data-router="DesignGeology"]', 'article')
  return { first, details, later, shown: shown.join(' ') }
}

/** The time from a press to the end of the first frame in which a new screen shows the `awaited` element. */
async function untilDrawn({ control, awaited }) {
  const screens = () => [...document.querySelectorAll('.screen')]
  const before = screens()
  const pressed = document.querySelector(control)
  const start = performance.now()
  pressed.click()
  do await new Promise(requestAnimationFrame)
  while (!screens().some((screen) => !before.includes(screen) && screen.querySelector(awaited)))
  await scheduler.postTask(() => {}, { priority: 'user-blocking' })
  return performance.now() - start
}

/**
 * The processor time that a key costs each page, from its events to its frame. The keys go to the pages in turn, since
 * the machine's own speed changes within seconds.
 */
export async function keyInForm(phones) {
  const keys = 100
  for (const { page, session, open } of phones) {
    await open('update')
    await page.locator('input').nth(30).fill('100')
    await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  }

  async function busy({ session }) {
    const { metrics } = await session.send('Performance.getMetrics')
    return metrics.find(({ name }) => name === 'TaskDuration').value * 1000
  }

  const before = await Promise.all(phones.map(busy))
  for (let key = 0; key < keys; key++)
    for (const { page } of phones)
      // A text that outgrew its field would scroll, at another key on each page. The delay leaves time for the frame.
      await page.keyboard.press(key % 2 ? 'Backspace' : '1', { delay: 16 })
  const after = await Promise.all(phones.map(busy))
  return after.map((time, index) => ({ key: (time - before[index]) / keys }))
}

/** The 95th percentile of the frame times while the list is scrolled fast. */
export async function frameOverRows({ page, open }) {
  await open('index')
  await page.locator('article').first().waitFor()
  return page.evaluate(async () => {
    const frame = () => new Promise(requestAnimationFrame)
    const scroller = document.querySelector('.scroller') ?? document.scrollingElement
    const times = []
    for (let last = await frame(), step = 0; step < 100; step++) {
      scroller.scrollTop += 400
      const now = await frame()
      times.push(now - last)
      last = now
    }
    return { frame: times.sort((a, b) => a - b)[95] }
  })
}
