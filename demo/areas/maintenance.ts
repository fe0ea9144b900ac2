import type { Samples, Saved, World } from '../area'
import { moment, type Dice } from '../records/random'
import { keepOnly } from '../server/files'
import { userByAccount } from '../server/people'

const directory = 'pageC/Maintenance/MaintenanceRecord'
const [demo, leader] = ['demo', 'leader'].map((account) => userByAccount(account)!)

// Type, part, problem, what was done, cost.
const repairs = [
  ['03', '卫生间顶棚', '顶棚渗水，墙面起皮。', '已重做楼上卫生间防水，闭水试验48小时无渗漏。', 3600],
  ['02', '地下车库', '车库东区照明回路频繁跳闸。', '已更换破损电缆和断路器，试运行正常。', 1280],
  ['04', '南侧外窗', '窗扇关闭不严，雨天进水。', '已调整五金件，更换密封胶条。', 460],
  ['01', '一层门厅', '地砖空鼓、开裂约六平方米。', '已铲除重铺，养护后恢复通行。', 2150],
  ['03', '屋面', '雨后屋面落水口周边渗漏。', '已清理落水口，补做卷材附加层。', 5200],
]
const column = (index: number) => repairs.map((repair) => repair[index])

const photos = ({ dice }: { dice: Dice }) => `sample-photos-${dice.digits(10)}`

export const samples: Samples = {
  [directory]: {
    words: {
      mrType: column(0),
      mrPosition: column(1),
      mrProblem: column(2),
      mrRepairFeedback: column(3),
      mrCost: column(4),
      mrPicBefore: photos,
      mrPicAfter: photos,
      mrAreaNumber: ['10068016', '10068014'],
      mrReportTime: ({ age }) => moment(age + 1),
      mrDispatchTime: ({ age }) => moment(age),
      mrRepairUid: [leader!.uId],
      mrRepairUname: [leader!.uName],
    },
  },
  'pageC/Maintenance/MaintenanceWarranty': {
    words: {
      mwRemark: ['防水工程保修5年，电气管线、给排水管道和装修工程保修2年，自竣工验收合格之日起计算。'],
    },
  },
  'pageC/Maintenance/MaintenanceContact': { words: { mcUnitType: ['02'] } },
}

export const saved: Saved = {
  '/pm/v1/maintenanceRecord/createOrUpdateMaintenanceRecord': ({ mrPicAfter }, _, { mrPicAfterIds }) => {
    if (mrPicAfter && typeof mrPicAfterIds === 'string') keepOnly(mrPicAfter, mrPicAfterIds.split(','))
  },
}

/** One repair waits for its repairer's report. */
export function prepare({ records, flows }: World) {
  const { mrId } = records.add(directory, {
    mrType: '02',
    mrPosition: '二层走廊',
    mrProblem: '应急照明灯有四盏不亮，疏散指示标志闪烁。',
    mrCost: '',
    mrRepairFeedback: '',
    mrPicAfter: '',
    mrCreateUid: demo!.uId,
    mrCreateUname: demo!.uName,
  })
  flows.start(mrId, 'MaintenanceRecord', demo!, leader!.uId, '请安排维修，完成后填写费用和反馈。')
}
