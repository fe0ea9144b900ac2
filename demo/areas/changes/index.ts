import type { Row } from '../../../src/records'
import { percent } from '../../../src/ui/decimal'
import { page, type Answer, type Answers } from '../../answers'
import type { Samples, Saved, World } from '../../area'
import type { Records } from '../../records/records'
import { select } from '../../records/select'
import { keepDocument } from '../../server/files'
import { companies } from '../../server/people'
import { projects } from '../projects/projects'
import { matters, type Matter } from './matters'

const company = (id: string) => companies.find(({ cId }) => cId === id)!
const [owner, supervisor, designer, consultant] = [company('1'), company('4'), company('5'), company('7')]

const unit = (prefix: string, { cId, cName }: Row) => ({ [`${prefix}Id`]: cId, [`${prefix}Name`]: cName })
const gradeOf = ({ cost }: Matter) => (cost > 1_000_000 ? '03' : cost > 200_000 ? '02' : '01')
const audited = ({ cost }: Matter) => Math.round((cost * 0.96) / 100) * 100
const told = ({ reason, after }: Matter) => `${reason}${after}`

interface Site {
  builder: Row
  contract: Row
  /** The record of the step before. */
  former: Row
}

interface Kind {
  /** Below "pageM/EngineeringChange/". */
  directory: string
  save: string
  state: string
  /** The field that the server numbers, and how its numbers begin. */
  number?: [field: string, letters: string]
  /** The field with the day that the record is dated. */
  day?: string
  /** The document in each of its named slots. */
  documents?: Record<string, string>
  follows?: string
  /** It can follow only an approved record that is there already. */
  fee?: boolean
  sample: (matter: Matter, site: Site) => Row
}

const copied = (row: Row, ...fields: string[]) => Object.fromEntries(fields.map((field) => [field, row[field]]))

