import type { Trials } from '../trials'

export default {
  'pageH/previous/ProjectRegister': { odd: { templatecode: 'ProjectRegister' } },
  'pageH/previous/ProjectRegister_VSMK': { odd: { templatecode: 'ProjectRegister' } },
} satisfies Trials
