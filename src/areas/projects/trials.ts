import type { Trials } from '../trials'

export default {
  'pageH/previous/Project_VSMK': { odd: { templatecode: 'Project_VSMK' } },
} satisfies Trials
