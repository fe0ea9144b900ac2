import type { Row } from '@/records'
import { sharedRelation } from '@/workflow/approval/photos'

/** The relation of the photos after the repair. */
export const afterPhotos = ({ mrId, mrCreateTime, mrPicAfter }: Row): string =>
  mrPicAfter || sharedRelation('mrPicAfter', mrId, mrCreateTime)
