/** A stage of the works: its name, its days, the document that it must deliver, and its parts. */
export const stages: [string, number, string, string[]][] = [
  ['施工准备', 30, '取得施工许可证，完成临建及场地平整', []],
  ['基础工程', 70, '地基与基础分部验收记录', ['土方开挖及支护', '基础结构施工']],
  ['主体结构', 110, '主体结构分部验收记录', ['下部结构施工', '上部结构施工']],
  ['机电安装', 60, '各系统调试报告', []],
  ['装饰及室外工程', 60, '分项工程验收记录', []],
  ['竣工验收', 25, '竣工验收报告及备案表', []],
]

/** How long every project's works take. */
export const worksDays = stages.reduce((sum, [, days]) => sum + days, 0)
