import { computed, onScopeDispose, reactive, shallowReactive } from 'vue'
import { uuid } from '@/phone/uuid'
import { filesOf } from '@/server/api/flow'
import { NotSent, problemOf, Refusal } from '@/server/errors'
import type { FileRecord } from '@/server/files'
import type { Removed, Upload } from '../uploads'
import { sendFile } from './sendFile'

export interface UploadItem {
  key: number
  name: string
  size: number
  state: 'waiting' | 'sending' | 'done' | 'failed'
  /** The fraction that has been sent, from 0 to 1. */
  share: number
  problem: string
  /** The server may have stored the file, even if the upload seemed to fail. */
  sent?: boolean
  /** Undefined for a file that was already on the server when the screen opened. */
  file?: File
  /** The file service's record, once the file is uploaded. */
  record?: FileRecord
}

const atOnce = 3
let lastKey = 0

/**
 * Files that the user removed after they were sent. The server still lists them in their relation, so `arrived` must
 * not mistake one for a new upload, even on a later visit to the screen.
 */
const removed: { relationID: string; name: string; size: number }[] = []

const itemOf = (name: string, size: number, rest: Partial<UploadItem>): UploadItem =>
  reactive({ key: ++lastKey, name, size, state: 'waiting', share: 0, problem: '', ...rest })

/**
 * The upload queue of one attachment field. By default the files get a new relation id. With `into` they are added to
 * that relation, which already has the files in `present`.
 */
export function useUploads({ into, present = [] }: { into?: string; present?: FileRecord[] } = {}) {
  let relationID = into || uuid()
  const items = shallowReactive<UploadItem[]>(
    present.map((record) => itemOf(record.name, record.fileSize ?? 0, { state: 'done', share: 1, record })),
  )
  const calls = new Map<UploadItem, AbortController>()
  const takenOff: Removed[] = []

  function start() {
    for (const item of items) if (item.state === 'waiting' && calls.size < atOnce) void send(item)
  }

  async function send(item: UploadItem) {
    const call = new AbortController()
    calls.set(item, call)
    const doubtful = item.sent
    Object.assign(item, { state: 'sending', share: 0, problem: '', sent: true })
    try {
      const progress = (share: number) => (item.share = share)
      const record =
        (doubtful && (await arrived(item))) ||
        (await sendFile(item.file!, { relationID, kept: !!into, progress, signal: call.signal }))
      if (!call.signal.aborted) Object.assign(item, { state: 'done', share: 1, record })
    } catch (error) {
      if (call.signal.aborted) return
      const problem = problemOf(error, '上传失败')
      const unsent = error instanceof Refusal || error instanceof NotSent
      Object.assign(item, { state: 'failed', problem, sent: doubtful || !unsent })
    } finally {
      if (calls.get(item) === call) calls.delete(item)
      start()
    }
  }

  /**
   * Looks for the file on the server before a retry, since the connection may have broken after it was stored.
   * Phones give many photos the same name, so the size must match too. If the row could belong to another file, it is
   * not used: a duplicate photo does less harm than a wrong one.
   */
  async function arrived(item: UploadItem) {
    const rows = await filesOf([relationID])
    const isAlike = (name: string, size: unknown) => name === item.name && Number(size) === item.size
    const others = [
      ...removed.filter((file) => file.relationID === relationID),
      ...items.filter((other) => other !== item && other.sent && !other.record),
    ]
    if (others.some(({ name, size }) => isAlike(name, size))) return
    const known = new Set(items.map(({ record }) => record?.id))
    return rows.find(({ id, name, fileSize }) => isAlike(name, fileSize) && !known.has(id))
  }

  function stop(item: UploadItem) {
    calls.get(item)?.abort()
    calls.delete(item)
  }

  function add(files: Iterable<File>) {
    items.push(...[...files].map((file) => itemOf(file.name, file.size, { file })))
    start()
  }

  function takeOff(item: UploadItem) {
    stop(item)
    const { name, size, record } = item
    if (item.sent || record) {
      takenOff.push({ id: record?.id, name, fileSize: size })
      removed.push({ relationID, name, size })
    }
    items.splice(items.indexOf(item), 1)
  }

  /**
   * A sent file stays in its relation on the server. So, unless `into` is set, the rest is sent again under a new id.
   */
  function remove(item: UploadItem) {
    takeOff(item)
    if (item.sent && !into) {
      relationID = uuid()
      for (const other of items) {
        stop(other)
        Object.assign(other, { state: 'waiting', share: 0, problem: '', sent: false, record: undefined })
      }
    }
    start()
  }

  function retry(...failed: UploadItem[]) {
    for (const item of failed) item.state = 'waiting'
    start()
  }

  onScopeDispose(() => items.splice(0).forEach(stop))

  return {
    items,
    add,
    remove,
    /** Takes off the files that the user leaves the screen without, even if they have arrived by now. */
    leaveOut: (unfinished: UploadItem[]) => unfinished.forEach(takeOff),
    retry,
    running: computed(() => items.some(({ state }) => state === 'waiting' || state === 'sending')),
    failed: computed(() => items.filter(({ state }) => state === 'failed')),
    /** The uploaded files with their relation id. Undefined while a new relation has no file. */
    result: computed<Upload | undefined>(() => {
      const files = items.flatMap(({ record }) => record ?? [])
      return files.length || into ? { relationID, files, removed: takenOff } : undefined
    }),
  }
}
