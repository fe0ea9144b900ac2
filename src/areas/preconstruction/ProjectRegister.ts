import { amount, dateTime, dictionary, family, fundingSource, projectType } from '@/records'
import { getPreProjectRegisterById, getPreProjectRegisterList } from './api'

const category = dictionary('Tarvex_XMLB')
const status = dictionary('Tarvex_XMJSZT')
const nature = dictionary('Tarvex_XMXZ', '02')

export const ProjectRegister = family({
  directory: 'pageH/previous/ProjectRegister',
  name: '项目注册',
  key: 'prId',
  list: {
    load: getPreProjectRegisterList,
    search: 'prName',
    // The first request has no page, and may bring all rows.
    request: ({ page, ...body }, moment) => (moment === 'first' ? body : { page, ...body }),
    distinct: 'prId',
    title: 'prName',
    lines: [
      ['项目编码：', 'prCode'],
      ['项目类别：', 'prCategory', category],
      ['计划总投资(万元)：', 'prEstimatedAmount', amount],
      ['项目类型：', 'prType', projectType],
      ['创建时间：', 'prCreateTime', dateTime],
      ['创建人：', 'prCreateUserName'],
    ],
    state: 'prStatus',
  },
  details: {
    load: getPreProjectRegisterById,
    pieces: [
      ['项目名称', 'prName'],
      ['项目编码', 'prCode'],
      ['建筑规模', 'prScaleDescribe'],
      ['项目类别', 'prCategory', category],
      ['计划总投资(万元)', 'prEstimatedAmount', amount],
      ['项目类型', 'prType', projectType],
      {
        kind: 'cards',
        heading: '资金来源',
        rows: 'proSourcesFundsRegs',
        lines: [
          ['资金来源：', 'fsCode', fundingSource],
          ['金额（万元）：', 'fsMoney', amount],
        ],
      },
      ['项目状态', 'prProjectStatus', status],
      ['使用单位', 'prUseUnit'],
      ['项目概况', 'prReason'],
      ['项目性质', 'prNature', nature],
      ['发改批复项目代码', 'prCommitteeProjectCode'],
      { kind: 'files', label: '发改批复文件', relation: 'prCommitteeApprovaDocument' },
      { kind: 'files', label: '市/区政府会议纪要', relation: 'prCityLeaderMeetingMinutes' },
      { kind: 'files', label: '市/区领导批示文件', relation: 'prCityLeaderInstructions' },
      { kind: 'files', label: '其他证明文件', relation: 'prOther' },
    ],
    task: { taskname: '项目注册', templatecode: 'ProjectRegister', projectid: 'pId' },
  },
})

export const ProjectRegister_VSMK = family({ ...ProjectRegister, directory: 'pageH/previous/ProjectRegister_VSMK' })

export const ProjectRegister_JT = family({
  ...ProjectRegister,
  directory: 'pageH/previous/ProjectRegister_JT',
  list: {
    load: getPreProjectRegisterList,
    search: 'pName',
    title: 'prName',
    lines: [
      ['项目编码：', 'prCode'],
      ['项目类别：', 'prCategory', category],
      ['计划总投资(万元)：', 'prEstimatedAmount', amount],
      ['创建人：', 'prCreateUserName'],
      ['创建时间：', 'prCreateTime', dateTime],
    ],
    state: 'prState',
  },
  details: {
    load: getPreProjectRegisterById,
    pieces: [
      ['项目名称', 'prName'],
      ['项目编码', 'prCode'],
      ['项目类别', 'prCategory', category],
      ['计划总投资(万元)', 'prEstimatedAmount', amount],
      ['项目类型', 'prType', projectType],
      ['资金来源', 'prSourcesOfBunds', fundingSource],
      ['投资性质', 'prInvNature'],
      ['项目状态', 'prProjectStatus', status],
      ['使用单位', 'prUseUnit'],
      ['建筑规模', 'prBuildingScale'],
      ['项目性质', 'prNature', nature],
      ['项目负责人', 'prPmName'],
      ['联系电话', 'prPmTel'],
      ['项目概况', 'prReason'],
      ['建筑安装工程费(万元)', 'prConstructionCost', amount],
      ['服务合同估算价(万元)', 'prContractPrice', amount],
      ['采购合同估算价(万元)', 'prPurchasePrice', amount],
      ['项目报备金额(万元)', 'prReportedAmount', amount],
      { kind: 'files', label: '集团会议纪要', relation: 'prCityLeaderMeetingMinutes' },
      { kind: 'files', label: '集团领导批示文件', relation: 'prCityLeaderInstructions' },
      { kind: 'files', label: '其他证明文件', relation: 'prOther' },
    ],
    task: { taskname: '项目注册(集团)', templatecode: 'ProjectRegister_JT', projectid: 'pId' },
  },
})
