/*
 * Builds the flat list of projects, each parent followed by its sub-projects, when the module
 * loads. `project` numbers a row, draws its values from a `Dice` seeded with the id, and merges in
 * the dates from `lifeOf` and the details from `registered`. The order of the calls fixes the ids,
 * and the investment totals depend on those ids.
 */
import type { Row } from '../../../src/records'
import { Dice } from '../../records/random'
import { owner, users } from '../../server/people'
import { lifeOf } from './life'
import { registered } from './register'

// Projects with their sub-projects.
const tree: Record<string, string[]> = {
  滨江新城综合开发项目: ['滨江新城一期住宅', '滨江新城二期住宅', '滨江新城小学', '滨江新城市政配套'],
  江城市第一人民医院迁建工程: ['门诊综合楼', '住院楼', '医技楼'],
  高新区科创产业园: ['科创产业园一标段', '科创产业园二标段'],
  东湖路改造工程: ['东湖路道路工程', '东湖路综合管廊'],
  '城东污水处理厂（二期）': ['污水处理构筑物', '厂外管网'],
  江城大桥维修加固工程: [],
  市民文化中心: ['文化中心大剧院', '文化中心图书馆'],
  '南站片区安置房（A地块）': [],
  梅岭公园提升工程: [],
  江城市体育中心: ['体育馆', '游泳馆'],
  轨道交通三号线配套工程: ['三号线东段', '三号线西段'],
  老城区雨污分流改造: [],
  北城中学扩建工程: [],
  滨江路亮化工程: [],
}

/** What a project's own works cost, without its sub-projects. */
const worthOf = (pId: string) => new Dice(`worth ${pId}`).between(20_000_000, 400_000_000, 100_000)

/**
 * Shared by all calls of `project`. Adding an entry to `tree` shifts the ids, and with them the
 * drawn values, of everything after it.
 */
let number = 0

function project(name: string, parts = 0, parent?: Row): Row {
  const pId = String(2000 + ++number)
  const dice = new Dice(pId)
  const use = dice.pick(['江城市机关事务管理局', '江城公共设施运营有限公司', '江城城市资产经营有限公司'])
  // The sub-projects follow their project, so theirs are the next ids.
  const worths = Array.from({ length: parts + 1 }, (_, index) => worthOf(String(Number(pId) + index)))
  // The first project has four parts, so it adds the worths of ids 2001 to 2005. Each part later
  // works out its own worth from the same seed, which makes the parent's total match its parts.
  // Without parts the total is just the project's own worth.
  const invested = worths.reduce((sum, worth) => sum + worth)
  const user = dice.pick(users.slice(0, 9))
  const life = lifeOf({ pId, pName: name })
  const row: Row = {
    ...life,
    pId,
    pName: name,
    pCode: `JC-${life.pCreateTime.slice(0, 4)}-${String(number).padStart(3, '0')}`,
    pParentId: parent?.pId ?? '0',
    pParentName: parent?.pName ?? '',
    pParentCode: parent?.pCode ?? '',
    // One project is disabled, so that pickers have something to leave out.
    pStatus: name.includes('亮化') ? null : '1',
    state: 7,
    pOverview: `${name}位于江城市，总投资约${Math.round(invested / 10000)}万元，计划分阶段实施。`,
    pInvTotal: invested,
    Cumulativeinvestment: invested,
    pApproveBudget: invested,
    pCalculateRoughlyAmount: Math.round(invested * 1.1),
    pEstimateAmount: Math.round(invested * 1.05),
    pUseUnit: use,
    pApprovalUnit: '江城市发展和改革委员会',
    pConstructionUnitName: owner.cName,
    paConcentrateUnitName: owner.cName,
    paConcentrateUnitId: owner.cId,
    pCompetentDepartment: '工程管理部',
    pCompetentDepartmentName: '工程管理部',
    pCreateUserName: user.uName,
  }
  // `registered` reads the dates and the total from `row`, so the row must be complete first. It
  // goes on drawing from the same `dice`, hence a new draw above changes the register's values as
  // well.
  return { ...row, ...registered(row, number, dice) }
}

export const projects: Row[] = Object.entries(tree).flatMap(([name, parts]) => {
  // The parent has to be made before its parts: they take the ids right after it and copy its id,
  // name and code.
  const parent = project(name, parts.length)
  return [parent, ...parts.map((part) => project(`${name.replace(/工程$|项目$/, '')}-${part}`, 0, parent))]
})

/** The part of a project's investment that isn't its sub-projects'. */
export const worthAlone = ({ pId }: Row) => worthOf(pId)
