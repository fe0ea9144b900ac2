import { family, input } from '@/records'
import type { Choice } from '@/workflow/pickers/choices'
import { createOrUpdateSubcontractorRecord, getSubcontractorRecordBySrId, getSubcontractorRecordList } from './api'

export const SubcontractorRecord = family({
  directory: 'pageB/Subcontract/SubcontractorRecord',
  name: '分包单位备案',
  code: 'SubcontractorRecord',
  key: 'srId',
  list: {
    load: getSubcontractorRecordList,
    search: 'srUnitName',
    placeholder: '搜索单位名称',
    title: 'srTitle',
    lines: [
      ['分包单位：', 'srUnitName'],
      ['资质类型：', 'srQualificationType'],
      ['资质等级：', 'srQualificationLevel'],
      ['创建人：', 'srCreateUname'],
    ],
    state: 'srState',
    canCreate: true,
  },
  details: {
    load: getSubcontractorRecordBySrId,
    pieces: [
      ['标题', 'srTitle'],
      ['分包单位名称', 'srUnitName'],
      ['分包单位统一信用代码', 'srUnitCreditCode'],
      { kind: 'files', label: '营业执照', relation: 'srBusinessLicense' },
      ['注册资本', 'srRegisteredCapital'],
      ['资质类型', 'srQualificationType'],
      ['资质等级', 'srQualificationLevel'],
      { kind: 'files', label: '资质证明', relation: 'srQualificationCertificate' },
      { kind: 'files', label: '身份证扫描件', relation: 'srIdcardScan' },
      ['主要负责人姓名', 'srRpName'],
      ['主要负责人身份证号', 'srRpIdcard'],
      ['主要负责人职务', 'srRpPost'],
      ['主要负责人电话号码', 'srRpTel'],
      ['主要业绩', 'srAchievement'],
      { kind: 'files', label: '业绩证明', relation: 'srAchievementProve' },
    ],
    task: { taskname: '分包单位备案', templatecode: 'SubcontractorRecord', projectid: 'ALL' },
  },
  form: {
    save: createOrUpdateSubcontractorRecord,
    heading: '新建分包单位备案',
    fields: [
      input.text('标题', 'srTitle', { required: '标题不能为空！' }),
      input.company(
        '分包单位名称：',
        { srUnitName: 'cName', srUnit: 'cId', srUnitCreditCode: 'cCreditcode' },
        { required: '分包单位不能为空！', mark: false, screen: 'user' },
      ),
      input.readonly('分包单位统一信用代码：', 'srUnitCreditCode'),
      input.upload('营业执照：', { relation: 'srBusinessLicense', ids: 'srBusinessLicenseIds' }),
      input.number('注册资本(元)：', 'srRegisteredCapital'),
      input.text('资质类型', 'srQualificationType'),
      input.text('资质等级', 'srQualificationLevel'),
      input.upload('资质证明：', { relation: 'srQualificationCertificate', ids: 'srQualificationCertificateIds' }),
      input.upload('身份证扫描件：', { relation: 'srIdcardScan', ids: 'srIdcardScanIds' }),
      input.text('主要负责人姓名：', 'srRpName'),
      input.text('主要负责人身份证号：', 'srRpIdcard'),
      input.text('主要负责人职务：', 'srRpPost'),
      input.text('主要负责人电话号码：', 'srRpTel', { inputmode: 'tel' }),
      input.area('主要业绩', 'srAchievement', { placeholder: '请输入主要业绩' }),
      input.upload('业绩证明：', { relation: 'srAchievementProve', ids: 'srAchievementProveIds' }),
      input.upload(),
    ],
    initial: { srState: 0 },
    submit: { projectid: 'ALL' },
  },
})

/** The picker of subcontractors. It offers those whose filing has been approved. */
export const uniPartuser: Choice = {
  load: getSubcontractorRecordList,
  request: ({ keyword }) => ({ page: 1, size: 100, srState: 7, srUnitName: keyword }),
  search: '搜索单位名称',
  title: 'srUnitName',
  lines: [['统一社会信用代码：', 'srUnitCreditCode']],
}
