/*
 * Marks the daily report's edit screen as odd for the trials.
 */
import type { Trials } from '../trials'

export default {
  'pageH/OA/WorkReport/WorkReportDaily': { odd: { screens: ['edit'] } },
} satisfies Trials
