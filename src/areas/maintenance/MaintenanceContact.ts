/*
 * Defines the maintenance contacts of a contract, with list, details and form. The form starts
 * with the shared project and contract fields and saves through the same API module that loads the
 * list and the record. Fields filled in the form are read back in the details under the same
 * names, so a renamed field has to change in both places.
 */
import { dateTime, dictionary, family, input } from '@/records'
import { createOrUpdateMaintenanceContact, getMaintenanceContactById, getMaintenanceContactList } from './api'
import { projectAndContract } from './fields'

/**
 * The company picker fills `mcCName` and `mcCId` from one choice, which keeps the name and the id
 * together. Card and details show the name only. A new contact starts with `mcState` 0. The unit
 * type uses the dictionary 'Tarvex_DWLX' in form and details alike, so the code that is saved can
 * be named again later.
 */
export const MaintenanceContact = family({
  directory: 'pageC/Maintenance/MaintenanceContact',
  name: '维保联系人',
  code: 'MaintenanceContact',
  key: 'mcId',
  list: {
    load: getMaintenanceContactList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['单位名称：', 'mcCName'],
      ['创建时间：', 'mcCreateTime', dateTime],
      ['创建人：', 'mcCreateUname'],
    ],
    state: 'mcState',
    canCreate: true,
  },
  details: {
    load: getMaintenanceContactById,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['单位类型', 'mcUnitType', dictionary('Tarvex_DWLX')],
      ['单位名称', 'mcCName'],
      ['单位负责人姓名', 'mcUnitLeader'],
      ['单位负责人电话', 'mcUnitLeaderTel'],
      ['现场负责人姓名', 'mcSiteLeader'],
      ['现场负责人电话', 'mcSiteLeaderTel'],
    ],
    attachments: true,
  },
  form: {
    save: createOrUpdateMaintenanceContact,
    emptyChoices: true,
    initial: { mcState: 0 },
    fields: [
      ...projectAndContract,
      input.dictionary('单位类型', 'mcUnitType', 'Tarvex_DWLX', { mark: true, placeholder: '请选择单位类型' }),
      input.company('施工单位', { mcCName: 'cName', mcCId: 'cId' }, { mark: true }),
      input.text('单位负责人姓名：', 'mcUnitLeader'),
      input.text('单位负责人电话：', 'mcUnitLeaderTel', { inputmode: 'tel' }),
      input.text('现场负责人姓名：', 'mcSiteLeader'),
      input.text('现场负责人电话：', 'mcSiteLeaderTel', { inputmode: 'tel' }),
      input.upload(),
    ],
    submit: { projectid: 'ALL', flowid: true },
  },
})
