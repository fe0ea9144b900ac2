import type { Samples } from '../area'
import { moment } from '../records/random'
import type { Make } from '../records/words'

const works: Make = ({ section }) => section.secName

/** A little off the contract's amount. */
const nearContract: Make = ({ contract, dice }) => Math.round((contract.conMoneyTotal * dice.between(96, 106)) / 100)

export const samples: Samples = {
  'pageE/Audit/AuditBudget': { words: { secName: works, abAmount: nearContract } },
  'pageE/Audit/AuditSettlement': {
    words: {
      secName: works,
      conMoneyTotal: ({ contract }) => contract.conMoneyTotal,
      asSettlementPrice: nearContract,
      asStartDate: ({ age, dice }) => moment(age + dice.between(400, 700)),
      asEndDate: ({ age, dice }) => moment(age + dice.between(30, 90)),
    },
  },
  'pageE/Audit/AuditFollow': {
    words: {
      wrTitle: ({ project }) => `${project.pName}跟踪审计周报`,
      wrStartTime: ({ age }) => moment(age + 6),
      wrEndTime: ({ age }) => moment(age),
      wrProjectSchedule: ['基础工程完成约80%', '主体结构施工至五层', '机电安装完成约45%'],
      wrContent: [
        '本周审核进度款1笔，核减未完成工程量对应价款12.6万元；见证隐蔽工程验收2次。',
        '本周复核现场签证3份，其中1份缺少影像资料，已要求施工单位补充。',
        '本周完成主要材料询价5项，参加工程例会1次，未发现违规事项。',
      ],
    },
  },
}
