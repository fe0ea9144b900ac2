import type { Env, Row } from '@/records'

/**
 * The configuration values that hide or rename a contract's rows. `contractFieldFemoval` and `ContractFieldFemoval` are
 * two different values.
 */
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

/** The label of the section's row: the second of the setting's three comma-separated parts, or "工程名称". */
export function conSecName(_: Row, { config }: Env): string {
  const parts = partsOf(config.conSecName)
  return parts.length === 3 ? parts[1]! : '工程名称'
}

/**
 * The setting can rename party B's agent: "1,1,联系人" gives the labels "联系人", "联系人社保号" and "联系人手机号".
 */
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

/** A `show` condition: true if the configuration has any value for `code`, even "0". */
export const switchedOn =
  (code: string) =>
  (_: Row, { config }: Env) =>
    !!config[`${code}[]`]

/** Gives the setting that lists the fields to hide. A field is hidden if its name occurs anywhere in that text. */
export type Removed = (env: Env) => string | undefined
export const removedByList: Removed = ({ config }) => config['ContractFieldFemoval[]']
/** Goods contracts use the other setting. While it is missing or not yet loaded, the fields listed here are hidden. */
export const removedByValue: Removed = ({ config }) =>
  config.contractFieldFemoval ??
  'conBasis,conBasisFile,conPayClause,conAcceptanceClause,conDefaultClause,conPbBeneficiaryId,conCaBankName,conWaBankName,conCaBankNum,conWaBankNum'
export const unlessRemoved = (field: string, removed: Removed) => (_: Row, env: Env) => !removed(env)?.includes(field)
