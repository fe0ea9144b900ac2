import { onBeforeUnmount, watch } from 'vue'
import type { Screen } from '@/navigation'
import { findView } from '@/navigation/registry'
import { nav, screens, top } from '@/navigation/stack'
import { uuid } from '@/phone/uuid'
import { isOpen, thisWindow } from '@/phone/windows'
import { toast } from '@/ui/feedback'
import { unsent } from '@/workflow/approval/unsent'
import { idsOf, type Upload } from '@/workflow/uploads'
import type { Row } from '../types'
import { draftOf, type Progress } from './drafts'
import type { useForm } from './useForm'

/** A half-filled form, as it is kept while the system may end the app. */
interface Unfinished {
  /** The window that it stands in. */
  window: string
  path: string
  query: Screen['query']
  record: Row
  /** Half-typed entries, by their `rows` field. */
  lines: Record<string, Row>
  /** An upload screen lay above the form. Files that were still on their way are lost. */
  uploadCut: boolean
  progress: Progress
}

const keptForm = () => unsent<Unfinished>('form')

/** The rest of the store is for the session and for opinions. */
const mostCharacters = 1_000_000

/** What the upload screen above a form has sent so far. */
const uploadAbove = (form: Screen) => screens.value[screens.value.indexOf(form) + 1]?.given.value as Upload | undefined

function describe(screen: Screen, { record, env, halfTyped, shared }: ReturnType<typeof useForm>): Unfinished {
  // A call under way may never be answered.
  const { savedId, read, lost, saved, submitted, submission, files, uploading } = { ...shared, ...shared.doubt }
  const form = {
    window: thisWindow,
    path: screen.path,
    query: { ...env.query, pars: '', draft: '' },
    record: { ...record },
    lines: Object.fromEntries(Object.entries(halfTyped).map(([field, line]) => [field, line() ?? {}])),
    uploadCut: !!uploading,
    progress: { savedId, read, lost, saved, submitted, submission, files: { ...files } },
  }
  const upload = uploadAbove(screen)
  if (uploading && upload) {
    form.progress.files[upload.relationID] = upload.files
    Object.assign(form.record, { [uploading.relation]: upload.relationID, [uploading.ids]: idsOf(upload.files) })
  }
  return form
}

/** Keeps the form on the phone while nobody sees it. The system may end the app then, most often for the camera. */
export function keepWhileHidden(screen: Screen, entry: ReturnType<typeof useForm>) {
  const { shared, touched, restored, loaded } = entry
  const stored = keptForm()
  let kept = false

  function forget() {
    if (kept && stored.read()?.window === thisWindow) stored.forget()
    kept = false
  }

  /** Of several copies the topmost is kept, since it is the last to do this. */
  function keep() {
    if (!touched() && !screen.query.pars && !shared.press && !uploadAbove(screen)) return
    const form = describe(screen, entry)
    kept = true
    try {
      if (JSON.stringify(form).length < mostCharacters) return stored.keep(form)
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
    () => [shared.saved, shared.submitted, shared.doubt, uploadAbove(screen)],
    () => kept && keep(),
  )
  if (!restored) return
  // The app may be ended again before the page is ever hidden.
  keep()
  const notice = `已恢复上次没有填完的内容${shared.uploadCut ? '，请核对附件是否齐全' : ''}`
  watch(loaded, (shown) => shown && toast(notice, { duration: 3000 }), { immediate: true })
}

/** After a login, opens the form again that the system has closed with the app. */
export async function bringFormBack(home: Screen) {
  const stored = keptForm()
  const left = stored.read()
  if (!left || (left.window !== thisWindow && (await isOpen(left.window)))) return
  const view = await findView(left.path)
  // Another window may have been faster.
  if (home.closed || stored.read()?.window !== left.window) return
  stored.forget()
  if (!view) return
  const { path, query, record, lines, uploadCut, progress } = left
  const draft = uuid()
  Object.assign(draftOf(draft), { ...progress, lines, uploadCut })
  await nav.open(path, { ...query, pars: record, draft })
}
