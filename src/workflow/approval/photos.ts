import { sm3 } from 'sm-crypto-v2'
import { asUuid } from '@/phone/uuid'
import { filesOf } from '@/server/api/flow'
import type { FileRecord } from '@/server/files'
import type { Task } from '../handover'
import { idsOf, type Removed, type Upload } from '../uploads'
import { unlessFailed } from './standing'

/** What the handler has made of a record's photos, as `task.kept` holds it. */
interface Kept {
  relationID?: string
  /** The ids of the photos after the last change. */
  ids?: string[]
  removed?: Removed[]
  /** All that the handler has uploaded, even if it was taken off again. */
  own?: Removed[]
}

/** Notes in `task.kept` what the upload screen has made of the photos that were there `before`. */
export function keepPhotos(task: Task, { relationID, files, removed = [] }: Upload, before: FileRecord[]) {
  const earlier: Kept = task.kept
  const uploaded = [...files, ...removed].filter(({ id }) => !before.some((file) => file.id === id))
  const kept: Kept = {
    relationID,
    ids: files.map(({ id }) => id),
    removed: [...(earlier.removed ?? []), ...removed],
    own: [...(earlier.own ?? []), ...uploaded],
  }
  task.kept = kept
}

/**
 * What stays of `task.kept` when the handler starts over. The server still lists the photos that he has uploaded, so they
 * count as taken off, unless the record names them because it was saved with them.
 */
export function keptOfPhotos({ kept, source }: Task): Kept {
  const record = JSON.stringify(source.seen)
  const own = (kept as Kept).own?.filter(({ id }) => !id || !record.includes(id))
  return own ? { own, removed: own } : {}
}

/** A photo that was taken off before its upload was answered is known only by its name and its size. */
const wasRemoved = ({ id, name, fileSize }: FileRecord, { ids, removed }: Kept) =>
  !ids?.includes(id) &&
  removed?.some((gone) => (gone.id ? gone.id === id : gone.name === name && Number(gone.fileSize) === Number(fileSize)))

/** A record's photos as the server lists them now, without those that the handler has taken off. */
export async function photosNow(task: Task, relation?: string | null): Promise<Upload> {
  const kept: Kept = task.kept
  const relationID = kept.relationID ?? relation ?? ''
  const files = relationID ? await filesOf([relationID]) : []
  return { relationID, files: files.filter((file) => !wasRemoved(file, kept)) }
}

/**
 * The photos' ids for a save, which drops all photos that they lack, also those that others have added meanwhile. If the
 * list can't be read, the `stored` ids are given, unless the handler has changed the photos: then it throws.
 */
export async function photoIdsNow(task: Task, relation: string | null, stored?: string): Promise<string | undefined> {
  const photos = photosNow(task, relation)
  const now = await (task.kept.relationID ? photos : photos.catch(unlessFailed))
  return now ? idsOf(now.files) : stored
}

/**
 * A relation for photos that have none yet. It follows from what stays the same about their record, so that the first
 * photos of several people, such as a handler and those whom he consults, come together.
 */
export const sharedRelation = (...record: unknown[]) => asUuid(sm3(record.join(' ')).slice(0, 32))
