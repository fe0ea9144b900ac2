import { unpack } from '@/navigation'
import { day, family, flowState, input, type Place, type Row } from '@/records'
import { Refusal } from '@/server/errors'
import { toast } from '@/ui/feedback'
import { createOrUpdateProjectCpDtlCancel, getProjectCpDtlCancelById, getProjectCpDtlCancelList } from './api'
import { isCancelled } from './nodes'

function openForm({ query: { pname, pid, cpdName, cpdid, cpdCode, cpdStatus }, open }: Place) {
  if (isCancelled({ cpdStatus })) return toast('当前节点无法新建申请信息')
  return open('./update', { list: { pName: pname, pId: pid, cpdName, cpdId: cpdid, cpdCode, cpdStatus } })
}

/** The requests to cancel one node. */
export const ProcedureChange = family({
  directory: 'pageD/ConstructionProcedureManage/ProcedureChange',
  name: '节点取消',
  code: 'ConstructionProcedureChange',
  key: 'cdcId',
  list: {
    file: 'create',
    ownTitle: true,
    load: getProjectCpDtlCancelList,
    filter: (query) => ({ cpdId: query.cpdid }),
    paging: 'first',
    title: 'pName',
    lines: [
      ['建设程序名称：', 'cpdName'],
      ['创建时间：', 'cdcCreateTime', day],
      ['创建人：', 'cdcCreateUname'],
      ['流程状态：', 'state', flowState],
    ],
    opens: 'button',
    canChange: ({ state }) => String(state) === '0',
    buttons: [{ label: '新建申请', run: openForm }],
  },
  details: {
    file: 'details',
    ownTitle: true,
    load: getProjectCpDtlCancelById,
    pieces: [
      ['项目名称', 'pName'],
      ['建设程序名称', 'cpdName'],
      ['说明', 'cdcRemark'],
    ],
    task: {
      taskname: (_, { query }) => query.taskname ?? '节点取消',
      templatecode: 'ConstructionProcedureChange',
      projectid: 'ALL',
    },
  },
  form: {
    save: createOrUpdateProjectCpDtlCancel,
    initial: { pCode: '', state: 0 },
    start(query) {
      const { pName = '', pId = '', cpdName = '', cpdId, cpdCode = '' } = unpack<Row>(query.list) ?? {}
      if (!cpdId) throw new Refusal('请选择需要取消的节点')
      return { pName, pId, cpdName, cpdId, cpdCode }
    },
    fields: [
      input.readonly('项目名称', 'pName'),
      input.readonly('建设程序名称：', 'cpdName'),
      input.area('说明', 'cdcRemark', { placeholder: '请输入说明信息' }),
      input.attachments(),
    ],
    edit: { load: getProjectCpDtlCancelById, heading: '新增节点取消', company: true },
    submit: { flowid: true },
    // After a restart no list lies below that knows the node.
    returnTo: ({ pName, pId, cpdName, cpdId, cpdCode }) => ({
      path: './create',
      query: { pname: pName, pid: pId, cpdName, cpdid: cpdId, cpdCode: cpdCode ?? '' },
    }),
  },
})