/** Each stands behind the kind that it follows. */
const kinds: Kind[] = [
  {
    directory: 'ContactList',
    save: 'contactList/createOrUpdateContactList',
    state: 'clState',
    number: ['clCode', 'LXD'],
    sample: (m) => ({
      clType: m.codes.clType,
      clTitle: m.title,
      clLocation: m.location,
      clDrawingNo: m.drawing,
      clContent: told(m),
      clNeedCost: '1',
      clCost: m.cost,
      clWithSupUnit: '1',
    }),
  },
  {
    directory: 'ConEcm',
    save: 'conEcm/createOrUpdateConEcm',
    state: 'ecmState',
    sample: (m) => ({
      ecmName: m.title,
      ecmType: m.codes.ecmType,
      ecmAmount: m.cost,
      ecmReason: m.reason,
      ecmContent: m.after,
      ecmOtherNote: `${m.title}洽商指令单`,
    }),
  },
  {
    directory: 'ChangeApply',
    save: 'conEc/createOrUpdateConEc',
    state: 'ecState',
    number: ['ecCode', 'BG'],
    follows: 'ContactList',
    sample: (m, { contract }) => ({
      ...unit('ecSupervisor', supervisor),
      ...unit('ecConsultingUnit', consultant),
      conProjectId: contract.pId,
      ...copied(m.codes, 'ecMainCause', 'ecResponsibleParty'),
      ecDesignOrder: '1',
      ecReason: m.reason,
      ecContent: m.after,
      ecApplyMoney: m.cost,
      ecDuration: m.days,
      ecGrade: gradeOf(m),
      ecTotalMoneyPlus: 265_000,
      ecTotalMoneyMinus: 42_000,
      ecTotalMoney: 223_000,
      ecFinalMoney: audited(m),
      ecTotalMoneyC: 223_000 + audited(m),
      ecTotalMoneyCRate: percent(223_000 + audited(m), contract.conMoneyTotal),
    }),
  },
  {
    directory: 'ChangeFeeApply',
    save: 'conEcFee/createOrUpdateConEcFee',
    state: 'ecfState',
    number: ['ecfCode', 'BGFY'],
    follows: 'ChangeApply',
    fee: true,
    sample: (m, { former, builder }) => ({
      ...copied(former, 'ecId', 'ecCode', 'ecGrade', 'ecApplyMoney'),
      ecfContractor: builder.cId,
      ecfContractorName: builder.cName,
      ecfSupervisor: supervisor.cId,
      ecfSupervisorName: supervisor.cName,
      ecfGrade: gradeOf(m),
      ecfDurationType: 1,
      ecfDuration: m.days,
      ecfApplyMoneyType: 1,
      ecfApplyMoney: audited(m),
      ecfRemark: m.quantities,
    }),
  },
  {
    directory: 'VisaRecord',
    save: 'conVisaRecord/createOrUpdateConVisaRecord',
    state: 'vrState',
    number: ['vrCode', 'QZJL'],
    day: 'vrTime',
    follows: 'ContactList',
    sample: (m, { former }) => ({
      vrClId: former.clId,
      clTitle: m.title,
      vrPic: `sample-photos-${former.clId}`,
      vrPlace: m.location,
      vrContent: m.quantities,
      vrParticipant: '周强、刘洋、黄敏',
    }),
  },
  {
    directory: 'VisaFeeApply',
    save: 'conVisaFee/createOrUpdateConVisaFee',
    state: 'vfState',
    number: ['vfCode', 'QZFY'],
    follows: 'VisaRecord',
    fee: true,
    sample: (m, { former, builder }) => ({
      ...copied(former, 'vrId', 'vrCode', 'clTitle', 'vrTime', 'vrPlace', 'vrContent', 'vrParticipant'),
      vfContractor: builder.cId,
      vfContractorName: builder.cName,
      vfLocation: m.location,
      vfDrawingNo: m.drawing,
      vfReason: m.reason,
      vfContent: m.after,
      vfMoney: m.cost,
      vfDuration: m.days,
      vfGrade: gradeOf(m),
    }),
  },
  {
    directory: 'DesignChange/ConDco',
    save: 'conDco/createOrUpdateConDco',
    state: 'dcoState',
    number: ['dcoCode', 'SJBG'],
    day: 'dcoDate',
    documents: { dcoDoc: '设计变更通知单', dcoDrawing: '变更图纸', dcoCostBook: '造价书' },
    sample: (m, { builder }) => ({
      ...unit('dcoConstructionUnit', owner),
      ...unit('dcoDesignUnit', designer),
      ...unit('dcoSupervisor', supervisor),
      ...unit('dcoContractor', builder),
      dcoProjectName: m.title,
      dcoMajor: m.major,
      dcoContent: told(m),
      dcoGrade: gradeOf(m),
    }),
  },
  {
    directory: 'DesignChange/ConDcBudget',
    save: 'conDcBudget/createOrUpdateConDcBudget',
    state: 'dcbState',
    follows: 'DesignChange/ConDco',
    sample: (m, { former }) => ({ dcoId: former.dcoId, dcbType: 1, dcbAmount: m.cost, dcbRemark: m.quantities }),
  },
  {
    directory: 'EngineeringNegotiation/ConEnis',
    save: 'conEnis/createOrUpdateConEnis',
    state: 'enisState',
    number: ['enisCode', 'QSZL'],
    day: 'enisDate',
    sample: (m) => ({
      ...unit('enisProposed', owner),
      enisProjectName: m.title,
      enisType: '经济洽商',
      enisMajor: m.major,
      enisDrawingNo: m.drawing,
      enisContentSummary: `${m.location}${m.title}`,
      enisContent: told(m),
    }),
  },
  {
    directory: 'EngineeringNegotiation/ConEnBudget',
    save: 'conEnBudget/createOrUpdateConEnBudget',
    state: 'enbState',
    documents: { enbConstructionPlan: '施工方案' },
    follows: 'EngineeringNegotiation/ConEnis',
    sample: (m, { former, builder }) => ({
      ...unit('enbContractor', builder),
      enisId: former.enisId,
      enisProjectName: former.pName,
      enbBudget: m.cost,
      enbRemark: m.after,
    }),
  },
  {
    directory: 'EngineeringNegotiation/ConEnVerify',
    save: 'conEnVerify/createOrUpdateConEnVerify',
    state: 'envState',
    number: ['envCode', 'QSHS'],
    day: 'envDate',
    follows: 'EngineeringNegotiation/ConEnBudget',
    sample: (m, { former, builder }) => ({
      ...unit('envContractor', builder),
      enbId: former.enbId,
      envProjectName: m.title,
      envRemark: m.quantities,
    }),
  },
  {
    directory: 'EngineeringNegotiation/ConEncr',
    save: 'conEncr/createOrUpdateConEncr',
    state: 'encrState',
    number: ['encrCode', 'QSBG'],
    day: 'encrDate',
    follows: 'EngineeringNegotiation/ConEnVerify',
    sample: (m, { former, builder }) => ({
      ...unit('encrPropose', builder),
      envId: former.envId,
      encrProjectName: former.pName,
      encrMajor: m.major,
      encrTitle: m.title,
      encrReason: m.reason,
      encrSchemeBefore: m.before,
      encrSchemeAfter: m.after,
      encrTotalBefore: m.budget,
      encrTotalAfter: m.budget + m.cost,
      encrTotalFirstTrial: m.budget + audited(m),
    }),
  },
  {
    directory: 'OnSiteVisa/ConSvis',
    save: 'conSvis/createOrUpdateConSvis',
    state: 'svisState',
    number: ['svisCode', 'QZZL'],
    day: 'svisDate',
    sample: (m) => ({
      ...unit('svisProposed', supervisor),
      svisProjectName: m.title,
      svisMajor: m.major,
      svisDrawingNo: m.drawing,
      svisContentSummary: `${m.location}${m.title}`,
      svisContent: told(m),
    }),
  },
  {
    directory: 'OnSiteVisa/ConSvVerify',
    save: 'conSvVerify/createOrUpdateConSvVerify',
    state: 'svvState',
    number: ['svvCode', 'QZHS'],
    day: 'svvDate',
    follows: 'OnSiteVisa/ConSvis',
    sample: (m, { former, builder }) => ({
      ...unit('svvContractor', builder),
      svisId: former.svisId,
      svisProjectName: former.pName,
      svvProjectName: m.title,
      svvRemark: m.quantities,
    }),
  },
  {
    directory: 'OnSiteVisa/ConSvcr',
    save: 'conSvcr/createOrUpdateConSvcr',
    state: 'svcrState',
    number: ['svcrCode', 'QZBG'],
    day: 'svcrDate',
    follows: 'OnSiteVisa/ConSvVerify',
    sample: (m, { former, builder }) => ({
      ...unit('svcrPropose', builder),
      svvId: former.svvId,
      svvProjectName: former.pName,
      svcrProjectName: m.title,
      svcrMajor: m.major,
      svcrContentSummary: `${m.location}${m.title}`,
      svcrContent: m.quantities,
      svcrSchemeBefore: m.before,
      svcrSchemeAfter: m.after,
      svcrTotalBefore: m.budget,
      svcrTotalAfter: m.budget + m.cost,
      svcrTotalFirstTrial: m.budget + audited(m),
    }),
  },
]

