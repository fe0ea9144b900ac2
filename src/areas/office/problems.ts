/*
 * Declares two record families: whole problem reports keyed by `pmId`, and their single problem
 * rows keyed by `pmdId`. A report's details load by id, but a row's details come from the list,
 * which hands the row over in the query. If no row arrives that way, `findProblemRow` searches the
 * list's endpoint for it. Both families word a status through the same `solved` map.
 */
import { unpack } from '@/navigation'
import { dateTime, family, flowState, map, orStored, type Row } from '@/records'
import { getOaProblemById, getOaProblemDtlList, getOaProblemFeedbackByPmdId, getOaProblemList } from './api'

/**
 * 0 is the solved state, so testing a status for truthiness would read it the wrong way round.
 */
const solved = map({ 0: '已解决', 1: '未解决' })

export const Problem = family({
  directory: 'pageH/OA/Problem',
  name: '项目问题登记表',
  key: 'pmId',
  list: {
    load: getOaProblemList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['工程名称：', 'secName'],
      ['合同名称：', 'conName'],
      ['标题：', 'pmTitle'],
      ['创建人：', 'pmCreateUname'],
      ['创建时间：', 'pmCreateTime', dateTime],
    ],
    state: 'pmState',
  },
  details: {
    load: getOaProblemById,
    pieces: [
      ['项目名称', 'pName'],
      ['工程名称', 'secName'],
      ['合同名称', 'conName'],
      ['标题', 'pmTitle'],
      { kind: 'heading', text: '项目问题详情' },
      {
        kind: 'cards',
        rows: 'oaProblemDtls',
        title: 'pmdTitle',
        lines: [
          ['问题类型：', 'pmdType'],
          ['问题描述：', 'pmdContent'],
          ['解决措施：', 'pmdSolution'],
          ['处理状态：', 'pmdStatus', orStored(solved)],
        ],
      },
      ['备注', 'pmRemark'],
      ['创建人', 'pmCreateUname'],
      ['创建时间', 'pmCreateTime', dateTime],
    ],
    task: { projectid: 'ALL', taskname: '项目问题登记表', templatecode: 'Problem' },
  },
})

/** No endpoint reads a single problem row, so this pages through the list until it finds it or gets no new rows. */
async function findProblemRow(pmdId: string): Promise<Row> {
  // Holds the ids of earlier pages. A server that repeats its last page brings no new id, which
  // ends the loop.
  const seen = new Set<unknown>()
  // An empty `pmdId` skips the loop, so no request is sent.
  for (let page = 1; pmdId; page++) {
    const rows: Row[] = (await getOaProblemDtlList({ page, size: 100, pmState: 7 })) ?? []
    // Compared as text, so that a numeric 71 matches the "71" of a query.
    const found = rows.find((row) => String(row.pmdId) === pmdId)
    if (found) return found
    // `every` also holds for an empty array, so an empty page stops the search too.
    if (rows.every((row) => seen.has(row.pmdId))) break
    for (const row of rows) seen.add(row.pmdId)
  }
  // A row that isn't found gives an empty record, not an error.
  return {}
}

export const ProblemFeedback = family({
  directory: 'pageH/OA/ProblemFeedback',
  name: '项目问题反馈',
  key: 'pmdId',
  list: {
    load: getOaProblemDtlList,
    filter: { pmState: 7 },
    search: 'pName',
    title: 'pName',
    lines: [
      ['工程名称：', 'secName'],
      ['问题标题：', 'pmdTitle'],
      ['问题描述：', 'pmdContent'],
      ['创建时间：', 'pmdCreateTime', dateTime],
    ],
    badge: ['pmdStatus', solved],
    // The whole row goes along as `list`, which spares the details page a search through the
    // pages.
    target: (row, { title }) => ({
      path: './ProblemFeedbackDetails',
      query: { entityID: row.pmdId, name: title, list: row },
    }),
  },
  details: {
    read: async (pmdId, { list }) => unpack<Row>(list) ?? findProblemRow(pmdId),
    pieces: [
      ['项目名称', 'pName'],
      ['工程名称', 'secName'],
      ['合同名称', 'conName'],
      ['问题描述', 'pmdContent'],
      ['解决措施', 'pmdSolution'],
      { kind: 'heading', text: '项目问题详情' },
      {
        kind: 'cards',
        load: getOaProblemFeedbackByPmdId,
        request: ({ pmdId }) => ({ pmdId }),
        lines: [
          ['处理反馈：', 'pmfContent'],
          ['反馈时间：', 'pmfTime', dateTime],
          ['反馈人：', 'pmfCreateUname'],
          ['处理状态：', 'pmfStatus', solved],
          ['处理状态：', 'pmfState', flowState],
        ],
      },
    ],
    task: { projectid: 'ALL', taskname: '项目问题反馈', templatecode: 'ProblemFeedback' },
  },
})
