import type { Dice } from './random'

interface Report {
  done: string[]
  next: string
}

const daily: Report[] = [
  {
    done: ['参加监理例会，确认本周验收安排。', '复核3号楼模板安装，偏差在允许范围内。'],
    next: '组织五层梁板钢筋隐蔽验收。',
  },
  {
    done: ['检查基坑监测数据，变形稳定。', '与燃气公司核对管线迁改路由。'],
    next: '报送管线迁改方案，跟进夜间施工许可。',
  },
  { done: ['核对进场钢筋的合格证和复试报告。', '整理现场签证资料两份。'], next: '检查临边防护整改情况。' },
]
const weekly: Report[] = [
  { done: ['五层梁板混凝土浇筑完成。', '地下室外墙防水完成60%。'], next: '六层墙柱钢筋绑扎，肥槽开始回填。' },
  { done: ['灌注桩成桩42根，累计186根。', '因降雨停工两天。'], next: '增加一台旋挖钻机，完成剩余桩基。' },
]
const longer: Report[] = [
  { done: ['主体结构完成四层，产值860万元。', '检验批全部合格，无安全事故。'], next: '主体封顶，插入二次结构砌筑。' },
  { done: ['桩基及基坑支护完成，产值520万元。', '土方外运比计划滞后三天。'], next: '完成底板浇筑，追回滞后工期。' },
]

/** What reports tell, by the period in their kind's name, with the words for it and for the one that follows. */
const periods: [RegExp, period: string, following: string, Report[]][] = [
  [/日报/, '今日', '明日', daily],
  [/周报/, '本周', '下周', weekly],
  [/月报/, '本月', '下月', longer],
  [/季报/, '本季度', '下季度', longer],
  [/年报/, '本年度', '下年度', longer],
]

/** The text of a periodic report, as plain text and as the rich-text editor writes it. */
export function reportOf(kind: string, dice: Dice): { plain: string; rich: string } | undefined {
  const known = periods.find(([pattern]) => pattern.test(kind))
  if (!known) return
  const [, period, following, reports] = known
  const { done, next } = dice.pick(reports)
  const lines = done.map((line) => `<li>${line}</li>`).join('')
  return {
    plain: `${period}${done.join('')}${following}${next}`,
    rich: `<p><b>${period}完成情况</b></p><ol>${lines}</ol><p><b>${following}计划</b></p><p>${next}</p>`,
  }
}

/** Sentences that fit their label in every kind of record. The first pattern that matches counts. */
export const sentences: [RegExp, string[]][] = [
  [/原因|理由/, ['现场条件与勘察资料不符，原做法无法实施。', '使用单位调整了功能需求。']],
  [/措施|建议|解决/, ['增加作业班组，每天核对完成量。', '安排专人跟踪，每周通报进展。']],
  [/意见|结论/, ['资料齐全，同意办理。', '同意，请按程序办理。']],
  [/要求|依据|条款/, ['按合同约定和国家现行标准执行。']],
  [/范围/, ['施工图纸范围内的全部内容。']],
  [/备注|说明/, ['相关资料见附件。', '原件已存档。']],
  [/内容|描述|情况|事项/, ['现场已核实，与上报情况一致。', '各项工作按计划进行，未发现异常。']],
]
