import type { Load, Screens } from '@/navigation'
import { fieldsOf } from './form/input'
import type { Family } from './types'

/** Names a record kind. The definition is the documentation; see docs/families.md. */
export const family = (definition: Family): Family => definition

/** File name of the details screen. */
export const detailsFile = ({ directory, details }: Family) => details?.file ?? `${directory.split('/').at(-1)}Details`

/** Every screen of a family, each one of the engine's with the family as its property. */
function screensOf(family: Family): Screens {
  const screens: Screens = {}
  const add = (file: string, load: Load, props = {}) => {
    screens[`${family.directory}/${file}`] = { load, props: { family, ...props } }
  }

  if (family.list)
    add('index', () => (family.list!.tabs ? import('./list/TabbedList.vue') : import('./list/RecordList.vue')))
  if (family.details) add(detailsFile(family), () => import('./details/DetailsScreen.vue'))
  if (family.form) {
    add('update', () => import('./form/RecordForm.vue'))
    add('submit', () => import('./submission/SubmitScreen.vue'))
    if (family.form.edit) add('edit', () => import('./form/RecordForm.vue'), { change: true })
    for (const field of fieldsOf(family.form)) {
      if (!('screen' in field) || !field.screen) continue
      add(field.screen, () => import('./form/PickerScreen.vue'), { field })
      if (field.kind === 'project' && !field.picker?.flat)
        add('nextxiangmu', () => import('./form/PickerScreen.vue'), { field, below: true })
    }
  }
  for (const [file, screen] of Object.entries(family.screens ?? {})) screens[`${family.directory}/${file}`] = screen
  return screens
}

/** What an area's module exports for its families and its own screens. */
export const screensOfArea = (families: Family[], own: Screens = {}): Screens =>
  Object.assign({}, ...families.map(screensOf), own)
