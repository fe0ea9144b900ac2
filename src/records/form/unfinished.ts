import { onBeforeUnmount, watch, type Ref } from 'vue'
import type { Query, Screen } from '@/navigation'
import { findView } from '@/navigation/registry'
import { nav, top } from '@/navigation/stack'
import { uuid } from '@/phone/uuid'
import { isOpen, thisWindow } from '@/phone/windows'
import { unsent } from '@/server/unsent'
import { toast } from '@/ui/feedback'
import { idsOf, uploadAbove, type Upload } from '@/workflow/uploads'
import type { Row } from '../types'
import { draftOf } from './drafts'

/** A record that is being filled in. */
interface Filling {
  record: Row
  shared: ReturnType<typeof draftOf>
  /** Whether leaving would lose input. */
  touched(): boolean
}

interface Form extends Filling {
  env: { query: Screen['query'] }
  /** It has come back after the system had ended the app. */
  restored: boolean
  loaded?: Ref<boolean>
}

/** A screen with a half-filled form, as it is kept while the system may end the app. */
interface Unfinished {
  /** The window that it stands in. */
  window: string
  path: string
  /** It also hands the records back to the screen. */
  query: Query
  /** What has become of each record, by the query key of its draft. */
  drafts: Record<string, Row>
}

const keptScreen = () => unsent<Unfinished>('form')

/** The rest of the store is for the session and for opinions. */
const mostCharacters = 1_000_000

function describe({ record, shared }: Filling, upload?: Upload) {
  // A call under way may never be answered.
  const { press, doubt, first, chosenAt, template, uploading, ...progress } = { ...shared, ...shared.doubt }
  // Files that are still on their way will be lost.
  const draft = { ...progress, uploadCut: !!uploading || progress.uploadCut }
  if (!uploading || !upload) return { record, draft }
  const { relationID, files } = upload
  return {
    record: { ...record, [uploading.relation]: relationID, [uploading.ids]: idsOf(files) },
    draft: { ...draft, files: { ...draft.files, [relationID]: files } },
  }
}

/**
 * Keeps a form on the phone while nobody sees it, with the entries in the `sheets` of its screen. The system may end the
 * app then, most often for the camera.
 */
export function keepWhileHidden(screen: Screen, form: Form, sheets: Record<string, Filling> = {}) {
  const fillings = Object.entries({ '': form, ...sheets })
  const stored = keptScreen()
  let kept = false
  let upload: Upload | undefined

  function forget() {
    if (kept && stored.read()?.window === thisWindow) stored.forget()
    kept = false
  }

  function describeScreen() {
    const left: Unfinished = {
      // A form that was closed with its session may come back in any window.
      window: screen.closed ? '' : thisWindow,
      path: screen.path,
      query: { ...form.env.query },
      drafts: {},
    }
    for (const [name, filling] of fillings) {
      const { record, draft } = describe(filling, upload)
      left.query[`pars${name}`] = record
      left.drafts[`draft${name}`] = draft
    }
    return left
  }

  /** Of several copies the topmost is kept, since it is the last to do this. */
  function keep() {
    const isBegun = fillings.some(([, { touched, shared }]) => touched() || shared.uploading)
    if (!isBegun && !form.shared.press && !screen.query.pars) return forget()
    const left = describeScreen()
    kept = true
    try {
      if (JSON.stringify(left).length < mostCharacters) return stored.keep(left)
    } catch {
      // The store is full.
    }
    // An earlier state of the form wouldn't know what has been sent since.
    forget()
  }

  const turn = () => (document.hidden ? keep() : forget())
  document.addEventListener('visibilitychange', turn)
  onBeforeUnmount(() => {
    document.removeEventListener('visibilitychange', turn)
    // Nobody has left the form if a session that can't be renewed has closed it.
    if (top.value?.path === 'pages/Login/index') keep()
    else forget()
  })
  watch(
    () => [uploadAbove(screen), ...fillings.map(([, { shared }]) => [shared.saved, shared.submitted, shared.doubt])],
    () => {
      // A session that can't be renewed closes all screens at once. The files that were uploaded by then are kept too.
      if (!screen.closed) upload = uploadAbove(screen)
      // Whoever uploads again has seen what was missing.
      if (upload) for (const [, { shared }] of fillings) if (shared.uploading) shared.uploadCut = false
      if (kept) keep()
    },
  )
  if (!form.restored) return
  // The app may be ended again before the page is ever hidden.
  keep()
  const isCut = fillings.some(([, { shared }]) => shared.uploadCut)
  const notice = `已恢复上次没有填完的内容${isCut ? '，请核对附件是否齐全' : ''}`
  watch(
    () => form.loaded?.value ?? true,
    (shown) => shown && toast(notice, { duration: 3000 }),
    { immediate: true },
  )
}

/** After a login, opens the screen again that the system has closed with the app. */
export async function bringFormBack(home: Screen) {
  const stored = keptScreen()
  const left = stored.read()
  if (!left || (left.window !== thisWindow && (await isOpen(left.window)))) return
  const view = await findView(left.path)
  // Another window may have been faster.
  if (home.closed || stored.read()?.window !== left.window) return
  stored.forget()
  if (!view) return
  const { path, query, drafts } = left
  for (const [key, progress] of Object.entries(drafts)) {
    const draft = uuid()
    Object.assign(draftOf(draft), progress)
    query[key] = draft
  }
  await nav.open(path, query)
}
