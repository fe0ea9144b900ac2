/*
 * Describes the record that hands a finished project over to the unit that will use it. Its
 * handover documents are kept in one table, from which both the details and the form are built, so
 * a document added there appears in both places.
 */
import { dateTime, family, input, type Piece } from '@/records'
import { createOrUpdateCompletionHandover, getCompletionHandoverById, getCompletionHandoverList } from './api'
import { submit } from './fields'

/**
 * `relation` is used by the details and the form alike, so files uploaded under it are found
 * again; `ids` matters to the form alone. Each row needs its own pair, or two documents would
 * share their files.
 */
const documents: [name: string, relation: string, ids: string][] = [
  ['《项目实体移交清单》', 'chEntityList', 'chEntityListIds'],
  ['《项目资料移交清单》', 'chDataList', 'chDataListIds'],
  ['《产品说明书》', 'chProductDesc', 'chProductDescIds'],
  ['《质量保证书》', 'chQualityDesc', 'chQualityDescIds'],
  ['《保修说明书》', 'chWarrantyDesc', 'chWarrantyDescIds'],
]

/**
 * The form adds the colon to a document's name, so '《产品说明书》' is labelled '《产品说明书》：' there and
 * stays without it in the details. Project and using unit are required; the supervisor, the
 * contractor and the documents carry no such rule.
 */
export const CompletionHandover = family({
  directory: 'pageC/ProjectCompletion/CompletionHandover',
  name: '项目移交',
  code: 'CompletionHandover',
  key: 'chId',
  list: {
    load: getCompletionHandoverList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['施工单位：', 'chContractorName'],
      ['管理使用单位：', 'chUserUnitName'],
      ['创建时间：', 'chCreateTime', dateTime],
      ['创建人：', 'chCreateUname'],
    ],
    state: 'chState',
    canCreate: true,
  },
  details: {
    load: getCompletionHandoverById,
    pieces: [
      ['项目名称', 'pName'],
      ['监理单位', 'chSupervisorName'],
      ['施工单位', 'chContractorName'],
      ['管理使用单位', 'chUserUnitName'],
      ['备注', 'chRemark'],
      ...documents.map(([label, relation]): Piece => ({ kind: 'files', label, relation })),
    ],
    task: { taskname: '项目移交', templatecode: 'CompletionHandover', projectid: 'pId' },
  },
  form: {
    save: createOrUpdateCompletionHandover,
    heading: '新建项目移交',
    emptyChoices: true,
    fields: [
      input.project({ required: '项目名称不能为空！' }),
      input.company('监理单位', { chSupervisorId: 'cId', chSupervisorName: 'cName' }),
      input.company('施工单位', { chContractorId: 'cId', chContractorName: 'cName' }),
      input.company(
        '管理使用单位：',
        { chUserUnitId: 'cId', chUserUnitName: 'cName' },
        { required: '管理使用单位不能为空！', mark: false },
      ),
      input.area('备注', 'chRemark', { placeholder: '请输入备注' }),
      ...documents.map(([name, relation, ids]) =>
        input.attachments(`${name}：`, { relation, ids, button: '上传文件' }),
      ),
      input.upload(),
    ],
    submit,
  },
})
