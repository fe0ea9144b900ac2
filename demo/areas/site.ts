import type { Row } from '../../src/records'
import type { Answers } from '../answers'
import type { Samples, Store, World } from '../area'
import { select } from '../records/select'
import { projects } from './projects/projects'

const places = [
  ['塔吊全景', '1号塔吊顶部'],
  ['工地大门', '南侧主出入口'],
  ['钢筋加工区', '场地东侧加工棚'],
  ['基坑监测', '基坑西北角'],
  ['材料堆场', '场地北侧'],
  ['生活区', '生活区入口'],
]

const cameras = projects
  .filter(({ pParentId }) => pParentId === '0')
  .slice(0, 5)
  .flatMap(({ pId, pName }, project) =>
    places.slice(0, 6 - project).map(([sscName, sscPosition]) => ({ pId, pName, sscName, sscPosition })),
  )
  .map((camera, index) => ({
    ...camera,
    sscNumber: index + 1,
    // The gates' cameras have pages of their own.
    ...(camera.sscName === '工地大门'
      ? { sscKind: '02', sscUrl: `/outside/camera/${index}` }
      : { sscKind: '01', sscCode: `JC${3300 + index}` }),
  }))

const service = '/pm/SmartSite/v1//camera/'
export const stores: Store[] = [{ service, key: 'sscId', rows: cameras }]

export const samples: Samples = {
  'pageH/Sitemanagement/projectOverview': {
    words: {
      ppoFile: ({ age }) => `sample-photos-overview-${age}`,
      ppoRemarks: ['项目鸟瞰效果图', '施工总平面布置', '样板区实景'],
    },
  },
  'pageH/Sitemanagement/projectPanorama': {
    words: {
      ppoFile: ({ age }) => `sample-photos-panorama-${age}`,
      ppoRemarks: ['无人机航拍全景', '塔吊视角全景', '主入口全景'],
    },
  },
}

/** Photos and videos have no approval. Their state only says whether they are enabled. */
export const prepare = ({ records }: World) =>
  records.rows('pageH/Sitemanagement/projectOverview').forEach((row, index) => (row.ppoState = index % 4 === 3 ? 0 : 1))

const addressed = (rows: Row[], origin: string) =>
  rows.map((row) => (row.sscUrl?.startsWith('/') ? { ...row, sscUrl: origin + row.sscUrl } : row))

export default {
  [`POST ${service}getSmartSiteCameraList`]: (request, { records, origin }) =>
    addressed(select(records.rows(service), request), origin),

  'GET /pm/SmartSite/v1/camera/getSmartSiteCameraByPid': ({ pId }, { records, origin }) =>
    addressed(
      records.rows(service).filter((row) => row.pId === pId),
      origin,
    ),
} satisfies Answers
