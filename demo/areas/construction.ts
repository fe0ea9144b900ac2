import type { Samples } from '../area'
import { moment } from '../records/random'
import { dayOnSite } from './contracts/works'

const report = (period: string, done: string[], planned: string) =>
  `<p><b>本${period}完成情况</b></p><ol>${done.map((line) => `<li>${line}</li>`).join('')}</ol>` +
  `<p><b>下${period}计划</b></p><p>${planned}</p>`

const weeks = [
  report('周', ['五层梁板混凝土浇筑完成。', '地下室外墙防水完成60%。'], '六层墙柱钢筋绑扎，肥槽开始回填。'),
  report('周', ['灌注桩成桩42根，累计186根。', '因降雨停工两天。'], '增加一台旋挖钻机，完成剩余桩基。'),
]
const months = [
  report('月', ['主体结构完成四层，产值860万元。', '检验批全部合格，无安全事故。'], '主体封顶，插入二次结构砌筑。'),
  report('月', ['桩基及基坑支护完成，产值520万元。', '土方外运比计划滞后三天。'], '完成底板浇筑，追回滞后工期。'),
]

export const samples: Samples = {
  'pageF/Construction/ConOrganizationalDesign': {
    words: { codTitle: ['施工组织总设计', '深基坑支护专项施工方案', '高支模专项施工方案', '雨季施工方案'] },
  },
  'pageF/Construction/ConStartApply': {
    words: {
      saTitle: ['工程开工报审', '桩基工程开工报审', '室外配套工程开工报审'],
      saRemark: ['施工许可证已取得，人员、机械和主要材料已进场，具备开工条件。'],
    },
  },
  'pageF/Construction/ConExamine': {
    words: {
      exTitle: ['施工现场质量管理检查', '测量控制网复核报审', '进场人员及机械报审'],
      exRemark: ['临时用水用电已接通，图纸会审和技术交底已完成。'],
    },
  },
  'pageF/Construction/ConDelay': {
    words: {
      deTitle: ['土方工程临时延期报审', '管线迁改延期报审', '设计变更延期报审'],
      deReason: ['连续降雨，土方无法开挖外运。', '红线内燃气管线迁改滞后。', '地下室结构变更，等待变更图纸。'],
      deDays: ['7', '21', '12'],
      deRemark: ['受影响的工序在关键线路上，调整后的进度计划见附件。'],
    },
  },
  'pageF/Construction/ConComplete': {
    words: {
      coTitle: ['工程完工报审', '主体工程完工报审'],
      coStart: ({ age }) => moment(age + 400),
      coEnd: ({ age }) => moment(age + 3),
      coRemark: ['合同范围内的工程已全部完成，自检合格。'],
    },
  },
  'pageF/Construction/ConWorkReportDaily': {
    words: {
      ...dayOnSite.weather,
      wrWind: ['2.4', '3.1', '5.6'],
      wrContent: dayOnSite.work,
      wrContentConstruct: [
        '班前安全交底完成；留置混凝土试块6组，坍落度抽检合格。',
        '检查临边防护和临时用电，两处隐患已当场整改。',
      ],
    },
  },
  'pageF/Construction/ConWorkReportWeekly': { words: { wrContent: weeks } },
  'pageF/Construction/ConWorkReportMonthly': {
    words: { wrContent: months, wrDate: ({ age }) => `${moment(age).slice(0, 7)}-01 00:00:00` },
  },
}
