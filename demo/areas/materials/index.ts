import type { Row } from '../../../src/records'
import { page, type Answers } from '../../answers'
import type { Samples, Store } from '../../area'
import type { Records } from '../../records/records'
import { fits, select } from '../../records/select'
import { keepDocument } from '../../server/files'
import { projects } from '../projects/projects'
import { guidelines, kinds } from './catalogue'
import { applications, documents, inspections, reports, samplings } from './deliveries'

const service = (noun: string) => `/pm/material/v1/${noun}/`
const stored = (records: Records, noun: string) => records.rows(service(noun))

export const stores: Store[] = [
  { service: service('meEnterApply'), key: 'eaId', rows: applications },
  { service: service('meEnterInspection'), key: 'eiId', rows: inspections },
  { service: service('meWitnessInspection'), key: 'wiId', rows: samplings },
  { service: service('meInspectionReport'), key: 'irId', rows: reports },
]

export const samples: Samples = { 'pageG/MaterialEquipment/DetectionGuide': { rows: guidelines } }

export function prepare() {
  for (const application of applications)
    for (const [field, name] of Object.entries(documents)) keepDocument(application[field], name)
  for (const { wiSamplingSupervisor } of samplings) keepDocument(wiSamplingSupervisor, '见证取样记录表（盖章）.pdf')
}

/** The lines of all these records as one list. Each line also carries the fields of its record. */
const linesOf = (rows: Row[], list: string): Row[] =>
  rows.flatMap(({ [list]: lines = [], ...record }) => lines.map((line: Row) => ({ ...record, ...line })))

/** The status of a delivered line: 1 (waiting) until one of these records names it, then 2 (done). */
function statusBy(rows: Row[], list: string) {
  const done = new Set(linesOf(rows, list).map(({ eadId }) => eadId))
  return ({ eadId }: Row) => (done.has(eadId) ? 2 : 1)
}

function appliedLines(records: Records): Row[] {
  const inspected = statusBy(stored(records, 'meEnterInspection'), 'applyDtls')
  const tested = statusBy(stored(records, 'meWitnessInspection'), 'witnessDtls')
  return linesOf(stored(records, 'meEnterApply'), 'applyDtls').map((line) => {
    const { conPartyBId, conPartyBName } = records.find(line.conId)?.row ?? {}
    const { pConstructionUnitName } = projects.find(({ pId }) => pId === line.pId) ?? {}
    return {
      ...line,
      conPartyBId,
      conPartyBName,
      pConstructionUnitName,
      enterInspectionStatus: inspected(line),
      inspectionStatus: tested(line),
    }
  })
}

export default {
  'POST /pm/material/v1/meTypeLibrary/getMeTypeLibraryList': ({ metParentId }) =>
    kinds.filter((kind) => kind.metParentId === metParentId),

  'POST /pm/material/v1/meEnterApplyDtl/getMeEnterApplyDtlList'(request, { records }) {
    const inspection = stored(records, 'meEnterInspection').find(({ eiId }) => eiId === request.eaId)
    if (inspection) return page(inspection.applyDtls, request)
    // The status 0 asks for all.
    const { enterInspectionStatus, inspectionStatus } = request
    return select(appliedLines(records), {
      ...request,
      enterInspectionStatus: enterInspectionStatus || '',
      inspectionStatus: inspectionStatus || '',
    })
  },

  'POST /pm/material/v1/meWitnessDtl/getMeWitnessDtlList': (request, { records }) =>
    select(linesOf(stored(records, 'meWitnessInspection'), 'witnessDtls'), request),

  /** The client sends one keyword as both `pName` and `conName`. A row is found if either matches. */
  'POST /pm/material/v1/meInspectionReport/getMeInspectionReportList': (
    { pName = '', conName = '', ...request },
    { records },
  ) =>
    page(
      stored(records, 'meInspectionReport').filter(
        (row) => fits(row.pName, pName, 'pName') || fits(row.conName, conName, 'conName'),
      ),
      request,
    ),

  /** The applications for use are made from the approved test reports whose material passed. */
  'POST /pm/material/v1/meUseApply/getMeUseApplyList': (request) =>
    select(
      reports
        .filter(({ irResult, irState }) => irResult === 1 && irState === 7)
        .map(({ eaId, eaCode, pId, pName, conName, irCreateTime }) => ({
          eaId,
          eaCode,
          pId,
          pName,
          conName,
          uaState: 7,
          uaCreateUname: '孙丽',
          uaCreateTime: irCreateTime,
        })),
      request,
    ),
} satisfies Answers
