import { sm3 } from 'sm-crypto-v2'
import type { Screen } from '@/navigation'
import { asUuid } from '@/phone/uuid'
import { filesOf } from '@/server/api/flow'
import { Cancelled, Failure, NoAnswer, Refusal, unlessFailed } from '@/server/errors'
import type { FileRecord } from '@/server/files'
import { confirmed } from '@/ui/confirmed'
import { toast, whileLoading } from '@/ui/feedback'
import { enter, isWorkedOn, note, type Task, type TaskPhotos } from '../handover'
import { idsOf, type Removed, type Upload } from '../uploads'
import { clearToWrite, TaskOver } from './guard'
import { partsOf, type RecordPhotos } from './parts'
import type { TaskRef } from './standing'

// Everybody sees a photo as soon as it is uploaded, and the platform has no call that deletes one. Only a save of its
// record drops photos: those that its list of ids lacks.

type Row = Record<string, any>

/**
 * Notes what the upload screen has made of the photos that were there `before`. It may do so at each change, always on top
 * of what was noted `earlier`.
 */
export function notePhotos(
  task: Task,
  { relationID, files, removed = [] }: Upload,
  before: FileRecord[],
  earlier: TaskPhotos = task.photos,
) {
  const isNew = ({ id }: Removed) => !before.some((file) => file.id === id)
  const photos = {
    relationID,
    ids: files.map(({ id }) => id),
    removed: [...(earlier.removed ?? []), ...removed],
    own: [...(earlier.own ?? []), ...[...files, ...removed].filter(isNew)],
    unlisted: files.flatMap((file) => {
      const known = earlier.unlisted?.find(({ id }) => id === file.id)
      return known ?? (isNew(file) ? file : [])
    }),
    count: files.length,
  }
  note(task, { photos })
  enter(task, {})
}

/** A photo that was taken off before its upload was answered is known only by its name and its size. */
const isAmong = (photos: Removed[] = [], { id, name, fileSize }: Removed) =>
  photos.some((one) => (one.id ? one.id === id : one.name === name && Number(one.fileSize) === Number(fileSize)))

/**
 * A record's photos as the server lists them now, with those of the handler's that it doesn't list yet. What he has taken
 * off is given as `removed`.
 */
export async function photosNow(task: Task, relation?: string | null): Promise<Required<Upload>> {
  const found = await listPhotos(task.photos, relation)
  // The phone keeps which of his were listed, or one that a colleague takes off would come back.
  if (task.photos.unlisted && isWorkedOn(task)) note(task, {})
  return found
}

async function listPhotos(photos: TaskPhotos, relation?: string | null): Promise<Required<Upload>> {
  const { relationID = relation ?? '', ids, removed } = photos
  const listed = relationID ? await filesOf([relationID]) : []
  // Once it was listed, a photo that is missing has been taken off by somebody else.
  photos.unlisted = photos.unlisted?.filter((file) => !isAmong(listed, file))
  const isGone = (file: FileRecord) => !ids?.includes(file.id) && isAmong(removed, file)
  const missing = photos.unlisted ?? []
  const files = [...listed.filter((file) => !isGone(file)), ...missing]
  return { relationID, files, removed: listed.filter(isGone) }
}

/**
 * The photos' ids for a save, which drops all photos that they lack, also those that others have added meanwhile. If the
 * list can't be read, the `stored` ids are given, unless the handler has changed the photos: then it throws.
 */
export async function photoIdsNow(task: Task, relation: string | null, stored?: string): Promise<string | undefined> {
  const photos = photosNow(task, relation)
  const now = await (task.photos.relationID ? photos : photos.catch(unlessFailed))
  return now ? idsOf(now.files) : stored
}

/**
 * Saves the record without these photos, which the handler has taken off, and with nothing else that he has entered. The
 * photos are read just before the save, so that it drops none that others add.
 */
async function saveWithout(removed: Removed[] = [], task: Task, screen: Screen) {
  if (!removed.length) return
  const { reading, payload } = task
  const { ids, unlisted } = task.photos
  const listed = (photos: RecordPhotos, record: Row) => listPhotos({ ids, removed, unlisted }, photos.relation(record))

  async function save(photos: RecordPhotos) {
    const answer = await reading.ask()
    if (!answer) throw new Refusal('无法读取这条记录的最新内容')
    const record = reading.heldIn(answer)
    const now = await listed(photos, record)
    if (!now.removed.length) return
    // Nothing else changes for him, so what others have changed is still news.
    await reading.save(reading.held(), () => photos.save(record, now), { latest: answer })
  }

  for (const { photos } of await partsOf(payload.templatecode)) {
    if (!photos || !(await listed(photos, task.record)).removed.length) continue
    await clearToWrite(task, {}, '保存中...', screen)
    await screen.write(() => whileLoading('保存中...', () => save(photos)))
  }
}

/** By the task's id, since the user may open it anew meanwhile. */
const takingBack = new Map<string, Promise<void>>()

/** Settles once no photos are being taken back any more. Two saves of one record would undo each other. */
export const untilTakenBack = ({ id }: TaskRef) => takingBack.get(id)?.catch(() => {})

/**
 * Drops those photos from the record that the handler has uploaded and taken off again. Others would take them for his.
 * A photo that the record had before stays until he decides.
 */
export function takeBack(task: Task, screen: Screen): Promise<void> {
  const before = untilTakenBack(task)
  const all = (async () => {
    await before
    await dropOwn(task, screen)
  })()
  takingBack.set(task.id, all)
  return all.finally(() => takingBack.get(task.id) === all && takingBack.delete(task.id))
}

async function dropOwn(task: Task, screen: Screen) {
  const { removed, own } = task.photos
  try {
    await saveWithout(
      removed?.filter((photo) => isAmong(own, photo)),
      task,
      screen,
    )
  } catch (error) {
    // The approval screen itself tells of the task's end.
    if (error instanceof TaskOver) return
    if (!(error instanceof Failure)) throw error
    toast(`${error.message}\n移除的照片可能还在记录中，提交时会再次移除`, { duration: 4000 })
  }
}

/**
 * Drops all photos that were taken off, before a decision that saves nothing else. The handler can decide even if that is
 * refused each time.
 */
export async function settlePhotos(task: Task, screen: Screen) {
  try {
    await saveWithout(task.photos.removed, task, screen)
  } catch (error) {
    if (!(error instanceof Refusal || error instanceof NoAnswer)) throw error
    const message = `${error.message}\n移除的照片可能还在记录中，其他人仍能看到。`
    if (!(await confirmed({ message, confirmButtonText: '仍要提交', cancelButtonText: '暂不提交' }, screen)))
      throw new Cancelled()
  }
}

/**
 * A relation for photos that have none yet. It follows from what stays the same about their record, so that the first
 * photos of several people, such as a handler and those whom he consults, come together.
 */
export const sharedRelation = (...record: unknown[]) => asUuid(sm3(record.join(' ')).slice(0, 32))
