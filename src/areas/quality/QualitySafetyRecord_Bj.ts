import { cut, dateTime, day, dictionary, family, input } from '@/records'
import { getQsRecordList } from '@/server/api/records'
import { ownCompany } from '@/server/session'
import { createOrUpdateQsRecord, getQsRecordByQsrId } from './api'
import * as finding from './finding'

export const QualitySafetyRecord_Bj = family({
  directory: 'pageB/QS/QualitySafetyRecord_Bj',
  name: '安全质量检查',
  code: 'QualitySafetyRecord_Bj',
  key: 'qsrId',
  list: {
    load: getQsRecordList,
    filter: () => ({ cId: ownCompany() }),
    ownTitle: true,
    search: 'pName',
    title: 'pName',
    lines: [
      ...finding.cardLines(day),
      ['整改责任人：', 'qsrRectifyUame'],
      ['创建时间：', 'qsrCreateTime', dateTime],
      ['创建人：', 'qsrCreateUname'],
    ],
    state: 'qsrState',
    canCreate: true,
  },
  details: {
    file: 'details',
    load: getQsRecordByQsrId,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['检查类型', 'qsrType', finding.inspectionType],
      ['检查类别', 'qsrCategory', dictionary('Tarvex_JCLB')],
      ['检查位置/资料', 'qsrPosition'],
      ['巡查对象', 'qsrPatrolObject'],
      ...finding.problem,
      ['问题主要类别', 'qstName'],
      ['检查时间', 'qsrTime', cut(10)],
      ['要求整改时间', 'qsrRectifyRequireTime', cut(10)],
      ...finding.people,
      ['实际整改人', 'qsrRectifyRealUname'],
      ...finding.photos,
      ['整改回复', 'qsrRectifyReply'],
      ['整改时间', 'qsrRectifyFinishTime', cut(10)],
      ...finding.created,
    ],
    task: { taskname: '安全质量检查', templatecode: 'QualitySafetyRecord_Bj', projectid: 'pId' },
  },
  form: {
    save: createOrUpdateQsRecord,
    submit: finding.withOpinion,
    drafts: 'by-template',
    initial: { ...finding.unrectified, qsrShortMessage: 0, qsrRectifyPicIds: '' },
    emptyChoices: true,
    fields: [
      input.project({ required: '项目不能为空！' }),
      finding.contract(),
      input.dictionary('检查类型', 'qsrType', 'Tarvex_ZLAQJCLX', {
        required: '质量安全检查类型不能为空！',
        placeholder: '请选择检查类型',
      }),
      input.dictionary('检查类别', 'qsrCategory', 'Tarvex_JCLB', {
        required: '质量安全检查类别不能为空！',
        placeholder: '请选择检查类别',
      }),
      input.area('检查位置/资料：', 'qsrPosition', { placeholder: '请输入检查位置/资料' }),
      input.text('巡检对象', 'qsrPatrolObject', { placeholder: '请输入巡检对象', initial: undefined }),
      input.area('问题描述', 'qsrDes', { required: '问题描述不能为空！', placeholder: '添加描述,方便了解问题情况' }),
      input.area('整改意见', 'qsrRectifyRequire', { placeholder: '添加整改意见,方便后续处理', initial: undefined }),
      input.dictionary('问题性质', 'qsrProblemNature', 'Tarvex_WTXZ', {
        required: '问题性质不能为空！',
        placeholder: '请选择问题性质',
      }),
      finding.problemType({ named: 'qstName', required: '问题主要类别不能为空！', mark: false }),
      finding.foundOn,
      finding.dueOn,
      finding.rectifier(),
      finding.supervisor(),
      input.text('实际整改人：', 'qsrRectifyRealUname', { placeholder: '请输入实际整改人' }),
      finding.photosBefore('整改前照片：', { required: '请上传整改前图片', checkedOn: 'save' }),
      input.attachments(),
    ],
  },
})
