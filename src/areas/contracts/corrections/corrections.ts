import { wan, type Cell, type Env, type Row } from '@/records'
import type { SaveForTask } from '@/records/details/definition'
import { editedOf, isEditable } from '@/records/details/editable'
import { nextStepQuestion } from '@/records/details/nextSteps'
import type { Entries } from '@/records/form/entries'
import { createOrUpdateContractWithMoneyPay } from '@/server/api/contracts'
import { Refusal } from '@/server/errors'
import { shift } from '@/ui/decimal'
import { readNextSteps } from '@/workflow/approval/steps'

// The handler of the flow's last step may correct a contract's amounts and its payment plan.

export const task = { taskname: 'Quillet通用合同', templatecode: 'GeneralContract01', projectid: 'pId' }

export const planLines: Cell[] = [
  ['支付节点：', 'cppName'],
  ['支付条款：', 'cppClause'],
  ['付款额(万元)：', 'cppMoney', wan()],
  ['备注：', 'cppRemark'],
]

/** An empty input is valid, and is saved as 0. */
export const isAmount = (value: unknown) => !value || !!shift(value, 0)

const planFields = ['cppName', 'cppClause', 'cppMoney', 'cppRemark']
const shape = {
  lists: {
    moneyDtlModels: { id: 'cmdId', typed: ['cmdName', 'cmdMoney'] },
    payPlanModels: { id: 'cppId', typed: planFields },
  },
}

/** Allows corrections if the user's task is the flow's last step. Only "去审批" saves them, so a task is needed. */
export async function openCorrections(contract: Row, env: Env) {
  if (!env.query.todo || isEditable(contract, env)) return
  const question = nextStepQuestion({ ...task, solutionid: null }, contract, contract.conId, env)
  if ((await readNextSteps(question)).datasstus !== 'end') return
  const { openForEditing } = await import('@/records/details/edited')
  openForEditing(contract, env, shape)
}

/** Typed amounts are held as decimal texts in yuan, and are sent as numbers. */
function toNumbers(rows: Row[], field: string) {
  for (const row of rows) if (typeof row[field] === 'string') row[field] = Number(row[field])
}

export async function saveCorrections(contract: Row, save: SaveForTask, env: Env) {
  if (!isEditable(contract, env)) return
  /** The fields of the payment plan, once they are shown. */
  const plan: Entries | undefined = env.state.plan
  if (plan?.check()) throw new Refusal(plan.errors.payPlanModels!)
  const before = editedOf(env)!.read
  /** The rows that the user edited or added. The others are saved unchanged, even if their amounts are invalid. */
  const touched = (list: string): Row[] => {
    const read = (before[list] ?? []).map((row: Row) => JSON.stringify(row))
    return (contract[list] ?? []).filter((row: Row) => !read.includes(JSON.stringify(row)))
  }
  const wrong = touched('moneyDtlModels').find((row) => !isAmount(row.cmdMoney))
  if (wrong) throw new Refusal(`请输入正确的${wrong.cmdName ?? ''}金额`)
  toNumbers(touched('moneyDtlModels'), 'cmdMoney')
  toNumbers(touched('payPlanModels'), 'cppMoney')
  await save(createOrUpdateContractWithMoneyPay)
}
