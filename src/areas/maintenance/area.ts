/*
 * Claims the maintenance screens and connects repair records with their approval part.
 */
import type { AreaEntry } from '..'

/**
 * The pattern is anchored at both ends, so 'MaintenanceRecord_QRTZ' does not match it. The
 * approval module is imported only when the function is called.
 */
export default {
  owns: ['pageC/Maintenance/'],
  approvals: [[/^MaintenanceRecord$/, () => import('./approval')]],
} satisfies AreaEntry
