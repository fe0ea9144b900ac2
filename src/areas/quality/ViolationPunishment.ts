import { amount, cut, dateTime, dictionary, family, input } from '@/records'
import { getDepartmentTreeList } from '@/server/api/organisation'
import { createOrUpdateQsViolationPunishment, getQsViolationPunishmentById, getQsViolationPunishmentList } from './api'

const violation = dictionary('Tarvex_ZLAQWGLX')

export const ViolationPunishment = family({
  directory: 'pageB/QS/ViolationPunishment',
  name: '质量安全违规处罚',
  code: 'ViolationPunishment',
  key: 'vpId',
  list: {
    load: getQsViolationPunishmentList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['违规处理通知书编号：', 'vpCode'],
      ['被罚单位：', 'vpCName'],
      ['违规类型：', 'vpType', violation],
      ['创建时间：', 'vpCreateTime', dateTime],
      ['创建人：', 'vpCreateUname'],
    ],
    state: 'vpState',
    canCreate: true,
  },
  details: {
    load: getQsViolationPunishmentById,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['被处罚单位', 'vpCName'],
      ['违规类型', 'vpType', violation],
      ['违规行为原因', 'vpReason'],
      ['违规处理通知单编号', 'vpCode'],
      ['处罚日期', 'vpDate', cut(10)],
      ['处罚主办部门', 'vpDName'],
      ['处罚主办部门人员', 'vpUName'],
      ['页码编号', 'vpPageCode'],
      ['违约金金额(元)', 'vpLd', amount],
      ['警示情况', 'vpWarningSituation'],
      ['被处罚单位签收人', 'vpSignUname'],
      ['签收日期', 'vpSignTime', cut(10)],
      ['备注', 'vpRemark'],
    ],
    task: { taskname: '质量安全违规处罚', templatecode: 'ViolationPunishment', projectid: 'ALL' },
  },
  form: {
    save: createOrUpdateQsViolationPunishment,
    fields: [
      input.project({ required: '项目不能为空！' }),
      input.contract('合同名称', { conId: 'conId', conName: 'conName' }, { screen: 'contact', early: true }),
      input.company(
        '被处罚单位：',
        { vpCId: 'cId', vpCName: 'cName' },
        { screen: 'user', required: '被处罚单位不能为空！', mark: false },
      ),
      input.dictionary('违规类型', 'vpType', 'Tarvex_ZLAQWGLX', { placeholder: '请选择违规类型' }),
      input.area('违规行为原因：', 'vpReason', {
        required: '违规行为原因不能为空！',
        mark: false,
        placeholder: '请输入违规行为原因',
      }),
      input.text('违规处理通知书编号：', 'vpCode', {
        required: '违规处理通知书编号不能为空！',
        mark: false,
        placeholder: '请输入违规处理通知书编号',
      }),
      input.day('处罚日期', 'vpDate', { required: '处罚日期不能为空！' }),
      input.tree('处罚主办部门：', 'vpDId', {
        load: getDepartmentTreeList,
        node: { id: 'key', name: 'title', children: 'children' },
        named: '_vpDName',
        placeholder: '请选择部门',
        button: '选择部门',
      }),
      input.text('处罚主办部门人员：', 'vpUName', {
        required: '处罚主办部门人员不能为空！',
        mark: false,
        placeholder: '输入处罚主办部门人员',
      }),
      input.text('页码编号', 'vpPageCode', { placeholder: '请输入页码编号' }),
      input.number('违约金金额：', 'vpLd', {
        unit: '元',
        required: '违约金金额不能为空！',
        mark: false,
        placeholder: '请输入违约金金额',
      }),
      input.area('警示情况', 'vpWarningSituation', { required: '警示情况不能为空！', placeholder: '请输入警示情况' }),
      input.text('被处罚单位签收人：', 'vpSignUname', {
        required: '被处罚单位签收人不能为空！',
        mark: false,
        placeholder: '输入被处罚单位签收人',
      }),
      input.day('签收日期', 'vpSignTime', { required: '被处罚单位签收日期不能为空！' }),
      input.area('备注', 'vpRemark', { placeholder: '请输入备注' }),
      input.attachments(),
    ],
  },
})
