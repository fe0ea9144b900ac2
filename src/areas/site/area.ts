/*
 * Names the directory prefix that the site area owns.
 */
import type { AreaEntry } from '..'

export default { owns: ['pageH/Sitemanagement/'] } satisfies AreaEntry
