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
}

/** Notes in `task.kept` what the upload screen gave. */
export function keepPhotos(task: Task, { relationID, files, removed = [] }: Upload) {
  const earlier: Kept = task.kept
  const kept: Kept = { relationID, ids: files.map(({ id }) => id), removed: [...(earlier.removed ?? []), ...removed] }
  task.kept = kept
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
