import type { AreaEntry } from '..'

export default {
  owns: ['pageH/previous/', 'pageH/previous/ProjectRegister', 'pageH/previous/ProjectAssignment'],
  approvals: [[/^ProjectRegister(_JT)?$/, () => import('./approval')]],
} satisfies AreaEntry
