/*
 * Defines the warranty of a contract, with list, details and form. The form begins with the shared
 * project and contract fields, adds the contractor, a remark and files, and the details show the
 * same data with the attachments.
 */
import { dateTime, family, input } from '@/records'
import { createOrUpdateMaintenanceWarranty, getMaintenanceWarrantyById, getMaintenanceWarrantyList } from './api'
import { projectAndContract } from './fields'

/**
 * One choice of company sets both `mwCName` and `mwCId`, and the details read the name. A new
 * warranty starts with `mwState` 0, the field that the list shows as its state.
 */
export const MaintenanceWarranty = family({
  directory: 'pageC/Maintenance/MaintenanceWarranty',
  name: '质量保修书',
  code: 'MaintenanceWarranty',
  key: 'mwId',
  list: {
    load: getMaintenanceWarrantyList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['创建时间：', 'mwCreateTime', dateTime],
      ['创建人：', 'mwCreateUname'],
    ],
    state: 'mwState',
    canCreate: true,
  },
  details: {
    load: getMaintenanceWarrantyById,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['单位', 'mwCName'],
      ['备注', 'mwRemark'],
    ],
    attachments: true,
  },
  form: {
    save: createOrUpdateMaintenanceWarranty,
    emptyChoices: true,
    initial: { mwState: 0 },
    fields: [
      ...projectAndContract,
      input.company('施工单位', { mwCName: 'cName', mwCId: 'cId' }, { mark: true }),
      input.area('备注', 'mwRemark', { placeholder: '请输入备注' }),
      input.upload(),
    ],
    submit: { projectid: 'ALL', flowid: true },
  },
})
