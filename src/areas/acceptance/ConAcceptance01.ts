import { day } from '@/records'
import { acceptanceStage, applicationFields, applicationLines } from './acceptance'

export const ConAcceptance01 = acceptanceStage({
  code: 'ConAcceptance01',
  name: '预验收',
  caType: '01',
  pieces: applicationLines(day),
  form: { fields: applicationFields({ named: true, reads: (moment) => moment }) },
})
