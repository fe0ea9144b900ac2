import { amountOrZero, cut, dictionary, input, keptAmount, tags, type Piece, type Row } from '@/records'
import { GetAllCompanyList } from '@/server/api/organisation'
import { Refusal } from '@/server/errors'
import { rowsOf } from '@/server/request'
import { ownCompany } from '@/server/session'
import { getCompletionAcceptanceById } from './api'
import { acceptanceStage, dateAndContent, fixedType, project, typeName } from './acceptance'

const unitType = dictionary('Tarvex_DWLX')

const documents = [
  ['合同文件', 'caConFile', 'caConFileIds'],
  ['施工管理和技术资料', 'caTechnologyFile', 'caTechnologyFileIds'],
  ['主要材料质量合格文件及进场复试报告', 'caQualifiedFile', 'caQualifiedFileIds'],
  ['工程自检合格报告', 'caSelfCheckFile', 'caSelfCheckFileIds'],
  ['预验收合同文件', 'caPreAcceptance', 'caPreAcceptanceIds'],
  ['结算资料', 'caSettlementFile', 'caSettlementFileIds'],
] as const

/** The applicant is the user's own company. Its name is looked up in the list of all companies. */
async function readApplicant(record: Row) {
  const cId = ownCompany()
  record.caApplicant = cId
  const companies: Row[] = await rowsOf(GetAllCompanyList({}))
  if (!companies.length) throw new Refusal('没有找到单位信息')
  return { caApplicantName: companies.find((company) => company.cId === cId)?.cName ?? record.caApplicantName }
}

export const ConAcceptance02 = acceptanceStage({
  code: 'ConAcceptance02',
  name: '完工验收',
  caType: '02',
  pieces: [
    ['项目名称', 'pName'],
    ['合同名称', 'conName'],
    ['合同金额(元)', 'caConMoney', amountOrZero],
    ['申请单位', 'caApplicantName'],
    ['验收类型', 'caType', typeName],
    ['申请验收内容', 'caContent'],
    ['申请验收日期', 'caDate', cut(10)],
    ['计划开工日期', 'caPlanStartDate', cut(10)],
    ['计划竣工日期', 'caPlanEndDate', cut(10)],
    ['实际开工日期', 'caActualStartDate', cut(10)],
    ['实际完工日期', 'caActualEndDate', cut(10)],
    {
      kind: 'cards',
      heading: '参建单位',
      rows: 'compAccepCompanys',
      lines: [
        ['单位名称：', 'cName'],
        ['单位类型：', 'cType', unitType],
        ['项目负责人：', 'cacPersonLiable'],
        ['联系电话：', 'cacTelephone'],
      ],
    },
    ['验收资料', 'caAcceptance', tags('Tarvex_YSZL')],
    ...documents.map(([label, relation]): Piece => ({ kind: 'files', label, relation })),
  ],
  form: {
    heading: '',
    company: {},
    initial: { caConMoney: 0, fileRelationId: '', fileIds: '' },
    prepare: { 申请单位: readApplicant },
    fields: [
      project,
      input.contract(
        '合同名称',
        { conId: 'conId', conName: 'conName', caConMoney: 'conMoneyTotal' },
        { required: '合同不能为空！' },
      ),
      input.readonly('合同金额', 'caConMoney', { format: keptAmount }),
      input.readonly('申请单位', 'caApplicantName'),
      fixedType,
      ...dateAndContent(),
      input.day('计划开工时间：', 'caPlanStartDate'),
      input.day('计划竣工时间：', 'caPlanEndDate'),
      input.day('实际开工日期：', 'caActualStartDate'),
      input.day('实际完工日期：', 'caActualEndDate'),
      input.rows('参建单位：', 'compAccepCompanys', {
        button: '选择单位',
        title: '参建单位',
        line: () => ({ id: '' }),
        stored: ['id', async (caId) => (await getCompletionAcceptanceById({ caId }))?.compAccepCompanys],
        fields: [
          input.company(
            '单位名称',
            { cId: 'cId', cType: 'cType', cName: 'cName' },
            { required: '单位名称不能为空！', placeholder: '请选择单位名称', button: undefined },
          ),
          input.readonly('单位类型', 'cType', { format: unitType }),
          input.text('项目负责人', 'cacPersonLiable', {
            required: '项目负责人不能为空！',
            placeholder: '请输入项目负责人',
          }),
          input.number('联系电话', 'cacTelephone', {
            required: '联系方式不能为空！',
            strict: true,
            placeholder: '请输入联系电话',
          }),
        ],
        lines: [
          ['单位名称:', 'cName'],
          ['单位类型:', 'cType', unitType],
          ['项目负责人:', 'cacPersonLiable'],
          ['联系电话:', 'cacTelephone'],
        ],
      }),
      input.ticks('验收资料', 'caAcceptance', 'Tarvex_YSZL', { list: 'caAcceptanceArr' }),
      ...documents.map(([label, relation, ids]) =>
        input.attachments(`${label}：`, { relation, ids, button: '上传文件' }),
      ),
    ],
  },
})
