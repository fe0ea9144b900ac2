import { filesOf, getfilerelationlist } from '@/server/api/flow'
import type { FileRecord } from '@/server/files'

/** The files that were attached to a record in its form, or at one step of its flow. */
export interface AttachmentGroup {
  actionName: string
  relationDd: string
  file: FileRecord[]
}

/**
 * Makes a `filesOf` that asks for each relation only once. Some details show the files of their form twice: in a line,
 * and in the attachment ball.
 */
export function filesOnce(): typeof filesOf {
  const known = new Map<string, Promise<FileRecord[]>>()

  function ask(relations: string[]) {
    const answer = filesOf(relations)
    for (const relation of relations) {
      const own = (files: FileRecord[]) => files.filter(({ relationid }) => String(relationid) === String(relation))
      known.set(relation, relations.length === 1 ? answer : answer.then(own))
      answer.catch(() => known.delete(relation))
    }
  }

  return async (relations) => {
    const missing = relations.filter((relation) => !known.has(relation))
    if (missing.length) ask(missing)
    return (await Promise.all([...new Set(relations)].map((relation) => known.get(relation)!))).flat()
  }
}

/** A record's files, those of its form first; a step without files is left out. */
export async function loadAttachmentGroups(recordId: string, read = filesOf): Promise<AttachmentGroup[]> {
  const { FileRelationid, Relationids, Actityinfos } = (await getfilerelationlist({ request: recordId })) ?? {}
  const relations = [...(Relationids ?? []), FileRelationid].filter(Boolean)
  if (!relations.length) return []
  const files = await read(relations)
  return [{ actionName: '表单附件', relationDd: FileRelationid }, ...(Actityinfos ?? [])]
    .map((group) => ({
      ...group,
      file: files.filter(({ relationid }) => String(relationid) === String(group.relationDd)),
    }))
    .filter(({ file }) => file.length)
}

const units = ['B', 'KB', 'MB', 'GB']

/** Formats a file size. The next unit is used from a tenth of it on: 512 bytes are "0.50KB". */
export function byteFormat(bytes: number): string {
  let size = Number(bytes) || 0
  let unit = 0
  while (unit < 3 && size >= 102.4) {
    size /= 1024
    unit += 1
  }
  return size.toFixed(2).replace('.00', '') + units[unit]
}
