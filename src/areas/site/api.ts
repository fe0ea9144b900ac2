import { askOutside, baseOf } from '@/server/outside'
import { get, post } from '@/server/request'
import { settings } from '@/settings'
import type { SmartSiteCamera } from './cameras'

// The double slashes are part of the server's paths.
export const getProjectPanoramaOverviewList = post('/pm/SmartSite/v1//proPanorama/getProjectPanoramaOverviewList')
export const createOrUpdateProjectPanoramaOverview = post(
  '/pm/SmartSite/v1//proPanorama/createOrUpdateProjectPanoramaOverview',
)

export const getSmartSiteCameraList = post<SmartSiteCamera[]>('/pm/SmartSite/v1//camera/getSmartSiteCameraList')
export const getSmartSiteCameraByPid = get<SmartSiteCamera[]>('/pm/SmartSite/v1/camera/getSmartSiteCameraByPid')

/** Asks the video-preview service for a camera's stream address. */
export async function previewurlsWss(cameraIndexCode: string): Promise<string | undefined> {
  const query = new URLSearchParams({ cameraIndexCode })
  const answer = await askOutside(`${baseOf(settings.previewService)}/mobilegw/openapi/previewurlsWss?${query}`)
  return answer.data?.data?.url
}

// The platform offers these too; no screen calls them.
export const createOrUpdateSmartSiteCamera = post('/pm/SmartSite/v1//camera/createOrUpdateSmartSiteCamera')
export const deleteSmartSiteCameraById = get('/pm/SmartSite/v1//camera/deleteSmartSiteCameraById')
