/*
 * Describes the contract ledger, which lists contracts whose `conApprovalState` is "7" and shows
 * one contract in details of its own. The contract's name in a list row also links to the
 * contract's screen in the signing area. `toContract` picks that screen by the main type, the
 * first two digits of `conType`.
 */
import {
  amount,
  answer,
  biddingMethod,
  contractType,
  day,
  dictionary,
  family,
  orStored,
  text,
  yesNo01,
  type Target,
} from '@/records'
import { getContractByConId, getContractList } from '@/server/api/contracts'

/** The contract family for each main type. */
const kinds: Record<string, string> = {
  '01': 'ConstructionContract',
  '02': 'CommodityContract',
  '03': 'ServiceContract',
  '04': 'ConstructionContract',
  '05': 'AgentConstructionContract',
}

/** The first two digits of the type. The rest is a subtype: "0201" is a goods contract (02), not a works one (01). */
const mainType = (conType: unknown) => /\d\d/.exec(String(conType))?.[0] ?? ''

/**
 * Type "0201" has the main type "02", so the link leads to
 * `CommodityContract/CommodityContractDetails`, with `conId` passed as `entityID`.
 */
const toContract: Target = ({ conType, conId }) => {
  // Main types outside `kinds` fall back to the general contract. So does a missing type: it
  // becomes the text "undefined" or "null", has no digits and yields an empty main type.
  const kind = kinds[mainType(conType)] ?? 'GeneralContract'
  // The kind names both the folder and the screen in it, so an entry in `kinds` must fit both.
  return { path: `pageD/ContractManage/ContractSigning/${kind}/${kind}Details`, query: { entityID: conId } }
}

/**
 * Only the "合同名称" line carries the link. The ledger's own details are a separate screen, which
 * loads the contract again by `conId`.
 */
export const ContractAccount = family({
  directory: 'pageE/Statistic/ContractAccount',
  name: '合同台账',
  key: 'conId',
  list: {
    load: getContractList,
    filter: { conApprovalState: '7' },
    search: 'conProjectName',
    title: 'conProjectName',
    lines: [
      ['工程名称：', 'secName'],
      ['合同名称：', 'conName', text, { link: toContract }],
      ['合同编码：', 'conCode'],
      ['合同金额(元)：', 'conMoneyTotal', amount],
      ['合同类型：', 'conType', contractType],
    ],
  },
  details: {
    file: 'details',
    load: getContractByConId,
    pieces: [
      ['项目名称', 'conProjectName'],
      ['工程名称', 'secName'],
      ['合同名称', 'conName'],
      ['合同编码', 'conCode'],
      ['合同金额(元)', 'conMoneyTotal', amount],
      ['合同类型', 'conType', contractType],
      ['合同币种', 'conCurrency', dictionary('Tarvex_BZ')],
      ['签订时间', 'conDate', day],
      ['总工期', 'conTotalDuration'],
      ['计划开工日期', 'conPlanStartDate', day],
      ['计划竣工日期', 'conPlanEndDate', day],
      ['合同状态', 'conState', dictionary('Tarvex_HTZT')],
      ['合同执行情况', 'conExecution', dictionary('Tarvex_HTZXQK')],
      ['甲方单位', 'conPartyAName'],
      ['其他甲方单位', 'conPartyAOtherName'],
      ['是否历史合同', 'conIsHistory', yesNo01],
      ['乙方单位', 'conPartyBName'],
      ['项目经理', 'conPartyBPm'],
      ['项目经理建造师注册编号', 'conPartyBPmConsNu'],
      ['项目经理身份证号', 'conPartyBPmIdcard'],
      ['招标方式', 'conBiddingType', orStored(biddingMethod)],
      ['法人代表', 'conPartyBLegal'],
      ['乙方经办人', 'conPartyBAgent'],
      ['乙方经办人社保号', 'conPartyBPoxyNum'],
      ['乙方经办人联系电话', 'conPartyBAgentTel'],
      ['技术负责人', 'conTdName'],
      ['技术负责人社保号', 'conTdNum'],
      ['技术负责人手机号', 'conTdMobileNumber'],
      ['是否联合体合同', 'conConsortium', answer],
      ['是否多方主体合同', 'conMultiSubject', answer],
      ['是否补充合同', 'conSup', answer],
      ['创建时间', 'conCreateTime', day],
      ['创建人', 'conCreateUserName'],
    ],
  },
})
