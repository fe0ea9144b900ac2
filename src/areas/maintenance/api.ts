/*
 * Declares the calls for warranties, contacts and repair records. For each kind, the list and the
 * save go by POST and the single record by GET.
 */
import { get, post } from '@/server/request'

export const getMaintenanceWarrantyList = post('/pm/v1/maintenanceWarranty/getMaintenanceWarrantyList')
export const getMaintenanceWarrantyById = get('/pm/v1/maintenanceWarranty/getMaintenanceWarrantyById')
/**
 * One call serves new and changed records alike. Its answer is typed as a string, not as the saved
 * record.
 */
export const createOrUpdateMaintenanceWarranty = post<string>(
  '/pm/v1/maintenanceWarranty/createOrUpdateMaintenanceWarranty',
)

export const getMaintenanceContactList = post('/pm/v1/maintenanceContact/getMaintenanceContactList')
export const getMaintenanceContactById = get('/pm/v1/maintenanceContact/getMaintenanceContactById')
export const createOrUpdateMaintenanceContact = post<string>(
  '/pm/v1/maintenanceContact/createOrUpdateMaintenanceContact',
)

export const getMaintenanceRecordList = post('/pm/v1/maintenanceRecord/getMaintenanceRecordList')
export const getMaintenanceRecordById = get('/pm/v1/maintenanceRecord/getMaintenanceRecordById')
/**
 * The forms of both editions save through this call, and so does the approval part, which sends
 * the whole record with the new photo fields.
 */
export const createOrUpdateMaintenanceRecord = post<string>('/pm/v1/maintenanceRecord/createOrUpdateMaintenanceRecord')
