/*
 * Lists the sample values for the construction pages, from the start of works to daily and monthly
 * reports. Most fields offer fixed texts, while dates that must fit the project or the record's
 * age are worked out by functions. In `ConDelay`, titles, reasons and days are written in matching
 * order, so an entry added to one list needs a partner in the others.
 */
import type { Samples } from '../area'
import { moment } from '../records/random'
import { dayOnSite } from './contracts/works'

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
      // Both dates come from the project itself, as on the completion page, so the two pages
      // agree.
      coStart: ({ project }) => project.pActualStartTime,
      coEnd: ({ project }) => project.pActualCompleteDate,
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
  'pageF/Construction/ConWorkReportMonthly': {
    words: { wrDate: ({ age }) => `${moment(age).slice(0, 7)}-01 00:00:00` },
  },
}
