import dayjs from 'dayjs'
import type { Row } from '../../src/records'
import { page, type Answers, type Call } from '../answers'
import type { Store } from '../area'
import { Dice, stamp } from '../records/random'
import { sections } from './bidding/sections'
import { contracts } from './contracts/contracts'
import { projects } from './projects/projects'

const service = '/pm/v1/riskWarn/'

const levels: Record<string, string> = { '04': '提示信息', '01': '一级预警', '02': '二级预警', '03': '三级预警' }

// Kind, level, name, what it watches, the problem behind it, the unit of its measure, and how often it was raised.
const indicators: [string, string, string, string, string, string, number][] = [
  ['04', '02', '隐患整改超期', '安全隐患超过整改期限未闭合', '安全隐患久拖不决', '天', 72],
  ['02', '01', '累计变更超限', '累计变更金额占合同金额的比例', '投资失控', '%', 14],
  ['03', '03', '材料未检先用', '材料使用时间早于检测报告', '质量把关不严', '天', 41],
  ['01', '02', '关键节点逾期', '关键节点实际完成时间晚于计划', '工期延误', '天', 23],
  ['02', '03', '进度款超付', '累计支付比例高于形象进度', '资金超付', '%', 17],
  ['02', '04', '保函即将到期', '履约保函剩余有效期不足', '担保失效', '天', 12],
  ['01', '04', '周报逾期未报', '施工周报超过规定时间未提交', '信息报送滞后', '天', 31],
  ['03', '01', '未验收先使用', '投入使用时间早于竣工验收', '违规使用', '天', 6],
]

const units = ['第一项目部', '第二项目部', '前期开发部', '安全质量部', '合约造价部', '']
const watched = projects.filter(({ pParentId }) => pParentId === '0')

/** All samples lie in this year, which the charts show at first, so that charts and lists count the same warnings. */
const thisYear = dayjs().diff(dayjs().startOf('year'))

const warnings = indicators.flatMap(([rwiType, rwiLevel, rwiName, rwiDesc, rwiProblem, unit, times], index) => {
  const { pId, pName } = watched[index % units.length]!
  const { conName, conCode } = contracts.find((contract) => contract.pId === pId)!
  const dice = new Dice(rwiName)
  return Array.from({ length: times }, (_, turn): Row => {
    const raised = dayjs().subtract((thisYear * (turn + dice.between(10, 90) / 100)) / times, 'millisecond')
    const age = dayjs().diff(raised, 'day')
    const rwTime = stamp(raised.toDate())
    const source = {
      合同编码: conCode,
      预警规则: rwiDesc,
      [`预警阈值(${unit})`]: 5,
      [`实际值(${unit})`]: dice.between(6, 28),
    }
    return {
      rwCode: `YJ-${rwTime.slice(0, 10).replaceAll('-', '')}-${dice.digits(4)}`,
      rwState: dice.pick(age < 45 ? [0, 0, 1, 1, 7] : [7, 7, 7, 7, 7, 7, 2]),
      rwTime,
      rwContent: JSON.stringify(source),
      dName: units[index % units.length],
      secName: sections.find((section) => section.pId === pId)!.secName,
      ...{ pId, pName, conName, rwiType, rwiLevel, rwiName, rwiDesc, rwiProblem },
    }
  })
})

export const stores: Store[] = [
  { service, key: 'rwId', rows: warnings.sort((one, other) => other.rwTime.localeCompare(one.rwTime)) },
]

/** The warnings between two days whose project matches `pName`, grouped by a field, the largest group first. */
function grouped({ records }: Call, field: string, first?: string, last?: string, pName = ''): Row[][] {
  const groups = new Map<unknown, Row[]>()
  for (const row of records.rows(service)) {
    const day = row.rwTime.slice(0, 10)
    if ((first && day < first) || (last && day > last) || !row.pName.includes(pName)) continue
    groups.set(row[field], [...(groups.get(row[field]) ?? []), row])
  }
  return [...groups.values()].sort((one, other) => other.length - one.length)
}

const handling = (rows: Row[]) => [7, 2, 0, 1].map((state) => rows.filter(({ rwState }) => rwState === state).length)

export default {
  'POST /pm/riskWarn/v1/iskWarnAnnualQuery/getRiskWarnAnnualQueryCount': ({ startTime, endTime }, call) =>
    grouped(call, 'rwiLevel', startTime, endTime).map((rows) => {
      const [Approved, Approvalfailed, Pending, Underapproval] = handling(rows)
      return {
        D_Name: levels[rows[0]!.rwiLevel],
        countstr: rows.length,
        Approved,
        Approvalfailed,
        Pending,
        Underapproval,
      }
    }),

  'POST /pm/riskWarn/v1/keyIndicatorQuery/getKeyIndicatorQuery': (request, call) =>
    page(grouped(call, 'rwiName', request.startdata, request.enddata, request.pName), request).map((rows) => {
      const { pName, rwiType, rwiName, rwiDesc, rwiProblem, rwiLevel } = rows[0]!
      return { pName, rwiType, rwiName, rwiDesc, rwiProblem, rwiLevel, countstr: rows.length }
    }),

  'POST /pm/riskWarn/v1/departmentTaskQuery/getDepartmentTaskQueryCount': (request, call) =>
    page(grouped(call, 'dName', request.startTime, request.endTime, request.pName), request).map((rows) => {
      const { pName, dName, rwTime } = rows[0]!
      const [approved, approvalfailed, pending, underapproval] = handling(rows)
      return { pName, C_Name: dName, rwTime, countstr: rows.length, approved, approvalfailed, pending, underapproval }
    }),
} satisfies Answers
