import { input } from '@/records'

export const project = input.project({ required: '项目不能为空！' })

/** The contract field. Its picker is a popup, unless `screen` names a picker screen. */
export const contract = (screen?: string) =>
  input.contract(
    '合同名称',
    { conId: 'conId', conName: 'conName' },
    { required: '合同不能为空！', screen, early: !!screen },
  )

export const title = (field: string) =>
  input.text('标题', field, { required: '标题不能为空！', placeholder: '请输入标题' })
