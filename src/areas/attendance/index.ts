import { screensOfArea } from '@/records'
import { AttendanceLeave, AttendanceSupplement } from './applications'
import { AttendanceGroup } from './AttendanceGroup'

export const families = [AttendanceGroup, AttendanceLeave, AttendanceSupplement]
export const screens = screensOfArea(families, {
  'pageC/Attendance/index': () => import('./CheckIn.vue'),
  'pageC/Attendance/Statistics': () => import('./AttendanceStatistics.vue'),
  'pageC/Attendance/report': () => import('./MonthlyReport.vue'),
})