const directoryOf = (kind: Kind) => `pageM/EngineeringChange/${kind.directory}`
const sites = projects.filter(({ pStatus }) => pStatus).slice(0, 24)
/** Every second site's record is approved, so that a fee can follow it. */
const isApproved = (place: number) => place % 2 === 1

export const samples: Samples = Object.fromEntries(
  kinds.map((kind) => {
    const rows = kind.fee
      ? sites.filter((_, place) => isApproved(place)).map(({ pId }) => ({ pId }))
      : sites.map(({ pId }, place) => ({ pId, ...(isApproved(place) && { [kind.state]: 7 }) }))
    return [directoryOf(kind), { rows }]
  }),
)

const numbered = (letters: string, count: number) =>
  `${letters}-${new Date().getFullYear()}-${String(count).padStart(3, '0')}`

/** What the server reads from the record's contract and project. */
function complete(row: Row, records: Records) {
  const contract = records.find(row.conId)?.row
  row.pConstructionUnitName = records.find(row.pId)?.row.pConstructionUnitName
  if (contract)
    Object.assign(row, copied(contract, 'conCode', 'conMoneyTotal'), { ecContractorName: contract.conPartyBName })
}

/** The main works contract, where the project has one. */
function contractOf({ pId }: Row, records: Records) {
  const own = records.rows('/pm/v1/contract/').filter((contract) => contract.pId === pId)
  return own.find(({ conName }) => conName.endsWith('施工总承包合同')) ?? own[0]!
}

