import { computed, ref, shallowRef } from 'vue'
import { unpack } from '@/navigation'
import { getApproveList, type ApproveRecord } from '@/server/api/flow'
import { useAskedLater } from '@/server/asked'
import { quietly, Refusal } from '@/server/errors'
import { rowsOf } from '@/server/request'
import { loadAttachmentGroups } from '@/workflow/attachments/groups'
import { answerOf } from '../cards/secondCall'
import type { AskedEnv } from '../env'
import type { Family, Row } from '../types'

export const isRecord = (data: unknown): data is Row =>
  !!data && typeof data === 'object' && Object.values(data).some((value) => value !== null && value !== undefined)

/** Everything that details read. Each part fails, and is asked for again, by itself. */
export function useDetails({ key, details: definition }: Family, env: AskedEnv) {
  const details = definition!
  const { query } = env
  const handed = details.handed ? unpack<Row>(query[details.handed]) : undefined
  const id: string = query[details.id ?? 'entityID'] ?? handed?.[key] ?? ''
  /** A row that was handed over stands by itself. */
  const task = !handed && details.task
  const changes = shallowRef<Row>()
  /** Counts the readings: what the pieces ask for themselves is asked again with the record. */
  const turn = ref(0)

  /** Without a way to the record the lines stay empty. */
  const readable = !!handed || !!details.read || (!!id && !!details.load)

  const fetchRecord = async (): Promise<Row> =>
    handed ?? details.read?.(id, query) ?? details.load!(details.request?.(id, query) ?? { [key]: id })

  const record = useAskedLater<Row>(async () => {
    if (!readable) return {}
    const read = fetchRecord()
    void details.changes?.(id, read).then((former) => (changes.value = former))
    if (!isRecord(await read)) throw new Refusal('记录不存在或已被删除')
    return read
  })

  const further = useAskedLater(async () => {
    const read = record.value!
    const asked = (details.also ?? []).map(async (call) => {
      const data = await answerOf(call, read, env)
      return call.as ? { [call.as]: data } : data
    })
    const [answers] = await Promise.all([Promise.all(asked), details.afterLoad?.(read, env)])
    return Object.assign({}, ...answers) as Row
  })

  const history = useAskedLater<ApproveRecord[]>(async () => {
    const steps = rowsOf(getApproveList({ entityid: id }))
    // A record without a flow may be refused its history; one that waits for approval has one.
    return query.todo ? steps : ((await quietly(steps)) ?? [])
  })

  const attachments = useAskedLater(() => loadAttachmentGroups(id))
  Object.defineProperty(env, 'groups', { get: () => attachments.value })

  async function readRecord() {
    const again = !!record.value
    await record.again()
    if (record.problem || record.waiting) return
    if (again) turn.value++
    if (readable) await further.again()
  }

  async function read() {
    void env.complete()
    await Promise.all([
      readRecord(),
      id && (details.history === 'todo' ? query.todo : (details.history ?? task)) && history.again(),
      id && (details.attachments ?? task) && attachments.again(),
    ])
  }

  const shown = computed(() => {
    const read = record.value
    return read && details.also ? { ...further.value, ...read } : read
  })

  return { id, record, shown, further, history, attachments, changes, turn, read }
}
