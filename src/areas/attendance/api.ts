import { GetConfigList } from '@/server/api/config'
import { askOutside, baseOf } from '@/server/outside'
import { get, post, requestMap } from '@/server/request'
import { settings } from '@/settings'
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

// The endpoints below are here for a check-in of the client's own. So far no screen calls them, since the embedded
// check-in page checks the location and saves the punch itself.
export const createOrUpdateAttendance = post('/pm/OA/Attendance/createOrUpdateAttendance')
const locationList = post('/pm/OA/AttendanceLocation/getOaAttendanceLocationList')
export const getOaAttendanceLocationList = (agId: string) => locationList({ agId, page: 1, size: 20 })
export const GetMapConfig = () => GetConfigList({ page: 1, size: 10, conName: '', conCode: 'mapPlugIn' })

export const getLocationForBigeMap = (point: string) =>
  askOutside(`${baseOf(settings.mapService)}/app/api/location?point=${point}`)

export const getLocation = (first: string, second: string) =>
  requestMap({ method: 'GET', url: `/MapApi/v1/${first}/getLocation/${second}` })

export const isPointInCircle = (first: string, second: string, last: string) =>
  requestMap({ method: 'GET', url: `/MapApi/v1/${first}/isPointInCircle/${second}/${last}/` })
