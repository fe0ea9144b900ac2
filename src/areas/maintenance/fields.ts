/*
 * Provides the required project and contract fields with which the maintenance forms begin,
 * project first.
 */
import { input } from '@/records'

export const projectAndContract = [
  input.project({ required: '项目名称不能为空！', picker: { bareBelow: true } }),
  input.contract('合同名称', { conId: 'conId', conName: 'conName' }, { required: '合同名称不能为空！' }),
]
