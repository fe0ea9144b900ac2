import { shallowReactive } from 'vue'
import { store } from '@/phone/store'
import { wan, type Cell, type Env, type Row } from '@/records'
import type { SaveForTask } from '@/records/details/definition'
import { createOrUpdateContractWithMoneyPay } from '@/server/api/contracts'
import { getNextActivities } from '@/server/api/flow'
import { Refusal } from '@/server/errors'
import { shift } from '@/ui/decimal'

// The handler of the flow's last step may correct a contract's amounts and its payment plan.

export const task = { taskname: 'Quillet通用合同', templatecode: 'GeneralContract01' }

export const planLines: Cell[] = [
  ['支付节点：', 'cppName'],
  ['支付条款：', 'cppClause'],
  ['付款额(万元)：', 'cppMoney', wan()],
  ['备注：', 'cppRemark'],
]

/** The contracts that may be corrected, each with its JSON as last read or saved, to detect unsaved changes. */
const stored = shallowReactive(new WeakMap<Row, string>())

export const isCorrectable = (contract: Row) => stored.has(contract)
export const isUnsaved = (contract: Row) => stored.get(contract) !== JSON.stringify(contract)

/** An empty input is valid, and is saved as 0. */
export const isAmount = (value: unknown) => !value || !!shift(value, 0)

/** Allows corrections if the user's task is the flow's last step. Only "去审批" saves them, so a task is needed. */
export async function openCorrections(contract: Row, { query }: Env) {
  if (!query.todo || isCorrectable(contract)) return
  const condition = JSON.stringify(contract)
  const answer = await getNextActivities({
    clientid: '',
    companyid: 'ALL',
    condition,
    filseId: contract.conId,
    projectid: contract.pId,
    solutionid: null,
    taskid: query.taskID,
    ...task,
    user_id: store.get('userID'),
  })
  if (!answer?.datasstus && !answer?.Array) throw new Refusal('无法取得流程的下一步')
  if (answer.datasstus === 'end') stored.set(contract, condition)
}

/** Typed amounts are held as decimal texts in yuan, and are sent as numbers. */
function toNumbers(rows: Row[], field: string) {
  for (const row of rows) if (typeof row[field] === 'string') row[field] = Number(row[field])
}

export async function saveCorrections(contract: Row, save: SaveForTask) {
  if (!isCorrectable(contract)) return
  const before = JSON.parse(stored.get(contract)!)
  /** The rows that the user edited or added. The others are saved unchanged, even if their amounts are invalid. */
  const touched = (list: string): Row[] => {
    const read = (before[list] ?? []).map((row: Row) => JSON.stringify(row))
    return (contract[list] ?? []).filter((row: Row) => !read.includes(JSON.stringify(row)))
  }
  const wrong = touched('moneyDtlModels').find((row) => !isAmount(row.cmdMoney))
  if (wrong) throw new Refusal(`请输入正确的${wrong.cmdName ?? ''}金额`)
  toNumbers(touched('moneyDtlModels'), 'cmdMoney')
  toNumbers(touched('payPlanModels'), 'cppMoney')
  const corrected = ['moneyDtlModels', 'payPlanModels']
    .filter((list) => JSON.stringify(contract[list]) !== JSON.stringify(before[list]))
    .map((list) => [list, contract[list]])
  if (await save(Object.fromEntries(corrected), createOrUpdateContractWithMoneyPay))
    stored.set(contract, JSON.stringify(contract))
}
