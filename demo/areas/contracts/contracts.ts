import type { Row } from '../../../src/records'
import { Dice, moment } from '../../records/random'
import { companyById, owner } from '../../server/people'
import { worksDays } from '../planning/schedule'
import { begunOf, phaseOf } from '../projects/life'
import { projects, worthAlone } from '../projects/projects'

interface Work {
  conCategory: number
  conType: string
  title: string
  /** The range of its total, in percent of what the project's own works cost. */
  share: [from: number, to: number]
  /** How many days before the works begin it is signed. */
  lead: number
  /** The ids of the companies that sign such contracts. */
  partners: string[]
}

const works: Work[] = [
  { conCategory: 1, conType: '0101', title: '施工总承包合同', share: [62, 70], lead: 28, partners: ['2', '3'] },
  { conCategory: 2, conType: '0303', title: '监理服务合同', share: [1, 2], lead: 21, partners: ['4'] },
  { conCategory: 3, conType: '0202', title: '设备采购合同', share: [4, 9], lead: 14, partners: ['10'] },
  { conCategory: 4, conType: '0501', title: '委托代建合同', share: [1, 3], lead: 60, partners: ['11'] },
  { conCategory: 0, conType: '07', title: '补偿协议', share: [2, 5], lead: 90, partners: ['9'] },
]

/** A contract that supplements no other. Yes and no are the texts '1' and '0', as the forms send them. */
const independent: Row = { conSup: '0', conMasterConName: '', conSupIsChangeMoney: '0', conSupIsChangeDuration: '0' }

/** How it was awarded: the basis, and the bidding method. */
const awarded = ({ conCategory }: Work, total: number): Row => {
  if (!conCategory) return { conBasis: '03', conBiddingType: '06' }
  return total > 4_000_000 ? { conBasis: '01', conBiddingType: '01' } : { conBasis: '04', conBiddingType: '04' }
}

/** The contract's days and its state. `signed` is the number of days since it was signed. */
export function timed(signed: number, begun: number, days: number, isApproved: boolean): Row {
  const due = begun - days + 1
  const [conState, conExecution] = !isApproved ? ['01', ''] : due > 0 ? ['03', '04'] : ['02', '01']
  // Some lists show this as the day of creation, so it is past even if the contract is still to be signed.
  const conDate = moment(Math.max(signed, 1))
  return {
    // It is registered and approved first.
    conCreateTime: moment(signed + 12, 9 * 60 + (signed % 90)),
    conDate,
    conYear: conDate.slice(0, 4),
    conPlanStartDate: moment(begun),
    conPlanEndDate: moment(due),
    conTotalDuration: days,
    conValidityStart: conDate,
    conValidityEnd: moment(due),
    conRmBackDate: moment(due - 2 * 365),
    conIsHistory: '0',
    ...{ conState, conExecution },
  }
}

/** Every project has a works contract and two others, nearly all approved. */
function contractsOf(project: Row, projectIndex: number): Row[] {
  const { pId, pName } = project
  return [works[0]!, works[1 + (projectIndex % 4)]!, works[1 + ((projectIndex + 1) % 4)]!].map((work, index) => {
    const { conCategory, conType, title, share, lead, partners } = work
    const conId = String(5000 + projectIndex * 3 + index)
    const dice = new Dice(conId)
    const partner = companyById(dice.pick(partners))
    const total = Math.round((worthAlone(project) * dice.between(share[0] * 10, share[1] * 10)) / 1_000_000) * 1000
    const isApproved = projectIndex % 7 !== 6 || index !== 2
    const begun = begunOf(project)
    const signed = isApproved ? Math.max(begun + lead, 3 + index) : -9
    const delivery = [45, 60, 90][projectIndex % 3]!
    return {
      conId,
      conCategory,
      // Roads, bridges and pipes are public works.
      conType: conCategory === 1 && project.pType !== '01' ? '0102' : conType,
      conName: pName + title,
      conCode: `HT-${moment(signed + 12).slice(0, 4)}-${conId}`,
      conProjectId: pId,
      conProjectName: pName,
      ...{ pId, pName },
      conPartyAName: owner.cName,
      conPartyAId: owner.cId,
      conPartyBName: partner.cName,
      conPartyBId: partner.cId,
      conMoneyTotal: total,
      conCurrency: '01',
      ...independent,
      ...awarded(work, total),
      ...timed(signed, Math.min(begun, signed - 7), worksDays, isApproved),
      ...(isApproved && phaseOf(project) === 'underWay' && projectIndex % 5 === 3 && { conExecution: '02' }),
      conDeliveryPeriod: delivery,
      conDeliveryDate: moment(signed - delivery),
      conApprovalState: isApproved ? 7 : 1,
    }
  })
}

/** Adds work, money and days to a works contract. */
function supplementOf(contract: Row, index: number): Row {
  const conId = String(5900 + index)
  const dice = new Dice(conId)
  const [money, days] = [dice.between(80_000, 900_000, 1000), dice.between(10, 90, 5)]
  const signed = dice.between(8, 50)
  const begun = signed - 7
  return {
    ...contract,
    conId,
    conName: `${contract.conName}补充协议`,
    conCode: `${contract.conCode}-B1`,
    conMoneyTotal: money,
    conSup: '1',
    conMasterConName: contract.conName,
    conSupIsChangeMoney: '1',
    conSupChangeMonType: '1',
    conSupChangeMoney: money,
    conSupIsChangeDuration: '1',
    conSupChangeDurType: '1',
    conSupChangeDuration: days,
    ...timed(signed, begun, days, true),
  }
}

const main = projects.flatMap(contractsOf)

/** The contracts of all projects, followed by some supplements. */
export const contracts: Row[] = [
  ...main,
  ...main
    .filter(({ conCategory, conState }) => conCategory === 1 && conState === '02')
    .slice(2, 7)
    .map(supplementOf),
]
