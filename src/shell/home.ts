import { computed, ref, shallowRef } from 'vue'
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

/** The home menu. The cached one is shown at once, and replaced when the server has answered. */
export function useHomeMenu() {
  const kept: Answers | '' = store.get('homeMenu')
  const answers = shallowRef(kept && kept.owner === accountNow() ? kept : undefined)
  const keyword = ref('')
  const problem = ref('')
  const roles = () => store.get('userinfo')?.roles ?? []
  let turn = 0

  async function load() {
    const mine = ++turn
    const owner = accountNow()
    problem.value = ''
    try {
      const [values, tree] = await Promise.all([GetConfigValuesByCodes({ codes: 'menu' }), getUserVueRoute()])
      if (!Array.isArray(tree)) throw new Refusal('菜单加载失败')
      const mode = values?.menu
      const taps = mode == 1 ? [] : await rowsOf(quietly(selectUserTap({ uid: store.get('userID') })))
      if (mine !== turn) return
      answers.value = { owner, mode, tree, taps }
      store.set('homeMenu', answers.value)
    } catch (error) {
      if (mine === turn) problem.value = missingText('菜单', problemOf(error))
    }
  }

  return {
    keyword,
    problem,
    load,
    known: computed(() => !!answers.value),
    grouped: computed(() => answers.value?.mode == 1),
    flatMenu: computed(() =>
      answers.value ? get(answers.value.tree, roles(), keyword.value, answers.value.taps) : [],
    ),
    groupedMenu: computed(() => (answers.value ? getRouters(answers.value.tree, roles()) : [])),
  }
}
