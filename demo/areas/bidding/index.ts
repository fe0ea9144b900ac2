/*
 * Turns the list of filed bidding steps into stored records with approval flows, and answers the
 * queries that show a section's procedure and its files. Approved steps become ready-made stores
 * at load. Steps under way are added during preparation, through the same flow calls that a user's
 * action would need. A step's code leads to its view, and the view gives the record's key and the
 * endpoint to read it, from which the service path, state field and creation field are derived.
 */
import { stepViews } from '../../../src/areas/bidding/hub/views'
import { SectionAnswerQuestion } from '../../../src/areas/bidding/steps/answers'
import type { Family, Row } from '../../../src/records'
import type { Answers, Call } from '../../answers'
import type { Amended, Saved, Store, World } from '../../area'
import { moment, stamp } from '../../records/random'
import { userByAccount } from '../../server/people'
import { begun, filed, stepsOf, type Filed } from './procedures'
import { described, joinedTo, totalOf } from './words'

export { samples } from './words'

/**
 * Nearly all helpers below look a code up here and take for granted that it is found, so a step in
 * the procedures needs a view with a `details.load` path.
 */
const views: Record<string, Family> = { ...stepViews, SectionAnswerQuestion }
const sectionList = '/pm/v1/secInfo/getSecInfoList'

const titles: Record<string, string> = { SectionInfo: '标段信息', SectionEvalReport_Bj: '开评标' }
const titleOf = (code: string) => titles[code] ?? views[code]!.name

const readOf = (code: string) => views[code]!.details!.load!.path
/**
 * Drops the endpoint's name but keeps the slash: `/pm/v1/secInfo/getSecInfoList` would become
 * `/pm/v1/secInfo/`.
 */
const serviceOf = (code: string) => readOf(code).replace(/\w+$/, '')

/**
 * The state field of a step's records. Five ledgers filter by `secFlowState`, so their records keep the state there.
 */
const stateOf = (key: string) =>
  ['qerId', 'sbsId', 'orId', 'drId', 'wnId'].includes(key) ? 'secFlowState' : key.replace(/Id$/, 'State')

/**
 * `sopId` gives `sopCreateTime`.
 */
const createdOf = (key: string) => key.replace(/Id$/, 'CreateTime')

/**
 * An age of 0, which the step under way has, means the current time; older records are dated at
 * 09:20 of their day. `titled` is false for other keys, and spreading false adds nothing.
 */
function recordOf({ section, code, age }: Filed): Row {
  const { key, name } = views[code]!
  const titled = key === 'sopId' && { sopTitle: `${section.secName}${name}`, sopRemarks: '' }
  const created = age ? moment(age, 560) : stamp()
  return { ...joinedTo(section), ...titled, [createdOf(key)]: created, tCode: code, [stateOf(key)]: 7 }
}

const approvedSteps = filed.filter(({ stand }) => !stand).sort((one, other) => one.age - other.age)

/**
 * The map leaves one store for each service, even if several steps share it. Such steps must also
 * share a key field, because the last one's key is used for all. Their rows stay together, newest
 * first, and are told apart by `tCode`.
 */
export const stores: Store[] = [...new Map(filed.map(({ code }) => [serviceOf(code), views[code]!.key]))].map(
  ([service, key]) => ({
    service,
    key,
    state: stateOf(key),
    rows: approvedSteps.filter(({ code }) => serviceOf(code) === service).map(recordOf),
  }),
)

/**
 * Puts one step under way: `demo` files it and `leader` gets the first task. For 'last' the leader
 * approves and hands on to `director`, for 'back' the leader returns it, and for 'first' the task
 * stays where it is.
 */
function startStep(step: Filed, { records, flows }: World) {
  const [starter, first, last] = ['demo', 'leader', 'director'].map((account) => userByAccount(account)!)
  // The last approver enters the time and place of the bid opening, so they start empty.
  const unset = step.code === 'SectionDocument_VSMK' && { dBidTime: null, dLocation: '' }
  const id = records.add(readOf(step.code), { ...recordOf(step), ...unset })[views[step.code]!.key]
  flows.start(id, step.code, starter!, first!.uId, '')
  const task = flows.waiting(id)!.id
  if (step.stand === 'last') flows.approve(task, first!, last!.uId, '同意。', false)
  if (step.stand === 'back') flows.sendBack(task, first!, false, false, '请补充相关附件后重新提交。')
}

/**
 * Moves a flow's history to the day its record was created. Sample flows are otherwise dated by their place in a list.
 */
