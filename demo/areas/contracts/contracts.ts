import type { Row } from '../../../src/records'
import { Dice, moment } from '../../records/random'
import { companies, owner } from '../../server/people'
import { projects } from '../projects/projects'

/** The type of company that signs a contract of a category; builders sign the rest. */
const trades: Record<number, string> = { 2: '03', 4: '01' }
const partnersFor = (category: number) => companies.slice(1).filter(({ cType }) => cType === (trades[category] ?? '02'))

// Category, kind and what the contract is about.
const works: [number, string, string][] = [
  [1, '0101', '施工总承包合同'],
  [2, '0303', '监理服务合同'],
  [3, '0202', '设备采购合同'],
  [4, '0501', '委托代建合同'],
  [0, '07', '补偿协议'],
]

/** The range of a contract's total in yuan, by its category. */
const sizes: Record<number, [from: number, to: number]> = {
  0: [800_000, 12_000_000],
  1: [30_000_000, 200_000_000],
  2: [800_000, 4_000_000],
  3: [2_000_000, 28_000_000],
  4: [1_500_000, 9_000_000],
}

/** A contract that supplements no other. Yes and no are the texts '1' and '0', as the forms send them. */
const independent: Row = { conSup: '0', conMasterConName: '', conSupIsChangeMoney: '0', conSupIsChangeDuration: '0' }

/** A supplementary contract, which adds work, money and days to another. */
const supplementOf = (conMasterConName: string, dice: Dice): Row => ({
  conSup: '1',
  conMasterConName,
  conSupIsChangeMoney: '1',
  conSupChangeMonType: '1',
  conSupChangeMoney: dice.between(80_000, 900_000, 1000),
  conSupChangeDurType: '1',
  conSupChangeDuration: dice.between(10, 90, 5),
})

/** Every project has a works contract and two others, nearly all approved. */
export const contracts: Row[] = projects.flatMap((project, place) =>
  [works[0]!, works[1 + (place % 4)]!, works[1 + ((place + 1) % 4)]!].map(([conCategory, conType, kind], index) => {
    const conId = String(5000 + place * 3 + index)
    const dice = new Dice(conId)
    // Only the first two builders are general contractors.
    const partner = dice.pick(partnersFor(conCategory).slice(0, index ? undefined : 2))
    const total = dice.between(...sizes[conCategory]!, 1000)
    const name = `${project.pName}${kind}`
    const supplement = place % 4 === 3 && index === 0
    return {
      conId,
      conCategory,
      conType,
      conName: supplement ? `${name}补充协议` : name,
      conCode: `HT-${2024 + (place % 3)}-${conId}`,
      conProjectId: project.pId,
      conProjectName: project.pName,
      pId: project.pId,
      pName: project.pName,
      conPartyAName: owner.cName,
      conPartyAId: owner.cId,
      conPartyBName: partner.cName,
      conPartyBId: partner.cId,
      conMoneyTotal: total,
      conCurrency: '01',
      ...(supplement ? supplementOf(name, dice) : independent),
      conDate: moment(dice.between(30, 700)),
      conApprovalState: place % 7 === 6 && index === 2 ? 1 : 7,
    }
  }),
)
