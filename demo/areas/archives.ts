/*
 * Builds a tree of archive directories and a set of archive entries for each project, once at
 * load, then answers queries from them. The nested catalogue becomes nodes with ids and codes, a
 * flat list of all nodes serves lookups, and entries hang on the leaves by `adId` and `pId`.
 * Counts and lists for a directory are worked out at each call from the entries in it and below
 * it. The sample records at the end point at the first project and its first entry.
 */
import type { Row } from '../../src/records'
import { page, type Answers } from '../answers'
import type { Samples } from '../area'
import { Dice, moment } from '../records/random'
import { keepDocument } from '../server/files'
import { projects } from './projects/projects'

/** A directory: its name alone, or a list of its name and its sub-directories. */
type Branch = string | Branch[]

const catalogue: Branch[] = [
  [
    '工程准备阶段文件',
    ['立项文件', '项目建议书及批复', '可行性研究报告及批复'],
    ['建设用地文件', '用地规划许可证', '不动产权证'],
    '勘察设计文件',
    '招投标及合同文件',
  ],
  ['监理文件', '监理规划及实施细则', '监理月报', '质量评估报告'],
  ['施工文件', '施工组织设计', ['施工试验记录', '混凝土试验报告', '钢筋复试报告'], '隐蔽工程验收记录'],
  '竣工图',
  ['竣工验收文件', '竣工验收报告', '竣工验收备案表', '工程质量保修书'],
  '工程声像档案',
]

/**
 * Ids are handed out depth first, a parent before its children, so the first node is 24001. A
 * directory put into the middle of the catalogue shifts the ids of those after it.
 */
let lastId = 24_000

/**
 * Top directories take a letter as their code and the others append their place to the parent's
 * code: the first child of the first child of A is A.1.1. The letters reach for six top
 * directories; a further one would need another letter.
 */
function directory(branch: Branch, index: number, parent?: Row): Row {
  // Flattening one level turns a bare name into a list of one, and leaves a list's nested
  // sub-directories as lists for the recursion.
  const [adName, ...below] = [branch].flat() as [string, ...Branch[]]
  const node: Row = {
    adId: String(++lastId),
    adParentId: parent?.adId ?? '0',
    adCode: parent ? `${parent.adCode}.${index + 1}` : 'ABCDEF'[index],
    adName,
    adRpBuild: index % 3 === 2 ? '02' : '01',
    adRpConstruction: /施工|竣工|试验|报告|隐蔽/.test(adName) ? '02' : null,
    adRpDesign: /设计|图/.test(adName) ? '02' : null,
    adRpSupervisor: /监理|验收|质量/.test(adName) ? '02' : null,
    adRpCity: /月报|声像/.test(adName) ? '02' : '01',
    adState: adName === '工程声像档案' ? 0 : 1,
  }
  // The children come after the node, because they read its `adId` and `adCode`.
  node.childNodes = below.map((child, nth) => directory(child, nth, node))
  return node
}

const directories = catalogue.map((branch, index) => directory(branch, index))
/**
 * The node itself comes first, so a leaf yields a list of one.
 */
const withAllBelow = (node: Row): Row[] => [node, ...node.childNodes.flatMap(withAllBelow)]
const everyDirectory = directories.flatMap(withAllBelow)

function entry(project: Row, { adId, adCode, adName, adRpBuild }: Row, volume: number): Row {
  // The seed names project, directory and volume, so each entry draws from a dice of its own and
  // doesn't depend on how many were made before it.
  const dice = new Dice(`${project.pId}-${adId}-${volume}`)
  const [age, pages] = [dice.between(20, 400), dice.between(6, 180)]
  const archived = dice.between(0, 9) > 2
  // The code's first letter picks the author: B is the supervision branch and C the construction
  // branch. Entries elsewhere fall back to the project's own construction unit, so this table must
  // follow the catalogue's order.
  const apAuthor = { B: '华信工程监理有限公司', C: '江城第三建筑工程有限公司' }[adCode[0] as string]
  return {
    adId,
    adName,
    pId: project.pId,
    pName: project.pName,
    pCode: project.pCode,
    apTitle: `${adName}（第${volume}册）`,
    apAuthor: apAuthor ?? project.pConstructionUnitName,
    apPersonUname: dice.pick(['陈晓峰', '张伟', '孙丽']),
    apDocumentNo: `${project.pCode}-${adCode}-${volume}`,
    apReceiptNo: `收〔${moment(age).slice(0, 4)}〕${dice.between(1, 300)}号`,
    apReceiptTime: moment(age),
    apWrittenDate: moment(age + dice.between(3, 20)),
    apPageNumber: pages,
    apCopies: dice.between(1, 4),
    apA4PaperNum: pages,
    apEntryMethod: '扫描录入',
    apPosition: `档案室${dice.between(1, 12)}号柜第${dice.between(1, 5)}层`,
    apKeyword: adName,
    apDistribute: '工程管理部、项目部各一份',
    apEntityDirection: archived ? '集团档案室' : '项目部',
    apRetentionPeriod: adRpBuild === '01' ? 100 : 30,
    apSecrecyLevel: '内部',
    apState: 1,
    apDescCreateUname: '吴芳',
    apDescCreateTime: moment(age - 2, dice.between(540, 1020)),
    apTransferState: archived ? '已移交' : '未移交',
    ...(archived && {
      apTransferUname: '孙丽',
      apReceiverUname: '吴芳',
      apTransferTime: moment(age - 5),
      apTransferRemark: '原件一份，已核对页码。',
    }),
    afState: archived ? '是' : '否',
  }
}

/**
 * Entries exist only in leaves whose `adState` isn't 0, which leaves out the last top directory.
 * Volumes count from 1 within each project and leaf.
 */
