import { computed, ref, shallowReactive, shallowRef, type Ref } from 'vue'
import { leaveApp } from '@/phone/app'
import { Cancelled } from '@/ui/cancelled'
import { pack, resolvePath, type Query } from './address'
import { findView, type View } from './registry'
import type { RouteEntry } from './first-routes'
import { routeOf } from './routes'

export type Moment = 'show' | 'pullDown' | 'reachBottom' | 'back' | 'held' | 'close'

/** A screen's view, or the reason why it has none. */
type Content = View | 'loading' | 'missing' | 'failed'

/** One screen on the stack. Several can have the same path, each with its own state. */
export interface Screen {
  readonly id: number
  readonly path: string
  readonly route: RouteEntry
  readonly query: Record<string, string>
  readonly title: Ref<string>
  readonly content: Ref<Content>
  /** Loads the view. "重试" calls it again after a failure. */
  load(): Promise<void>
  /** Where the action bar is drawn, below the scrolling part. */
  readonly footer: Ref<HTMLElement | undefined>
  closed: boolean
  /** `nav.open` opened it, as for a notification, and not the screen below. It stays when that one closes. */
  apart: boolean
  open(path: string, query?: Query): Promise<void>
  replace(path: string, query?: Query): Promise<void>
  /** Opens a screen and waits until it closes. Gives the value that it passed to `answer`, or undefined. */
  ask<T>(path: string, query?: Query): Promise<T | undefined>
  answer(value: unknown): void
  /** The last answer so far. It counts in whatever way the screen is left. */
  readonly given: Ref<unknown>
  /**
   * Goes back to the nearest screen below that has this path, and creates it again with `query` merged into its own. If
   * there is none, the new screen replaces this one and all above it.
   */
  returnTo(path: string, query?: Query): Promise<void>
  /** Closes this screen, all above it, and n - 1 screens below it. */
  back(n?: number): void
  /** Runs a task after `ms`, unless the screen is closed by then. Returns a function that cancels it. */
  later(ms: number, task: () => void): () => void
  /** Settles after `ms`, or as soon as the screen closes. */
  pause(ms: number): Promise<void>
  /**
   * Sends something that changes data on the server. The user can't go back until it has ended, and the screens below
   * count as outdated from then on. If the user has left the screen before, nothing is sent and it throws `Cancelled`.
   */
  write<T>(send: () => Promise<T>): Promise<T>
  /** Makes the screens below load again when the user comes back to them. `write` does so by itself. */
  outdate(): void
  /** How many writes are on their way. */
  writing: number
  /** How often a screen above this one has written something; see `onOutdated`. */
  outdated: number
  on(moment: Moment, handler: () => unknown): () => void
  listens(moment: Moment): boolean
  emit(moment: Moment): Promise<unknown[]>
}

const tabs = shallowReactive<Screen[]>([])
const pile = shallowReactive<Screen[]>([])
const currentTab = shallowRef<Screen>()

export const screens = computed(() => [...tabs, ...pile])
export const top = computed(() => pile.at(-1) ?? currentTab.value)

let lastId = 0

/** The event emitter of one screen. */
function moments(): Pick<Screen, 'on' | 'listens' | 'emit'> {
  const handlers: Record<Moment, Set<() => unknown>> = {
    show: new Set(),
    // Reactive, because the frame enables the pull-down only while it has a handler.
    pullDown: shallowReactive(new Set()),
    reachBottom: new Set(),
    back: new Set(),
    held: new Set(),
    close: new Set(),
  }
  return {
    on(moment, handler) {
      handlers[moment].add(handler)
      return () => handlers[moment].delete(handler)
    },
    listens: (moment) => handlers[moment].size > 0,
    emit: (moment) => Promise.all([...handlers[moment]].map((handler) => handler())),
  }
}

