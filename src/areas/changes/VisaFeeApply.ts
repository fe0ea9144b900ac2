/*
 * Defines the fee application that is made on the basis of a visa record. The form starts with the
 * picker uniQzjlba, whose row brings project, contract and measurement data; inputs for the fee
 * itself follow. The link reaches back one step further, since clTitle was put on the visa record
 * from a contact list and is passed on here. Several blocks depend on vrId through `chosen`, so
 * the picker has to fill that field for them to appear.
 */
import { dateTime, dictionary, input, kept, keptAmount, wholeDate, type Row } from '@/records'
import { createOrUpdateConVisaFee, getConVisaFeeByVfId, getConVisaFeeList } from './api'
import { changeRecord } from './changeRecord'
import { serverNumber } from './fields'
import { uniQzjlba } from './VisaRecord'

/** What the chosen visa record brings is shown only once there is one. */
const chosen = { show: ({ vrId }: Row) => !!vrId }

/**
 * There is no separate project or contract input: pId, pName, conId and conName come from the
 * chosen visa record, so choosing another record replaces them together. That is why the mapping
 * lists fields that have no input of their own. vrContent is brought along too but lands in a text
 * area, unlike the read-only lines above it. The company picker fills vfContractorName and
 * vfContractor from one choice, which keeps the name and the id in step. vfResponsibleParty is one
 * field under two labels, 签证负责人 in the details and 经办人 in the form. Duration uses `kept` for
 * display, so that 0 days shows as 0.
 */
export const VisaFeeApply = changeRecord({
  directory: 'pageM/EngineeringChange/VisaFeeApply',
  name: '签证费用申请',
  code: 'VisaFeeApply',
  key: 'vfId',
  list: {
    load: getConVisaFeeList,
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['申报编号：', 'vfCode'],
      ['工程部位：', 'vfLocation'],
      ['图号：', 'vfDrawingNo'],
      ['施工单位：', 'vfContractorName'],
      ['签证归类：', 'vfType', dictionary('Tarvex_QZGL')],
      ['签证金额：', 'vfMoney', keptAmount],
      ['创建时间：', 'vfCreateTime', dateTime],
      ['创建人：', 'vfCreateUname'],
    ],
    state: 'vfState',
  },
  details: {
    load: getConVisaFeeByVfId,
    pieces: [
      ['项目名称', 'pName'],
      { kind: 'heading', text: '项目合同名称' },
      ['合同名称', 'conName'],
      ['合同编号', 'conCode'],
      ['合同金额(元)', 'conMoneyTotal', keptAmount],
      { kind: 'heading', text: '签证费用申请' },
      ['费用申报编号', 'vfCode'],
      ['工程部位', 'vfLocation'],
      ['图号', 'vfDrawingNo'],
      ['签证原因', 'vfReason'],
      ['签证内容', 'vfContent'],
      ['施工单位', 'vfContractorName'],
      ['签证归类', 'vfType', dictionary('Tarvex_QZGL')],
      ['签证金额(元)', 'vfMoney', keptAmount],
      ['影响工期(天)', 'vfDuration', kept],
      ['签证负责人', 'vfResponsibleParty', dictionary('Tarvex_QZZRR')],
      ['签证分级', 'vfGrade', dictionary('Tarvex_QZFJ')],
      ['备注', 'vfRemark'],
    ],
  },
  form: {
    save: createOrUpdateConVisaFee,
    heading: '',
    fields: [
      input.record(
        '签证计量备案：',
        {
          vrCode: 'vrCode',
          vrId: 'vrId',
          pId: 'pId',
          pName: 'pName',
          conId: 'conId',
          conName: 'conName',
          conCode: 'conCode',
          conMoneyTotal: 'conMoneyTotal',
          clTitle: 'clTitle',
          vrTime: 'vrTime',
          vrPlace: 'vrPlace',
          vrContent: 'vrContent',
          vrParticipant: 'vrParticipant',
        },
        uniQzjlba,
        { required: '签证计量备案不能为空！', mark: false, placeholder: '请选择签证计量备案', button: '请选择' },
      ),
      input.heading('项目合同信息', chosen),
      input.lines(
        [
          ['项目名称', 'pName'],
          ['合同名称', 'conName'],
          ['合同编码', 'conCode'],
          ['合同金额(元):', 'conMoneyTotal', keptAmount],
        ],
        chosen,
      ),
      input.heading('签证计量备案'),
      input.lines(
        [
          ['工程联系单:', 'clTitle'],
          ['现场计量时间:', 'vrTime', wholeDate],
          ['现场计量地点:', 'vrPlace'],
          ['现场计量参加人员:', 'vrParticipant'],
        ],
        chosen,
      ),
      input.area('计量内容', 'vrContent'),
      input.heading('签证费用申请'),
      serverNumber('费用申报编号:', 'vfCode'),
      input.text('工程部位', 'vfLocation', { required: '工程部位不能为空！' }),
      input.text('图号', 'vfDrawingNo', { placeholder: '请输入图号' }),
      input.area('签证原因', 'vfReason', { required: '签证原因不能为空！', placeholder: '请输入签证原因' }),
      input.area('签证内容', 'vfContent', { placeholder: '请输入签证内容' }),
      input.company('施工单位', { vfContractorName: 'cName', vfContractor: 'cId' }, { mark: true }),
      input.dictionary('签证归类', 'vfType', 'Tarvex_QZGL', {
        required: '签证归类不能为空！',
        placeholder: '请选择签证归类',
      }),
      input.number('签证金额(元):', 'vfMoney', { mayBeNegative: true }),
      input.number('影响工期(天):', 'vfDuration', { mayBeNegative: true }),
      input.dictionary('经办人', 'vfResponsibleParty', 'Tarvex_QZZRR', {
        required: '经办人不能为空！',
        placeholder: '请选择经办人',
      }),
      input.dictionary('签证分级', 'vfGrade', 'Tarvex_QZFJ', {
        required: '签证分级不能为空！',
        placeholder: '请选择签证分级',
      }),
      input.area('备注', 'vfRemark', { placeholder: '请输入备注' }),
      input.attachments(),
    ],
    emptyChoices: true,
    initial: { vfState: '0' },
  },
})
