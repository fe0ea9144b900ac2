import dayjs from 'dayjs'
import type { Family, Row } from '../../src/records'
import type { User } from '../server/people'
import { stamp } from './random'
import { askedBy } from './views'

const isRow = (value: unknown): value is Row => !!value && typeof value === 'object' && !Array.isArray(value)
const isLines = (value: unknown): value is Row[] => Array.isArray(value) && value.length > 0 && value.every(isRow)

/** A day, or a moment with or without its zone. */
const time = /^\d{4}-\d\d-\d\d([T ]\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:?\d\d)?)?$/

/** Another member of the table with this key: `cppSort` beside `cppId`, and `sort` beside `id`. */
const besideKey = (key: string, name: string) =>
  key === 'id' ? name[0]!.toLowerCase() + name.slice(1) : key.replace(/Id$/, name)

/** The member with the relation of the files whose ids this one holds. The relation alone is kept. */
const relationOf = (member: string) =>
  member === 'fileIds' ? 'fileRelationId' : /\wIds$/.test(member) ? member.slice(0, -3) : ''

/**
 * Keeps records as the database of a real platform does, so that nothing comes back just as it was sent. Every save
 * passes `write`, and every record has the form that `settle` gives it.
 */
export class Database {
  private numbers = new Set<string>()
  private texts = new Set<string>()
  /** The member with the lines' own id, by the name of their list. */
  private lineKeys = new Map<string, string>()
  /** The ids of all lines, also of those that are gone. */
  private given = new Set<string>()

  constructor(
    families: Family[],
    private isRecord: (id: unknown) => boolean,
    private nextId: () => string,
  ) {
    for (const field of families.flatMap(askedBy)) {
      if (field.kind === 'number') this.numbers.add(field.field)
      if (field.kind === 'text' || field.kind === 'area') this.texts.add(field.field)
      if (field.kind === 'rows' && field.stored) this.lineKeys.set(field.field, field.stored[0])
    }
  }

  /** Writes what was sent into a row. What wasn't sent, or was sent as null, stays as it is; an empty text clears. */
  write(row: Row, key: string, sent: Row, user: User): Row {
    for (const [member, value] of Object.entries(sent)) {
      if (value === null || member === key) continue
      row[member] = isLines(value) ? this.linesAfter(row[member] ?? [], value, member, key) : value
    }
    row[besideKey(key, 'UpdateTime')] = stamp()
    row[besideKey(key, 'UpdateUname')] = user.uName
    return this.settle(row, key)
  }

  /** Gives a row the form in which the database holds it. */
  settle(row: Row, key: string): Row {
    for (const [member, value] of Object.entries(row)) {
      if (relationOf(member) in row) delete row[member]
      else if (isLines(value)) this.settleLines(row, key, value, this.keyOf(member, value, key))
      else row[member] = this.held(member, value)
    }
    return row
  }

  private held(member: string, value: unknown): unknown {
    if (value === '' || value === undefined) return null
    if (typeof value !== 'string') return value
    if (this.numbers.has(member) && !Number.isNaN(Number(value))) return Number(value)
    // A name may look like a time, and a time that was never set stays as it is.
    const isTime = time.test(value) && !this.texts.has(member) && !value.startsWith('0001')
    // The sender's clock counts, wherever this machine stands.
    return isTime ? stamp(dayjs(value.replace(/[+-]\d\d:\d\d$/, '')).toDate()) : value
  }

  /**
   * The lines after a save. Most platforms create all of them anew. Only where other records refer to the lines, so that
   * the definition gives their id a name of its own, are they kept.
   */
  private linesAfter(held: Row[], sent: Row[], list: string, recordKey: string): Row[] {
    const key = this.keyOf(list, sent, recordKey)
    return (this.lineKeys.get(list) ?? 'id') === 'id' ? this.created(sent, key) : this.replaced(held, sent, key)
  }

  /** The lines as new ones, in their order. An id that this database hasn't given is that of somebody chosen. */
  private created = (sent: Row[], key: string): Row[] =>
    sent.map((line, index) => ({
      ...line,
      [key]: this.given.has(String(line[key])) ? undefined : line[key],
      [besideKey(key, 'CreateTime')]: undefined,
      [besideKey(key, 'Sort')]: index + 1,
    }))

  /** The lines after a save: those with a known id are changed, those without are created, and the others are gone. */
  private replaced(held: Row[], sent: Row[], key: string): Row[] {
    const isSame = (one: Row) => (other: Row) => !!one[key] && String(one[key]) === String(other[key])
    const kept = held.filter((line) => sent.some(isSame(line)))
    for (const line of kept) {
      const values = Object.entries(sent.find(isSame(line))!).filter(([, value]) => value !== null)
      Object.assign(line, Object.fromEntries(values))
    }
    return [...sent.filter((line) => !kept.some(isSame(line))).reverse(), ...kept]
  }

  private newLineId() {
    const id = this.nextId()
    this.given.add(id)
    return id
  }

  private settleLines(record: Row, recordKey: string, lines: Row[], key: string) {
    const place = besideKey(key, 'Sort')
    let last = 0
    for (const line of lines.toReversed()) {
      line[key] ||= this.newLineId()
      if (recordKey !== key) line[recordKey] = record[recordKey]
      last = line[place] ||= last + 1
      line[besideKey(key, 'CreateTime')] ||= stamp()
      this.settle(line, key)
    }
  }

  /** Where no definition names the lines' id, it is named like their other members: `cppId` beside `cppName`. */
  private keyOf(list: string, lines: Row[], recordKey: string): string {
    const known = this.lineKeys.get(list)
    if (known) return known
    const prefixes = Object.keys(lines[0]!).flatMap((member) => /^[a-z]+(?=[A-Z])/.exec(member)?.[0] ?? [])
    const count = (prefix: string) => prefixes.filter((other) => other === prefix).length
    const [prefix] = prefixes.toSorted((one, other) => count(other) - count(one))
    const key = 'id' in lines[0]! || !prefix ? 'id' : `${prefix}Id`
    // A chosen project or expert brings its own id, which isn't the line's: the lines of `srId` then have a `srdId`.
    return lines.some((line) => this.isRecord(line[key])) ? besideKey(recordKey, 'dId') : key
  }
}
