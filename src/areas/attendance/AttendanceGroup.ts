import { dateTime, family, map, usable } from '@/records'
import { getAttendanceGroupById, getAttendanceGroupList, getAttendanceMemberList } from './api'

const weekday = map({
  '01': '星期一',
  '02': '星期二',
  '03': '星期三',
  '04': '星期四',
  '05': '星期五',
  '06': '星期六',
  '07': '星期日',
})

export const AttendanceGroup = family({
  directory: 'pageC/Attendance/AttendanceGroup',
  name: '考勤组管理',
  key: 'agId',
  list: {
    load: getAttendanceGroupList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['考勤组名称：', 'agName'],
      ['考勤范围：', 'agScope'],
      ['考勤地点经度：', 'agLongitude'],
      ['考勤地点纬度：', 'agLatitude'],
      ['考勤人员数量：', 'memberCount'],
      ['状态：', 'agState', usable],
      ['创建时间：', 'agCreateTime', dateTime],
      ['创建人：', 'agCreateUname'],
    ],
  },
  details: {
    load: getAttendanceGroupById,
    pieces: [
      { kind: 'heading', text: '考勤组信息' },
      ['项目名称', 'pName'],
      ['考勤组名称', 'agName'],
      ['考勤范围(米)', 'agScope'],
      ['考勤地点经度', 'agLongitude'],
      ['考勤地点纬度', 'agLatitude'],
      ['备注', 'agRemark'],
      ['状态', 'agState', usable],
      ['创建人', 'agCreateUname'],
      ['创建时间', 'agCreateTime', dateTime],
      { kind: 'heading', text: '工作休息日' },
      {
        kind: 'cards',
        rows: 'attendanceWeekdays',
        title: 'awWeek',
        titleFormat: weekday,
        lines: [
          ['上午上班时间：', 'awStartAm'],
          ['上午下班时间：', 'awEndAm'],
          ['下午上班时间：', 'awStartPm'],
          ['下午下班时间：', 'awEndPm'],
        ],
      },
      { kind: 'heading', text: '人员信息' },
      {
        kind: 'cards',
        load: getAttendanceMemberList,
        request: (_, { query }) => ({ agId: query.entityID, page: 1, size: 10 }),
        title: 'pdName',
        lines: [
          ['岗位：', 'ppName'],
          ['姓名：', 'amUname'],
          ['所属单位：', 'cname'],
          ['办公电话：', 'uTel'],
          ['手机号：', 'uMtel'],
        ],
      },
    ],
    task: { projectid: 'ALL', taskname: '考勤组管理', templatecode: 'AttendanceGroup' },
  },
})
