import { amountOrZero, answer, cut, dateTime, family, kept, type Cell, type Place, type Row } from '@/records'
import { filesOf } from '@/server/api/flow'
import { showFiles, showNamed } from '@/server/files'
import { toast } from '@/ui/feedback'
import { getArchiveDirectoryByadIdOrpId, getArchiveList } from './api'
import { retention } from './values'

const name: Cell = ['归档文件名称：', 'adName']

const openEntries = ({ adId }: Row, { open, query }: Place) =>
  open('./ArchiveEditGd', { adId, entityID: query.entityID })

async function openLeaf(directory: Row, on: Place) {
  const below = await getArchiveDirectoryByadIdOrpId({ adId: directory.adId, pId: on.query.entityID })
  return below?.length ? toast.fail('选择子项目') : openEntries(directory, on)
}

/** A project's archive directories. Each level of the tree is loaded by a request of its own. */
export const ArchiveEdit = family({
  directory: 'pageD/Archive/ArchiveEdit',
  name: '档案归档',
  key: 'adId',
  list: {
    file: 'page',
    ownTitle: true,
    load: getArchiveDirectoryByadIdOrpId,
    filter: (query) => ({ adId: 0, pId: query.entityID }),
    paging: 'none',
    title: 'adCode',
    lines: [
      name,
      ...retention('：'),
      ['已归档数量：', 'archived', amountOrZero],
      ['未归档数量：', 'notArchived', amountOrZero],
    ],
    actions: [{ label: '归档', run: openLeaf }],
    below: {
      screen: 'nextPage',
      filter: (node, query) => ({ adId: node.adId ?? query.adId, pId: query.entityID }),
      probe: {},
      differences: {
        lines: [name, ...retention('：'), ['已归档数量：', 'archived'], ['未归档数量：', 'notArchived']],
        actions: [{ label: '归档 >', run: openEntries }],
      },
    },
  },
})

/** Opens a row's file. If the row has no `url`, the file is looked up by name among those of `relation`. */
function preview({ url, name, afAnnexName, relation }: Row) {
  if (url) return showFiles({ id: '', url, name: name ?? afAnnexName ?? '' })
  const known = async () => (relation ? await filesOf([relation]) : [])
  return showNamed(afAnnexName ?? '', async () => (await known()).find((file) => file.name === afAnnexName))
}

export const ArchiveEntries = family({
  directory: ArchiveEdit.directory,
  name: '归档文件',
  key: 'apId',
  list: {
    file: 'ArchiveEditGd',
    ownTitle: true,
    load: getArchiveList,
    filter: (query) => ({ adId: query.adId, pId: query.entityID }),
    dialect: { rows: 'archive' },
    search: 'apTitle',
    placeholder: '搜索文件题名',
    title: 'apTitle',
    lines: [
      ['作者/单位：', 'apAuthor'],
      ['文件编号：', 'apDocumentNo'],
      ['文件数量：', 'apState', kept],
      ['关键字：', 'apKeyword'],
      ['密级：', 'apSecrecyLevel'],
      ['创建人姓名：', 'apDescCreateUname'],
      ['创建时间：', 'apDescCreateTime', dateTime],
      ['是否归档：', 'afState', answer],
    ],
    // No endpoint reads a single entry, so the details are handed the whole row.
    target: (entry, { query }) => ({
      path: './ArchiveEditGdDetails',
      query: { adId: entry.adId, entityID: query.entityID, str: entry },
    }),
  },
  details: {
    file: 'ArchiveEditGdDetails',
    ownTitle: true,
    handed: 'str',
    pieces: [
      ['项目名称', 'pName'],
      ['文件题名', 'apTitle'],
      ['作者/单位', 'apAuthor'],
      ['责任人', 'apPersonUname'],
      ['文件编号', 'apDocumentNo'],
      ['收文号', 'apReceiptNo'],
      ['收文日期', 'apReceiptTime', cut(10)],
      ['成文日期', 'apWrittenDate', cut(10)],
      ['页数(页)', 'apPageNumber', kept],
      ['份数(份)', 'apCopies', kept],
      ['折算A4张数(张)', 'apA4PaperNum', kept],
      ['录入方式', 'apEntryMethod'],
      ['存放位置', 'apPosition'],
      ['关键字', 'apKeyword'],
      ['分发情况', 'apDistribute'],
      ['实体去向', 'apEntityDirection'],
      ['保管期限(年)', 'apRetentionPeriod', kept],
      ['备注', 'apRemark'],
      { kind: 'heading', text: '线下移交' },
      ['移交责任人', 'apTransferUname'],
      ['接收人', 'apReceiverUname'],
      ['移交日期', 'apTransferTime', cut(10)],
      ['移交状态', 'apTransferState'],
      ['移交说明', 'apTransferRemark'],
      { kind: 'heading', text: '归档文件清单' },
      {
        kind: 'cards',
        load: getArchiveList,
        request: (_, { query: { adId, entityID } }) => (adId ? { adId, pId: entityID } : undefined),
        rows: ({ archiveFile, afAnnexName }) => archiveFile?.map((file: Row) => ({ ...file, relation: afAnnexName })),
        title: 'afName',
        lines: [
          ['文件名称：', 'afAnnexName'],
          ['文件编号：', 'afCode'],
          ['文件类型：', 'afType'],
          ['文件页数：', 'afPageNumber', kept],
          ['文件大小：', 'afFileSize', kept],
          ['文件分辨率：', 'afDPI'],
        ],
        actions: [{ label: '预览', run: preview, beside: true }],
      },
    ],
  },
})
