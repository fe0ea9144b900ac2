import { describe, expect, test } from 'vitest'
import { routes } from '@/navigation/route-table'
import type { RouteNode } from '@/server/api/system'
import { get, getRouter, getRouters } from './menu'
import { flatTable, groupedTable, systemTable } from './menus'

const node = (
  router: string,
  name: string,
  children: RouteNode[] = [],
  role: (string | number)[] = [1],
): RouteNode => ({
  router,
  name,
  title: name,
  authority: { role },
  children,
})

const tree = [
  node('ToDoCenter', '待办中心', [
    node('Task', '待办事项'),
    node('TaskProcess', '已办事项'),
    node('CarbonCopy', '抄送我的', [], [2]),
  ]),
  node('previous', '前期手续', [
    node('Project', '项目管理'),
    node('ProjectName', '项目更名', [node('ParentProject', '父项目')], [2]),
    node('inner', '更多', [node('Notice', '通知公告'), node('NoSuchScreen', '新功能')]),
  ]),
  node('Design', '设计', [node('DesignConcept', '方案设计')]),
]

const taps = (list: string) =>
  list.split(' ').map((tap) => {
    const [routerCode, count] = tap.split(':')
    return { routerCode: routerCode!, tapTime: Number(count) }
  })

const shown = (roles: (string | number)[], keyword = '', tapped = '') =>
  get(tree, roles, keyword, tapped ? taps(tapped) : []).map(
    ({ name, menu }) => `${name}: ${menu.map((item) => item.name + (item.count ?? '')).join(' ')}`,
  )

describe('flat menu', () => {
  const groups = ['待办中心: 待办事项 已办事项', '前期手续: 项目管理', '更多: 通知公告', '设计: 方案设计']

  test.each([
    { say: 'to-do and done tasks lead without a tap', roles: ['1'], most: '待办事项2 已办事项1' },
    {
      say: 'of six taps those of other, granted functions follow',
      roles: [1],
      tapped: 'Project:40 Task:35 Notice:12 ProjectName:9 Gone:8 TaskProcess:7 DesignConcept:3',
      most: '待办事项42 已办事项41 项目管理40 通知公告12',
    },
    {
      say: 'equal counts keep the order of the tree',
      roles: [1],
      tapped: 'DesignConcept:5 Notice:5 Project:5',
      most: '待办事项7 已办事项6 项目管理5 通知公告5 方案设计5',
    },
  ])('$say', ({ roles, tapped, most }) => {
    expect(shown(roles, '', tapped)).toEqual([`常用功能: ${most}`, ...groups])
  })

  test('a keyword looks at labels of functions only', () => {
    expect(shown([1], '设计', 'Project:1 DesignConcept:1')).toEqual(['常用功能: 方案设计1', '设计: 方案设计'])
    expect(shown([1], '前期手续')).toEqual([])
  })

  test('nothing is shown without a tree or a role', () => {
    expect(get([], [1], '', taps('Task:3'))).toEqual([])
    expect(shown([])).toEqual([])
  })
})

describe('grouped menus', () => {
  const grants = [
    node('root', '工程管理', [
      node('OA', '综合办公管理', [node('Notice', '通知公告')]),
      node('Knowledge', '政策知识库管理', []),
      node('WorkReport', '工作报告', [], [2]),
      node('Plan', '进度计划管理', [
        node('PlanBoard', '看板'),
        node('GanttPlan', '计划', [], [2]),
        node('PlanBoard', '第二处'),
      ]),
      node('Task', '待办'),
    ]),
  ]

  test.each([
    { build: getRouters, tabs: ['综合办公管理', '政策知识库管理'], heading: '进度计划管理' },
    { build: getRouter, tabs: ['综合办公', '政策知识'], heading: '进度计划' },
  ])('$build.name shows the granted tabs and rows', ({ build, tabs, heading }) => {
    const menu = build(grants, [1])
    const office = menu.find((group) => group.tabs.length > 1)!
    expect(office).toMatchObject({ name: '', current: 0, menu: [{ name: '通知公告', tab: 0 }] })
    expect(office.tabs.map((tab) => tab.name)).toEqual(tabs)
    const plan = menu.find((group) => group.name)!
    expect(plan.name).toBe(heading)
    expect(plan.current).toBeUndefined()
    expect(plan.menu.map((item) => [item.name, item.url])).toEqual([['看板', 'pageE/Plan/PlanBoard/index']])
    expect(menu).toHaveLength(2)
  })
})

test('every function leads to a screen', () => {
  const grouped = [...groupedTable, ...systemTable].flatMap((group) => Object.values(group).flat())
  const lost = [...Object.values(flatTable), ...grouped].map((item) => item.url).filter((url) => !routes.has(url))
  // The one function that the platform grants without a screen.
  expect(new Set(lost)).toEqual(new Set(['pageE/Statistic/EvaluationRankingAccount/index']))
})
