/*
 * Describes the ledger of guarantee letters, limited to those whose `glsState` is "7". The list
 * shows a summary, and the details load the full record by `glsId`, so they don't depend on what a
 * row carries.
 */
import { amount, cut, day, dictionary, family, yesNo01 } from '@/records'
import { getGuaranteeLetterSignByglsId, getGuaranteeLetterSignList } from '@/server/api/contracts'

/**
 * The due date is formatted by `cut(10)` in the list and by `day` in the details, so a change to
 * its format has to be made in both places.
 */
export const GuaranteeLetterAccount = family({
  directory: 'pageE/Statistic/GuaranteeLetterAccount',
  name: '保函台账',
  key: 'glsId',
  list: {
    load: getGuaranteeLetterSignList,
    filter: { glsState: '7' },
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['保函编号：', 'glsCode'],
      ['受益人：', 'glsBeneficiaryName'],
      ['保证人：', 'glsGuarantor'],
      ['保函金额：', 'glsMoney', amount],
      ['保函到期日期：', 'glsDueDate', cut(10)],
      ['是否续保：', 'glsIsrenewal', yesNo01],
    ],
  },
  details: {
    file: 'details',
    load: getGuaranteeLetterSignByglsId,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['保函编号', 'glsCode'],
      ['保函种类', 'glsType', dictionary('Tarvex_BHZL')],
      ['受益人', 'glsBeneficiaryName'],
      ['被保证人', 'glsWarranteeName'],
      ['保证人', 'glsGuarantor'],
      ['保函金额', 'glsMoney', amount],
      ['保函开立日期', 'glsIssuanceDate', day],
      ['保函到期日期', 'glsDueDate', day],
      ['是否续保', 'glsIsrenewal', yesNo01],
      ['创建时间', 'glsCreateTime', day],
      ['创建人', 'glsCreateUname'],
    ],
  },
})
