import { unpack } from '@/navigation'
import {
  cut,
  flowState,
  input,
  kept,
  type Env,
  type Field,
  type FormDefinition,
  type ListDefinition,
  type Piece,
  type Row,
} from '@/records'
import { Refusal } from '@/server/errors'
import { ownCompany } from '@/server/session'
import type { Choice } from '@/workflow/pickers/choices'
import { getMeEnterApplyDtlList } from './api'

// Shared by the three records of a delivery of materials: its application, its inspection and its testing.

export const applicationDetails = 'pageG/MaterialEquipment/EnterApply/EnterApplyDetail'

/** These forms send the template's code in two fields, and the first handler's name along with the id. */
export const filing = {
  template: { taken: { tId: 'tId', tCode: 'tCode', fileCode: 'tCode', fileTitle: 'tName' } },
  submit: { handler: { smstype: '0' }, candidate: 'named' },
} satisfies Partial<FormDefinition>

/** Cards for an application's material lines, which are loaded `size` at a time. */
export const appliedLines = (size: number): Piece => ({
  kind: 'cards',
  heading: '材料设备清单',
  load: getMeEnterApplyDtlList,
  request: ({ eaId }) => ({ page: 1, size, eaId }),
  title: 'metName',
  lines: [
    ['规格/型号：', 'eadStandardType'],
    ['本次报审数量：', 'eadCount', kept],
    ['品牌：', 'eadBrandName'],
    ['生产厂家：', 'eadManufacturer'],
    ['供应商：', 'eadSupplierName'],
    ['供货单号：', 'eadSupplyOrderNo'],
    ['批号：', 'eadBatchNumber'],
    ['供货单日期：', 'eadSupplyOrderNoDate', cut(10)],
    ['出厂日期：', 'eadProductDate', cut(10)],
    ['生产地址：', 'eadProductionAddress'],
    ['备注：', 'eadRemark'],
  ],
})

const linesOf = (eaId: string): Choice => ({
  heading: '材料设备报审清单',
  load: getMeEnterApplyDtlList,
  request: () => ({ page: 1, size: 50, eaId }),
  title: ({ metName }) => `材料设备品种:${metName ?? ''}`,
  lines: [
    ['本次报审数量：', 'eadCount', kept],
    ['规格/型号：', 'eadStandardType'],
    ['品牌：', 'eadBrandName'],
    ['供应商：', 'eadSupplierName'],
    ['批号：', 'eadBatchNumber'],
  ],
})

/** A field for a line's dialog, which picks one of the material lines of the form's application. */
export const appliedLine = (taken: string[], rest: { required: string; wholeRow?: boolean }): Field =>
  input.record('材料设备品种：', alike('metName', ...taken), (_, { whole }) => linesOf(whole.eaId), {
    placeholder: '请选择材料设备品种',
    button: '选择材料设备品种',
    ...rest,
  })

/** Copies fields under the same names: `alike('pId')` gives `{ pId: 'pId' }`. */
export const alike = (...names: string[]) => Object.fromEntries(names.map((name) => [name, name]))

/**
 * A form's `start`: copies from the line that was pressed in the `queue` tab. `taken` maps each field of the record to
 * a field of that line.
 */
export const fromQueue = (taken: Record<string, string>) => (query: Env['query']) => {
  const line = unpack<Row>(query.list)
  if (!line?.eaId) throw new Refusal('请从进场报审列表中选择材料设备')
  return Object.fromEntries(Object.entries(taken).map(([field, source]) => [field, line[source]]))
}

interface Queue {
  /** The label of the button on a line that is still open. */
  action: string
  label: string
  /** The request field that filters the lines by status: 0 all, 1 open, 2 done. */
  status: string
  open: string
  done: string
}

/** The tab that lists the material lines of the company's approved applications, as a queue to work through. */
export const queue = ({ action, label, status, open, done }: Queue): [string, Partial<ListDefinition>] => [
  '进场报审',
  {
    load: getMeEnterApplyDtlList,
    filter: () => ({ cId: ownCompany(), eaState: 7, eaWitness: 1 }),
    size: 5,
    search: undefined,
    radio: {
      label,
      field: status,
      options: [
        ['全部', 0],
        [open, 1],
        [done, 2],
      ],
      initial: 1,
    },
    label: '材料设备品种:',
    title: 'metName',
    lines: [
      ['进场编号：', 'eaCode'],
      ['建设单位：', 'pConstructionUnitName'],
      ['项目名称：', 'pName'],
      ['合同名称：', 'conName'],
      ['施工单位：', 'conPartyBName'],
      ['进场日期：', 'eaDate', cut(10)],
      ['流程状态：', 'eaState', flowState],
    ],
    state: undefined,
    opens: 'nothing',
    actions: [
      { label: action, show: (_, on) => on.chosen[status] === 1, run: (list, on) => on.open('./update', { list }) },
      {
        label: '进场报审详情',
        show: (_, on) => on.chosen[status] !== 1,
        run: ({ eaId }, on) => on.open(applicationDetails, { entityID: eaId, name: on.title }),
      },
    ],
  },
]
