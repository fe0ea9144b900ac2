import { amount, dateTime, day, dictionary, family, keptAmount } from '@/records'
import { getPreConstructionPermitById, getPreConstructionPermitList } from './api'

export const ConstructionPermit = family({
  directory: 'pageH/previous/ConstructionPermit',
  name: '开工许可证',
  key: 'cpId',
  list: {
    load: getPreConstructionPermitList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['施工合同价：', 'cpContractPrice', keptAmount],
      ['合同开工时间：', 'cpStartTime', day],
      ['合同竣工时间：', 'cpEndTime', day],
      ['创建人：', 'cpCreateUname'],
      ['创建时间：', 'cpCreateTime', dateTime],
    ],
    state: 'cpState',
  },
  details: {
    load: getPreConstructionPermitById,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['项目地址', 'cpProjectAddress'],
      ['项目概况', 'cpOverview'],
      ['施工合同价（元）', 'cpContractPrice', amount],
      ['固定价合同类型', 'cpFixedPrice', dictionary('Tarvex_GDJHTLX')],
      ['合同开工时间', 'cpStartTime', day],
      ['合同竣工时间', 'cpEndTime', day],
      ['申请单位', 'cpCreateCName'],
      {
        kind: 'cards',
        heading: '参建单位',
        rows: 'preConstructionPermitUnits',
        title: 'cpuCName',
        lines: [
          ['单位类型：', 'cpuCType', dictionary('Tarvex_DWLX')],
          ['项目负责人：', 'cpuPmUname'],
          ['联系电话：', 'cpuTel'],
        ],
      },
      ['创建人', 'cpCreateUname'],
      ['创建时间', 'cpCreateTime', dateTime],
    ],
    task: { taskname: '开工许可证', templatecode: 'ConstructionPermit', projectid: 'pId' },
  },
})
