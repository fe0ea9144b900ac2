import type { Records } from '../records/records'
import { userByAccount, type User } from '../server/people'
import type { Flows } from './flows'

const opinions = ['同意。', '同意，请按计划推进。', '资料齐全，同意。', '已核实，同意办理。']

const people = (...accounts: [string, string]) => accounts.map((name) => userByAccount(name)!) as [User, User]

/** Takes each sample record through its flow, up to the point that matches its state. */
export function startSampleFlows(records: Pick<Records, 'samples' | 'ours'>, flows: Flows) {
  const ours = people('leader', 'director')
  const colleagues = people('zhouqiang', 'liuyang')
  // Nobody approves their own record, so a deputy takes the step of a handler who created it.
  const deputies = people('demo', 'huangmin')
  const clock = flows.now
  let time = 0
  let said = 0
  flows.now = () => new Date((time += 25 * 60_000))

  for (const { id, family, index, user, created, state } of records.samples) {
    const code = family.details?.task?.templatecode
    if (!code || !state || flows.history(id).length) continue
    // Only the newest records of a kind wait for `leader` and `director`; older ones wait for their colleagues.
    const isOurs = records.ours.has(family.directory) && (state === 7 || index < 8)
    const [first, second] = (isOurs ? ours : colleagues).map((one, step) =>
      one === user ? deputies[isOurs ? step : 1] : one,
    ) as [User, User]
    time = new Date(created.replace(' ', 'T')).getTime()
    const pass = (from: User, to?: User) =>
      flows.approve(flows.waiting(id)!.id, from, to?.uId, opinions[said++ % opinions.length]!, false)

    flows.start(id, code, user, first.uId, '')
    if (state === 2) flows.sendBack(flows.waiting(id)!.id, first, false, false, '请补充相关附件后重新提交。')
    // Of the records under way some wait at the first step, the others at the second.
    if (state === 7 || (state === 1 && index % 8)) pass(first, second)
    if (state === 7) pass(second)
  }
  flows.now = clock
  const lately = Date.now() - 30 * 86_400_000
  for (const copy of flows.copies.values()) if (copy.sent.getTime() < lately) copy.read = copy.sent
}
