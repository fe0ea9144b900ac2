import { cut, dateTime, dictionary, family, fundingSource, keptAmount, written } from '@/records'
import { getArchiveFilingApplyById, getArchiveFilingApplyList } from './api'

const category = dictionary('Tarvex_BALB')
/** The funding source, which is stored either as a dictionary code or as free text. */
const funds = written((value, row, env) => fundingSource(value, row, env) || String(value || ''), 'dictionary', {
  dictionary: fundingSource.dictionary,
  levels: [],
})

export const ArchiveFilingApply = family({
  directory: 'pageD/Archive/ArchiveFilingApply',
  name: '档案备案申请',
  key: 'faId',
  list: {
    load: getArchiveFilingApplyList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['备案类别：', 'faType', category],
      ['建设单位：', 'faManageUnitName'],
      ['项目负责人：', 'faPmName'],
      ['创建时间：', 'faCreateTime', dateTime],
      ['创建人：', 'faCreateUname'],
    ],
    state: 'faState',
  },
  details: {
    load: getArchiveFilingApplyById,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['备案类别', 'faType', category],
      ['项目地点', 'faLocation'],
      ['资金来源', 'faSourceFunds', funds],
      ['建设单位', 'faManageUnitName'],
      ['项目负责人', 'faPmName'],
      ['代建单位', 'faAgentConstructionUnitName'],
      ['施工单位', 'faConstructionUnitName'],
      ['勘察单位', 'faSurveyUnitName'],
      ['设计单位', 'faDesignUnitName'],
      ['造价咨询单位', 'faConsultUnitName'],
      ['监理单位', 'faSupervisorUnitName'],
      ['施工合同价(元)', 'faConstructionContractPrice', keptAmount],
      ['施工结算价(元)', 'faConstructionSettlementPrice', keptAmount],
      ['开工日期', 'faStartDate', cut(10)],
      ['竣工日期', 'faEndDate', cut(10)],
      ['说明', 'faRemark'],
      ['创建人', 'faCreateUname'],
      ['创建时间', 'faCreateTime', cut(10)],
    ],
    task: { taskname: '档案备案申请', templatecode: 'ArchiveFilingApply', projectid: 'pId' },
  },
})