async function make(path: string, query?: Query): Promise<Screen> {
  const route = await routeOf(path)
  const screen: Screen = {
    id: ++lastId,
    path,
    route,
    query: pack(query),
    title: ref(route.title),
    content: shallowRef('loading'),
    footer: shallowRef(),
    given: shallowRef(),
    closed: false,
    apart: false,
    writing: 0,
    outdated: 0,
    async load() {
      screen.content.value = 'loading'
      try {
        screen.content.value = (await findView(path)) ?? 'missing'
      } catch (error) {
        console.error(error)
        screen.content.value = 'failed'
      }
    },
    async open(target, query) {
      await openOnce(resolvePath(target, path), query, screen)
    },
    async ask<T>(target: string, query?: Query) {
      const asked = await openOnce(resolvePath(target, path), query, screen)
      return (
        asked &&
        new Promise<T | undefined>((resolve) => asked.on('close', () => resolve(asked.given.value as T | undefined)))
      )
    },
    answer(value) {
      screen.given.value = value
    },
    async replace(target, query) {
      if (screen.closed) return
      const next = await create(resolvePath(target, path), query)
      const index = pile.indexOf(screen)
      if (screen.closed || index < 0) return
      close(pile.splice(index, 1, next))
    },
    async returnTo(target, query) {
      const resolved = resolvePath(target, path)
      const below = pile.slice(branchOf(screen).begin, pile.indexOf(screen)).findLast(({ path }) => path === resolved)
      const next = await create(resolved, { ...below?.query, ...query })
      const index = pile.indexOf(below ?? screen)
      if (!screen.closed && index >= 0) close(pile.splice(index, branchOf(screen).end - index, next))
    },
    back(n = 1) {
      if (screen.closed) return
      const index = pile.indexOf(screen)
      // The last screen always stays.
      const first = Math.max(index - n + 1, currentTab.value ? 0 : 1)
      if (index >= 0) close(pile.splice(first, branchOf(screen).end - first))
    },
    later(ms, task) {
      const timer = setTimeout(() => screen.closed || task(), ms)
      return () => clearTimeout(timer)
    },
    pause: (ms) =>
      new Promise((resolve) => {
        if (screen.closed) return resolve()
        const timer = setTimeout(resolve, ms)
        screen.on('close', () => (clearTimeout(timer), resolve()))
      }),
    outdate() {
      const index = pile.indexOf(screen)
      for (const below of [...tabs, ...pile.slice(0, Math.max(index, 0))]) if (below !== screen) below.outdated++
    },
    async write(send) {
      if (screen.closed) throw new Cancelled()
      screen.outdate()
      screen.writing++
      try {
        return await send()
      } finally {
        screen.writing--
      }
    },
    ...moments(),
  }
  return screen
}

/** Creates a screen that can be shown at once, even if its view is still loading. */
async function create(path: string, query?: Query): Promise<Screen> {
  const screen = await make(path, query)
  // One tick is enough for a view that is already loaded, which then appears without a flash of the spinner.
  await Promise.race([screen.load(), new Promise((resolve) => setTimeout(resolve))])
  return screen
}

function close(gone: Screen[]) {
  for (const screen of gone) {
    screen.closed = true
    void screen.emit('close')
  }
}

/** The places of the screens that led to this one or were opened from it: from `begin` to before `end`. */
function branchOf(screen: Screen) {
  const index = pile.indexOf(screen)
  let begin = index
  while (begin > 0 && !pile[begin]!.apart) begin--
  const next = pile.findIndex(({ apart }, at) => apart && at > index)
  return { begin, end: next < 0 ? pile.length : next }
}

const opening = new Set<string>()

/**
 * Opens nothing if the same screen is already being opened, as after a double tap. Nor does it if the user is no longer
 * on `from`: a press that had to wait must not cover what was opened meanwhile.
 */
async function openOnce(path: string, query?: Query, from?: Screen) {
  const key = path + JSON.stringify(pack(query))
  const isLeft = () => !!from && from !== top.value
  if (isLeft() || opening.has(key)) return
  opening.add(key)
  try {
    const screen = await create(path, query)
    if (isLeft()) return
    pile.push(screen)
    return screen
  } finally {
    opening.delete(key)
  }
}

export const nav = {
  /** Opens a screen that has nothing to do with those below it. */
  async open(path: string, query?: Query) {
    const screen = await openOnce(resolvePath(path), query)
    if (screen) screen.apart = true
  },

  /** Replaces all screens with this one. The old ones stay visible until its view has loaded. */
  async relaunch(path: string, query?: Query) {
    const screen = await make(resolvePath(path), query)
    await screen.load()
    close(pile.splice(0))
    close(tabs.splice(0))
    currentTab.value = undefined
    if (screen.route.tab) {
      tabs.push(screen)
      currentTab.value = screen
    } else pile.push(screen)
  },

  /** Closes every screen that isn't a tab. */
  async switchTab(path: string) {
    const target = resolvePath(path)
    let screen = tabs.find((tab) => tab.path === target)
    if (!screen) {
      screen = await make(target)
      void screen.load()
      tabs.push(screen)
    }
    close(pile.splice(0))
    currentTab.value = screen
  },

  /**
   * Closes the top screen, unless it is sending something or one of its `onBack` handlers keeps it open. On the last
   * screen it leaves the app.
   */
  async back() {
    const screen = top.value
    if (!screen) return
    const held = () => screen.writing > 0 && !!screen.emit('held')
    // A question may have been open while a write began.
    if (held() || (await screen.emit('back')).some(Boolean) || held() || screen.closed) return
    if (canGoBack()) screen.back()
    else leaveApp()
  },
}

export const canGoBack = () => pile.length > (currentTab.value ? 0 : 1)
