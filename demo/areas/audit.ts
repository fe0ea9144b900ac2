/*
 * Makes sample audits of budgets and settlements and weekly follow-up reports, and attaches
 * documents to the audits. Each document slot holds a key built from the slot's name and the
 * audit's id, and the file is kept under that key. Source documents are attached to all sample
 * audits during preparation, while the result document comes only with approval. The two write
 * different slots, so neither overwrites the other.
 */
import type { Row } from '../../src/records'
import type { Approved, Samples, World } from '../area'
import { moment } from '../records/random'
import type { Make } from '../records/words'
import { keepDocument } from '../server/files'

const works: Make = ({ section }) => section.secName

/** An amount within a few percent of the contract's. */
const nearContract: Make = ({ contract, dice }) => Math.round((contract.conMoneyTotal * dice.between(96, 106)) / 100)

export const samples: Samples = {
  'pageE/Audit/AuditBudget': {
    words: {
      secName: works,
      abAmount: nearContract,
      abAuditResultlist: [''],
      abRemark: ['按送审施工图及当期信息价编制。', '暂估价材料已单列，请一并审核。'],
    },
  },
  'pageE/Audit/AuditSettlement': {
    words: {
      secName: works,
      conMoneyTotal: ({ contract }) => contract.conMoneyTotal,
      asSettlementPrice: nearContract,
      asAuditResult: [''],
      asRemark: ['结算含已审批的设计变更及现场签证。', '材料调差按合同约定计算，详见计算式。'],
      asStartDate: ({ project }) => project.pActualStartTime,
      asEndDate: ({ project }) => project.pActualCompleteDate,
    },
  },
  'pageE/Audit/AuditFollow': {
    words: {
      wrTitle: ({ project }) => `${project.pName}跟踪审计周报`,
      // Both ends count, so 6 days before the end makes a week of seven days.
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

// The document in each slot; the audit's own result is there only once it is approved.
const budgetDocuments = {
  abFileApproval: '立项批复',
  abFileEstimate: '工程预算书',
  abFileBidDoc: '招标文件',
  abFileDesign: '招标图纸',
  abFileOther: '材料询价记录',
}
const settlementDocuments = {
  asFileBidDoc: '招标文件',
  asFileTenderDoc: '投标文件',
  asFileContract: '施工合同',
  asFileBidWin: '中标通知书',
  asFileCompletion: '竣工验收证明',
  asFileStatement: '工程结算书',
  asFileCalculation: '工程量计算式',
  asFileOther: '变更签证汇总表',
}

/**
 * Fills each slot of the audit in place. A budget audit has `abId` and a settlement `asId`;
 * whichever exists makes the key unique to the record, as in `abFileDesign-` followed by the id.
 * Running it again for the same slot gives the same key.
 */
function file(audit: Row, documents: Record<string, string>) {
  for (const [slot, name] of Object.entries(documents)) {
    audit[slot] = `${slot}-${audit.abId ?? audit.asId}`
    keepDocument(audit[slot], `${name}.pdf`)
  }
}

/**
 * The samples start these two slots as empty text, so an audit that isn't approved shows no
 * result.
 */
export const approved: Approved = {
  AuditBudget: (audit) => file(audit, { abAuditResultlist: '预算审核报告' }),
  AuditSettlement: (audit) => file(audit, { asAuditResult: '结算审核报告' }),
}

/**
 * Works on the stored rows themselves, so the slots show up in later answers without a save.
 */
export function prepare({ records }: World) {
  for (const audit of records.rows('pageE/Audit/AuditBudget')) file(audit, budgetDocuments)
  for (const audit of records.rows('pageE/Audit/AuditSettlement')) file(audit, settlementDocuments)
}
