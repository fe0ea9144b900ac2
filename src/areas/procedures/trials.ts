import type { Trials } from '../trials'

export default {
  'pageD/ConstructionProcedureManage/ProjectProcedure': { query: { list: ({ cpId }) => ({ entityID: cpId }) } },
  'pageD/ConstructionProcedureManage/ProcedureChange': {
    query: { list: ({ cpdId }) => ({ cpdid: cpdId }), form: (sample) => ({ list: sample }) },
  },
  'pageD/ConstructionProcedureManage/ProcedureQuery/HandleStatistics': {
    query: { list: ({ uId }) => ({ uId, type: 1 }) },
  },
  'pageD/ConstructionProcedureManage/ProcedureQuery/ProcedureStatistics': {
    query: { list: ({ cpId }) => ({ cpId, type: 2 }) },
  },
} satisfies Trials
