import { filesOf, getfilerelationlist } from '@/server/api/flow'
import type { FileRecord } from '@/server/files'

/** The files that were attached to a record in its form, or at one step of its flow. */
export interface AttachmentGroup {
  actionName: string
  relationDd: string
  file: FileRecord[]
}

/** A record's files, those of its form first; a step without files is left out. */
export async function loadAttachmentGroups(recordId: string): Promise<AttachmentGroup[]> {
  const { FileRelationid, Relationids, Actityinfos } = (await getfilerelationlist({ request: recordId })) ?? {}
  const relations = [...(Relationids ?? []), FileRelationid].filter(Boolean)
  if (!relations.length) return []
  const files = await filesOf(relations)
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
