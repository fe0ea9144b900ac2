import { filesOf } from '@/server/api/flow'
import type { Task } from '../handover'
import { idsOf, type Upload } from '../uploads'
import { unlessFailed } from './standing'

/** A record's photos as the server lists them now, without those that the handler has taken off. */
export async function photosNow({ kept }: Task, relation?: string | null): Promise<Upload> {
  const relationID = kept.relationID ?? relation ?? ''
  const files = relationID ? await filesOf([relationID]) : []
  return { relationID, files: files.filter(({ id }) => !kept.removed?.includes(id)) }
}

/**
 * The photos' ids for a save, which drops all photos that they lack, also those that others have added meanwhile. If the
 * list can't be read, the `stored` ids are saved, unless the handler has changed the photos: then it throws.
 */
export async function photoIdsNow(task: Task, relation: string | null, stored: string): Promise<string> {
  const photos = photosNow(task, relation)
  const now = await (task.kept.relationID ? photos : photos.catch(unlessFailed))
  return now ? idsOf(now.files) : stored
}