const entries = projects.flatMap((project) =>
  everyDirectory
    .filter(({ childNodes, adState }) => !childNodes.length && adState)
    .flatMap((leaf) =>
      Array.from({ length: new Dice(project.pId + leaf.adId).between(1, 3) }, (_, index) =>
        entry(project, leaf, index + 1),
      ),
    ),
)

/**
 * Takes in the entries of all sub-directories. An unknown `adId` gives an empty list, and so does
 * a `pId` without entries.
 */
function entriesIn(adId: unknown, pId: unknown) {
  const node = everyDirectory.find((each) => each.adId === adId)
  const ids = node ? withAllBelow(node).map((each) => each.adId) : []
  return entries.filter((row) => row.pId === pId && ids.includes(row.adId))
}

const isArchived = ({ afState }: Row) => afState === '是'

function counted(node: Row, pId: string): Row {
  const mine = entriesIn(node.adId, pId)
  const archived = mine.filter(isArchived).length
  return { ...node, archived, notArchived: mine.length - archived }
}

/**
 * A directory that matches the keyword comes with everything in it. Another comes only if something below it matches.
 */
function statistics(nodes: Row[], request: Row): Row[] {
  return nodes.flatMap((node) => {
    // Without a keyword this is true for every node, since every name contains the empty string.
    const named = node.adName.includes(request.adName ?? '')
    // Below a match the keyword is emptied, which keeps the whole subtree. `filterUnArchive` stays
    // in the request and still applies at every level.
    const childNodes = statistics(node.childNodes, named ? { ...request, adName: '' } : request)
    // The counts cover everything below the directory, even children that the search leaves out.
    // For 钢筋, 施工文件 keeps only 施工试验记录, and that only 钢筋复试报告, yet both show their full counts.
    const row: Row = { ...counted(node, request.pId), childNodes, childCount: childNodes.length }
    return (named || childNodes.length) && (row.archived || !request.filterUnArchive) ? row : []
  })
}

/**
 * The size follows from the pages: 100 pages give 18.0MB.
 */
const fileOf = ({ apTitle, apDocumentNo, apPageNumber }: Row): Row => ({
  afName: `${apTitle}扫描件`,
  afAnnexName: `${apTitle}.pdf`,
  afCode: `${apDocumentNo}-01`,
  afType: 'PDF',
  afPageNumber: apPageNumber,
  afFileSize: `${(apPageNumber * 0.18).toFixed(1)}MB`,
  afDPI: 300,
})

const template = (tName: string, tCode: string, ...children: Row[]) => ({ tName, tCode, tStats: 1, children })

const templates = [
  template('设计管理', 'Design', template('方案设计', 'DesignConcept'), template('初步设计', 'DesignInitial')),
  template('合同管理', 'ContractManage', template('施工合同', 'ConstructionContract')),
  template(
    '竣工管理',
    'ProjectCompletion',
    template('竣工验收', 'CompletionAcceptanceAll'),
    template('竣工备案', 'CompletionFiling'),
    template('项目移交', 'CompletionHandover'),
  ),
  { ...template('收文登记', 'DocumentReceipt'), tStats: 0 },
]

/**
 * Lists of one value, so every row takes the same. Entries are made project by project, so the
 * first entry belongs to the first project.
 */
const ofFirstProject = { pId: [projects[0]!.pId], adId: [entries[0]!.adId] }

export const samples: Samples = {
  'pageD/Archive/ArchiveEdit': { words: ofFirstProject },
  'pageD/Archive/ArchiveStatisticsTree': { words: { pId: ofFirstProject.pId } },
  'pageD/Archive/ArchiveFilingApply': {
    words: {
      faConstructionContractPrice: ({ contract }) => contract.conMoneyTotal,
      // A contract of 1,000,000 settles at 970,000.
      faConstructionSettlementPrice: ({ contract }) => Math.round(contract.conMoneyTotal * 0.97),
      faStartDate: ({ project }) => project.pActualStartTime,
      faEndDate: ({ project }) => project.pActualCompleteDate,
      faRemark: ['工程档案已整理组卷完毕，申请备案。'],
    },
  },
}

export default {
  'POST /pm/Archive/v1/archiveDirectory/getArchiveDirectoryList': () => directories,

  'GET /pm/Archive/v1/archiveDirectory/getArchiveDirectoryByadIdOrpId': ({ adId, pId }) =>
    everyDirectory
      .filter(({ adParentId }) => adParentId === adId)
      .map((node) => ({ ...counted(node, pId), childNodes: undefined })),

  'POST /pm/Archive/v1/archiveDirectory/getAllArchiveDirectoryByPid': (request) => statistics(directories, request),

  'POST /pm/Archive/v1/archive/getArchiveList'({ adId, pId, apTitle = '', ...paging }) {
    // A request that names no page gets all matches. The files are made from the rows that remain
    // after paging, so both lists have the same length and order.
    const found = entriesIn(adId, pId).filter((row) => row.apTitle.includes(apTitle))
    const archive = paging.page ? page(found, paging) : found
    const archiveFile = archive.map(fileOf)
    const relation = `archive-${pId}-${adId}`
    // The documents are kept under the same key that the answer returns as `afAnnexName`, which is
    // how the client can ask for them.
    for (const { afAnnexName } of archiveFile) keepDocument(relation, afAnnexName)
    return { archive, archiveFile, afAnnexName: relation }
  },

  'POST /pm/Archive/v1/archiveFile/getArchiveFileStatistics': ({ pName = '', ...paging }) =>
    page(
      entries.filter((row) => isArchived(row) && row.pName.includes(pName)),
      paging,
    ).map((row) => ({ ...row, ...fileOf(row) })),

  'GET /api/v1/FlowManage/getFileTemplateTreeList': () => templates,
} satisfies Answers
