import type { Samples, Saved } from '../area'
import { companyById, users } from '../server/people'

const trades: [cId: string, trade: string, qualification: string][] = [
  ['10', '机电安装', '建筑机电安装工程专业承包'],
  ['9', '园林绿化', '市政公用工程施工总承包'],
  ['3', '道路及管网', '市政公用工程施工总承包'],
  ['2', '装饰装修', '建筑装修装饰工程专业承包'],
  ['6', '桩基', '地基基础工程专业承包'],
]

const firms = trades.map(([id, trade, qualification]) => ({
  ...companyById(id),
  trade,
  qualification,
}))
/** The head of each firm, who also signs for it. */
const heads = firms.map(({ cId }) => users.find((user) => user.cId === cId)!.uName)
const names = firms.map(({ cName }) => cName)
const ids = firms.map(({ cId }) => cId)

export const samples: Samples = {
  'pageB/Subcontract/SubcontractorRecord': {
    words: {
      srTitle: firms.map(({ cName, trade }) => `${cName}${trade}分包备案`),
      srUnitName: names,
      srUnit: ids,
      srUnitCreditCode: firms.map(({ cCreditcode }) => cCreditcode),
      srQualificationType: firms.map(({ qualification }) => qualification),
      srRpName: heads,
      srRpPost: ['总经理'],
      srQualificationLevel: ['一级', '二级'],
      srRegisteredCapital: ({ dice }) => dice.between(5_000_000, 80_000_000, 1_000_000),
      srAchievement: firms.map(({ trade }) => `近三年完成${trade}工程十二项，均一次验收合格。`),
    },
  },
  'pageB/Subcontract/SubcontractRecord': {
    words: {
      scName: firms.map(({ trade }) => `${trade}工程专业分包合同`),
      scCode: ({ contract, dice }) => `${contract.conCode}-FB${dice.digits(2)}`,
      scType: ['0601'],
      scFpName: ({ contract }) => contract.conPartyBName,
      scSpName: names,
      scSp: ids,
      scSpDeputy: heads,
      scSpDelegator: heads,
      scResident: heads,
      srUnitName: names,
      scColAccountHolder: names,
      scMoney: ({ contract }) => Math.round(contract.conMoneyTotal / 10),
      scColPaid: ({ contract }) => Math.round(contract.conMoneyTotal / 50),
      scMode: ['固定单价', '固定总价'],
      scSelectMethod: ['邀请招标', '公开比选'],
      scParticipationBid: ['三家企业参与，均具备二级及以上专业承包资质'],
      scBidMethod: ['综合评估法', '合理低价法'],
    },
  },
}

export const saved: Saved = {
  // The form saves the subcontractor as `scSpName`, but the list searches by `srUnitName`.
  '/pm/sub/v1/subcontractRecord/createOrUpdateSubcontractRecord': (row) => void (row.srUnitName = row.scSpName),
}
