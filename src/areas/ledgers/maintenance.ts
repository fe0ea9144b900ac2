/*
 * Builds the ledgers of warranties and repairs through `mirrored`, which shows the same lines in
 * card and details and hands the row to the details.
 */
import { amount, dateTime } from '@/records'
import { getMaintenanceRecordListNoAuth, getMaintenanceWarrantyListNoAuth } from './api'
import { mirrored } from './ledger'

/**
 * `mwState` is both the filter and the displayed state. `mirrored` adds the project name and the
 * flow state around `lines`, so listing them here would show them twice.
 */
export const MaintenanceWarrantyAccount = mirrored({
  directory: 'pageE/Statistic/MaintenanceAccount/MaintenanceWarrantyAccount',
  name: '质量保证书台账',
  key: 'mwId',
  list: { load: getMaintenanceWarrantyListNoAuth, filter: { mwState: '7' }, search: 'pName', state: 'mwState' },
  lines: [
    ['合同名称', 'conName'],
    ['单位名称', 'secName'],
    ['备注', 'mwRemark'],
    ['创建时间', 'mwCreateTime', dateTime],
    ['创建人', 'mwCreateUname'],
  ],
})

/**
 * No details loader is given, so the cost and the position must already be part of the list row.
 */
export const MaintenanceRecordAccount = mirrored({
  directory: 'pageE/Statistic/MaintenanceAccount/MaintenanceRecordAccount',
  name: '项目维修管理台账',
  key: 'mrId',
  list: { load: getMaintenanceRecordListNoAuth, filter: { mrState: '7' }, search: 'pName', state: 'mrState' },
  lines: [
    ['合同名称', 'conName'],
    ['单位名称', 'secName'],
    ['部位', 'mrPosition'],
    ['费用(元)', 'mrCost', amount],
    ['创建时间', 'mrCreateTime', dateTime],
    ['创建人', 'mrCreateUname'],
  ],
})
