import type { Trials } from '../trials'

export default {
  'pageD/Archive/ArchiveEdit': { query: { list: ({ pId, adId }) => ({ entityID: pId, adId }) } },
  'pageD/Archive/ArchiveStatisticsTree': { query: { list: ({ pId }) => ({ entityID: pId }) } },
} satisfies Trials
