import type { Cell, Family, Row } from '../../src/records'
import { listsOf } from '../../src/records/family'
import type { Offer, SingleField } from '../../src/records/form/field'
import { fieldsOf, flat } from '../../src/records/form/input'
import type { Choice } from '../../src/workflow/pickers/choices'
import { sections } from '../areas/bidding/sections'
import { contracts } from '../areas/contracts/contracts'
import { projects } from '../areas/projects/projects'

/** One copy of the family for each tab of its list and each choice of its radio filter, so that each gets rows. */
export function tabsOf(family: Family): Family[] {
  const lists = listsOf(family).flatMap((list) => {
    const { radio, filter = {} } = list
    if (!radio || typeof filter === 'function') return [list]
    const choices = radio.options.filter(([, value]) => (value ?? '') !== '')
    return choices.map(([, value]) => ({ ...list, filter: { ...filter, [radio.field]: value } }))
  })
  return lists.length ? lists.map((list) => ({ ...family, list })) : [family]
}

const withLines = (fields: SingleField[]): SingleField[] =>
  fields.flatMap((field) => (field.kind === 'rows' ? [field, ...withLines(flat(field.fields))] : field))

/** All fields of a form, those in the dialogs of its lines too. */
export const askedBy = ({ form }: Family) => withLines(fieldsOf(form))

/** A field in which another record is chosen, either as its value or as a new line of the form. */
interface RecordField {
  label: string
  choice: Offer
  project?: string
  taken: Record<string, string>
}

export function offerOf(field: SingleField): RecordField | undefined {
  if (field.kind === 'record') return field
  if (field.kind !== 'rows' || !field.choice) return
  const names = field.lines.flatMap(([, source]) => (typeof source === 'string' ? source : []))
  return { label: field.label, choice: field.choice, taken: Object.fromEntries(names.map((name) => [name, name])) }
}

/** What a half-filled form may hold when it opens a picker: a project with one of its contracts. */
const halfFilled: Row[] = contracts.map(({ pId, conId }) => ({
  pId,
  pName: projects.find((project) => project.pId === pId)!.pName,
  conId,
  secId: sections.find((section) => section.pId === pId)!.secId,
}))

function choiceFor({ choice, project }: RecordField, held: Row): Choice {
  const record = { ...held, ...(project && { [project]: held.pId }) }
  return typeof choice === 'function' ? choice(record, { whole: record }) : choice
}

/**
 * Describes a picker as a family with only a list. Its rows need the fields of its card and those that the form copies.
 */
export function pickerOf(field: RecordField): Family {
  const { load, title, lines = [] } = choiceFor(field, halfFilled[0]!)
  const taken = Object.values(field.taken)
  const noun = field.label.replace(/[：:]|名称/g, '')
  const labelOf = (name: string) => (/Code$/.test(name) ? '编号' : /Money|Amount/.test(name) ? '金额' : `${noun}名称`)
  return {
    directory: load.path,
    name: noun,
    key: taken.find((name) => /Id$/.test(name) && !(name in halfFilled[0]!)) ?? 'id',
    list: {
      load,
      title: title as Cell[1],
      lines: [...(lines as Cell[]), ...taken.map((name): Cell => [labelOf(name), name])],
    },
  }
}

/** The requests that a picker sends, one for each project and contract that the form may hold. */
export const questionsOf = (field: RecordField) =>
  halfFilled.flatMap((held) => {
    const request = choiceFor(field, held).request({ page: 1, size: 10, moment: 'first', project: held.pId })
    return request ? [{ pId: held.pId as string, request }] : []
  })
