import { fieldsWithColons, flowState, input, type Cell, type Family, type Field } from '@/records'
import { workReport } from './workReport'

/** What a report covers: on its card, in its details, and as the form asks for it beside the title. */
export interface Period {
  card: Cell[]
  rows: Cell[]
  fields: Field[]
}

interface OfficeReport {
  /** Directory, template and task code: the server has one name for all three. */
  code: string
  name: string
  type: string
  /** The kind that the list asks for, when it isn't the one that the form writes. */
  listed?: string
  period: Period
  content: string
  /** Heading of the form. */
  heading?: string
  /** Written on the phone, and changed there while it is a draft: the change form's heading, and whether its labels end in colons. */
  change?: { heading?: string; colons?: boolean }
}

export const title = input.text('标题', 'wrTitle', { required: '标题不能为空', placeholder: '请输入标题' })

/** A report that a member of staff writes with a rich text; it belongs to no project and no contract. */
export function officeReport({
  code,
  name,
  type,
  listed = type,
  period,
  content,
  heading,
  change,
}: OfficeReport): Family {
  const fields = [
    input.readonly('填报人', 'wrCreateUname'),
    ...period.fields,
    input.html(content, 'wrContent', { placeholder: '请输入正文' }),
    input.attachments(),
  ]
  return workReport({
    directory: `pageH/OA/WorkReport/${code}`,
    name,
    code,
    type,
    list: {
      filter: { wrType: listed },
      search: 'wrTitle',
      placeholder: '搜索标题',
      title: 'wrTitle',
      lines: [...period.card, ['创建人：', 'wrCreateUname'], ['状态：', 'wrState', flowState]],
      opens: 'button',
      canCreate: !!change,
      canChange: change && (({ wrState }) => wrState == 0),
    },
    details: {
      pieces: [
        ['填报人', 'wrCreateUname'],
        ...period.rows,
        ['标题', 'wrTitle'],
        { kind: 'html', label: content, value: 'wrContent' },
      ],
    },
    form: {
      heading,
      fields,
      initial: { pName: '', conName: '' },
      edit: change && { heading: change.heading, fields: change.colons ? fieldsWithColons(fields) : fields },
    },
  })
}
