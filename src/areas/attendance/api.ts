import { get, post, requestMap } from '@/server/request'
import type { ClockDay, Punch } from './duty'

export const getAttendanceList = post<Punch[]>('/pm/OA/Attendance/getAttendanceList')
export const getClockDetails = post<ClockDay[]>('/zhbg/v1/oaAttendanceStatistics/getClockDetails')

export const getAttendanceGroupList = post('/pm/OA/AttendanceGroup/getAttendanceGroupList')
export const getAttendanceGroupById = get('/pm/OA/AttendanceGroup/getAttendanceGroupById')
export const getAttendanceMemberList = post('/pm/OA/AttendanceMember/getAttendanceMemberList')
export const getAttendanceLeaveList = post('/pm/OA/AttendanceLeave/getAttendanceLeaveList')
export const getAttendanceLeaveById = get('/pm/OA/AttendanceLeave/getAttendanceLeaveById')
export const getAttendanceSupplementList = post('/pm/OA/AttendanceSupplement/getAttendanceSupplementList')
export const getAttendanceSupplementById = get('/pm/OA/AttendanceSupplement/getAttendanceSupplementById')

// The platform's map service. No screen asks it: the check-in page finds and tests the place itself.
export const getLocation = (first: string, second: string) =>
  requestMap({ method: 'GET', url: `/MapApi/v1/${first}/getLocation/${second}` })

export const isPointInCircle = (first: string, second: string, last: string) =>
  requestMap({ method: 'GET', url: `/MapApi/v1/${first}/isPointInCircle/${second}/${last}/` })