/** A sample is dated when it was created, and its slots hold what they are named after. */
function furnish(row: Row, { state, day, documents = {} }: Kind, { title }: Matter) {
  const prefix = state.replace('State', '')
  if (day) row[day] = row[`${prefix}CreateTime`]
  for (const [slot, name] of Object.entries(documents)) {
    row[slot] = `${slot}-${row[`${prefix}Id`]}`
    keepDocument(row[slot], `${title}${name}.pdf`)
  }
}

export function prepare({ records }: World) {
  const matterOf = new Map<Row, Matter>()
  for (const kind of kinds) {
    const before = kinds.find(({ directory }) => directory === kind.follows)
    const approved = before ? records.rows(directoryOf(before)).filter((row) => row[before.state] === 7) : []
    const formers = before?.directory === 'ContactList' ? records.rows(directoryOf(before)) : approved
    records.rows(directoryOf(kind)).forEach((row, place, rows) => {
      const former = formers.find(({ pId }) => pId === row.pId) ?? {}
      const contract = contractOf(row, records)
      const matter = matterOf.get(former) ?? matters[place % matters.length]!
      matterOf.set(row, matter)
      Object.assign(
        row,
        copied(contract, 'conId', 'conName'),
        kind.sample(matter, { contract, former, builder: company(contract.conPartyBId) }),
      )
      if (kind.number) row[kind.number[0]] = numbered(kind.number[1], rows.length - place)
      furnish(row, kind, matter)
      complete(row, records)
    })
  }
}

export const saved: Saved = Object.fromEntries(
  kinds.map((kind): [string, Saved[string]] => [
    `/pm/v1/${kind.save}`,
    (row, { records }) => {
      // A design change order's number is typed, or stays empty.
      if (kind.number && kind.number[0] !== 'dcoCode')
        row[kind.number[0]] ||= numbered(kind.number[1], records.rows(directoryOf(kind)).length)
      complete(row, records)
    },
  ]),
)

/** A picker sends its keyword in two fields, and means either. */
const eitherName =
  (path: string, other: string): Answer =>
  (request, { records }) => {
    const { pName, [other]: name, ...filters } = request
    const found = select(records.rows(path), { ...filters, page: '' }, true).filter(
      (row) => (!pName && !name) || (pName && row.pName?.includes(pName)) || (name && row[other]?.includes(name)),
    )
    return request.page ? page(found, request) : found
  }

const searchedTwice = {
  '/pm/v1/contactList/getConContactList': 'conName',
  '/pm/v1/conVisaRecord/getConVisaRecordList': 'cName',
  '/pm/v1/conDco/getConDcoList': 'cName',
  '/pm/v1/conEnis/getConEnisList': 'cName',
  '/pm/v1/conEnVerify/getConEnVerifyList': 'cName',
  '/pm/v1/conSvVerify/getConSvVerifyList': 'cName',
}

export default Object.fromEntries(
  Object.entries(searchedTwice).map(([path, other]) => [`POST ${path}`, eitherName(path, other)]),
) satisfies Answers
