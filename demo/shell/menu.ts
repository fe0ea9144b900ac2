import { routes } from '../../src/navigation/route-table'
import type { RouteNode } from '../../src/server/api/system'
import { flatTable, groupedTable, systemTable, type MenuGroupRow } from '../../src/shell/menus'

/** Names of the groups, in the order of the server's tree. */
const names: Record<string, string> = {
  ToDoCenter: '待办中心',
  Sitemanagement: '现场管理',
  securityPatrol: '安全巡更',
  UnitsManager: '参建单位管理',
  Attendance: '考勤管理',
  previous: '前期管理',
  Design: '设计管理',
  SectionManage: '招标采购',
  SecExpertManage: '专家管理',
  ContractManage: '合同管理',
  ContractSigning: '合同签订',
  GuaranteeLetter: '保函管理',
  Pay: '支付管理',
  PerformanceClaim: '履约索赔',
  CompanyAccount: '账户管理',
  Subcontract: '分包管理',
  Plan: '计划管理',
  InvestmentControl: '投资控制',
  Construction: '施工管理',
  ConAcceptanceItems: '工程验收',
  Supervision: '监理管理',
  QS: '质量安全',
  MaterialEquipment: '材料设备',
  EngineeringChange: '变更签证',
  DesignChange: '设计变更',
  EngineeringNegotiation: '工程洽商',
  OnSiteVisa: '现场签证',
  ConstructionProcedureManage: '建设程序',
  ConstructionProcedure1: '建设程序',
  ProcedureQuery: '程序查询',
  ProjectCompletion: '竣工管理',
  Maintenance: '维保管理',
  Archive: '档案管理',
  Audit: '审计管理',
  PerformanceEvaluationManage: '履约评价',
  RiskWarn: '风险预警',
  OA: '协同办公',
  Knowledge: '知识库',
  WorkReport: '工作报告',
  Statistic: '统计台账',
  DesignAccount: '设计台账',
  BiddingAccount: '招标台账',
  MaintenanceAccount: '维保台账',
  EngineeringChangeAccount: '变更台账',
  ConstructionAccount: '验收台账',
}

/** Role 1 may use every function; the staff's role 2 only what everybody needs. */
const forEverybody = ['ToDoCenter', 'OA', 'Knowledge', 'WorkReport', 'Attendance']

const node = (router: string, name: string, role: string[], children: RouteNode[] = []): RouteNode => ({
  title: name,
  name,
  router,
  authority: { role },
  children,
})

/** Functions whose screens carry another title. */
const titles: Record<string, string> = {
  ConAcceptance: '工程验收',
  ProcedureHandle: '业务办理',
  ProcedureHandleFlow: '业务办理（流程）',
  ProcedureChange: '节点取消',
  ProjectProcedureFlow: '项目配置（流程）',
  InvestmentCompleteMonthUpgrade: '月度计划（升级版）',
}

const titleOf = (router: string) => titles[router] ?? (routes.get(flatTable[router]?.url ?? '')?.title || router)

/** The functions of a group, named as their screens are; editions of one name show their marks. */
function group(key: string, routers: string[]): RouteNode {
  const role = forEverybody.includes(key) ? ['1', '2'] : ['1']
  const children = routers.map((router) => {
    const title = titleOf(router)
    const mark = /(_[A-Za-z]+|\d+)$/.exec(router)?.[0].replace('_', '')
    const shared = routers.some((other) => other !== router && titleOf(other) === title)
    return node(router, mark && shared ? `${title}（${mark}）` : title, role)
  })
  return node(key, names[key] ?? key, role, children)
}

const groupsOf = (table: MenuGroupRow[]) =>
  table.flatMap((tabs) =>
    Object.entries(tabs).map(([key, items]) => ({
      key,
      routers: items.filter(({ url }) => routes.has(url)).map((item) => item.router),
    })),
  )

/** Functions that only the flat menu knows join the group whose folder they share, or make one of their own. */
function whole() {
  const groups = groupsOf(groupedTable)
  const folderOf = (router: string) => flatTable[router]?.url.split('/').slice(0, -2).join('/')
  const shown = new Set(groups.flatMap(({ routers }) => routers.map((router) => flatTable[router]?.url)))
  for (const { router, url } of Object.values(flatTable)) {
    if (shown.has(url)) continue
    shown.add(url)
    const folder = folderOf(router)
    const home =
      groups.find(({ key }) => folder?.endsWith(`/${key}`)) ??
      groups.find(({ routers }) => routers.some((other) => folderOf(other) === folder)) ??
      groups.find(({ key }) => folder?.includes(`/${key}/`))
    if (home) home.routers.push(router)
    else groups.push({ key: folder?.split('/').at(-1) ?? router, routers: [router] })
  }
  const order = Object.keys(names)
  const rank = (key: string) => (order.includes(key) ? order.indexOf(key) : order.length)
  return groups.sort((a, b) => rank(a.key) - rank(b.key))
}

export const menu: RouteNode[] = whole().map(({ key, routers }) => group(key, routers))

const systems: Record<string, { name: string; groups: string }> = {
  engineering: {
    name: '工程建设',
    groups: `ToDoCenter previous Design Plan Construction ConAcceptanceItems Supervision QS MaterialEquipment EngineeringChange
      DesignChange EngineeringNegotiation OnSiteVisa ProjectCompletion Maintenance`,
  },
  contracts: {
    name: '招采合约',
    groups:
      'ToDoCenter SectionManage ContractSigning GuaranteeLetter Pay PerformanceClaim CompanyAccount Subcontract Audit',
  },
  office: { name: '协同办公', groups: 'ToDoCenter OA Knowledge WorkReport Attendance Archive' },
  statistics: {
    name: '统计台账',
    groups:
      'ToDoCenter Statistic DesignAccount BiddingAccount MaintenanceAccount EngineeringChangeAccount ConstructionAccount',
  },
}

export const systemPowers = Object.entries(systems).map(([powerCode, { name }]) => ({ powerCode, powerName: name }))

/** The tree of one sub-system; its first node names it. */
export function systemMenu(powerCode: string): RouteNode[] {
  const system = systems[powerCode]
  if (!system) return []
  const keys = system.groups.split(/\s+/)
  const groups = groupsOf(systemTable).filter(({ key }) => keys.includes(key))
  return [node('root', system.name, ['1', '2']), ...groups.map(({ key, routers }) => group(key, routers))]
}
