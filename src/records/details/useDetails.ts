import { computed, ref, shallowRef } from 'vue'
import { unpack } from '@/navigation'
import { getApproveList, type ApproveRecord } from '@/server/api/flow'
import { lookup, useAskedLater } from '@/server/asked'
import { quietly, Refusal, report } from '@/server/errors'
import { waitForLookups } from '@/server/lookups'
import { rowsOf } from '@/server/request'
import { toast } from '@/ui/feedback'
import type { Besides } from '@/ui/missing'
import { filesOnce, loadAttachmentGroups } from '@/workflow/attachments/groups'
import { answerOf } from '../cards/secondCall'
import { readingOf, type Reading, type Source } from '@/workflow/reading'
import type { AskedEnv } from '../env'
import { stateMember } from '../family'
import type { Env, Family, Row } from '../types'
import { editedOf } from './editable'
import { staysWith, takeOver } from './edited'
import { textsOf } from './texts'

export const isRecord = (data: unknown): data is Row =>
  !!data && typeof data === 'object' && Object.values(data).some((value) => value !== null && value !== undefined)

/** Settles once nobody types any more. */
async function untilTyped() {
  for (let field; (field = document.activeElement?.closest('input, textarea'));) {
    await new Promise((resolve) => field.addEventListener('blur', resolve, { once: true }))
    // The next field gets the focus only after that.
    await new Promise((resolve) => setTimeout(resolve))
  }
}

/** Loads everything that details show. Each request can fail and be retried by itself. */
export function useDetails(family: Family, env: AskedEnv) {
  const { key } = family
  const details = family.details!
  const { query } = env
  const handed = details.handed ? unpack<Row>(query[details.handed]) : undefined
  const id: string = query[details.id ?? 'entityID'] ?? handed?.[key] ?? ''
  /** A row that the list handed over gets no history or attachments by default. */
  const task = !handed && details.task
  /** Counts the reloads. It is the pieces' `key`, so that they repeat their own requests when the record reloads. */
  const turn = ref(0)

  /** Details that have no way to load a record show empty lines. */
  const readable = !!handed || !!details.read || (!!id && !!details.load)

  const load = async (): Promise<Row> =>
    handed ?? details.read?.(id, query) ?? details.load!(details.request?.(id, query) ?? { [key]: id })

  let answer: Promise<Row>
  /** What a task's approval has to know of the record that is shown. */
  let reading: Reading | undefined
  const changes = shallowRef<Row>()
  const readChanges = lookup(async () => readable && (changes.value = await details.changes?.(id, answer)))

  const record = useAskedLater<Row>(async () => {
    if (!readable) return {}
    const mine = (answer = load().then((read) => {
      if (!isRecord(read)) throw new Refusal('记录不存在或已被删除')
      return read
    }))
    void readChanges.again()
    const read = await mine
    // Copied at once, since some details let the handler edit the record in place.
    const now = query.todo ? readingOf(source, read) : undefined
    const edited = editedOf(env)
    const stays = !edited || staysWith(read, edited, texts)
    // Fields that are drawn anew would interrupt his input.
    if (!stays) await untilTyped()
    if (mine !== answer) return read
    reading = now
    if (!edited) return read
    takeOver(read, edited)
    if (!stays) turn.value++
    return edited.mine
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
    // The server may refuse the history of a record without a flow, so a failure is shown only for a task.
    return query.todo ? steps : ((await quietly(steps)) ?? [])
  })

  const attachments = useAskedLater(() => loadAttachmentGroups(id, env.filesOf))
  Object.defineProperty(env, 'groups', { get: () => attachments.value })

  let readingFurther: Promise<void> | undefined
  async function readRecord() {
    const before = record.value
    await record.again()
    if (record.problem || record.waiting) return
    if (before && !(editedOf(env) && record.value === before)) turn.value++
    if (readable) await (readingFurther = further.again())
  }

  async function read() {
    void env.complete()
    env.filesOf = filesOnce()
    await Promise.all([
      readRecord(),
      id && (details.history === 'todo' ? query.todo : (details.history ?? task)) && history.again(),
      id && (details.attachments ?? task) && attachments.again(),
    ])
  }

  /** A record as the pieces get it. */
  const withFurther = (read: Row): Row => (details.also ? { ...further.value, ...read } : read)
  const shown = computed(() => {
    const read = record.value ?? (record.problem ? details.meanwhile?.(query) : undefined)
    return read && withFurther(read)
  })

  /** Without the definition's state, so that what the handler may edit is a text too. */
  const reader: Env = Object.create(env, { state: { value: {} } })
  function texts(record: Row) {
    try {
      return textsOf(details.pieces, withFurther(record), reader)
    } catch (error) {
      // A record that can't be shown can still be decided on.
      report(error)
      return []
    }
  }

  const condition = (read: Row) => details.task?.condition?.(withFurther(read)) ?? read
  const source: Source = {
    load,
    texts,
    condition,
    state: stateMember(family),
    shape: () => editedOf(env)?.shape,
  }

  /** Without these, the record would mislead: it would look unchanged, or lack some of its values. */
  const lookups = { ...env.lookups, 变更标记: readChanges }
  const besides = computed<Besides>(() => ({
    记录: { problem: record.problem, again: read },
    相关信息: further,
    审批记录: history,
    附件: attachments,
    ...lookups,
  }))

  /** The approval needs `further` only if `task.condition` may read it, or `afterLoad` brings fields to fill in. */
  async function readFurther() {
    if (!details.task?.condition && !details.afterLoad) return
    await readingFurther
    if (further.waiting || further.problem) await further.again()
    if (further.problem) throw new Refusal(further.problem)
  }

  async function readHistory() {
    if (history.problem) await history.again()
    if (history.problem) throw new Refusal(history.problem)
  }

  /** Whether "去审批" may go on. If missing data arrives only at this press, it stops so that the user can read it. */
  async function shownWhole() {
    // Nothing on the screen shows that these two are still on their way.
    const late = !readChanges.came || env.lookups.配置信息?.came === false
    const failed = Object.values(lookups).some(({ problem }) => problem) || !!(details.afterLoad && further.problem)
    const fields = editedOf(env)
    const question = () => (further.problem && details.withoutFurther) || '详情可能显示不全，仍要去审批吗？'
    const came = await waitForLookups({ ...lookups, 相关信息: readFurther, 审批记录: readHistory }, question)
    // Fields that have come meanwhile may hold what the handler had entered before.
    const missed = came && (late || failed || editedOf(env) !== fields)
    if (missed) toast('缺少的信息已加载，请查看后再审批')
    return !missed
  }

  return {
    shownWhole,
    reader,
    condition,
    reading: () => reading,
    besides,
    id,
    record,
    shown,
    withFurther,
    history,
    attachments,
    changes,
    turn,
    read,
  }
}
