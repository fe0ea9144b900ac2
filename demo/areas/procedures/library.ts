/*
 * Turns nested tuples of approval stages into the `Row` trees that plans copy their nodes from.
 * `entry` walks a stage from the top down, derives codes from positions, and sums days on the way
 * back up. `library` holds the finished trees and `retired` one more entry outside them.
 * `templates` is a separate flat list that plans read by position.
 */
import type { Row } from '../../../src/records'
import { moment } from '../../records/random'

type Step = [name: string, days: number, office: string, document: string]

/**
 * The position of a stage or step decides its code and sort number, so inserting one in the middle
 * renumbers those after it.
 */
const stages: [name: string, steps: (Step | [name: string, steps: Step[]])[]][] = [
  [
    '立项用地规划许可',
    [
      ['项目建议书审批', 10, '市发展和改革委员会', '项目建议书批复'],
      ['用地预审与选址意见书', 15, '市自然资源和规划局', '用地预审与选址意见书'],
      ['可行性研究报告审批', 20, '市发展和改革委员会', '可行性研究报告批复'],
      ['建设用地规划许可', 10, '市自然资源和规划局', '建设用地规划许可证'],
    ],
  ],
  [
    '工程建设许可',
    [
      [
        '专项评估',
        [
          ['环境影响评价审批', 20, '市生态环境局', '环境影响报告批复'],
          ['水土保持方案审批', 10, '市水务局', '水土保持方案批复'],
          ['节能审查', 10, '市发展和改革委员会', '节能审查意见'],
        ],
      ],
      ['初步设计及概算审批', 20, '市发展和改革委员会', '初步设计批复'],
      ['建设工程规划许可', 15, '市自然资源和规划局', '建设工程规划许可证'],
    ],
  ],
  [
    '施工许可',
    [
      ['施工图联合审查', 15, '市住房和城乡建设局', '施工图审查合格书'],
      ['消防设计审查', 15, '市住房和城乡建设局', '消防设计审查意见书'],
      ['建筑工程施工许可', 7, '市住房和城乡建设局', '建筑工程施工许可证'],
      ['临时占道及树木迁移审批', 10, '市城市管理局', '临时占道许可'],
    ],
  ],
  [
    '竣工验收',
    [
      ['规划条件核实', 10, '市自然资源和规划局', '规划核实意见书'],
      ['消防验收', 15, '市住房和城乡建设局', '消防验收意见书'],
      ['人防工程验收备案', 7, '市国防动员办公室', '人防验收备案表'],
      ['竣工验收备案', 5, '市住房和城乡建设局', '竣工验收备案表'],
    ],
  ],
]

function entry([cplName, ...rest]: Step | [string, unknown[]], index: number, above = 'JSCX'): Row {
  // Codes grow by one two-digit part per level. The second stage is JSCX-02, its first entry
  // JSCX-02-01 and the first step in that group JSCX-02-01-01. `cplId` equals the code.
  const cplCode = `${above}-${String(index + 1).padStart(2, '0')}`
  const node = { cplId: cplCode, cplCode, cplName, cplSort: index + 1, cplState: 1, cplCreateUname: '张伟' }
  // An array in second place marks a group, a number marks a step. The days of a group are the sum
  // of its children: 专项评估 gets 20 + 10 + 10 = 40, and its stage 40 + 20 + 15 = 75.
  if (Array.isArray(rest[0])) {
    const childNodes = (rest[0] as Step[]).map((step, nth) => entry(step, nth, cplCode))
    const cplDays = childNodes.reduce((days, child) => days + child.cplDays, 0)
    return { ...node, cplType: '阶段', cplDays, cplRemark: `${cplName}阶段须办理的各项手续。`, childNodes }
  }
  const [cplDays, cplAdministration, document] = rest
  return {
    ...node,
    cplType: '审批事项',
    cplDays,
    cplAdministration,
    cplAdministrationUrl: `https://zwfw.example.com/item/${cplCode}`,
    cplAdministrationUrlH: `https://zwfw.example.com/guide/${cplCode}`,
    cplRemark: `备齐申请材料后在线申报，办结后取得《${document}》。`,
    cplFileExpiain: document,
    tCode: 'ProcedureHandle',
    childNodes: [],
  }
}

/** The library that every plan is made from. */
export const library = stages.map((stage, index) => entry(stage, index))

/** A disabled entry of the library, which no plan uses. */
export const retired: Row = {
  ...entry(['白蚁防治备案', 5, '市住房和城乡建设局', '白蚁防治备案表'], stages.length),
  cplState: 0,
}

/**
 * Order matters here: plans take the name at index 1 for linear projects and the one at index 0
 * for the others.
 */
export const templates: Row[] = [
  ['政府投资房屋建筑项目', '学校、医院、保障性住房等政府投资的房屋建筑工程。'],
  ['政府投资市政线性项目', '道路、桥梁、管网等线性工程，含占道及绿化迁移手续。'],
  ['社会投资一般项目', '企业投资的备案类项目。'],
  ['带方案出让用地项目', '土地出让时已审定设计方案，不再单独审查。'],
  ['既有建筑改造项目', '不改变主体结构和用地性质的改造、装修工程。'],
].map(([cpltName, cpltRemark], index) => ({
  cpltId: String(23_900 + index),
  cpltName,
  cpltRemark,
  cpltCreateUname: index % 2 ? '张伟' : '李建国',
  cpltCreateTime: moment(500 + index * 37, 600 + index * 53),
}))
