import { h } from 'vue'
import { input, type Field, type Row } from '@/records'
import { Refusal } from '@/server/errors'
import { type Api } from '@/server/request'
import { dayToSave, periodText } from '@/ui/date'
import { users } from '@/workflow/pickers/choices'
import {
  createOrUpdateProCpExperience,
  createOrUpdateProCpWorkRecord,
  createOrUpdateProjectCpSubtask,
  getProjectCpSubtaskById,
} from '../api'
import DaySpan from './DaySpan.vue'
import { me } from './me'

/** A dialog that adds or edits an entry of a node: a sub-task, a work record or an experience. */
export interface Dialog {
  title: string
  key: string
  save: Api
  fields: Field[]
  /** For a new entry: the values to send besides its inputs. After a save, the typed texts stay for the next entry. */
  start?: (node: Row) => Row
  /** For editing: loads the entry by its id. */
  read?: (id: string) => Promise<Row>
  /** For editing: why the loaded entry can't be edited any more, or ''. */
  refusal?: (entry: Row) => string
}

const span = (label: string, from: string, to: string) =>
  input.component(() => h(DaySpan, { label, from, to }), { label, initial: { [from]: '', [to]: '' } })

const writer = () => ({ pcsCreateUid: me().id, pcsCreateUname: me().name, fileRelationId: '' })

async function readSubtask(pcsId: string): Promise<Row> {
  const stored = await getProjectCpSubtaskById({ pcsId })
  // Without its id, saving would create a second sub-task.
  if (!stored?.pcsId) throw new Refusal('记录不存在或已被删除')
  const { pcsPlanStartTime, pcsPlanEndTime } = stored
  return {
    ...stored,
    pcsPlanStartTime: dayToSave(pcsPlanStartTime),
    pcsPlanEndTime: dayToSave(pcsPlanEndTime),
    ...writer(),
  }
}

const subtask: Dialog = {
  title: '新增子任务记录',
  key: 'pcsId',
  save: createOrUpdateProjectCpSubtask,
  fields: [
    input.text('任务名称：', 'pcsTaskName', { required: '请填写任务名称' }),
    input.record('办理人：', { pcsHandlerName: 'uName', pcsHandler: 'uId' }, users, {
      required: '请选择办理人',
      placeholder: '选择办理人',
      button: '选择办理人',
    }),
    span('任务时间：', 'pcsPlanStartTime', 'pcsPlanEndTime'),
    input.area('任务内容：', 'pcsTaskContent', { required: '请填写任务内容' }),
  ],
}

export const isOpen = ({ pcsOkStatus }: Row) => !pcsOkStatus

const editSubtask: Dialog = {
  ...subtask,
  read: readSubtask,
  refusal: (entry) => (isOpen(entry) ? '' : '该子任务已办理，不能再修改'),
}

export const dialogs = {
  newSubtask: { ...subtask, start: ({ cpdId }) => ({ cpdId, ...writer() }) },
  editSubtask,
  reportSubtask: {
    ...editSubtask,
    title: '建设程序子任务办理',
    fields: [
      input.lines([
        ['任务名称：', 'pcsTaskName'],
        ['办理人：', 'pcsHandlerName'],
        ['任务时间：', (row) => periodText(row.pcsPlanStartTime, row.pcsPlanEndTime, '———')],
        ['任务内容：', 'pcsTaskContent'],
      ]),
      span('完成时间：', 'pcsActualStartTime', 'pcsActualOkTime'),
      input.area('完成情况：', 'pcsOkStatus', { required: '请填写任务完成情况' }),
      input.upload('完成证明：', { relation: 'pcsProve', ids: 'pcsProveIds' }),
    ],
  },
  workRecord: {
    title: '工作记录',
    key: 'cpwrId',
    save: createOrUpdateProCpWorkRecord,
    start: ({ cpId, cpdId }) => ({ cpwrId: '', cpId, cpdId, cpwrCreateUid: me().id, cpwrCreateUname: me().name }),
    fields: [
      input.area('办理情况：', 'cpwrRemark', { placeholder: '请输入办理情况' }),
      input.upload('附件：', { ids: '_fileIds' }),
    ],
  },
  experience: {
    title: '经验分享',
    key: 'cpeId',
    save: createOrUpdateProCpExperience,
    start: ({ cpId, cpdId }) => ({ cpId, cpdId, cpeCreateUid: me().id, cpeCreateUname: me().name }),
    fields: [input.area('分享内容：', 'cpeContent', { placeholder: '请输入办理情况' }), input.upload('附件：')],
  },
} satisfies Record<string, Dialog>

export type DialogName = keyof typeof dialogs
