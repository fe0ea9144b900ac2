import { input, keptAmount, type Field } from '@/records'
import type { ProjectPickerOptions } from '@/workflow/pickers/projectRequest'
import { directions } from './shared'

export const projectFrom = (picker: ProjectPickerOptions) => input.project({ required: '项目不能为空！', picker })

export const project = projectFrom({ sorted: true })

export const contractOn = (card: 'named' | 'plain') =>
  input.contract('合同名称', { conName: 'conName', conId: 'conId' }, { required: '合同不能为空！', card })

/** The contract's code and amount are shown but not sent: the server reads them from the contract. */
export const contractWithAmount = [
  input.contract(
    '合同名称',
    { conName: 'conName', conId: 'conId', _conCode: 'conCode', _conMoneyTotal: 'conMoneyTotal' },
    { required: '合同不能为空！' },
  ),
  input.readonly('合同编码', '_conCode'),
  input.readonly('合同金额(元):', '_conMoneyTotal', { format: keptAmount }),
]

/** A read-only field for a number that the server assigns when it first saves the record. */
export const serverNumber = (label: string, field: string) =>
  input.readonly(label, field, { placeholder: '自动编号', initial: undefined })

/** An increase or a decrease, as two fields: its `direction` (1 or 0), and its `size`, which is sent as typed. */
export const signed = (
  label: string,
  direction: string,
  size: string,
  { required, placeholder }: { required: string; placeholder: string },
): Field[] => [
  input.choice(label, direction, directions, { initial: 1 }),
  input.number('', size, { required, mark: false, placeholder }),
]
