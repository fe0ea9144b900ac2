import { fieldsWithColons, flowState, input, type Cell, type Family, type Field } from '@/records'
import { workReport } from './workReport'

/** The period that a report covers: its lines on the card and in the details, and its form fields with the title. */
export interface Period {
  card: Cell[]
  rows: Cell[]
  fields: Field[]
}

interface OfficeReport {
  /** Serves as the directory's last part, the template code and the task code. */
  code: string
  name: string
  type: string
  /** The `wrType` that the list asks for, if it differs from `type`. */
  listed?: string
  period: Period
  content: string
  /** Heading of the form. */
  heading?: string
  /**
   * Set if the phone can create the report and edit its drafts. It holds the change form's heading, and whether that
   * form's labels end in colons.
   */
  change?: { heading?: string; colons?: boolean }
}

export const title = input.text('标题', 'wrTitle', { required: '标题不能为空', placeholder: '请输入标题' })

/** A staff member's report in rich text. It belongs to no project and no contract. */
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
