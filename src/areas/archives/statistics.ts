import { amountOrZero, family } from '@/records'
import { getProjectStreamlineList } from '@/server/api/projects'
import { getAllArchiveDirectoryByPid, getArchiveFileStatistics } from './api'

export const ArchiveStatistics = family({
  directory: 'pageD/Archive/ArchiveStatistics',
  name: '档案统计',
  key: 'afId',
  list: {
    ownTitle: true,
    load: getArchiveFileStatistics,
    search: 'pName',
    title: 'pName',
    lines: [
      ['项目编码：', 'pCode'],
      ['归档目录：', 'adName'],
      ['文件名称：', 'afName'],
      ['文件题名：', 'apTitle'],
      ['作者/单位：', 'apAuthor'],
    ],
    opens: 'nothing',
  },
})

export const ArchiveStatisticsTree = family({
  directory: 'pageD/Archive/ArchiveStatisticsTree',
  name: '档案归档统计',
  key: 'pId',
  list: {
    ownTitle: true,
    load: getProjectStreamlineList,
    filter: { pParentId: '0', pStatus: '1' },
    search: 'pName',
    title: 'pName',
    lines: [['项目编码：', 'pCode']],
    opens: 'button',
    button: '选择',
    target: ({ pId }) => ({ path: './details', query: { entityID: pId }, replace: true }),
  },
})

export const CountedDirectories = family({
  directory: ArchiveStatisticsTree.directory,
  name: '档案归档统计详情',
  key: 'adId',
  list: {
    file: 'details',
    ownTitle: true,
    load: getAllArchiveDirectoryByPid,
    filter: (query) => ({ pId: query.entityID }),
    paging: 'none',
    search: 'adName',
    placeholder: '输入归档文件名称',
    radio: {
      label: '是否有归档文件:',
      field: 'filterUnArchive',
      options: [
        ['否', false],
        ['是', true],
      ],
    },
    label: '编号：',
    title: 'adCode',
    lines: [
      ['归档文件名称：', 'adName'],
      ['已归档数量：', 'archived', amountOrZero],
    ],
    below: {
      screen: 'nextdetails',
      children: 'childNodes',
      as: 'pars',
      leadsOn: ({ childCount }) => childCount > 0,
      leaf: async () => void (await import('@/ui/confirmed')).tell({ message: '没有子项目' }),
    },
  },
})
