import type { RouteEntry } from '../src/navigation/routes'

/** The functions of the platform by group: router key and name of the group, then its functions' router keys. */
const groups = `
ToDoCenter 待办中心: Task TaskProcess CarbonCopy ProcessInstance
Sitemanagement 现场管理: Camera projectOverview projectPanorama ConQualitySafetyLog patrolPlan
Attendance 考勤管理: AttendanceGroup AttendanceLeave AttendanceSupplement Attendance
previous 前期管理: ProjectRegister ParentProject Project ProjectAccount_VSMK ProjectName ProjectAssignment ConstructionPermit CommandPost ProjectDetailed ReportedPersonnel ProConstructionPlan ProjectDistribution ProjectRegister_VSMK Project_VSMK ParentProject_QRTZ Project_QRTZ ProjectRegister_JT Project_JT DesignProposalRegister_Sporadic CommandPost_ML
Design 设计管理: PreProApproval DesignProposal DesignProposalRegister DesignFeasibility DesignConcept DesignInitial DesignInitial01 DesignConstruction DesignDrawing DesignGeology DesignCompleted
`

export interface RouteNode {
  title: string
  name: string
  router: string
  authority: { role: string[] }
  children: RouteNode[]
}

const tables = import.meta.glob<{ routes: Map<string, RouteEntry> }>('../src/navigation/route-table.ts', { eager: true })

const titles = new Map<string, string>()
for (const { routes } of Object.values(tables))
  for (const [path, { title }] of routes) {
    const [screen, directory] = path.split('/').reverse()
    if (screen === 'index' && directory && title) titles.set(directory, title)
  }

const node = (router: string, name: string, children: RouteNode[] = []): RouteNode => ({
  title: name,
  name,
  router,
  authority: { role: ['1', '2'] },
  children,
})

export const menu: RouteNode[] = groups
  .trim()
  .split('\n')
  .map((line) => {
    const [head, keys] = line.split(': ')
    const [router, name] = head!.split(' ')
    return node(router!, name!, keys!.split(' ').map((key) => node(key, titles.get(key) ?? key)))
  })
