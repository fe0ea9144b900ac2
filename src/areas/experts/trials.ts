/*
 * Supplies an identity number ending in X for one family's trial.
 */
import type { Trials } from '../trials'

export default {
  'pageN/SecExpertManage/SecExpert01': { typed: { exIdNumber: '33010219750314123X' } },
} satisfies Trials
