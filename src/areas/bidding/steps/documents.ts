import { defineAsyncComponent } from 'vue'
import {
  amount,
  biddingMethod,
  cut,
  dateTime,
  dictionary,
  family,
  text,
  wan,
  yesNo01,
  type Env,
  type Row,
} from '@/records'
import { isEditable } from '@/records/details/editable'
import { getSecDocumentList } from '@/server/api/bidding'
import { getSecDocumentBydId, getSecDocumentReleaseById } from '../api'
import {
  evaluationMethod,
  organisingForm,
  pricingMethod,
  projectNames,
  qualificationMethod,
  sectionType,
} from '../values'
import { prepareOpening, saveOpening, task } from './openingData'
import { handOver, ledger } from './step'

const documents = { directory: 'pageK/SectionManage/SectionDocumentAccount', name: '招标文件', key: 'dId' }

export const SectionDocument = family({
  ...documents,
  details: {
    file: 'SectionDocumentDetails',
    ownTitle: true,
    load: getSecDocumentBydId,
    pieces: [
      projectNames,
      ['工程名称', 'secName'],
      ['招标范围', 'dScope'],
      ['招标代理单位', 'dAgentUnitName'],
      ['招标方式', 'dBiddingMethod', biddingMethod],
      pricingMethod,
      ['其他计价', 'dOtherValuation'],
      ['招标金额(万元)', 'dAmount', wan('0')],
      ['计价模式', 'dPriceMode', dictionary('Tarvex_JJMS')],
      ['报价上限', 'dUpperLimit', amount],
      { kind: 'files', label: '附件上传', relation: 'dApplyFile' },
      ['备注', 'dRemark'],
      ['创建时间', 'dCreateTime', dateTime],
    ],
    task: handOver('招标文件', 'SectionDocumentAccount'),
  },
})

const asText = { show: (record: Row, env: Env) => !isEditable(record, env) }

/** The edition that the ledger opens. Its last approver enters the time and place of the bid opening. */
export const SectionDocument_VSMK = family({
  ...documents,
  list: ledger({
    load: getSecDocumentList,
    filter: { dState: '7' },
    lines: [
      ['工程名称：', 'secName'],
      ['招标范围：', 'dScope'],
      ['招标金额(元)：', 'dAmount', amount],
      ['报价上限(元)：', 'dUpperLimit', amount],
      ['发布版：', 'dReleaseVersion'],
      ['创建时间：', 'dCreateTime', dateTime],
      ['创建人：', 'dCreateUname'],
    ],
  }),
  details: {
    load: getSecDocumentBydId,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      ['标段类别', 'secType', sectionType],
      ['组织形式', 'secOrganizeForm', organisingForm],
      ['招标方式', 'secBiddingType', biddingMethod],
      ['招标控制价(万元)', 'dAmount', wan('0')],
      ['招标人', 'tendereeName'],
      ['全过程咨询/招标代理单位', 'pCompetentDepartmentName'],
      ['开始时间', 'secStartTime', cut(10)],
      ['招标周期(天)', 'secBiddingCycle'],
      ['招标范围', 'secPlace'],
      ['评标方法', 'dFunction', evaluationMethod],
      ['是否评定分离', 'dIsEvaluateSeparation', yesNo01],
      ['工期要求', 'dDuration'],
      ['投标人资格要求', 'dInvestorsQuali'],
      ['资格审查方式', 'dQualiReview', qualificationMethod],
      { kind: 'files', label: '附件上传', relation: 'dApplyFile' },
      { kind: 'files', label: '其他附件上传', relation: 'dOtherFile' },
      ['工程总价·单位工程·措施费等清单计价合计汇总', 'dExecutiveStandard'],
      ['开标时间', 'dBidTime', dateTime, asText],
      ['开标地点', 'dLocation', text, asText],
      { kind: 'component', component: defineAsyncComponent(() => import('./OpeningFields.vue')), show: isEditable },
    ],
    task,
    afterLoad: prepareOpening,
    withoutFurther: '如果这是最后一个环节，将不能填写开标时间和开标地点。仍要继续吗？',
    beforeApprove: saveOpening,
  },
})

export const SectionDocumentRelease = family({
  directory: 'pageK/SectionManage/SectionDocumentRelease',
  name: '招标文件发布',
  key: 'sdrId',
  details: {
    load: getSecDocumentReleaseById,
    pieces: [
      projectNames,
      ['招标名称', 'secName'],
      ['招标编号', 'secCode'],
      ['工期（日历天）', 'sdrStage'],
      ['开标时间', 'sdrBidOpenTime', dateTime],
      ['招标控制价(万元)', 'sdrControlPrice', wan('0')],
      ['公告发布地址', 'sdrUrl'],
      ['招标内容', 'sdrContent'],
      ['备注', 'sdrRemarks'],
    ],
    task: handOver('招标文件发布', 'SectionDocumentRelease'),
  },
})
