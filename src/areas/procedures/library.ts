import { unpack } from '@/navigation'
import { dateTime, family, usable, type Row } from '@/records'
import { getProCpLibraryTreeList, getProCplTemplateList } from './api'

/** The library's nodes have no field for their predecessor, so that line stays empty. */
const predecessor = () => ''

export const ProcedureLibrary = family({
  directory: 'pageD/ConstructionProcedureManage/ProcedureLibrary',
  name: '建设程序库',
  key: 'cplId',
  list: {
    load: getProCpLibraryTreeList,
    paging: 'none',
    title: 'cplName',
    lines: [
      ['程序编码：', 'cplCode'],
      ['办理天数：', 'cplDays'],
      ['前置任务：', predecessor],
      ['行政部门：', 'cplAdministration'],
      ['创建人：', 'cplCreateUname'],
      ['排序号：', 'cplSort'],
      ['状态：', 'cplState', usable],
    ],
    below: { screen: 'nextPage', children: 'childNodes' },
    opens: 'button',
    button: '详情 >',
    target: (node, { title, query }) => ({
      path: './ProcedureLibraryDetails',
      query: { str: node, name: title, parent: unpack<Row>(query.str)?.cplName },
    }),
  },
  details: {
    handed: 'str',
    pieces: [
      ['上级节点', (_, { query }) => query.parent],
      ['排序号', 'cplSort'],
      ['建设程序名称', 'cplName'],
      ['建设程序编码', 'cplCode'],
      ['建设程序类别', 'cplType'],
      ['前置任务', predecessor],
      ['办理天数', 'cplDays'],
      ['行政部门', 'cplAdministration'],
      ['数据状态', 'cplState', usable],
      ['在线办理链接', 'cplAdministrationUrl'],
      ['申请材料链接', 'cplAdministrationUrlH'],
      ['说明', 'cplRemark'],
      ['模板编码', 'tCode'],
    ],
  },
})

export const ProcedureTemplate = family({
  directory: 'pageD/ConstructionProcedureManage/ProcedureTemplate',
  name: '建设程序模板',
  key: 'cpltId',
  list: {
    load: getProCplTemplateList,
    search: 'cpltName',
    placeholder: '搜索模板名称',
    title: 'cpltName',
    lines: [
      ['备注：', 'cpltRemark'],
      ['创建人：', 'cpltCreateUname'],
      ['创建时间：', 'cpltCreateTime', dateTime],
    ],
  },
  details: {
    handed: 'str',
    pieces: [
      ['标题', 'cpltName'],
      ['发布人', 'cpltCreateUname'],
      ['时间', 'cpltCreateTime', dateTime],
      ['关键字', 'cpltRemark'],
    ],
    attachments: true,
    history: true,
  },
})
