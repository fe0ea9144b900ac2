import dayjs from 'dayjs'
import type { Row } from '@/records'
import type { LegendEntry } from '@/ui/ColourLegend.vue'
import { dayToSave, knownDate } from '@/ui/date'

export const states = { open: 0, inHand: 1, done: 7 }

export const childrenOf = (node: Row): Row[] => (Array.isArray(node.childNodes) ? node.childNodes : [])

const inHand: LegendEntry = ['办理中', 'under-way']
const onTime: LegendEntry = ['按期完成', 'approved']
const overdue: LegendEntry = ['逾期', 'refused']
const late: LegendEntry = ['逾期后完成', 'late']

export const legend = [inHand, onTime, overdue, late]

/** A missing date gives NaN, so that every comparison with it is false. */
const midnight = (time: unknown) => (knownDate(time) ? dayjs(dayToSave(time) as string).valueOf() : NaN)

/** A node's status compared with its plan. An open node that is due today already counts as overdue. */
export function standingOf({ cpdState, cpdPlanEndTime, cpdEndTime }: Row, now = new Date()): LegendEntry | undefined {
  const due = midnight(cpdPlanEndTime)
  if (cpdState == states.inHand) return inHand
  if (cpdState == states.done) return due < midnight(cpdEndTime) ? late : onTime
  return cpdState == states.open && due < now.getTime() ? overdue : undefined
}

const begun = ({ cpdState }: Row) => cpdState == states.inHand || cpdState == states.done

export const isCancelled = ({ cpdStatus }: Row) => String(cpdStatus) === '0'
export const isCancellable = (node: Row) => !begun(node) && node.cpdStatus == 1 && !childrenOf(node).length
/** Whether a node's cancellation requests can be opened. A cancelled node still shows those that cancelled it. */
export const hasRequests = (node: Row) => isCancellable(node) || (!begun(node) && isCancelled(node))

/** The name of a node's predecessor. Only the tree's first two levels are searched, and the last match wins. */
export const predecessorOf = ({ cpdProId }: Row, tree: Row[]): string =>
  tree.flatMap((top) => [top, ...childrenOf(top)]).findLast(({ cpdCplId }) => cpdProId && cpdCplId == cpdProId)
    ?.cpdName ?? ''

const withDescendants = (nodes: Row[]): Row[] => nodes.flatMap((node) => [node, ...withDescendants(childrenOf(node))])

/** The node as the tree has it now. */
export const nodeIn = ({ cpdId }: Row, tree: Row[]): Row | undefined =>
  withDescendants(tree).find((node) => node.cpdId === cpdId)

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

/** The request body that submits a node's results: the updated node, a copy of it as `dataRef`, and further fields. */
export function handlingResult(row: Row, { entered, user, pId, cpdProName }: Handling): Row {
  const node = {
    ...Object.fromEntries(Object.entries(row).filter(([field]) => handedIn.includes(field))),
    cpdCreateUname: user.name,
    cpdCreateUid: user.id,
    cpdPlanEndTime: dayToSave(row.cpdPlanEndTime),
    cpdPlanStartTime: dayToSave(row.cpdPlanStartTime),
    cpdStartTime: entered.cpdStartTime,
    cpdEndTime: entered.cpdEndTime,
    cpdDoc: entered.cpdDoc,
  }
  return {
    ...node,
    dataRef: node,
    cpdProName,
    fileIds: entered.fileIds ?? '',
    pId,
    fileCode: null,
    fileRelationId: '',
    fileTitle: row.cpdName,
    flowState: 7,
  }
}
