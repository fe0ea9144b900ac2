import { dateTime, family, withColons, type Cell, type Row } from '@/records'
import { downloadFifle, showFiles, type FileRecord } from '@/server/files'
import type { Api } from '@/server/request'
import { getAchievementsList, getProCpExperienceList, getProCpWorkRecordList } from './api'

/** A ledger whose card and details show the same lines. */
const ledger = (load: Api, ...lines: Cell[]) => ({
  list: { load, search: 'pName', title: 'pName', lines: withColons(lines) },
  details: { handed: 'str', pieces: [['项目名称', 'pName'] as Cell, ...lines] },
})

export const HandleRecordQuery = family({
  directory: 'pageD/ConstructionProcedureManage/ProcedureQuery/HandleRecordQuery',
  name: '工作记录台账',
  key: 'cpwrId',
  ...ledger(
    getProCpWorkRecordList,
    ['建设程序名称', 'cpdName'],
    ['工作记录', 'cpwrRemark'],
    ['办理人', 'cpwrCreateUname'],
    ['办理时间', 'cpwrCreateTime', dateTime],
  ),
})

export const HandleExperienceQuery = family({
  directory: 'pageD/ConstructionProcedureManage/ProcedureQuery/HandleExperienceQuery',
  name: '经验分享',
  key: 'cpeId',
  ...ledger(
    getProCpExperienceList,
    ['建设程序名称', 'cpdName'],
    ['经验分享', 'cpeContent'],
    ['分享人', 'cpeCreateUname'],
    ['分享时间', 'cpeCreateTime', dateTime],
  ),
})

const fileOf = (row: Row) => ({ ...row, name: row.name ?? row.fileName ?? '' }) as FileRecord

export const ProcedureDocQuery = family({
  directory: 'pageD/ConstructionProcedureManage/ProcedureQuery/ProcedureDocQuery',
  name: '成果查询',
  key: 'id',
  list: {
    load: getAchievementsList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['建设程序名称：', 'cpdName'],
      ['上传人：', 'fileCreateUName'],
      ['上传时间：', 'fileUploadTime', dateTime],
      ['成果文件：', 'fileName'],
    ],
    opens: 'nothing',
    actions: [
      { label: '预览', run: (row) => showFiles(fileOf(row)), beside: true },
      { label: '下载', run: (row) => downloadFifle(fileOf(row)), beside: true },
    ],
  },
})
