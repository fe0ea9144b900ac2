import { screensOfArea } from '@/records'
import { BuildQualitySafetyLog } from './BuildQualitySafetyLog'
import { projectOverview, projectPanorama } from './media'

export const families = [projectOverview, projectPanorama, BuildQualitySafetyLog]
export const screens = screensOfArea(families, {
  'pageH/Sitemanagement/Camera/index': () => import('./CameraList.vue'),
  'pageH/Sitemanagement/Camera/nextxiangmu': () => import('./ProjectCameras.vue'),
  'pageH/Sitemanagement/Camera/CameraDetails': () => import('./CameraDetails.vue'),
})
