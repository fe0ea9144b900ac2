import type { Load, Screens } from '@/navigation'
import { fieldsOf } from './form/input'
import type { CardDefinition } from './cards/definition'
import type { Piece } from './details/definition'
import { flowState } from './formats'
import type { ListDefinition } from './list/definition'
import type { Family, RowAction, Target } from './types'
import { detailsView, listView } from './views'

/** Gives a family's definition its type. See docs/families.md. */
export const family = (definition: Family): Family => definition

/** File name of the details screen. */
export const detailsFile = ({ directory, details }: Family) => details?.file ?? `${directory.split('/').at(-1)}Details`

/** File name of the list screen. */
export const listFile = ({ list }: Family) => list?.file ?? 'index'

/** The lists of a family's list screen: one, or one for each tab. */
export const listsOf = ({ list }: Pick<Family, 'list'>): ListDefinition[] =>
  list ? (list.tabs?.map(([, differences]) => ({ ...list, ...differences })) ?? [list]) : []

/**
 * The member that holds the state of a record's flow: the one that its lists show, or else the one that is named after its
 * key. The details may name other records' states, too.
 */
export function stateMember(family: Pick<Family, 'key' | 'list'> & { form?: { withoutFlow?: unknown } }): string {
  // Without a flow a state is a value like any other, such as "禁用".
  if (family.form?.withoutFlow) return ''
  const lists = listsOf(family)
  const lines = lists.flatMap((list) => list.lines).filter(([, , format]) => format === flowState)
  const shown = [...lists.map(({ state }) => state), ...lines.map(([, source]) => source)]
  return shown.find((source) => typeof source === 'string') ?? family.key.replace(/(Id)?$/, 'State')
}

/** All pieces, including those inside sections, panels and tabs. */
export const allPieces = (pieces: Piece[] = []): Piece[] =>
  pieces.flatMap((piece) => {
    if (Array.isArray(piece)) return [piece]
    if (piece.kind === 'section') return [piece, ...allPieces(piece.pieces)]
    if (piece.kind === 'panels') return [piece, ...piece.panels.flatMap((panel) => allPieces(panel.pieces))]
    return piece.kind === 'tabs' ? [piece, ...piece.tabs.flatMap((tab) => allPieces(tab.pieces))] : [piece]
  })

/** A list's card with the family's defaults added: the details as its `target`, and the "编辑" button. */
export function cardOf(family: Family, list: ListDefinition): ListDefinition {
  const { key, details: { handed, id = 'entityID' } = {} } = family
  const target: Target = (row, { title }) => ({
    path: `./${detailsFile(family)}`,
    query: { [id]: row[key], name: title, ...(handed && { [handed]: row }) },
  })
  const change: RowAction = {
    label: '编辑',
    show: list.canChange,
    run: (row, { open }) => open('./edit', { entityID: row[key] }),
  }
  return {
    ...list,
    target: list.target ?? target,
    actions: [...(list.actions ?? []), ...(list.canChange ? [change] : [])],
  }
}

/** The cards that are the top of a tree. */
function treesOf(family: Family): CardDefinition[] {
  // A level that has its own request is drawn by `RecordList`, which calls `cardOf` itself.
  const lists = listsOf(family).map((list) => (list.below?.filter ? list : cardOf(family, list)))
  const pieces = allPieces(family.details?.pieces).flatMap((piece) =>
    !Array.isArray(piece) && piece.kind === 'cards' ? [piece] : [],
  )
  return [...lists, ...pieces].filter(({ below }) => below)
}

/** Every screen of a family, by path. The engine's components get the family as a prop. */
function screensOf(family: Family): Screens {
  const screens: Screens = {}
  const add = (file: string, load: Load, props = {}) => {
    screens[`${family.directory}/${file}`] = { load, props: { family, ...props } }
  }

  if (family.list) add(listFile(family), family.list.tabs ? () => import('./list/TabbedList.vue') : listView)
  if (family.details) add(detailsFile(family), detailsView)
  for (const top of treesOf(family)) add(top.below!.screen, () => import('./cards/LevelScreen.vue'), { top })
  for (const [file, source] of Object.entries(family.files ?? {}))
    add(file, () => import('./details/FilesScreen.vue'), { source })
  if (family.form) {
    add('update', () => import('./form/RecordForm.vue'))
    if (!family.form.withoutFlow) add('submit', () => import('./submission/SubmitScreen.vue'))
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

/** The `screens` that an area exports: those of its families, plus its `own`. */
export const screensOfArea = (families: Family[], own: Screens = {}): Screens =>
  Object.assign({}, ...families.map(screensOf), own)
