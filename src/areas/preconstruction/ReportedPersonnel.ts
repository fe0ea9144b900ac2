import { cut, dateTime, dictionary, family, flowState, kept, type Row } from '@/records'
import { getReportedPersonnelById, getReportedPersonnelList } from './api'

const kind = dictionary('Tarvex_BBLX')

/** The persons whom a report adds to the project or, with `removed`, takes off it. */
const persons = ({ repPersonnelDtls }: Row, removed: boolean) =>
  ((repPersonnelDtls ?? []) as Row[]).filter(({ rpdType }) => /移除|移出|删除/.test(rpdType) === removed)

const namesOf = (persons: Row[]) => persons.map(({ uName }) => (uName ? `${uName},` : '')).join('')

export const ReportedPersonnel = family({
  directory: 'pageH/previous/ReportedPersonnel',
  name: '项目人员报备',
  key: 'rpId',
  list: {
    load: getReportedPersonnelList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['报备类型：', 'rpType', kind],
      ['添加人数：', (report) => persons(report, false).length, kept],
      ['添加人员：', (report) => namesOf(persons(report, false))],
      ['移除人数：', (report) => persons(report, true).length, kept],
      ['移除人员：', (report) => namesOf(persons(report, true))],
      ['创建人：', 'rpCreateUname'],
      ['创建时间：', 'rpCreateTime', cut(10)],
      ['流程状态：', 'rpState', flowState],
    ],
    opens: 'button',
  },
  details: {
    load: getReportedPersonnelById,
    pieces: [
      ['项目注册名称', 'pName'],
      ['报备类型', 'rpType', kind],
      {
        kind: 'cards',
        heading: '人员列表',
        rows: 'repPersonnelDtls',
        lines: [
          ['姓名：', 'uName'],
          ['所属部门：', 'pdName'],
          ['岗位：', 'ppName'],
          ['操作类型：', 'rpdType'],
        ],
      },
      ['备注', 'rpRemark'],
      ['创建人', 'rpCreateUname'],
      ['创建时间', 'rpCreateTime', dateTime],
    ],
    task: { taskname: '项目人员报备', templatecode: 'ReportedPersonnel', projectid: 'ALL' },
  },
})
