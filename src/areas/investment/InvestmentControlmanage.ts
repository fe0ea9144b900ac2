/*
 * Builds two families over the same investment control records, using the same list and detail
 * calls. `edition` takes the code and the name, and each is used twice: the code ends the
 * directory and serves as `templatecode`, and the name titles the family and serves as `taskname`.
 * Every other label, field and format is shared, so a change inside `edition` reaches both.
 */
import { cut, dictionary, emptyOnNext, family, fundingSource, wan } from '@/records'
import { getInvControlManageById, getInvControlManageList } from './api'

/** The standard and the group edition differ only in their name and code. */
const edition = (code: string, name: string) =>
  family({
    directory: `pageA/InvestmentControl/${code}`,
    name,
    key: 'icmId',
    list: {
      load: getInvControlManageList,
      request: emptyOnNext('pName'),
      title: 'pName',
      lines: [
        ['项目法人：', 'icmLegalPersonName'],
        ['实施单位：', 'icmGenerationUnitName'],
        ['总投资估算（万元）：', 'icmInvestmentEstimation', wan()],
        ['计划开工日期：', 'icmOpenDate', cut(10)],
        ['计划竣工日期：', 'icmEndDate', cut(10)],
        ['填报时间：', 'icmCreateTime', cut(10)],
        ['填报人：', 'icmCreateUname'],
      ],
      state: 'icmState',
    },
    details: {
      load: getInvControlManageById,
      pieces: [
        ['项目注册名称', 'pName'],
        ['计划年度', 'icmYear'],
        ['项目法人', 'icmLegalPersonName'],
        ['代建单位', 'generationUnitNameHistory'],
        ['资金来源', 'icmSourceFunds', fundingSource],
        ['总投资估算(万元)', 'icmInvestmentEstimation', wan()],
        ['年度计划完成投资(万元)', 'icmCompleteYnvestmentY', wan()],
        ['年度需投入资金(万元)', 'icmInvestmentFundsY', wan()],
        ['计划开工时间', 'icmOpenDate', cut(10)],
        ['计划竣工时间', 'icmEndDate', cut(10)],
        ['计划来源', 'icmPlanSource', dictionary('Tarvex_TZJHLY')],
        ['长度（米）', 'icmLength'],
        ['宽度（米）', 'icmWidth'],
        ['面积（平方米）', 'icmMeasureArea'],
      ],
      task: { taskname: name, templatecode: code, projectid: 'ALL', solutionid: null },
    },
  })

/**
 * Shares its endpoints with the edition below, so neither request tells the server which edition
 * is asking.
 */
export const InvestmentControlmanage = edition('InvestmentControlmanage', '投资控制管理')
/**
 * The name is also sent as `taskname`, so rewording it changes more than a title.
 */
export const InvestmentControlmanageOne = edition('InvestmentControlmanageOne', '投资管理（集团版）')
