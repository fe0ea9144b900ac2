import { cut, input, text, type Cell, type Field } from '@/records'
import { me } from './me'

export const transactorSettings = ['showNodeTransactor', 'transactorLabel']

const transactor: Cell = [
  (_, { config }) => (config.showNodeTransactor ? (config.transactorLabel ?? '') : '办理人'),
  () => me().name,
]

/** The standard edition's fields: the planned dates, and inputs for the actual ones. */
export const timed: Field[] = [
  input.lines([
    ['建设程序名称', 'cpdName'],
    ['计划开始时间', 'cpdPlanStartTime', cut(10)],
    ['计划结束时间', 'cpdPlanEndTime', cut(10)],
    ['前置任务', 'cpdProName', text, { show: ({ cpdProId }) => !!cpdProId }],
    ['行政部门', 'cpdAdministration'],
    ['在线办理链接', 'cpdAdministrationUrl'],
    ['申请材料链接', 'cpdAdministrationUrlH'],
    ['说明', 'cpdRemark'],
  ]),
  input.day('实际开始时间', 'cpdStartTime', { initial: undefined, placeholder: '请输入实际开始时间' }),
  input.day('实际结束时间', 'cpdEndTime', { initial: undefined, placeholder: '请输入实际结束时间' }),
  input.lines([transactor]),
]

/** The flow edition's fields: the official document that results from the node. */
export const documented: Field[] = [
  input.lines([
    ['建设程序名称', 'cpdName'],
    ['文件名称', 'cpdFileName'],
    ['文件编号', 'cpdFileCode'],
    ['文件批复时间', 'cpdReplyTime', cut(10)],
    ['证到期时间', 'cpdCerEndTime', cut(10)],
    ['说明', 'cpdRemark'],
    transactor,
  ]),
]

export const resultFiles = input.upload('成果文件', { relation: 'cpdDoc' })
