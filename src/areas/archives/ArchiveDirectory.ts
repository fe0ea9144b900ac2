import { unpack } from '@/navigation'
import { family, text, usable, type Row } from '@/records'
import { getArchiveDirectoryList, getFileTemplateTreeList } from './api'
import { retention } from './values'

export const ArchiveDirectory = family({
  directory: 'pageD/Archive/ArchiveDirectory',
  name: '归档目录管理',
  key: 'adId',
  list: {
    load: getArchiveDirectoryList,
    paging: 'none',
    title: 'adCode',
    lines: [['归档文件名称：', 'adName'], ...retention('：'), ['状态：', 'adState', usable]],
    below: { screen: 'nextPage', children: 'childNodes' },
    opens: 'button',
    button: '详情 >',
    target: (directory, { title, query }) => ({
      path: './ArchiveDirectoryDetails',
      query: { str: { ...directory, parentName: unpack<Row>(query.str)?.adName }, name: title },
    }),
  },
  details: {
    handed: 'str',
    pieces: [
      ['上级节点', 'parentName'],
      ['目录编号', 'adCode'],
      ['目录名称', 'adName'],
      { kind: 'heading', text: '保管期限' },
      ...retention(''),
      { kind: 'heading', text: '其他设置' },
      ['目录启用状态', 'adState', usable],
      [
        '归档文档模板',
        (_, { query }) => `选择 ${query.name ?? ''}`.trim(),
        text,
        { link: (_, { query }) => ({ path: './xuanze', query: { str: query.str } }) },
      ],
    ],
  },
})

/** The picker of a directory's document template. The details only show the choice; it is never saved. */
export const DocumentTemplates = family({
  directory: ArchiveDirectory.directory,
  name: '文档模板',
  key: 'tCode',
  list: {
    file: 'xuanze',
    ownTitle: true,
    load: getFileTemplateTreeList,
    paging: 'none',
    title: 'tName',
    lines: [
      ['模板编码：', 'tCode'],
      ['模板状态：', 'tStats', usable],
    ],
    below: { screen: 'xuanzenextPage', children: 'children', as: 'sonstr' },
    opens: 'button',
    button: '选择',
    target: ({ tName }, { query }) => ({
      path: './ArchiveDirectoryDetails',
      query: { name: tName, str: query.str },
      replace: true,
    }),
  },
})
