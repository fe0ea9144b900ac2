/*
 * Describes the 项目立项 records: a list that allows creation, a details view with its approval task,
 * and a form. A record has simple fields plus a nested array, `proFundingSources`, which the form
 * edits as rows and the details show as cards. Two names run side by side: `pName` is labelled as
 * the registered project's name and `paName` as the project's own.
 */
import { amount, dateTime, dictionary, family, fundingSource, input, projectType, type Cell } from '@/records'
import { createOrUpdatePreProApproval, getPreProApprovalById, getPreProApprovalList } from './api'

/**
 * Used by both the cards in the details and the rows in the form, so a funding source looks the
 * same while it is being entered and after it is saved. The keys must match the row's inputs,
 * `fsCode` and `fsMoney`.
 */
const source: Cell[] = [
  ['资金来源：', 'fsCode', fundingSource],
  ['金额(元)：', 'fsMoney', amount],
]

/**
 * The form starts `paName` as an empty string and has no input for it, so the list title uses
 * `||`: with `paName` '' and `pName` 'A' it gives 'A', whereas `??` would keep the empty string.
 * `paNature` is picked at level `02` of `Tarvex_XMXZ` and shown with that same code and level, so
 * the two places must change together.
 */
export const PreProApproval = family({
  directory: 'pageF/Design/PreProApproval',
  name: '项目立项',
  code: 'PreProApproval',
  key: 'paId',
  list: {
    load: getPreProApprovalList,
    search: 'paName',
    // A record that was created on the phone has no `paName`.
    title: ({ paName, pName }) => paName || pName,
    lines: [
      ['项目类型：', 'paType', projectType],
      ['计划总投资(万元)：', 'paTotalInv', amount],
      ['创建人：', 'paCreateUname'],
      ['创建时间：', 'paCreateTime', dateTime],
    ],
    state: 'paState',
    canCreate: true,
  },
  details: {
    load: getPreProApprovalById,
    pieces: [
      ['项目注册名称', 'pName'],
      ['项目名称', 'paName'],
      ['项目类型', 'paType', projectType],
      { kind: 'cards', heading: '资金来源', rows: 'proFundingSources', lines: source },
      ['工程规模', 'paScale'],
      ['工程概况', 'paOverview'],
      ['建设单位', 'paConstructionUnitNameHistory'],
      ['计划开工时间', 'paPlanStart', dateTime],
      ['计划竣工时间', 'paPlanEnd', dateTime],
      ['项目负责人', 'paPmName'],
      ['联系电话', 'paPmTel'],
      ['项目性质', 'paNature', dictionary('Tarvex_XMXZ', '02')],
      ['计划总投资(万元)', 'paTotalInv', amount],
    ],
    task: { taskname: '项目立项', templatecode: 'PreProApproval', projectid: 'ALL' },
  },
  form: {
    save: createOrUpdatePreProApproval,
    initial: { paName: '', paState: 0 },
    fields: [
      input.project({
        label: '项目注册名称:',
        placeholder: '请选择项目注册名称',
        required: '项目不能为空！',
        mark: false,
      }),
      input.dictionary('项目类型', 'paType', 'Tarvex_XMLX', {
        levels: ['01', '02'],
        required: '项目类型不能为空！',
        placeholder: '请选择项目类型',
      }),
      input.rows('资金来源：', 'proFundingSources', {
        fields: [
          input.dictionary('资金来源：', 'fsCode', 'Tarvex_XMZJLY', { placeholder: '请选择资金来源' }),
          input.number('金额(元)：', 'fsMoney', {
            required: '金额不能为空!',
            mark: false,
            placeholder: '请输入金额',
          }),
        ],
        lines: source,
        cancelClears: true,
      }),
      input.area('工程概况', 'paOverview', { required: '工程概况不能为空！', placeholder: '请输入工程概况' }),
      input.text('工程规模', 'paScale'),
      input.company(
        '建设单位',
        { paConstructionUnitName: 'cName', paConstructionUnitId: 'cId' },
        { screen: 'user', picker: 'paged' },
      ),
      input.day('计划开工时间：', 'paPlanStart'),
      input.day('计划竣工时间：', 'paPlanEnd'),
      input.user(
        '项目负责人:',
        { paPmName: 'uName', paPmId: 'uId' },
        { screen: 'suser', required: '项目负责人不能为空！', mark: false },
      ),
      input.number('联系电话', 'paPmTel', { required: '联系电话不能为空！', strict: true }),
      input.dictionary('项目性质', 'paNature', 'Tarvex_XMXZ', {
        levels: ['02'],
        required: '项目性质不能为空！',
        placeholder: '请选择项目性质',
      }),
      input.number('计划总投资(万元):', 'paTotalInv', { required: '计划总投资不能为空！', strict: true, mark: false }),
      input.attachments(),
    ],
  },
})
