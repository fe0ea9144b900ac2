import dayjs from 'dayjs'
import { connection } from '@/server/entered.connection'
import type { Row } from '../types'

/** What differs between platforms, and between their kinds of records. */
export interface Ways {
  lines: 'within it, without ids' | 'within it' | 'within it, with new ids at each save' | 'read by a second call'
  days: 'texts' | 'timestamps'
  /** What the details of a record leave out or add, beside what was sent. */
  details: 'late' | 'whole' | 'without lines' | 'without relation' | 'with the contract'
}

let serial = 0

/** A platform that keeps its records in a database, and gives them back in its own form. */
export function platform({ lines, days, details }: Ways) {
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
    return {
      ...stored,
      ...inColumns(line),
      lId: (lines !== 'within it, with new ids at each save' && line.lId) || `L${++serial}`,
      vId: record.vId,
    }
  }

  /** The records as a second database still holds them, from which the next call of each kind is answered. */
  let copies: Record<string, Row[]> = {}
  function held(id: string, call: string) {
    const { [call]: all = records } = copies
    delete copies[call]
    return all.find(({ vId }) => vId === id)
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
      return network.write(() => {
        const before = structuredClone(records)
        const { vId } = store(sent)
        if (details === 'late') copies = { load: before, lines: before }
        return vId as string
      }, !record.vId)
    },

    list: async () =>
      (await Promise.all(records.map(read))).sort((one, other) => String(one.vName).localeCompare(String(other.vName))),

    async load({ vId }: Row) {
      const { lines: within, ...alone } = await read(held(vId, 'load'))
      if (details === 'without relation') alone.fileRelationId = null
      if (details === 'with the contract')
        Object.assign(alone, { contractState: 7, contractCreateTime: '2020-01-01 00:00:00' })
      return lines === 'read by a second call' || details === 'without lines' ? alone : { ...alone, lines: within }
    },

    /** Each line also names its record's number. */
    async loadLines(vId: string) {
      const { lines = [], vCode } = await read(held(vId, 'lines'))
      return lines.map((line: Row) => ({ ...line, vCode }))
    },

    /** What others do is there at once, since nobody could tell otherwise. */
    catchUp: () => void (copies = {}),

    /** Somebody opens a record on a computer, or a new one, and saves it. */
    edit(record: Row = {}, change: (record: Row) => unknown) {
      const edited = structuredClone(record)
      change(edited)
      store(edited)
      copies = {}
    },
  }
}
