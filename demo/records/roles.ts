import type { Row } from '../../src/records'
import { companies, companyById, owner, users, type User } from '../server/people'
import { Dice } from './random'
import type { Subject } from './words'

const ownerId = owner.cId

/** What a label says about a company's part in the project, with the company that plays it. */
const roles: [RegExp, string][] = [
  [/监理/, '4'],
  [/勘[察探]/, '6'],
  [/检测|见证/, '8'],
  [/代理|采购服务/, '12'],
  [/造价|咨询|审核/, '7'],
  [/设计|编制/, '5'],
  [/代建|物业/, '11'],
  [/施工|承包|乙方/, ''],
  [/建设|甲方|招标|业主|付款|主管|委托|申请|申报|填报|上报|实施|所属|使用|评价|牵头|责任单位/, ownerId],
]

/** The contract's other party, which is the contractor of most samples. */
const partner = ({ contract }: Subject) => companies.find(({ cId }) => cId === contract.conPartyBId) ?? companies[1]!

/** The company that fits a label: "监理单位" gets the supervisor. Where the label names no role, it is the contractor. */
export function companyFor(label: string, subject: Subject): Row {
  const id = roles.find(([pattern]) => pattern.test(label))?.[1]
  return id ? companyById(id) : partner(subject)
}

/** The roles of people whose label doesn't name their company. All others work for the owner. */
const ofContractor = /项目经理|技术|法人|代表$|经办|授权|驻场|送样|整改.*人|(单位|现场|主要)负责人/

/** The name of the person in a role, for samples whose label doesn't tell it. */
export const nameOf = (role: string) => (subject: Subject) => personFor(role, subject).uName

/** The person who fits a label. It is the same one for all fields of the same label, such as a name and an id. */
export function personFor(label: string, subject: Subject): User {
  const named = roles.some(([pattern]) => pattern.test(label)) || ofContractor.test(label)
  const { cId } = named ? companyFor(label, subject) : owner
  const staff = users.filter((user) => user.cId === cId && !/会计|文员/.test(user.uPosition))
  return new Dice(subject.created + label).pick(staff) ?? subject.user
}

/** The people who may have created a record of this kind. The owner's staff create most of them. */
export function authorsOf(kind: string, contract: Row): User[] {
  const isContractors = /^施工([日周月]报|准备|组织)|完工申请|延期/.test(kind)
  const company = /监理|旁站|交底/.test(kind) ? '4' : isContractors ? contract.conPartyBId : ''
  const staff = users.filter(({ cId }) => cId === company)
  // The first four are the accounts that people log in with.
  return staff.length ? staff : users.slice(4, 9)
}
