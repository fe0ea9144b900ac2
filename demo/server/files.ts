import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import type { FileRecord } from '../../src/server/files'
import { envelope, refuse } from '../answers'
import type { Environment } from '../platform'
import { pdf, photo } from './pictures'
import { sessionOf } from './sessions'

interface Stored extends Omit<FileRecord, 'url'> {
  data: () => Uint8Array
}

const byId = new Map<string, Stored>()

function store(
  name: string,
  relationid: string,
  data: () => Uint8Array,
  fileSize: number,
  id: string = randomUUID(),
): Stored {
  const file = { id, relationid, name, fileSuffix: name.slice(name.lastIndexOf('.') + 1), fileSize, data }
  byId.set(id, file)
  return file
}

const samples: [string, () => Uint8Array][] = [
  ['现场照片.png', () => photo(1)],
  ['审批意见.pdf', () => pdf('Approval notes')],
  ['施工部位照片.png', () => photo(2)],
  ['会议纪要.pdf', () => pdf('Minutes of the meeting')],
  ['图纸目录.pdf', () => pdf('List of drawings')],
]

/**
 * The files of a relation. One whose id begins with "sample-" gets one to three sample files when it is first asked
 * for, and one that begins with "sample-photos-" gets only pictures.
 */
function filesOf(relation: string): Stored[] {
  const known = [...byId.values()].filter(({ relationid }) => relationid === relation)
  if (known.length || !relation.startsWith('sample-')) return known
  const start = Number(relation.slice(-2)) % 3
  const photos = samples.filter(([name]) => name.endsWith('.png'))
  return (relation.startsWith('sample-photos-') ? photos : samples.slice(start, 2 * start + 1)).map(
    ([name, data], index) => store(name, relation, data, data().length, `${relation}-${index}`),
  )
}

/** Removes all files from a relation but those with these ids. */
export function keepOnly(relation: string, ids: string[]) {
  for (const { id } of filesOf(relation)) if (!ids.includes(id)) byId.delete(id)
}

const row = ({ data, ...file }: Stored, address: string): FileRecord => ({
  ...file,
  url: `${new URL(address).origin}/fileServer/file/${file.id}`,
})

/** The rows of a relation's files, for an answer that lists them itself. */
export const fileRows = (relation: string, origin: string) => filesOf(relation).map((file) => row(file, origin))

/** Puts a document of this name into a relation, unless it is there. */
export function keepDocument(relation: string, name: string) {
  if (filesOf(relation).some((file) => file.name === name)) return
  const data = pdf('Scanned document')
  store(name, relation, () => data, data.length)
}

export const files = new Hono<Environment>()

files.post('/fileServer/tvx/uploadFile', async (c) => {
  const form = await c.req.formData()
  const sent = form.getAll('files').filter((part) => part instanceof File)
  if (!sent.length) refuse('请选择文件')
  const rows = await Promise.all(
    sent.map(async (file) => {
      const data = new Uint8Array(await file.arrayBuffer())
      return row(
        store(file.name, String(form.get('fileRelationId')), () => data, data.length),
        c.req.url,
      )
    }),
  )
  return c.json(envelope(rows))
})

/** The file service answers its rows without the envelope. */
files.post('/fileServer/fileRecord/getFileByFileRelationIds', async (c) => {
  const relations: string[] = await c.req.json()
  return c.json([...new Set(relations)].flatMap(filesOf).map((file) => row(file, c.req.url)))
})

const types: Record<string, string> = {
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  pdf: 'application/pdf',
}

/** The token stands in the address, since a viewer sends no headers. */
files.get('/fileServer/file/:id/:token', (c) => {
  const file = sessionOf(c.req.param('token')) && byId.get(c.req.param('id'))
  if (!file) return c.text('文件不存在', 404)
  const type = types[file.fileSuffix!.toLowerCase()] ?? 'application/octet-stream'
  return c.body(Uint8Array.from(file.data()), 200, { 'Content-Type': type })
})