function redate(id: string, created: string, { flows }: World) {
  const history = flows.history(id)
  // The first line's start is the fixed point. If the record was created ten days before it, all
  // times move back ten days and the gaps between them stay.
  const shift = new Date(created).getTime() - Number(history[0]?.since)
  for (const line of history)
    for (const time of ['since', 'done'] as const) line[time] = new Date(Number(line[time]) + shift)
}

/**
 * The order matters. Sections get their dates before they are sorted by them, and the steps under
 * way come last, so that the loop over the stores doesn't redate their flows or give them a
 * template again.
 */
export function prepare(world: World) {
  const { records, flows } = world
  for (const section of records.rows(sectionList)) {
    // Five days before the bidding began, so that a section is older than its first step.
    Object.assign(section, described(section), { secCreateTime: moment(begun(section) + 5, 610) })
    redate(section.secId, section.secCreateTime, world)
  }
  records.rows(sectionList).sort((one, other) => other.secCreateTime.localeCompare(one.secCreateTime))
  for (const { service, key } of stores)
    for (const row of records.rows(service)) {
      // Several bidding steps share one store, so each flow is given the template that its own record names.
      for (const { flow } of flows.history(row[key])) flow.kind = flows.kind(row.tCode)
      redate(row[key], row[createdOf(key)], world)
    }
  for (const step of filed) if (step.stand) startStep(step, world)
}

/**
 * The section's own record comes from the section list by `secId`, any other from its step's
 * service by the view's key. The `tCode` filter is needed because a service may hold records of
 * several steps. A record without a flow has no creator or date, and sorts last.
 */
function filesOf(secid: string, code: string, { records, flows }: Call) {
  const own = code === 'SectionInfo'
  const rows = own ? records.rows(sectionList) : records.rows(readOf(code)).filter(({ tCode }) => tCode === code)
  return rows
    .filter(({ secId }) => secId === secid)
    .map((row) => {
      const fileid = row[own ? 'secId' : views[code]!.key]
      const [start] = flows.history(fileid)
      return {
        filecode: code,
        fileid,
        filesectionid: secid,
        fileflowstatus: flows.stateOf(fileid),
        filecreateusername: start?.user.uName,
        filecreatedate: start && stamp(start.since),
      }
    })
    .sort((one, other) => String(one.filecreatedate).localeCompare(String(other.filecreatedate)))
}

/**
 * `condition` arrives as JSON text and only its `secBiddingType` counts; an unknown type gets the
 * steps of '05'. The section's own approval is put in front, as the procedures leave it out.
 */
export default {
  'POST /tvbpm/v1/flow/getFlow': ({ condition }) => ({
    Flowactivtys: ['SectionInfo', ...stepsOf(JSON.parse(condition))].map((code) => ({
      acttemplatecode: code,
      actname: titleOf(code),
    })),
  }),

  'POST /tvbpm/v1/flow/getFilebySecid': ({ secid, code }: { secid: string; code: string[] }, call) => [
    ...code.map((typeName) => ({ typeName, fileList: filesOf(secid, typeName, call) })),
    { typeName: '', fileList: [] },
  ],

  'POST /pm/v1/secDocument/updateSecDocumentById': (opening, { records, user }) =>
    void records.change(opening.dId, opening, user),
} satisfies Answers

export const amended: Amended = {
  'GET /api/v1/FiledChange/getFiledLastChangeByKey': (_, { fcrKey }) =>
    String(fcrKey).startsWith('changed-')
      ? { secMoney: 12_345_600, secBiddingType: '06', secStartTime: moment(120), secBiddingCycle: 45 }
      : undefined,
}

/**
 * These hooks change the stored row in place. The plan needs `secInfos` and the filing
 * `secFundingSources` as lists; an empty list of funding sources leaves `pfSourceFunds` undefined.
 */
export const saved: Saved = {
  '/pm/v1/secInfo/createOrUpdateSecInfo': (row) => {
    // `||=` fills only what is empty, so a code or project that the row already has survives
    // another save.
    row.secCode ||= `BD-${row.secId}`
    row.secPid ||= row.pId
    row.pName ||= row.secProjects?.[0]?.pName
  },
  '/pm/v1/biddingPlan/createOrUpdateSecBiddingPlan': (row) =>
    void Object.assign(row, { secInfoTotal: row.secInfos.length, secMoneys: totalOf(row.secInfos) }),
  '/pm/v1/procurementFiling/createOrUpdateSecProcurementFiling': (row) => {
    row.secProjects = [{ pId: row.pId, pName: row.pName }]
    row.pfSourceFunds = row.secFundingSources[0]?.sfsCode
  },
}
