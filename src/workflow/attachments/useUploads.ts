import { computed, onScopeDispose, reactive, shallowReactive } from 'vue'
import { uuid } from '@/phone/uuid'
import { filesOf } from '@/server/api/flow'
import { problemOf, Refusal } from '@/server/errors'
import type { FileRecord } from '@/server/files'
import type { Upload } from '../uploads'
import { sendFile } from './sendFile'

export interface UploadItem {
  key: number
  name: string
  size: number
  state: 'waiting' | 'sending' | 'done' | 'failed'
  /** The share that has been sent, from 0 to 1. */
  share: number
  problem: string
  /** The server may hold it, whatever was answered. */
  sent?: boolean
  /** Absent for a file that lay in the slot before. */
  file?: File
  /** What the file service made of it. */
  record?: FileRecord
}

const atOnce = 3
let lastKey = 0

/** Files that were taken off a slot after they were sent. The server keeps them in their relation, also at the next visit. */
const removed: { relationID: string; name: string; size: number }[] = []

const itemOf = (name: string, size: number, rest: Partial<UploadItem>): UploadItem =>
  reactive({ key: ++lastKey, name, size, state: 'waiting', share: 0, problem: '', ...rest })

/**
 * Files on their way into one attachment slot. A new slot begins with a relation id of its own;
 * `into` continues an existing one, whose files are `present`.
 */
export function useUploads({ into, present = [] }: { into?: string; present?: FileRecord[] } = {}) {
  let relationID = into || uuid()
  const items = shallowReactive<UploadItem[]>(
    present.map((record) => itemOf(record.name, record.fileSize ?? 0, { state: 'done', share: 1, record })),
  )
  const calls = new Map<UploadItem, AbortController>()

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
      Object.assign(item, { state: 'failed', problem, sent: doubtful || !(error instanceof Refusal) })
    } finally {
      if (calls.get(item) === call) calls.delete(item)
      start()
    }
  }

  /**
   * A connection may break after the server has stored the file; sent again, it would be there twice.
   * Phones give many shots one name, so the size must agree too. Where the server's row might be that of another
   * file, the answer is no: a photo twice does less harm than a wrong one.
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

  /** What has once been sent stays in its relation on the server, so the other files move to a new one. */
  function remove(item: UploadItem) {
    stop(item)
    items.splice(items.indexOf(item), 1)
    if (into && (item.sent || item.record)) removed.push({ relationID, name: item.name, size: item.size })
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

  onScopeDispose(() => calls.forEach((call) => call.abort()))

  return {
    items,
    add,
    remove,
    retry,
    running: computed(() => items.some(({ state }) => state === 'waiting' || state === 'sending')),
    failed: computed(() => items.filter(({ state }) => state === 'failed')),
    /** The files that have arrived, or nothing. */
    result: computed<Upload | undefined>(() => {
      const files = items.flatMap(({ record }) => record ?? [])
      return files.length || into ? { relationID, files } : undefined
    }),
  }
}
