/*
 * Claims two directories, in different page groups, for one area.
 */
import type { AreaEntry } from '..'

export default { owns: ['pageK/SectionManage/SecExpert/', 'pageN/SecExpertManage/'] } satisfies AreaEntry
