/*
 * Makes sample attendance groups, leaves and supplements, and answers the check-in page and its
 * statistics. Punches of past days are computed from user and day whenever they are asked for;
 * those made today are kept in one array in memory. Lists, monthly details and the check-in itself
 * all read through the same function, so they agree on what a day holds.
 */
import dayjs from 'dayjs'
import type { Row } from '../../src/records'
import { page, Said, type Answers } from '../answers'
import type { Samples } from '../area'
import { Dice, moment, stamp } from '../records/random'
import { users } from '../server/people'

/**
 * The check-in compares these as text, which works only while hours keep their leading zero.
 */
const hours = { awStartAm: '08:30', awEndAm: '12:00', awStartPm: '13:30', awEndPm: '17:30' }
const members = users.slice(0, 6)
const leaves = [
  ['01', '家中有事需要处理'],
  ['02', '感冒发热，遵医嘱休息'],
  ['03', '按年度计划休假'],
  ['05', '上周末现场值班，申请调休'],
]

export const samples: Samples = {
  'pageC/Attendance/AttendanceGroup': {
    // The first is the group that every account belongs to.
    rows: [{ agId: '1' }, ...Array.from({ length: 11 }, () => ({}))].map((row, index) => ({
      agState: index % 5 === 4 ? 0 : 1,
      ...row,
    })),
    words: {
      agName: ['项目部管理人员', '监理人员', '总包管理人员'],
      agScope: [300, 500, 200],
      agRemark: ['以项目部办公区为中心打卡'],
      memberCount: [members.length],
      // A function, because rows would take the entries of a plain list in turn and get one
      // weekday each.
      attendanceWeekdays: () => ['01', '02', '03', '04', '05'].map((awWeek) => ({ awWeek, ...hours })),
    },
  },
  'pageC/Attendance/AttendanceLeave': {
    words: {
      alUname: ({ user }) => user.uName,
      alType: leaves.map(([type]) => type),
      alReason: leaves.map(([, reason]) => reason),
      // The last number is the minute of the day: 510 is 08:30 and 1050 is 17:30.
      alStartTime: ({ age }) => moment(age - 2, 510),
      alEndTime: ({ age }) => moment(age - 2, 1050),
      alHours: [7.5],
      alRemark: ['工作已交接', ''],
    },
  },
  'pageC/Attendance/AttendanceSupplement': {
    words: {
      asUname: ({ user }) => user.uName,
      // An odd age means a missed morning punch and an even one a missed evening punch.
      // `asAbnormalTime` tests the same parity, so the two fields must change together.
      asTime: ({ age }) => moment(age + 1, age % 2 ? 510 : 1050),
      asAbnormalState: ['缺卡'],
      asAbnormalTime: ({ age }) => (age % 2 ? '上班' : '下班'),
      asRemark: ['在地下室验收，手机无信号', '外出参加协调会，未及时打卡', '手机没电'],
    },
  },
}

/**
 * Punches are appended as they happen, so each user's are in order of time. They are gone after a
 * restart.
 */
const punched: Row[] = []

/** Every working day before today has its two punches; today has those made on the check-in page. */
function punchesOf(aUid: string, day: string): Row[] {
  const date = dayjs(day)
  if (!date.isBefore(dayjs(), 'day')) return punched.filter((one) => one.aUid === aUid && one.aTime.startsWith(day))
  // Sunday is 0 and Saturday is 6, so both leave no remainder.
  if (date.day() % 6 === 0) return []
  // Seeding with user and day lets each query work out the day afresh without storing it.
  const dice = new Dice(aUid + day)
  // The first punch falls between 08:05 and 08:35 and is late ('02') from 08:31 on. The second
  // starts at 17:31, so it is never early.
  return [dice.between(485, 515), dice.between(1051, 1110)].map((minutes, index) => ({
    aUid,
    aTime: stamp(date.add(minutes * 60 + dice.between(0, 59), 'second').toDate()),
    aType: !index && minutes > 510 ? '02' : '01',
    aRemark: '江城市滨江区江滨大道1号 项目部',
  }))
}

export default {
  'POST /pm/OA/Attendance/getAttendanceList': (request) => page(punchesOf(request.aUid, request.aCreateTime), request),

  'POST /pm/OA/Attendance/createOrUpdateAttendance'({ aRemark }, { user }) {
    const aTime = stamp()
    const time = aTime.slice(11, 16)
    // This must be read before the new punch is stored, or no punch would count as the first.
    const first = !punchesOf(user.uId, aTime.slice(0, 10)).length
    // A first punch at 08:31 gives '02', a later one at 17:29 gives '03', and 08:30 or 17:30 sharp
    // gives '01'.
    const aType = first && time > hours.awStartAm ? '02' : !first && time < hours.awEndPm ? '03' : '01'
    punched.push({ aUid: user.uId, aTime, aType, aRemark })
    return new Said(`打卡成功 ${time}`)
  },

  'POST /zhbg/v1/oaAttendanceStatistics/getClockDetails'({ info }) {
    const month = dayjs(info.days)
    return Array.from({ length: month.daysInMonth() }, (_, index) => {
      const days = month.date(index + 1).format('YYYY-MM-DD')
      // Only the day's first two punches count here. Weekends and days ahead have none, so their
      // result is null and their times are undefined.
      const [first, second] = punchesOf(info.userId, days)
      return { days, results: first?.aType ?? null, startTime: first?.aTime, endTime: second?.aTime }
    })
  },

  'POST /pm/OA/AttendanceMember/getAttendanceMemberList': (request) =>
    page(members, request).map(({ depName, uPosition, uName, cName, uTel, uMobile }) => ({
      pdName: depName,
      ppName: uPosition,
      amUname: uName,
      cname: cName,
      uTel,
      uMtel: uMobile,
    })),
} satisfies Answers
