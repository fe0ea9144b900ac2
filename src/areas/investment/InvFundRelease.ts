import { day, family, kept, suffix, wan, type Format } from '@/records'
import { getInvFundReleaseByIfrId, getInvProjectPlanList } from './api'

const money = wan('0')
/**
 * An amount in the details. If it is missing, a row from the list shows 0. A release that was loaded for a task may not
 * have the field at all, so it shows nothing.
 */
const held: Format = Object.assign(
  (...[value, row, env]: Parameters<Format>) => (env.query.list || (value ?? '') !== '' ? money(value, row, env) : ''),
  money,
)
const withUnit = suffix('万元', money)

/** Without an id this gives no record, so that the screen says so instead of showing amounts of 0. */
const read = async (ifrId: string) => (ifrId ? getInvFundReleaseByIfrId({ ifrId }) : {})

/** The planned funds. The details show the row that the list hands over, or load the release that a task names. */
export const InvFundRelease = family({
  directory: 'pageA/InvestmentControl/InvFundRelease',
  name: '资金计划下达',
  key: 'ifrId',
  list: {
    load: getInvProjectPlanList,
    filter: { haveIfrId: true },
    search: 'pName',
    title: 'pName',
    lines: [
      ['项目类别：', 'ippPType'],
      ['投资主体：', 'ippInvestor'],
      ['建设内容及规模：', 'ippBuildContent'],
      ['建设性质：', 'ippBuildNature'],
      ['建设年限：', 'ippBuildPeriod'],
      ['计划总投资(万元)：', 'ippPlanInv', money],
      ['上一年年底累计完成投资(万元)：', 'ippAccumulatedFunds', money],
    ],
  },
  details: {
    handed: 'list',
    load: getInvFundReleaseByIfrId,
    read,
    pieces: [
      ['项目类型', 'ippPType'],
      ['项目名称', 'pName'],
      ['投资主体', 'ippInvestor'],
      ['建设内容及规模', 'ippBuildContent'],
      ['建设性质', 'ippBuildNature'],
      ['建设年限', 'ippBuildPeriod'],
      ['计划总投资(万元)', 'ippPlanInv', held],
      ['上一年年底累计完成投资(万元)', 'ippAccumulatedFunds', held],
      ['上一年年底建设进度或前期工作开展情况', 'ippProgressLastYear'],
      ['本年计划投资(万元)', 'ippAnnualReleaseFunds', held],
      ['本年形象进度要求', 'ippNowYearProgress'],
      ['用地面积（亩）', 'ippLandArea', kept],
      ['年新增用地面积', 'ippNewLandArea', kept],
      ['项目建设地点', 'ippConstructionSite'],
      ['列入重大项目计划情况', 'ippMajorProjects'],
      ['列入市级以上专项规划情况', 'ippSpecialPlan'],
      ['责任单位', 'ippLiableCompany'],
      ['牵头责任人', 'ippLiableMan'],
      ['备注', 'ippRemarks'],
      { kind: 'heading', text: '其中' },
      ['市级财政资金(万元)', 'ippMunicipalFunds', held],
      ['县级财政资金(万元)', 'ippCountyFunds', held],
      ['企业自有资金(万元)', 'ippEnterpriseFunds', held],
      ['银行贷款(万元)', 'ippBankLoans', held],
      ['其它资金(万元)', 'ippOtherFunds', held],
    ],
    task: {
      taskname: '资金下达计划',
      templatecode: 'InvFundRelease',
      projectid: (release) => release.pid ?? release.pId ?? 'ALL',
      solutionid: null,
    },
  },
})

/** The funds that have been released. */
export const InvFundRelease01 = family({
  directory: 'pageA/InvestmentControl/InvFundRelease01',
  name: '资金计划下达',
  key: 'ifrId',
  list: {
    ...InvFundRelease.list!,
    filter: { haveIfrId: false },
    lines: [
      ['项目编码：', 'pCode'],
      ['计划总投资(万元)：', 'pCalculateRoughlyAmount', money],
      ['年度：', 'ippYear'],
      ['本年度累计已下达金额(万元)：', 'ippAnnualReleaseFunds', money],
      ['计划下达文号：', 'ippDocNumber'],
      ['创建人：', 'ippCreateUname'],
      ['创建时间：', 'ippCreateTime', day],
    ],
  },
  details: {
    handed: 'list',
    read,
    pieces: [
      ['项目名称', 'pName'],
      ['国家发改委项目编码', 'pProjectCode'],
      ['计划总投资', 'pCalculateRoughlyAmount', withUnit],
      ['年度', 'ippYear'],
      ['计划下达文号', 'ippDocNumber'],
      ['本次下达金额', 'ippReleaseFunds', withUnit],
      ['本年度累计下达金额', 'ippAnnualReleaseFunds', withUnit],
      ['累计下达金额', 'ippAnnualAccumFund', withUnit],
      { kind: 'files', label: '附件', relation: 'ippFile' },
    ],
  },
})
