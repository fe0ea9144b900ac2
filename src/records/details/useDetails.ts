import { computed, ref, shallowRef } from 'vue'
import { unpack } from '@/navigation'
import { getApproveList, type ApproveRecord } from '@/server/api/flow'
import { lookup, useAskedLater } from '@/server/asked'
import { quietly, Refusal } from '@/server/errors'
import { waitForLookups } from '@/server/lookups'
import { rowsOf } from '@/server/request'
import { toast } from '@/ui/feedback'
import type { Besides } from '@/ui/missing'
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
  /** Counts the readings: what the pieces ask for themselves is asked again with the record. */
  const turn = ref(0)

  /** Without a way to the record the lines stay empty. */
  const readable = !!handed || !!details.read || (!!id && !!details.load)

  const fetchRecord = async (): Promise<Row> =>
    handed ?? details.read?.(id, query) ?? details.load!(details.request?.(id, query) ?? { [key]: id })

  let reading: Promise<Row>
  const changes = shallowRef<Row>()
  const readChanges = lookup(async () => readable && (changes.value = await details.changes?.(id, reading)))

  const record = useAskedLater<Row>(async () => {
    if (!readable) return {}
    const read = (reading = fetchRecord())
    void readChanges.again()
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
    const read = record.value ?? (record.problem ? details.meanwhile?.(query) : undefined)
    return read && details.also ? { ...further.value, ...read } : read
  })

  /** Without these the record would look other than it is: unchanged, or without some of its parts. */
  const lookups = { ...env.lookups, 变更标记: readChanges }
  const besides = computed<Besides>(() => ({
    记录: { problem: record.problem, again: read },
    相关信息: further,
    审批记录: history,
    附件: attachments,
    ...lookups,
  }))

  /** The approval depends on `further` where its condition is made of it, or where it brings fields to fill in. */
  async function readFurther() {
    if (!details.task?.condition && !details.afterLoad) return
    if (further.waiting || further.problem) await further.again()
    if (further.problem) throw new Refusal(further.problem)
  }

  /** Whether "去审批" may go on. What only this press has brought is to be looked at first. */
  async function shownWhole() {
    const missed = Object.values(lookups).some(({ problem }) => problem) || !!(details.afterLoad && further.problem)
    const question = () => (further.problem && details.withoutFurther) || '详情可能显示不全，仍要去审批吗？'
    const came = await waitForLookups({ ...lookups, 相关信息: readFurther }, question)
    if (missed && came) toast('缺少的信息已加载，请查看后再审批')
    return !(missed && came)
  }

  return { shownWhole, besides, id, record, shown, history, attachments, changes, turn, read, fetchRecord }
}
