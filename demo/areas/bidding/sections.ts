import type { Row } from '../../../src/records'
import { Dice } from '../../records/random'
import { contracts } from '../contracts/contracts'
import { projects } from '../projects/projects'

const sectionOf = ({ pId, pName, pCode }: Row, secId: string, works: string, own: Row): Row => ({
  secId,
  secName: `${pName}${works}标段`,
  secCode: `BD-${secId}`,
  ...{ pId, pName },
  secPid: pId,
  secProjects: [{ pId, pName, pCode }],
  secFlowState: 7,
  ...own,
})

/** The section of each project's works contract. Its bidding ended before the contract was signed. */
export const mainSections = projects.map((project, index) => {
  const { conMoneyTotal } = contracts.find(({ pId }) => pId === project.pId)!
  // The winner's bid is 91 percent of the estimate.
  const secMoney = Math.round(conMoneyTotal / 0.91)
  return sectionOf(project, String(7100 + index), '施工', { secType: '01', secBiddingType: '01', secMoney })
})

/** Later, smaller sections. They are awarded in every way there is, and some are being awarded now. */
export const laterSections = projects.flatMap((project, projectIndex) =>
  ['施工', '监理'].map((kind, index) => {
    const secId = String(7000 + projectIndex * 2 + index)
    const dice = new Dice(secId)
    const secBiddingType = ['01', '02', '04', '03', '05'][(projectIndex * 2 + index) % 5]!
    // Large works are always put out to tender.
    const large = !index && secBiddingType <= '02'
    return sectionOf(project, secId, `附属工程${kind}`, {
      secType: index ? '02' : '01',
      secBiddingType,
      secMoney: large ? dice.between(4_000_000, 28_000_000, 1000) : dice.between(400_000, 3_800_000, 1000),
    })
  }),
)

export const sections: Row[] = [...mainSections, ...laterSections]
