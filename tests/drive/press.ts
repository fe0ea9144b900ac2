import type { Locator, Page } from 'playwright-core'

/** The screen that lies on top. Those below it are hidden and keep their state. */
export const front = (page: Page) => page.locator('.screen:visible')

/** Where a button is looked for: in a part of the page, or, given the page itself, on the screen in front. */
type Place = Page | Locator

/** The kit draws an icon as a private character, which then counts as part of the button's name. */
const wholeName = (name: string) => new RegExp(`^[\\s\\uE000-\\uF8FF]*${name.replace(/[$()*+.?[\\\]^{|}]/g, '\\$&')}$`)

/** The buttons whose whole name is this text, or whose name matches this pattern. */
export const button = (place: Place, name: string | RegExp) =>
  ('goto' in place ? front(place) : place).getByRole('button', {
    name: typeof name === 'string' ? wholeName(name) : name,
  })

/** Presses the first button of this name: `press(page, '提交')`, `press(card, '删除')`, `press(popup(page), '确定')`. */
export const press = (place: Place, name: string | RegExp) => button(place, name).first().click()

/** The sheet or dialog that lies on top. */
export const popup = (page: Page) => page.locator('.van-popup:visible').last()
