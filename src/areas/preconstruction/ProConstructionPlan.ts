import { dateTime, family, kept, suffix, wan, type Cell, type Row } from '@/records'
import { sum } from '@/ui/decimal'
import { getProConstructionPlanById, getProConstructionPlanList } from './api'

const project: Cell[] = [
  ['项目类别：', 'cplPType'],
  ['投资主体：', 'cplInvestor'],
  ['建设内容及规模：', 'cplBuildContent'],
  ['建设性质：', 'cplBuildNature'],
  ['建设年限：', 'cplBuildPeriod'],
  ['计划总投资(万元)：', 'cplPlannedInvestment', wan()],
]

const funds = ['cplMunicipalFunds', 'cplCountyFunds', 'cplEnterpriseFunds', 'cplBankLoans', 'cplOtherFunds']
const planned = (row: Row) => sum(...funds.map((source) => row[source] || 0))

/** One plan holds many projects. The list has a row for each project, and the row opens the whole plan. */
export const ProConstructionPlan = family({
  directory: 'pageH/previous/ProConstructionPlan',
  name: '项目建设计划',
  key: 'pcpId',
  list: {
    load: getProConstructionPlanList,
    filter: { haveIfrId: true },
    search: 'pName',
    title: 'pName',
    lines: [...project, ['创建时间：', 'cplCreateTime', dateTime], ['创建人：', 'cplCreateUname']],
    state: 'pcpState',
  },
  details: {
    load: getProConstructionPlanById,
    pieces: [
      {
        kind: 'cards',
        heading: '年度资金投资项目计划表',
        rows: 'proConstPlanListModels',
        title: 'pName',
        lines: [
          ...project,
          ['上年底累计完成投资：', 'cplInvestmentLastYear', suffix('万元', wan())],
          ['上年底建设进度或前期工作：', 'cplProgressLastYear'],
          ['本年计划投资：', planned, suffix('万元', wan())],
          ['市级财政资金(万元)：', 'cplMunicipalFunds', wan()],
          ['县级财政资金(万元)：', 'cplCountyFunds', wan()],
          ['企业自有资金(万元)：', 'cplEnterpriseFunds', wan()],
          ['银行贷款(万元)：', 'cplBankLoans', wan()],
          ['其它资金(万元)：', 'cplOtherFunds', wan()],
          ['用地面积（亩）：', 'cplLandArea', kept],
          ['年新增用地面积（亩）：', 'cplNewLandArea', kept],
          ['项目建设地点：', 'cplConstructionSite'],
          ['列入重大项目计划情况：', 'cplMajorProjects'],
          ['列入市级以上专项规划情况：', 'cplSpecialPlan'],
          ['责任单位：', 'cplLiableCompany'],
          ['牵头责任人：', 'cplLiableMan'],
          ['备注：', 'cplRemarks'],
        ],
      },
    ],
    task: { taskname: '项目建设计划', templatecode: 'ProConstructionPlan', projectid: 'ALL' },
  },
})
