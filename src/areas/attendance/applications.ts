import { dateTime, dictionary, family } from '@/records'
import {
  getAttendanceLeaveById,
  getAttendanceLeaveList,
  getAttendanceSupplementById,
  getAttendanceSupplementList,
} from './api'

const leaveType = dictionary('Tarvex_QJLX')

export const AttendanceLeave = family({
  directory: 'pageC/Attendance/AttendanceLeave',
  name: '请假申请',
  key: 'alId',
  list: {
    load: getAttendanceLeaveList,
    search: 'alUname',
    placeholder: '搜索请假人',
    title: 'alType',
    titleFormat: leaveType,
    lines: [
      ['请假人：', 'alUname'],
      ['请假类型：', 'alType', leaveType],
      ['开始时间：', 'alStartTime', dateTime],
      ['结束时间：', 'alEndTime', dateTime],
      ['时长(小时)：', 'alHours'],
      ['请假原因：', 'alReason'],
      ['创建时间：', 'alCreateTime', dateTime],
      ['创建人：', 'alCreateUname'],
    ],
    state: 'alState',
  },
  details: {
    load: getAttendanceLeaveById,
    pieces: [
      ['请假人', 'alUname'],
      ['请假类型', 'alType', leaveType],
      ['开始时间', 'alStartTime', dateTime],
      ['结束时间', 'alEndTime', dateTime],
      ['时长(小时)', 'alHours'],
      ['请假原因', 'alReason'],
      ['备注', 'alRemark'],
      ['创建人', 'alCreateUname'],
      ['创建时间', 'alCreateTime', dateTime],
    ],
    task: { taskname: '请假申请', templatecode: 'AttendanceLeave' },
  },
})

export const AttendanceSupplement = family({
  directory: 'pageC/Attendance/AttendanceSupplement',
  name: '补卡申请',
  key: 'asId',
  list: {
    load: getAttendanceSupplementList,
    search: 'asUname',
    placeholder: '搜索补卡人姓名',
    title: 'asUname',
    lines: [
      ['补卡时间：', 'asTime', dateTime],
      ['异常状态：', 'asAbnormalState'],
      ['异常时段：', 'asAbnormalTime'],
      ['补卡说明：', 'asRemark'],
      ['创建时间：', 'asCreateTime', dateTime],
    ],
    state: 'asState',
  },
  details: {
    load: getAttendanceSupplementById,
    pieces: [
      ['补卡人姓名', 'asUname'],
      ['补卡时间', 'asTime', dateTime],
      ['异常状态', 'asAbnormalState'],
      ['异常时段', 'asAbnormalTime'],
      ['补卡说明', 'asRemark'],
      ['创建人', 'asUname'],
      ['创建时间', 'asCreateTime', dateTime],
    ],
    task: { projectid: 'ALL', taskname: '补卡申请', templatecode: 'AttendanceSupplement' },
  },
})
