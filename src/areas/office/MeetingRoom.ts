import { day, family, unfilled } from '@/records'
import { getPeGradeRuleList } from '@/server/api/records'

/**
 * A placeholder: the platform has no endpoint for rooms. The list loads the grade rules, of which only creator and day
 * fill their lines.
 */
export const MeetingRoom = family({
  directory: 'pageH/OA/Meeting/MeetingRoom',
  name: '会议室',
  key: 'rId',
  list: {
    load: getPeGradeRuleList,
    search: 'pName',
    placeholder: '搜索会议室名称',
    title: () => '会议室名称',
    lines: [
      ...unfilled('地点楼层：', '容纳人数：', '最长使用时长（小时）：', '保管者：', '设备详情：', '状态：'),
      ['创建人：', 'rCreateUname'],
      ['创建时间：', 'rCreateTime', day],
    ],
  },
  details: {
    pieces: unfilled('会议室名称', '地点楼层', '容纳人数（人）', '最长使用时长（小时）', '保管者', '设备详情', '状态'),
  },
})
