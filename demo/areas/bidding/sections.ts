import type { Row } from '../../../src/records'
import { Dice } from '../../records/random'
import { projects } from '../projects/projects'

export const sections: Row[] = projects.flatMap((project, place) =>
  ['施工', '监理'].map((kind, index) => {
    const secId = String(7000 + place * 2 + index)
    const dice = new Dice(secId)
    const secBiddingType = ['01', '02', '04', '03', '05'][(place * 2 + index) % 5]!
    // Large works are always put out to tender.
    const large = !index && secBiddingType <= '02'
    return {
      secId,
      secName: `${project.pName}${kind}标段`,
      secCode: `BD-${secId}`,
      secType: index ? '02' : '01',
      secPid: project.pId,
      pId: project.pId,
      pName: project.pName,
      secProjects: [{ pId: project.pId, pName: project.pName, pCode: project.pCode }],
      secBiddingType,
      secMoney: large ? dice.between(8_000_000, 160_000_000, 1000) : dice.between(400_000, 3_800_000, 1000),
      secFlowState: 7,
    }
  }),
)
