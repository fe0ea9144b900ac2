import { computed, ref, shallowRef, watch } from 'vue'
import { top, type Screen } from '@/navigation/stack'
import { store } from '@/phone/store'
import { accountNow } from '@/server/account'
import { GetConfigValuesByCodes } from '@/server/api/config'
import { getUserVueRoute, selectUserTap, type RouteNode, type TapCount } from '@/server/api/system'
import { problemOf, quietly, Refusal } from '@/server/errors'
import { rowsOf } from '@/server/request'
import { missingText } from '@/ui/missing'
import { get, getRouters } from './menu'

interface Answers {
  /** The server and the user that the cached menu belongs to. */
  owner: string
  mode: unknown
  tree: RouteNode[]
  taps: TapCount[]
}

/** The most used functions by router key. Each keeps its place, and a newcomer takes that of one that has dropped out. */
function placesIn(before: string[], taps: TapCount[]): string[] {
  const most = taps.slice(0, 6).map(({ routerCode }) => routerCode)
  const newcomers = most.filter((router) => !before.includes(router))
  const places = before.map((router) => (most.includes(router) ? router : newcomers.shift()))
  return [...places, ...newcomers].filter((router) => router !== undefined)
}

/** The home menu. The cached one is shown at once, and replaced when the server has answered. */
export function useHomeMenu(screen: Screen) {
  const kept: Answers | '' = store.get('homeMenu')
  const answers = shallowRef(kept && kept.owner === accountNow() ? kept : undefined)
  const keyword = ref('')
  const problem = ref('')
  /** How often the server has changed the functions of a menu that was shown. */
  const changes = ref(0)
  const roles = () => store.get('userinfo')?.roles ?? []
  let turn = 0

  /**
   * The places in "常用功能". They are in the order of use when the client starts, and change as little as possible, and
   * only while another screen covers them: nobody's next tap may meet another function than the one that he saw there.
   */
  const places = shallowRef<string[]>()
  function settle() {
    if (!answers.value || (places.value && top.value === screen)) return
    const now = placesIn(places.value ?? [], answers.value.taps)
    if (now.join() !== places.value?.join()) places.value = now
  }
  watch([top, answers], settle, { immediate: true })
  const order = () => (places.value ?? []).map((routerCode, index) => ({ routerCode, tapTime: -index }))

  function take(next: Answers) {
    answers.value = next
    store.set('homeMenu', next)
  }

  /** Gives the last known counts if they can't be had. */
  const readTaps = async () =>
    (await quietly(rowsOf(selectUserTap({ uid: store.get('userID') })))) ?? answers.value?.taps ?? []

  /** After a tap has been counted. */
  async function recount() {
    const taps = await readTaps()
    if (answers.value) take({ ...answers.value, taps })
  }

  async function load() {
    const mine = ++turn
    const owner = accountNow()
    problem.value = ''
    try {
      const [values, tree] = await Promise.all([GetConfigValuesByCodes({ codes: 'menu' }), getUserVueRoute()])
      if (!Array.isArray(tree)) throw new Refusal('菜单加载失败')
      const mode = values?.menu
      const taps = mode == 1 ? [] : await readTaps()
      if (mine !== turn) return
      if (answers.value && JSON.stringify(answers.value.tree) !== JSON.stringify(tree)) changes.value++
      take({ owner, mode, tree, taps })
    } catch (error) {
      if (mine === turn) problem.value = missingText('菜单', problemOf(error))
    }
  }

  return {
    keyword,
    problem,
    changes,
    load,
    recount,
    known: computed(() => !!answers.value),
    grouped: computed(() => answers.value?.mode == 1),
    flatMenu: computed(() => (answers.value ? get(answers.value.tree, roles(), keyword.value, order()) : [])),
    groupedMenu: computed(() => (answers.value ? getRouters(answers.value.tree, roles()) : [])),
  }
}
