import { vi } from 'vitest'
import { createSSRApp, h } from 'vue'
import { renderToString } from 'vue/server-renderer'
import { nav, register, type Screen } from '@/navigation'
import { screens } from '@/navigation/stack'
import type { Family, Row } from '@/records/types'
import type { Action } from '@/records/form/definition'
import { useFormState } from '@/records/form/entries'
import type { ChosenField } from '@/records/form/field'
import { bringFormBack, keepWhileHidden } from '@/records/form/unfinished'
import { pickedKey, useForm } from '@/records/form/useForm'

/** A copy of the form. The screen on which a project is chosen opens a new one above it. */
interface Copy {
  screen: Screen
  form: ReturnType<typeof useForm>
  draft: string
  page: Document
}

const view = async () => ({ default: {} })
register({ owns: ['x/'], load: async () => ({ screens: { 'x/Visa/update': view, 'x/Visa/edit': view } }) })

/** Lets the client finish what it does by itself, such as reading a record again. */
export async function inTurn() {
  // Several calls may follow one another.
  for (let turns = 0; turns < 4; turns++) await new Promise((resolve) => setTimeout(resolve))
}

/** A phone with a record's form, opened from its list. */
export async function phoneWith(family: Family, id: string | undefined) {
  const kept = new Map<string, string>()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, text: string) => kept.set(key, text),
  })
  const copies: Copy[] = []
  const top = () => copies.at(-1)!
  const [list, path] = ['index', id ? 'edit' : 'update'].map((file) => `${family.directory}/${file}`) as [
    string,
    string,
  ]

  /** Draws the form on the screen that was opened last. */
  async function show() {
    const page = Object.assign(new EventTarget(), { hidden: false }) as Document
    const copy = { screen: screens.value.at(-1)!, page } as Copy
    vi.stubGlobal('document', page)
    copy.screen.pause = async () => {}
    const field = { setup: () => ((copy.draft = useFormState().draft), () => null) }
    const setup = () => {
      copy.form = useForm(family, copy.screen, !!id)
      keepWhileHidden(copy.screen, copy.form)
      return () => h(field)
    }
    await renderToString(createSSRApp({ setup }))
    copies.push(copy)
    await vi.waitUntil(() => copy.form.loaded.value || copy.form.problem.value, { interval: 1 })
    await inTurn()
  }

  async function open() {
    await nav.open(path, { entityID: id })
    await show()
  }

  await nav.relaunch(list)
  await open()
  return {
    /** The form as the person sees it. */
    form: () => top().form,
    isOpen: () => !top().screen.closed && top().form.loaded.value,

    /** Sends the form. Afterwards the person comes back from whatever was opened above it. */
    async press(action: Action) {
      const { form, screen } = top()
      try {
        await form[action]()
      } finally {
        while (!screen.closed && screens.value.at(-1) !== screen) screens.value.at(-1)!.back()
      }
    },

    /** Chooses a row on a screen. The client goes on meanwhile. */
    async choose(field: ChosenField, row: Row) {
      const { form, screen, draft } = top()
      const pars = JSON.stringify(form.record)
      await inTurn()
      await screen.open(path, { pars, draft, [pickedKey(field)]: row })
      await show()
    },

    canGoBack: () => copies.length > 1,
    /** Shows the form as it was before the last choice on a screen. */
    back: () => copies.pop()!.screen.back(),

    /** The system ends the app. Gives whether the form comes back by itself, as it does if anything was entered. */
    async restart(): Promise<boolean> {
      const page = Object.assign(top().page, { hidden: true })
      vi.stubGlobal('document', page)
      page.dispatchEvent(new Event('visibilitychange'))
      copies.splice(0)
      await nav.relaunch(list)
      await bringFormBack({ closed: false } as Screen)
      const isBack = screens.value.length > 1
      await (isBack ? show() : open())
      return isBack
    },
  }
}
