import dayjs from 'dayjs'
import type { Row } from '@/records'
import type { LegendEntry } from '@/ui/ColourLegend.vue'

export const states = { open: 0, inHand: 1, done: 7 }

export const childrenOf = (node: Row): Row[] => (Array.isArray(node.childNodes) ? node.childNodes : [])

const inHand: LegendEntry = ['办理中', 'under-way']
const onTime: LegendEntry = ['按期完成', 'approved']
const overdue: LegendEntry = ['逾期', 'refused']
const late: LegendEntry = ['逾期后完成', 'late']

export const legend = [inHand, onTime, overdue, late]

export const dayOf = (time: unknown) => String(time ?? '').slice(0, 10)

/** A missing date is before and after nothing. */
const midnight = (time: unknown) => (time ? dayjs(dayOf(time)).valueOf() : NaN)

/** How a node stands against its plan. One that is due today counts as overdue already. */
export function standingOf({ cpdState, cpdPlanEndTime, cpdEndTime }: Row, now = new Date()): LegendEntry | undefined {
  const due = midnight(cpdPlanEndTime)
  if (cpdState == states.inHand) return inHand
  if (cpdState == states.done) return due < midnight(cpdEndTime) ? late : onTime
  return cpdState == states.open && due < now.getTime() ? overdue : undefined
}

const begun = ({ cpdState }: Row) => cpdState == states.inHand || cpdState == states.done

export const isCancelled = ({ cpdStatus }: Row) => String(cpdStatus) === '0'
export const isCancellable = (node: Row) => !begun(node) && node.cpdStatus == 1 && !childrenOf(node).length
/** A cancelled node still shows the requests that cancelled it. */
export const hasRequests = (node: Row) => isCancellable(node) || (!begun(node) && isCancelled(node))

/** The predecessor is looked for on the tree's first two levels; the last match counts. */
export const predecessorOf = ({ cpdProId }: Row, tree: Row[]): string =>
  tree.flatMap((top) => [top, ...childrenOf(top)]).findLast(({ cpdCplId }) => cpdProId && cpdCplId == cpdProId)
    ?.cpdName ?? ''

const handedIn = `cpdId cpId cpdName cpdPlanStartTime cpdPlanEndTime cpdAdministration cpdAdministrationUrl
  cpdAdministrationUrlH cpdRemark cpdStartTime cpdEndTime cpdDoc cpdState cpdPersonName cplCreateUname cpdCode cpdParentId
  cpdType cpdDays cpdProId cpdHtml cpdPersonId cpdCreateUid cpdCreateUname cpdCreateTime cpdSort cpdCplId tCode cpdFileName
  cpdFileCode cpdReplyTime cpdStatus cplFileExpiain cplAchievementType childNodes pName cpdCerEndTime`.split(/\s+/)

interface Handling {
  /** The actual dates, the result files' relation `cpdDoc` and their `fileIds`. */
  entered: Row
  user: { id: string; name: string }
  pId?: string
  cpdProName: string
}

/** What hands a node in: the node as it now stands, once more as `dataRef`, and what the handling adds. */
export function handlingResult(row: Row, { entered, user, pId, cpdProName }: Handling): Row {
  const node = {
    ...Object.fromEntries(Object.entries(row).filter(([field]) => handedIn.includes(field))),
    cpdCreateUname: user.name,
    cpdCreateUid: user.id,
    cpdPlanEndTime: dayOf(row.cpdPlanEndTime),
    cpdPlanStartTime: dayOf(row.cpdPlanStartTime),
    cpdStartTime: entered.cpdStartTime,
    cpdEndTime: entered.cpdEndTime,
    cpdDoc: entered.cpdDoc,
  }
  return {
    ...node,
    dataRef: node,
    cpdProName,
    fileIds: entered.fileIds,
    pId,
    fileCode: null,
    fileRelationId: '',
    fileTitle: row.cpdName,
    flowState: 7,
  }
}
