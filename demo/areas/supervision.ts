import type { Samples } from '../area'
import { moment } from '../records/random'
import type { Make } from '../records/words'
import { contractor, dayOnSite, naming, supervisor } from './contracts/works'

const thatDay: Make = ({ age }) => moment(age)

export const samples: Samples = {
  'pageA/Supervision/SupPlan': {
    words: { spTitle: ['监理规划', '桩基工程监理实施细则', '安全监理实施细则', '机电安装监理实施细则'] },
  },
  'pageA/Supervision/SupOnSite': {
    words: {
      osStartTime: thatDay,
      osEndTime: thatDay,
      osKeyPart: ['1#楼五层梁板混凝土浇筑', '地下室外墙防水卷材铺贴', '钻孔灌注桩水下混凝土灌注'],
      osKeyPartExplain: ['质检员、安全员在岗，材料报验合格，按已批准的方案连续施工，过程正常。'],
      osExplain: ['局部钢筋保护层垫块不足，已要求补齐，复查合格。', '未发现问题。', '未发现问题。'],
    },
  },
  'pageA/Supervision/SupDisclosure': {
    words: {
      ...naming(supervisor, 'disUnitId', 'disUnitName'),
      ...naming(contractor, 'disUnitDId', 'disUnitDName'),
      disType: ['02', '03', '04'],
      disDate: thatDay,
      disContent: [
        '大体积混凝土的配合比、分层浇筑、测温和养护要求。',
        '高处作业、起重吊装和临时用电的安全措施。',
        '材料报验、隐蔽验收和旁站的程序及时限。',
      ],
    },
  },
  'pageA/Supervision/SupWorkReportDaily': {
    words: {
      ...dayOnSite.weather,
      wrContent: ['验收梁板钢筋并旁站混凝土浇筑，见证取样6组。', '巡视防水施工，抽查搭接宽度，符合要求。'],
      wrContentConstruct: dayOnSite.work,
      wrContentOther: ['下午召开监理例会。', '无。'],
    },
  },
  'pageA/Supervision/SupWorkReportWeekly': {
    words: { wrContent: ['本周验收检验批14个，旁站3次，签发监理通知单1份，已整改回复。\n下周重点检查高支模搭设。'] },
  },
  'pageA/Supervision/SupWorkReportMonthly': {
    words: { wrContent: ['本月完成计划进度的96%，验收检验批58个，全部合格，无安全事故。\n下月督促增加木工班组。'] },
  },
}
