import { store } from '@/phone/store'
import { cut, dateTime, day, dictionary, family, flowState, input, written, type Piece } from '@/records'
import { createOrUpdateOaNotice, getOaNoticeByNid, getOaNoticeList, getUserDepartmentSelect } from './api'
import { toChange } from './fields'

// Notices, news and documents are one record on the server, told apart by the beginning of `nType`.

const listOf = (nType: string, placeholder: string) => ({
  load: getOaNoticeList,
  filter: { queryMain: true, nType },
  search: 'nTitle',
  placeholder,
  title: 'nTitle',
})

const published: Piece[] = [
  ['标题', 'nTitle'],
  ['发布人', 'nCreateUname'],
  ['时间', 'nCreateTime', cut(10)],
  { kind: 'html', label: '内容', value: 'nContent' },
]

const title = (label: string, placeholder?: string) =>
  input.text(label, 'nTitle', { required: '标题不能为空', placeholder })
const content = (label: string) => input.html(label, 'nContent', { placeholder: '请输入正文' })
const keywords = input.area('关键字', 'nKeyword', { placeholder: '多个关键字请用,分隔' })
const editorFiles = { rteFileRelationId: '', rteFileIds: '' }

export const Notice = family({
  directory: 'pageH/OA/Notice',
  name: '通知公告',
  code: 'Notice',
  key: 'nId',
  list: {
    ...listOf('01', '搜索标题名称'),
    lines: [
      ['创建时间：', 'nCreateTime', day],
      ['创建人：', 'nCreateUname'],
      ['流程状态：', 'nState', flowState],
    ],
    opens: 'button',
    canCreate: true,
    canChange: ({ nState }) => nState == 0,
  },
  details: {
    load: getOaNoticeByNid,
    pieces: [...published, { kind: 'html', label: '关键字', value: 'nKeyword' }, ['通知范围', 'specificScopeName']],
    task: { projectid: 'ALL', taskname: '通知公告', templatecode: 'Notice' },
  },
  form: {
    save: createOrUpdateOaNotice,
    fields: [
      title('发文标题'),
      content('内容'),
      keywords,
      // Shown but not sent: the server has neither options nor fields for these two.
      input.readonly('通知范围', '_scope', { placeholder: '请选择通知范围' }),
      input.readonly('优先程度', '_priority', { initial: '3' }),
      input.attachments(),
    ],
    initial: { nType: '01', ...editorFiles },
    edit: {
      load: getOaNoticeByNid,
      fields: toChange([title('标题', '请输入标题'), content('内容'), keywords, input.attachments()]),
      company: true,
    },
    submit: { projectid: 'ALL', flowid: true, nobodyWithoutStep: true },
  },
})

export const NewsRelease = family({
  directory: 'pageH/OA/NewsRelease',
  name: '新闻发布',
  key: 'nId',
  list: {
    ...listOf('02', '搜索新闻标题'),
    lines: [
      ['新闻类型：', 'nType', dictionary('Tarvex_GGLX', '02')],
      ['创建时间：', 'nCreateTime', dateTime],
      ['创建人：', 'nCreateUname'],
    ],
    state: 'nState',
  },
  details: {
    load: getOaNoticeByNid,
    pieces: published,
    task: { projectid: 'ALL', taskname: '新闻发布', templatecode: 'NewsRelease' },
  },
})

/** The name of a document type, from the dictionary entries below "03". The code "03" itself shows as empty. */
const documentType = written((nType, _, { names }) => names['Tarvex_GGLX.03']?.[nType] ?? '', 'dictionary', {
  dictionary: 'Tarvex_GGLX',
  levels: ['03'],
})

const documentFields = (placeholder: string, titlePlaceholder?: string) => [
  title('发文标题', titlePlaceholder),
  content('发文内容'),
  input.dictionary('发文类型', 'nType', 'Tarvex_GGLX', { of: '03', required: '发文类型不能为空', placeholder }),
  keywords,
  input.attachments(),
]

async function readDepartment() {
  const [first] = (await getUserDepartmentSelect()) ?? []
  return { dId: first?.id ?? '', dName: first?.name ?? '' }
}

export const Document = family({
  directory: 'pageH/OA/Document',
  name: '发文管理',
  code: 'Document',
  key: 'nId',
  list: {
    ...listOf('03', '搜索发文标题名称'),
    lines: [
      ['发文类型：', 'nType', documentType],
      ['创建时间：', 'nCreateTime', dateTime],
      ['创建人：', 'nCreateUname'],
      ['流程状态：', 'nState', flowState],
    ],
    opens: 'button',
    canCreate: true,
    canChange: ({ nCreateUname, nState }) =>
      nCreateUname === store.get('userinfo').user?.name && (nState == 0 || nState == 2),
  },
  details: {
    load: getOaNoticeByNid,
    pieces: [
      ['发文标题', 'nTitle'],
      { kind: 'html', label: '发文内容', value: 'nContent' },
      ['发文类型', 'nType', documentType],
      ['关键字', 'nKeyword'],
      ['创建人', 'nCreateUname'],
      ['创建时间', 'nCreateTime', dateTime],
    ],
    task: { projectid: 'ALL', taskname: '发文管理', templatecode: 'Document' },
  },
  form: {
    save: createOrUpdateOaNotice,
    fields: documentFields('请选择发文类型'),
    initial: { nThumbnailIds: '', ...editorFiles },
    company: { cName: 'cName', cId: 'cId', cCreditCode: 'cCreditCode', uId: 'uId', uName: 'uName', uCode: 'uCode' },
    prepare: { 所属部门: readDepartment },
    edit: { load: getOaNoticeByNid, fields: toChange(documentFields('请选择', '请输入标题')), company: true },
    submit: {
      projectid: 'ALL',
      flowid: 'answer',
      bareStep: true,
      nobodyWithoutStep: true,
      hideStep: ({ nType }) => ['0301', '0302'].includes(nType),
    },
  },
})
