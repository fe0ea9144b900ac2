import dayjs from 'dayjs'
import type { Screen } from '@/navigation'
import { isEmpty, madeOf } from '@/server/alike'
import type { Lost, Members, Shape } from '@/server/entered'
import { useEnv } from '../env'
import { listsOf, stateMember } from '../family'
import type { ListDefinition } from '../list/definition'
import { useRows } from '../list/rows'
import { wasShown, wasWhole } from '../list/seen'
import type { Row } from '../types'
import { shapeOf } from './changes'
import type { SingleField } from './field'
import { fieldsOf } from './input'
import { creatorOf, keyOf } from './rules'
import { readAgain, type Saving } from './stored'

// Whether a new record has arrived whose answer was lost, or named no id. What the server says of a record agrees with what
// was sent, or differs, and what it leaves out says nothing. Where too little is said to know the record, the user is asked.

/** Whether an answer agrees with what was sent. Undefined if it says too little. */
type Verdict = boolean | undefined

const allOf = (verdicts: Verdict[]): Verdict =>
  !verdicts.includes(false) && (verdicts.includes(undefined) ? undefined : true)
const anyOf = (verdicts: Verdict[]): Verdict =>
  verdicts.includes(true) || (verdicts.includes(undefined) ? undefined : false)

const isSilent = (value: unknown) => isEmpty(value) || (Array.isArray(value) && !value.length)

function agreesIn(held: any, sent: any, isTyped: boolean): Verdict {
  // The server may fill what nobody typed.
  if (isSilent(sent)) return !isTyped || madeOf(held, sent)
  if (isSilent(held)) return isTyped && sent !== false ? undefined : true
  const isCompared = isTyped || [held, sent].every((value) => typeof value !== 'object')
  return !isCompared || madeOf(held, sent)
}

/** The lines needn't come in their order. */
function linesAgree(held: Row[], sent: Row[], list: Members): Verdict {
  if (!held.length && sent.length) return undefined
  return held.length === sent.length && allOf(sent.map((line) => anyOf(held.map((other) => agrees(other, line, list)))))
}

/** Whether a stored record is as the one that was sent. Undefined if it leaves out something that was typed or chosen. */
export function agrees(
  stored: Row,
  sent: Row,
  { id, typed = Object.keys(sent), lists = {}, untold = [] }: Shape,
): Verdict {
  const members = new Set([...typed, ...Object.keys(sent)])
  for (const member of [id, ...untold, ...Object.keys(lists)]) members.delete(member!)
  return allOf([
    ...[...members].map((member) => agreesIn(stored[member], sent[member], typed.includes(member))),
    ...Object.entries(lists).map(([name, list]) => linesAgree(stored[name] ?? [], sent[name] ?? [], list)),
  ])
}

/** How much the phone's clock may be ahead of the server's. */
const clockTolerance = 15 * 60_000

/** Whether a record was created since a moment, as far as its own time of creation tells. */
function isSince(created: any, moment: number): Verdict {
  const time = dayjs(created)
  if (isEmpty(created) || !time.isValid()) return undefined
  if (time.valueOf() >= moment) return true
  if (String(created).length <= 10) return time.endOf('day').valueOf() < moment ? false : undefined
  // Some servers write the time in Greenwich.
  const inGreenwich = time.add(time.utcOffset(), 'minutes').valueOf()
  return inGreenwich < moment || inGreenwich > Date.now() + clockTolerance ? false : undefined
}

/** Nobody files two records so soon after each other. */
const soon = 5_000

/** Projects, days and options are the same in many records. */
const tellsApart = ({ kind }: SingleField) => ['text', 'area', 'html', 'number', 'rows'].includes(kind)

/** Whether a stored record is as it was sent, whatever has become of its flow. */
function isAsSent(family: Saving, stored: Row, record: Row): Verdict {
  const { [stateMember(family)]: state, ...sent } = record
  return agrees(stored, sent, shapeOf(fieldsOf(family.form)))
}

