import type { Row } from '@/records'
import { sharedRelation } from '@/workflow/approval/photos'

/** The relation of a finding's photos after its rectification. */
export const afterPhotos = ({ qsrId, qsrCreateTime, qsrRectifyPic }: Row): string =>
  qsrRectifyPic || sharedRelation('qsrRectifyPic', qsrId, qsrCreateTime)
