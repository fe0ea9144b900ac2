import {
  dateTime,
  dictionary,
  input,
  keptAmount,
  type Cell,
  type Field,
  type Format,
  type Piece,
  type Row,
  type SubmitDefinition,
} from '@/records'
import { pagedUsers, type Choice, type ChoiceRequest } from '@/workflow/pickers/choices'
import { getQsTypeTreeList } from './api'

// Shared by the quality, safety and Beijing inspections, which are one kind of record on the server.

export const inspectionType = dictionary('Tarvex_ZLAQJCLX')
const problemNature = dictionary('Tarvex_WTXZ')
export const evaluationItem = dictionary('Tarvex_AQJCPJXM')

export const withOpinion: SubmitDefinition = { fileKey: 'filseId', flowid: true, opinion: 'required' }

export const cardLines = (time: Format): Cell[] => [
  ['合同名称：', 'conName'],
  ['检查类型：', 'qsrType', inspectionType],
  ['问题类别：', 'qstName'],
  ['问题性质：', 'qsrProblemNature', problemNature],
  ['检查时间：', 'qsrTime', time],
  ['要求整改时间：', 'qsrRectifyRequireTime', time],
]

export const whereFound: Piece[] = [
  ['项目名称', 'pName'],
  ['合同名称', 'conName'],
  ['合同编号', 'conCode'],
  ['合同金额(元)', 'conMoneyTotal', keptAmount],
  ['检查类型', 'qsrType', inspectionType],
  ['问题主要类别', 'qstName'],
  ['检查位置/资料', 'qsrPosition'],
]

export const problem: Piece[] = [
  ['问题描述', 'qsrDes'],
  ['整改意见', 'qsrRectifyRequire'],
  ['问题性质', 'qsrProblemNature', problemNature],
]

export const people: Piece[] = [
  ['整改责任人', 'qsrRectifyUame'],
  ['整改督办人', 'qsrSuperviseUname'],
]

export const photos: Piece[] = [
  { kind: 'files', label: '整改前照片', relation: 'qsrPic' },
  { kind: 'files', label: '整改后照片', relation: 'qsrRectifyPic' },
]

export const created: Piece[] = [
  ['创建人', 'qsrCreateUname'],
  ['创建时间', 'qsrCreateTime', dateTime],
]

type Options<Input extends (...given: any[]) => Field> = Partial<NonNullable<Parameters<Input>[2]>>

export const contract = (rest?: Options<typeof input.contract>) =>
  input.contract(
    '合同名称',
    { conId: 'conId', conName: 'conName', conCode: 'conCode', conMoneyTotal: 'conMoneyTotal' },
    { required: '合同不能为空！', ...rest },
  )

export const rectifier = (rest?: Options<typeof input.user>) =>
  input.user(
    '整改责任人：',
    { qsrRectifyUid: 'uId', qsrRectifyUame: 'uName' },
    { required: '整改责任人不能为空!', mark: false, ...rest },
  )

export const supervisor = (rest?: Options<typeof input.user>) =>
  input.user('整改督办人：', { qsrSuperviseUid: 'uId', qsrSuperviseUname: 'uName' }, rest)

export const problemType = (rest?: Options<typeof input.tree>) =>
  input.tree('问题主要类别：', 'qstId', {
    load: getQsTypeTreeList,
    node: { id: 'qstId', name: 'qstName', children: 'childNodes' },
    named: '_qstName',
    placeholder: '请选择问题主要类别',
    button: '选择问题主要类别',
    ...rest,
  })

export const foundOn = input.day('检查时间', 'qsrTime', { required: '检查时间不能为空！' })
export const dueOn = input.day('要求整改时间：', 'qsrRectifyRequireTime', {
  required: '要求整改时间不能为空！',
  mark: false,
})

export const photosBefore = (label: string, rest?: Parameters<typeof input.attachments>[1]) =>
  input.upload(label, { relation: 'qsrPic', ids: 'qsrPicIds', ...rest })

const usersAsked = (differences: (asked: ChoiceRequest) => Row): Choice => ({
  ...pagedUsers,
  request: (asked) => ({ ...pagedUsers.request(asked), ...differences(asked) }),
})

const rectifiers = usersAsked(({ moment }) => (moment === 'search' ? { cName: '' } : {}))
const supervisors = usersAsked(({ moment, keyword = '' }) => ({
  uState: moment === 'first' ? '1' : 1,
  uName: keyword,
  cName: '',
}))

/** The first fields of the quality form and the safety form. */
export const parties = (card: 'named' | 'amount'): Field[] => [
  input.project({ required: '项目不能为空！' }),
  contract({ screen: 'contact', card }),
  input.readonly('合同编码', 'conCode'),
  input.readonly('合同金额', 'conMoneyTotal', { format: keptAmount }),
  rectifier({ screen: 'user', picker: rectifiers }),
  supervisor({ screen: 'suser', picker: supervisors }),
  input.dictionary('检查类型', 'qsrType', 'Tarvex_ZLAQJCLX', { placeholder: '请选择检查类型' }),
]

export const description: Field[] = [
  input.area('检查位置/资料：', 'qsrPosition', {
    required: '检查位置不能为空！',
    mark: false,
    placeholder: '请输入检查位置',
  }),
  input.area('问题描述', 'qsrDes', { required: '问题描述不能为空！', placeholder: '请输入问题描述' }),
  input.area('整改意见', 'qsrRectifyRequire', { placeholder: '请输入整改意见', initial: undefined }),
  input.dictionary('问题性质', 'qsrProblemNature', 'Tarvex_WTXZ', { placeholder: '请选择问题性质' }),
]

export const realRectifier = input.readonly('实际整改人：', 'qsrRectifyRealUname', { placeholder: '' })

/** Initial values of a new finding. Its state is the text "0", while the area's other records use a number. */
export const unrectified: Row = { qsrState: '0', qsrShortMessage: '', qsrRectifyPic: '' }
