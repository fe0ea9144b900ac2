import dayjs from 'dayjs'
import { unpack } from '@/navigation'
import { dateTime, day, family, input, map, tagged, type Cell, type Field, type Row } from '@/records'
import { rowsOf } from '@/server/request'
import { createOrUpdateProjectPanoramaOverview, getProjectPanoramaOverviewList } from './api'

/** What differs between the two kinds of project media. */
interface Kind {
  file: string
  name: string
  ppoType: string
  line: Cell
  row: Cell
  /** The kind's own form field. `colon` ends its label, and `mark` says whether it has a star. */
  field: (colon: string, mark: boolean) => Field
}

const states = { 0: '禁用', 1: '可用' }

const head = ({ field }: Kind, colon: string, mark: boolean) => [
  input.project({ label: `项目名称${colon}`, required: '项目不能为空！', mark, picker: { bareBelow: true } }),
  field(colon, mark),
  input.choice(
    `文件状态${colon}`,
    'ppoState',
    [
      { value: 0, title: states[0] },
      { value: 1, title: states[1] },
    ],
    { initial: 0, required: '文件状态不能为空！', placeholder: '请选择文件状态', mark },
  ),
]
const remarks = (label: string) => input.area(label, 'ppoRemarks', { placeholder: '请输入备注' })
const files = input.attachments('文件上传：', { relation: 'ppoFile', ids: 'ppoFileIds' })

/** No endpoint loads one record, and its project may be another by now. So this looks through the whole list. */
async function findAgain({ ppoId, ppoType }: Row): Promise<Row | undefined> {
  const seen = new Set()
  for (let page = 1; ; page++) {
    const rows = await rowsOf<Row>(getProjectPanoramaOverviewList({ page, size: 100, ppoType }))
    const found = rows.find((row) => row.ppoId === ppoId)
    if (found || rows.every((row) => seen.has(row.ppoId))) return found
    rows.forEach((row) => seen.add(row.ppoId))
  }
}

const media = (kind: Kind) =>
  family({
    directory: `pageH/Sitemanagement/${kind.file}`,
    name: kind.name,
    key: 'ppoId',
    list: {
      load: getProjectPanoramaOverviewList,
      filter: { ppoType: kind.ppoType },
      search: 'pName',
      title: 'pName',
      lines: [
        kind.line,
        ['备注：', 'ppoRemarks'],
        ['创建人：', 'ppoCreateUname'],
        ['创建时间：', 'ppoCreateTime', dateTime],
        ['状态：', 'ppoState', tagged(states)],
      ],
      opens: 'button',
      button: '查看',
      canCreate: true,
      actions: [{ label: '编辑', run: (row, { open }) => open('./edit', { list: row }) }],
    },
    details: {
      handed: 'list',
      pieces: [
        ['项目名称', 'pName'],
        kind.row,
        ['文件状态', 'ppoState', map(states)],
        { kind: 'files', label: '文件', relation: 'ppoFile' },
        ['备注', 'ppoRemarks'],
      ],
    },
    form: {
      save: createOrUpdateProjectPanoramaOverview,
      withoutFlow: { cancel: '取消', confirm: '确认' },
      fields: [...head(kind, '', true), remarks('备注'), files],
      initial: { ppoType: kind.ppoType, pId: '', pName: '' },
      edit: {
        // The row of a list that may have been loaded hours ago.
        read: ({ list }) => unpack<Row>(list),
        renew: findAgain,
        fields: [...head(kind, '：', false), files, remarks('备注：')],
      },
      // Despite its name, `ppoCreateTime` holds the time of the last save.
      beforeSave: (record) => ({ ...record, ppoCreateTime: dayjs().format() }),
    },
  })

const fileTypes = { img: '图片', video: '视频' }

export const projectOverview = media({
  file: 'projectOverview',
  name: '项目概况',
  ppoType: '01',
  line: ['文件类型：', 'ppoFileType', map(fileTypes)],
  row: ['文件类型', 'ppoFileType', map(fileTypes)],
  field: (colon, mark) =>
    input.choice(
      `文件类型${colon}`,
      'ppoFileType',
      Object.entries(fileTypes).map(([value, title]) => ({ value, title })),
      { required: '文件类型不能为空！', placeholder: '请选择文件类型', mark },
    ),
})

export const projectPanorama = media({
  file: 'projectPanorama',
  name: '项目全景',
  ppoType: '02',
  line: ['时间：', 'ppoData', day],
  row: ['时间', 'ppoData', day],
  field: (colon, mark) =>
    input.day(`日期${colon}`, 'ppoData', { required: '日期不能为空！', placeholder: '请选择日期', mark }),
})