/** Whether a stored record is the one that was sent. `isNew` is what the list tells of that. */
export function isArrived(family: Saving, stored: Row, { record, time }: Lost, isNew?: Verdict): Verdict {
  const { key, form } = family
  const fields = fieldsOf(form)
  const isSaid = (member: string) => !isSilent(record[member]) && !isSilent(stored[member])
  // Every new record that has files has a relation of its own.
  const relations = fields.flatMap((field) => (field.kind === 'files' ? field.relation : []))
  if (relations.some((relation) => isSaid(relation) && stored[relation] === record[relation])) return true

  const isSame = isAsSent(family, stored, record)
  const created = stored[key === 'id' ? 'createTime' : key.replace(/Id$/, 'CreateTime')]
  const isRecent = isSince(created, time - clockTolerance)
  if ([isSame, isNew, isRecent].includes(false)) return false
  if (isSame) return isRecent ?? isNew
  // Another one may differ in what this leaves out. So it has to be his, and of the very moment.
  const isKnown = creatorOf(family).some(isSaid) && fields.some((field) => tellsApart(field) && isSaid(keyOf(field)))
  return (isKnown && isSince(created, time - soon)) || undefined
}

/** Where a record is looked for. */
interface Search {
  family: Saving
  /** Its saves that got no answer, or none with an id. The last one comes first. */
  lost: Lost[]
  /** The query of the lists' screen. */
  query: Screen['query']
  /** Whether an id is that of another record. */
  isOther: (id: unknown) => boolean
  /** Whose press waits for it. */
  screen: Screen
}

/** So many rows of a list are looked at. One that isn't in the order of creation may hold a new record at any place. */
const mostRows = 50

/** Finds the record among the rows of a list. `isNew` says what the list itself tells of a row's age. */
async function arrivedAmong(
  { family, lost, isOther }: Search,
  rows: Row[],
  isNew: (row: Row, moment: number) => Verdict,
) {
  const { key } = family
  const verdict = (save: Lost, row: Row, stored = row) => isArrived(family, stored, save, isNew(row, save.time))

  async function read(row: Row) {
    const details = Object.entries((await readAgain(family, row[key])) ?? {})
    const stored = { ...row, ...Object.fromEntries(details.filter(([, value]) => !isSilent(value))) }
    const arrived = lost.filter((save) => verdict(save, row, stored))
    // Any of them may have made it. If it is like none, the first counts: what was entered since is then sent once more.
    const save = arrived.find(({ record }) => isAsSent(family, stored, record)) ?? arrived.at(-1)
    return save && { id: String(row[key]), ...save }
  }

  const likely = rows.filter(
    (row) => row[key] && !isOther(row[key]) && lost.some((save) => verdict(save, row) !== false),
  )
  return (await Promise.all(likely.slice(0, mostRows).map(read))).find(Boolean)
}

/** What a list is searched for to find a record. */
export const keywordFor = ({ search = '' }: ListDefinition, record: Row) => String(record[search] ?? '').trim()

/** Looks through a list's first page, and then through what a search for the record finds. */
async function findIn(list: ListDefinition, search: Search) {
  const { family, lost, query } = search
  const { radio } = list

  async function read(size?: number, keyword = '') {
    const chosen = radio ? { [radio.field]: radio.initial ?? radio.options[0]![1] } : {}
    const paged = useRows({ ...list, size }, useEnv([], query), chosen)
    paged.text.value = keyword
    await (keyword ? paged.search() : paged.first())
    return { rows: paged.rows.value, isFull: paged.full.value }
  }

  const { rows, isFull } = await read(list.size)
  const wasThere = (row: Row, moment: number) => wasShown(list.load, row[family.key], moment)
  // Whatever stands above a row that was there before has come since.
  const isAbove = (row: Row, moment: number) =>
    rows.slice(rows.indexOf(row) + 1).some((other) => wasThere(other, moment)) ||
    wasWhole(list.load, moment) ||
    undefined
  const found = await arrivedAmong(search, rows, (row, moment) => !wasThere(row, moment) && isAbove(row, moment))
  if (found || !isFull) return found
  const further = await read(mostRows, keywordFor(list, lost[0]!.record))
  return arrivedAmong(search, further.rows, (row, moment) => !wasThere(row, moment) && undefined)
}

const findAnywhere = async (search: Search) =>
  (await Promise.all(listsOf(search.family).map((list) => findIn(list, search)))).find(Boolean)

/** Whoever has pressed a button waits no longer for what can't be told. */
const longest = 20_000

/** Finds a new record whose answer was lost, or named no id. Gives nothing if that can't be told. */
export const findFiled = (search: Search) =>
  Promise.race([findAnywhere(search), new Promise<undefined>((end) => setTimeout(end, longest))])
