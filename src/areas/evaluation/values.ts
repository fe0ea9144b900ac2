import type { Cell } from '@/records'

/** The lines of one scored item, shared by an evaluation and its result. */
export const scoredItem: Cell[] = [
  ['考核内容：', 'pedContent'],
  ['应得分：', 'pedShouldScore'],
  ['评分标准：', 'pedStandard'],
  ['实得分：', 'pedActualScore'],
]
