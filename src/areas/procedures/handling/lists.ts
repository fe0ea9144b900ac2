import { dateTime, day, deletion, family, text, type Cell, type Family, type ListDefinition, type Row } from '@/records'
import {
  deleteProCpExperienceById,
  deleteProCpWorkRecordById,
  getProCpExperienceList,
  getProCpWorkRecordList,
  getProjectCpSubtaskList,
} from '../api'
import { dialogs, isOpen, type DialogName } from './dialogs'
import { isMe } from './me'

const files = (label: string, path: string, key: string): Cell => [
  label,
  () => '查看附件',
  text,
  { link: (row) => ({ path, query: { [key]: row[key] } }) },
]

/** The lists in a node's tabs, other than the first tab with its results. */
export function listsOf(node: Row, open: (dialog: DialogName, id?: string) => unknown): Family[] {
  const { cpdId, cpdPersonName } = node

  const tab = (name: string, adds: DialogName, list: ListDefinition) =>
    family({
      directory: '',
      name,
      key: dialogs[adds].key,
      list: {
        ownTitle: true,
        filter: { cpdId },
        opens: 'nothing',
        buttons: isMe(cpdPersonName) ? [{ label: '添加', run: () => open(adds) }] : undefined,
        ...list,
      },
    })

  return [
    tab('子任务', 'newSubtask', {
      load: getProjectCpSubtaskList,
      filter: { cpdId, pending: 1 },
      title: 'pcsTaskName',
      lines: [
        ['办理人：', 'pcsHandlerName'],
        ['计划开始时间：', 'pcsPlanStartTime', day],
        ['计划结束时间：', 'pcsPlanEndTime', day],
        [
          '是否已办理：',
          (row) => (isOpen(row) ? '待办理' : '已办理'),
          text,
          { badge: (row) => (isOpen(row) ? 'draft' : 'approved') },
        ],
      ],
      opens: 'button',
      target: ({ pcsId }) => ({ path: './subDetail', query: { entityID: pcsId } }),
      actions: [
        {
          label: '办理',
          show: (row) => isOpen(row) && isMe(row.pcsHandlerName),
          run: ({ pcsId }) => open('reportSubtask', pcsId),
        },
        { label: '编辑', show: isOpen, run: ({ pcsId }) => open('editSubtask', pcsId) },
      ],
    }),
    tab('工作记录', 'workRecord', {
      load: getProCpWorkRecordList,
      title: 'cpwrCreateUname',
      lines: [
        ['办理时间：', 'cpwrCreateTime', dateTime],
        files('附件:', './workrecordfujian', 'cpwrId'),
        ['办理情况：', 'cpwrRemark'],
      ],
      actions: [deletion(deleteProCpWorkRecordById, 'cpwrId', '工作记录', (row) => isMe(row.cpwrCreateUname))],
    }),
    tab('经验分享', 'experience', {
      load: getProCpExperienceList,
      title: 'cpeCreateUname',
      lines: [
        ['分享时间：', 'cpeCreateTime', dateTime],
        files('附件：', './experiencefujian', 'cpeId'),
        ['分享内容：', 'cpeContent'],
      ],
      actions: [deletion(deleteProCpExperienceById, 'cpeId', '经验分享', (row) => isMe(row.cpeCreateUname))],
    }),
  ]
}
