/*
 * Describes two families over the same letters, one for receiving a guarantee letter and one for
 * returning it. The second builds on the first: it spreads the first one's list settings and
 * repeats the `receipt` rows ahead of its own return rows.
 */
import { amount, cut, dictionary, family, yesNo01, type Cell } from '@/records'
import { getGuaranteeLetterSignByglsId, getGuaranteeLetterSignList } from '@/server/api/contracts'
import { getGuaranteeLetterBackAndSignByglbId } from './api'

const kind = dictionary('Tarvex_BHZL')

/**
 * Shared by both lists. The labels end in a colon, unlike those of the details, which is why
 * `receipt` writes its own rows for the same fields.
 */
const parties: Cell[] = [
  ['保证人：', 'glsGuarantor'],
  ['被保证人：', 'glsWarranteeName'],
]

const term: Cell[] = [
  ['保函开立日期：', 'glsIssuanceDate', cut(10)],
  ['保函到期日期：', 'glsDueDate', cut(10)],
]

/**
 * Used by both details, so a row added here appears for a received letter and for a returned one.
 */
const receipt: Cell[] = [
  ['项目名称', 'pName'],
  ['合同名称', 'conName'],
  ['是否是续保', 'glsIsrenewal', yesNo01],
  ['保函种类', 'glsType', kind],
  ['回执编号', 'glsNum'],
  ['保函编号', 'glsCode'],
  ['受益人', 'glsBeneficiaryName'],
  ['被保证人', 'glsWarranteeName'],
  ['保证人', 'glsGuarantor'],
  ['保函金额(元)', 'glsMoney', amount],
  ['保函开立日期', 'glsIssuanceDate', cut(10)],
  ['保函到期日期', 'glsDueDate', cut(10)],
  ['联系人', 'glsWarranteePerson'],
  ['联系电话', 'glsWarranteeTel'],
  ['填制部门', 'glsFillingDepartment'],
]

/**
 * It has to stay above `GuaranteeLetterBack`, which reads its `list` while the module loads. The
 * loader, search field, title and `glsState` carry over from here, so changing them changes both
 * lists.
 */
export const GuaranteeLetterSign = family({
  directory: 'pageD/ContractManage/GuaranteeLetter/GuaranteeLetterSign',
  name: '保函签收',
  key: 'glsId',
  list: {
    load: getGuaranteeLetterSignList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['保函编号：', 'glsCode'],
      ['保函种类：', 'glsType', kind],
      ...parties,
      ...term,
      ['创建人：', 'glsCreateUname'],
    ],
    state: 'glsState',
  },
  details: {
    load: getGuaranteeLetterSignByglsId,
    pieces: receipt,
    task: { taskname: '保函签收', templatecode: 'GuaranteeLetterSign', projectid: 'pId' },
  },
})

/** The return of a guarantee letter. The list shows the received letters; only a returned one has details. */
export const GuaranteeLetterBack = family({
  directory: 'pageD/ContractManage/GuaranteeLetter/GuaranteeLetterBack',
  name: '保函办退',
  key: 'glbId',
  list: {
    ...GuaranteeLetterSign.list!,
    lines: [
      ['工程名称：', 'secName'],
      ['合同名称：', 'conName'],
      ['建设单位：', 'pConstructionUnitNameHistory'],
      ...parties,
      ['保函编号：', 'glsCode'],
      ...term,
    ],
    // A row without a `glbId`, whether null, undefined or empty, yields the message instead of a
    // route. Otherwise the details open with the return's id as `entityID`, not the `glsId` of the
    // letter.
    target: ({ glbId }, { title }) =>
      glbId ? { path: './GuaranteeLetterBackDetails', query: { entityID: glbId, name: title } } : '暂无详情',
  },
  details: {
    load: getGuaranteeLetterBackAndSignByglbId,
    pieces: [
      { kind: 'heading', text: '保函签收信息' },
      ...receipt,
      { kind: 'files', label: '附件', relation: 'fileRelationId' },
      { kind: 'heading', text: '保函办退' },
      ['退还单位', 'glbCompanyName'],
      ['办退日期', 'glbDate', cut(10)],
      ['退还依据', 'glbBase'],
      ['备注', 'glbRemark'],
    ],
    task: { taskname: '保函办退', templatecode: 'GuaranteeLetterBack', projectid: 'pId' },
  },
})
