/*
 * Answers the project endpoints of the demo server from the project records. The list handler and
 * the sums both start from `projects`, which fetches the rows through `call.records`, and then
 * filter them for themselves. The other handlers look up a single record by its key, and `former`
 * invents earlier values for it.
 */
import type { Row } from '../../../src/records'
import { page, type Answer, type Answers, type Call } from '../../answers'
import type { Samples } from '../../area'

const list = '/pm/v1/project/getProjectList'
/**
 * Sends an empty request, so the caller's own filters don't take part here; the handlers below
 * apply them afterwards.
 */
const projects = (call: Call) => call.records.answer(list)!({}, call) as Row[]

/**
 * Missing and null amounts count as 0, and numeric strings are converted before adding.
 */
const sum = (rows: Row[], field: string) => rows.reduce((total, row) => total + Number(row[field] ?? 0), 0)

/** What the record's last change altered, and the values before it. */
const former: Answer = ({ fcrKey }, { records }) => {
  // Key 2003 leaves a remainder of 2 and so gets null, unless its row has a `pcId`. An unknown key
  // gets null too.
  const row = records.find(fcrKey)?.row
  // Every third project was never changed.
  if (!row || (!row.pcId && Number(fcrKey) % 3 === 2)) return null
  // Region and building unit switch to another code than the present one, so these two always show
  // a difference.
  return {
    pName: `${row.pName}（暂定名）`,
    pConstructionStart: '2024-03-01 00:00:00',
    pSuperviseType: '01,02',
    pCompetentDepartment: '120',
    pRegion: row.pRegion === '10068016' ? '10068014' : '10068016',
    pInvTotal: Math.round(row.pInvTotal * 0.9),
    pBuildingUnit: row.pBuildingUnit === '01' ? '04' : '01',
    pPlanCompleteDate: '2027-12-31 00:00:00',
  }
}

export const samples: Samples = {
  'pageH/previous/ProjectName': {
    words: {
      pcnNewName: ({ project }) => `${project.pName}（调整）`,
      pcnModifyReason: ['与发改委批复文件的项目名称保持一致。', '建设内容调整，按调整后的可研批复更名。'],
    },
  },
}

export default {
  // The client may send one keyword in several fields. A row needn't match them all, so only `pName` is searched.
  [`POST ${list}`]: ({ pName = '', pStatus, filterParentCollection, ...request }, call) => {
    // The status is compared loosely, so '1' and 1 match. `filterParentCollection` must be a
    // boolean: true keeps the sub-projects, false the top-level projects, and leaving it out keeps
    // both.
    const found = projects(call).filter(
      (row) =>
        row.pName.includes(pName) &&
        (pStatus === undefined || row.pStatus == pStatus) &&
        (filterParentCollection === undefined || filterParentCollection === (row.pParentId !== '0')),
    )
    return page(found, request)
  },

  'GET /pm/v1/proChangeName/getProjectNameUsedBeforeListById': ({ pId }, { records }) => ({
    project: records.find(pId)?.row,
  }),

  'GET /api/v1/FiledChange/getFiledLastChangeByKey': former,

  'POST /pm/v1/project/getPreProjectAmtSum': (_, call) => {
    // A parent's amounts already contain those of its sub-projects, so adding the sub-projects
    // would count them twice.
    const rows = projects(call).filter(({ pParentId }) => pParentId === '0')
    const fields = ['pInvTotal', 'pCalculateRoughlyAmount', 'pEstimateAmount', 'pApproveBudget']
    return Object.fromEntries(fields.map((field) => [`${field}Sum`, sum(rows, field)]))
  },
} satisfies Answers
