import type { Env, Row } from '@/records'

/** What the server sets about the rows of a contract. Two of the codes differ only in their first letter. */
export const contractConfig = [
  'conPartyBAgent',
  'conPartyBPmVisible',
  'contractFieldFemoval',
  'conSecName',
  'ContractFieldFemoval[]',
  'conPartyBLegal[]',
  'conTd[]',
]

const partsOf = (value = '') => value.split(',')

/** The section's label, the middle one of three parts. */
export function conSecName(_: Row, { config }: Env): string {
  const parts = partsOf(config.conSecName)
  return parts.length === 3 ? parts[1]! : '工程名称'
}

/** Party B's agent may bear another name, which his number and telephone then bear too. */
const agentLabel =
  (usual: string, ending: string) =>
  (_: Row, { config }: Env): string => {
    const parts = partsOf(config.conPartyBAgent)
    return parts.length === 3 && parts[0] === '1' && parts[1] === '1' ? parts[2] + ending : usual
  }

export const AgentLabel = agentLabel('乙方经办人', '')
export const PoxyNumLabel = agentLabel('乙方经办人社保号', '社保号')
export const AgentTelLabel = agentLabel('乙方经办人联系电话', '手机号')

export const conPartyBPmVisible = (_: Row, { config }: Env) => config.conPartyBPmVisible !== '0'
export const conBasisFemoval = (_: Row, { config }: Env) => !partsOf(config.contractFieldFemoval).includes('conBasis')

/** A row that shows only where the server has some value for it, "0" included. */
export const switchedOn =
  (code: string) =>
  (_: Row, { config }: Env) =>
    !!config[`${code}[]`]

/** The names of removed fields, in which a field's own name is looked for. */
export type Removed = (env: Env) => string | undefined
export const removedByList: Removed = ({ config }) => config['ContractFieldFemoval[]']
/** Goods contracts follow the other setting, and go without these fields until it is known. */
export const removedByValue: Removed = ({ config }) =>
  config.contractFieldFemoval ??
  'conBasis,conBasisFile,conPayClause,conAcceptanceClause,conDefaultClause,conPbBeneficiaryId,conCaBankName,conWaBankName,conCaBankNum,conWaBankNum'
export const unlessRemoved = (field: string, removed: Removed) => (_: Row, env: Env) => !removed(env)?.includes(field)
