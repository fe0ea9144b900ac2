/*
 * Collects the maintenance families and derives the area's screens from them.
 */
import { screensOfArea } from '@/records'
import { MaintenanceContact } from './MaintenanceContact'
import { MaintenanceRecord, MaintenanceRecord_QRTZ } from './MaintenanceRecord'
import { MaintenanceWarranty } from './MaintenanceWarranty'

/**
 * Both editions of the repair record are listed, as each has its own directory.
 */
export const families = [MaintenanceWarranty, MaintenanceContact, MaintenanceRecord, MaintenanceRecord_QRTZ]

export const screens = screensOfArea(families)
