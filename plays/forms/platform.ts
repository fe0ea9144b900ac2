import dayjs from 'dayjs'
import { connection } from '../connection'
import type { Row } from '@/records/types'

/** What platforms do in their own way. Several of these can come together. */
export type Habit =
  | 'new ids for lines'
  | 'details without lines'
  | 'lines without notes'
  | 'details without relation'
  | 'details with the contract'
  | 'lines that are counted when they are read'
  | 'drafts without a state'
  | 'notes in its own words'
  | 'lines in another order'
  | 'the number of changed rows as the answer to a change'
  | 'nothing of what is empty'

/** What differs between platforms, and between their kinds of records. */
export interface Ways {
  lines: 'within it, without ids' | 'within it' | 'read by a second call'
  days: 'texts' | 'timestamps' | 'texts in UTC'
  habits: Habit[]
}

let serial = 0

/** A platform that keeps its records in a database, and gives them back in its own form. */
export function platform({ lines, days, habits }: Ways) {
  const has = (habit: Habit) => habits.includes(habit)
  const records: Row[] = []
  const network = connection()
  const columns: Record<string, (value: any) => unknown> = {
    vMoney: Number,
    lAmount: Number,
    vDay(day) {
      const date = dayjs(day)
      if (days === 'texts') return date.format('YYYY-MM-DD 00:00:00')
      return days === 'timestamps' ? date.valueOf() : date.toJSON()
    },
  }

  const inColumns = (sent: Row): Row =>
    Object.fromEntries(
      Object.entries(sent).map(([name, value]) => [
        name,
        (value ?? '') === '' ? null : (columns[name]?.(value) ?? value),
      ]),
    )

  function lineOf(record: Row, line: Row): Row {
    if (lines === 'within it, without ids') return inColumns(line)
    const stored = record.lines?.find(({ lId }: Row) => lId === line.lId)
    return {
      ...stored,
      ...inColumns(line),
      lId: (!has('new ids for lines') && line.lId) || `L${++serial}`,
      vId: record.vId,
    }
  }

  const held = (id: string) => records.find(({ vId }) => vId === id)

  /** What wasn't sent stays as it is. */
  function store({ lines, fileIds, ...sent }: Row): Row {
    let record = records.find(({ vId }) => vId === sent.vId)
    const vState = has('drafts without a state') ? null : 0
    const vCreateTime = new Date().toISOString()
    if (!record) records.push((record = { vId: `V${++serial}`, vState, vCreateTime }))
    const { vId, vCode = `QZ-${++serial}` } = record
    Object.assign(record, inColumns(sent), { vId, vCode, vUpdateTime: `${++serial}` })
    if (!record.fileRelationId || (fileIds !== undefined && fileIds !== '')) record.fileIds = fileIds
    if (has('notes in its own words') && record.vNote) record.vNote = record.vNote.replaceAll('※', '') + '※'
    if (lines) record.lines = lines.map((line: Row) => lineOf(record, line))
    return record
  }

  const given = (row: Row): Row =>
    has('nothing of what is empty')
      ? Object.fromEntries(Object.entries(row).filter(([, value]) => value !== null))
      : row

  const lineRead = ({ lNote, ...line }: Row): Row =>
    given({
      ...line,
      ...(!has('lines without notes') && { lNote }),
      ...(has('lines that are counted when they are read') && { lReads: ++serial }),
    })

  /** Nobody is told which files belong to a record. */
  const read = (one?: Row): Promise<Row> => network.read(given({ ...one, fileIds: null }))

  return {
    network,
    records,

    save(record: Row) {
      const sent = JSON.parse(JSON.stringify(record))
      return network.write(() => {
        const { vId } = store(sent)
        return sent.vId && has('the number of changed rows as the answer to a change') ? '1' : (vId as string)
      }, !record.vId)
    },

    list: async () =>
      (await Promise.all(records.map(read))).sort((one, other) => String(one.vName).localeCompare(String(other.vName))),

    async load({ vId }: Row) {
      const { lines: within, ...alone } = await read(held(vId))
      if (has('details without relation')) alone.fileRelationId = null
      if (has('details with the contract'))
        Object.assign(alone, { contractState: 7, contractCreateTime: '2020-01-01 00:00:00' })
      const isAlone = lines === 'read by a second call' || has('details without lines')
      return isAlone
        ? alone
        : { ...alone, lines: has('lines in another order') ? within?.map(lineRead).reverse() : within?.map(lineRead) }
    },

    /** Each line also names its record's number. */
    async loadLines(vId: string) {
      const { lines = [], vCode } = await read(held(vId))
      return lines.map((line: Row) => ({ ...lineRead(line), vCode }))
    },

    /** Somebody opens a record on a computer, or a new one, and saves it. */
    edit(record: Row = {}, change: (record: Row) => unknown) {
      const edited = structuredClone(record)
      change(edited)
      store(edited)
    },
  }
}
