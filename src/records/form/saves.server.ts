import dayjs from 'dayjs'
import { connection } from '@/server/entered.connection'
import type { Row } from '../types'

/** What differs between platforms, and between their kinds of records. */
export interface Ways {
  lines: 'within it, without ids' | 'within it' | 'read by a second call'
  days: 'texts' | 'timestamps'
}

let serial = 0

/** A platform that keeps its records in a database, and gives them back in its own form. */
export function platform({ lines, days }: Ways) {
  const records: Row[] = []
  const network = connection()
  const columns: Record<string, (value: any) => unknown> = {
    vMoney: Number,
    lAmount: Number,
    vDay: (day) => (days === 'texts' ? `${day.slice(0, 10)} 00:00:00` : dayjs(day).valueOf()),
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
    return { ...stored, ...inColumns(line), lId: line.lId || `L${++serial}`, vId: record.vId }
  }

  /** What wasn't sent stays as it is. */
  function store({ lines, fileIds, ...sent }: Row): Row {
    let record = records.find(({ vId }) => vId === sent.vId)
    if (!record) records.push((record = { vId: `V${++serial}`, vState: 0, vCreateTime: new Date().toISOString() }))
    const { vId, vCode = `QZ-${++serial}` } = record
    Object.assign(record, inColumns(sent), { vId, vCode, vUpdateTime: `${++serial}` })
    if (!record.fileRelationId || (fileIds !== undefined && fileIds !== '')) record.fileIds = fileIds
    if (lines) record.lines = lines.map((line: Row) => lineOf(record, line))
    return record
  }

  /** Nobody is told which files belong to a record. */
  const read = (one?: Row): Promise<Row> => network.read({ ...one, fileIds: null })

  return {
    network,
    records,

    save(record: Row) {
      const sent = JSON.parse(JSON.stringify(record))
      return network.write(() => store(sent).vId as string, !record.vId)
    },

    list: async () =>
      (await Promise.all(records.map(read))).sort((one, other) => String(one.vName).localeCompare(String(other.vName))),

    async load({ vId }: Row) {
      const { lines: within, ...alone } = await read(records.find((each) => each.vId === vId))
      return lines === 'read by a second call' ? alone : { ...alone, lines: within }
    },

    /** Each line also names its record's number. */
    async loadLines(vId: string) {
      const { lines = [], vCode } = await read(records.find((each) => each.vId === vId))
      return lines.map((line: Row) => ({ ...line, vCode }))
    },

    /** Somebody opens a record on a computer, or a new one, and saves it. */
    edit(record: Row = {}, change: (record: Row) => unknown) {
      const edited = structuredClone(record)
      change(edited)
      store(edited)
    },
  }
}
