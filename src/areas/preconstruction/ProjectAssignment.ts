import { day, family, flowState, input, projectStage, tags, wan, type Env, type Row } from '@/records'
import { currentUser } from '@/server/api/organisation'
import { waitForLookups } from '@/server/lookups'
import { createOrUpdateProAssignment, getProAssignmentById, getProAssignmentList } from './api'

/**
 * The list's filter: the user's company. A first failure shows with "重试"; if the retry fails too, the user may choose
 * to see the list without the filter.
 */
async function ofOwnCompany(_: Row, { state }: Env) {
  const filter = { cId: '' }
  const ask = async () => (filter.cId = (await currentUser()).cId ?? '')
  const again = state.askedBefore
  state.askedBefore = true
  await (again ? waitForLookups({ 所属单位: ask }, '列表可能不准确，仍要查看吗？') : ask())
  return filter
}

export const ProjectAssignment = family({
  directory: 'pageH/previous/ProjectAssignment',
  name: '项目分派单',
  code: 'ProjectAssignment',
  key: 'paId',
  list: {
    load: getProAssignmentList,
    filter: ofOwnCompany,
    search: 'pName',
    title: 'pName',
    lines: [
      ['建议委托单位：', 'paUnitName'],
      ['流程状态：', 'paState', flowState],
      ['创建时间：', 'paCreateTime', day],
      ['创建人：', 'paCreateUname'],
    ],
    opens: 'button',
    canCreate: true,
  },
  details: {
    load: getProAssignmentById,
    pieces: [
      ['项目名称', 'pName'],
      ['项目代码', 'pCode'],
      ['审批单号', 'paCode'],
      ['实施状态', 'paImplementationStatus', projectStage],
      ['使用单位', 'paUserUnitName'],
      ['立项文号', 'paApprovalNo'],
      ['立项批复时间', 'paApprovalDate', day],
      ['立项审批单位', 'paApprovalUnit'],
      ['集中建设实施单位', 'paConcentrateUnitName'],
      ['项目投资(万元)', 'paInvestment', wan()],
      ['建设时限', ({ paStartYear, paEndYear }) => `${paStartYear || ''}-${paEndYear || ''}`],
      ['工程概况', 'paProjectOverview'],
      ['建议委托单位', 'paUnitName'],
      ['委托内容', 'paContent', tags('Tarvex_XMRWWTNR'), { and: ['', 'paContentOther'] }],
      ['委托建议', 'paProposal'],
      ['创建人', 'paCreateUname'],
      ['创建时间', 'paCreateTime', day],
    ],
    task: { taskname: '项目分派单', templatecode: 'ProjectAssignment', projectid: 'pId' },
  },
  form: {
    save: createOrUpdateProAssignment,
    submit: { fileKey: 'filseId', flowid: true, handler: { smstype: '0' }, candidate: 'named', opinion: 'required' },
    initial: { paState: 0 },
    fields: [
      input.project({
        required: '项目不能为空！',
        taken: {
          pName: 'pName',
          pId: 'pId',
          pCode: 'pCode',
          paUserUnitName: 'pUseUnit',
          paApprovalUnit: 'pApprovalUnit',
          paProjectOverview: 'pOverview',
          paInvestment: 'pInvTotal',
          paConcentrateUnitName: 'paConcentrateUnitName',
          paConcentrateUnitId: 'paConcentrateUnitId',
        },
        picker: { free: true, filter: { pName: '', pCode: '', excludePa: 1, containDiscard: undefined } },
      }),
      input.readonly('项目代码', 'pCode', { initial: undefined }),
      input.dictionary('实施状态', 'paImplementationStatus', 'Tarvex_XMJD', {
        required: '实施状态不能为空！',
        placeholder: '请选择实施状态',
      }),
      input.text('使用单位', 'paUserUnitName', { initial: undefined, required: '使用单位不能为空!' }),
      input.text('立项文号', 'paApprovalNo'),
      input.day('立项批复时间：', 'paApprovalDate'),
      input.text('立项审批单位：', 'paApprovalUnit', { initial: undefined }),
      input.readonly('集中建设实施单位：', 'paConcentrateUnitName', { initial: undefined }),
      input.number('项目投资(元)：', 'paInvestment', {
        initial: undefined,
        required: '项目投资不能为空!',
        mark: false,
      }),
      input.year('建设开始时间：', 'paStartYear', [2002], { required: '建设开始时间不能为空！', mark: false }),
      input.year('建设结束时间：', 'paEndYear', [2002], { required: '建设结束时间不能为空！', mark: false }),
      input.area('工程概况', 'paProjectOverview', {
        initial: undefined,
        required: '工程概况不能为空！',
        placeholder: '请输入工程概况',
      }),
      input.company(
        '建议委托单位：',
        { paUnitName: 'cName', paUnitId: 'cId' },
        { required: '建议委托单位不能为空！', mark: false, button: '请选择' },
      ),
      input.dictionary('委托内容', 'paContent', 'Tarvex_XMRWWTNR', {
        required: '委托内容不能为空！',
        placeholder: '请选择委托内容',
      }),
      input.text('委托内容（其他）：', 'paContentOther'),
      input.area('委托建议', 'paProposal', { placeholder: '请输入委托建议' }),
      input.attachments(),
    ],
  },
})
