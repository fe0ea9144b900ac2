export interface SmartSiteCamera {
  sscName: string
  sscPosition: string
  /** "01": a stream of the video-preview service, by `sscCode`; "02": a web page of its own, at `sscUrl`. */
  sscKind: string
  sscCode: string
  sscUrl: string
  sscNumber: number
  pId: string
  pName: string
}

export const inOrder = { sortFiled: 'sscNumber', sortType: 'ASC' }

/** The projects in the order of their first cameras, each with at most `limit` of them. */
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
