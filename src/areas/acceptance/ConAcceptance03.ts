import { dateTime, tags } from '@/records'
import { acceptanceStage, applicationFields, applicationLines } from './acceptance'
import { documentGroups } from './documents'

export const ConAcceptance03 = acceptanceStage({
  code: 'ConAcceptance03',
  name: '竣工验收',
  caType: '03',
  config: ['conAcceptance03Config'],
  pieces: [
    ...applicationLines(dateTime, [
      ['送审资料', 'caInformation', tags('Tarvex_JGYSSSZL')],
      ['施工单位承诺', 'caContractorPromiseText'],
      ['监理单位承诺', 'caSupervisorPromiseText'],
    ]),
    ...documentGroups,
  ],
  form: { heading: '', fields: applicationFields({ named: false }) },
})
