export interface SmartSiteCamera {
  sscName: string
  sscPosition: string
  /** "01" is a stream from the video-preview service, found by `sscCode`. "02" is a web page at `sscUrl`. */
  sscKind: string
  sscCode: string
  sscUrl: string
  sscNumber: number
  pId: string
  pName: string
}

export const inOrder = { sortFiled: 'sscNumber', sortType: 'ASC' }

/** Groups the cameras by project, in order of first appearance, with at most `limit` cameras each. */
export function byProject(cameras: SmartSiteCamera[], limit = Infinity) {
  const projects = new Map<string, { pId: string; pName: string; children: SmartSiteCamera[] }>()
  for (const camera of cameras) {
    const { pId, pName } = camera
    if (!projects.has(pId)) projects.set(pId, { pId, pName, children: [] })
    const { children } = projects.get(pId)!
    if (children.length < limit) children.push(camera)
  }
  return [...projects.values()]
}

export const isSame = (one: SmartSiteCamera, other: SmartSiteCamera) =>
  one.sscNumber === other.sscNumber && one.sscName === other.sscName && one.sscCode === other.sscCode
