/*
 * Defines the details screens of three bidding steps: bid clearing, evaluation experts and the
 * evaluation report. Each definition passes `family` a loader for one record, the pieces to show
 * from it in screen order, and the approval task built by `handOver`. None of them has a list, and
 * they share no state, so each can be changed on its own.
 */
import { amountOrZero, cut, family } from '@/records'
import { getSecBidEvaluationExpertById, getSecBrightMoonById, getSecEvalReportByErId } from '../api'
import { awardMethod, evaluationMethod, pricingMethod, projectNames } from '../values'
import { handOver } from './step'

/**
 * The field and `relation` strings are keys of the loaded record, so a spelling such as
 * `sbmEntTime` has to stay exactly as the server sends it.
 */
export const SectionBrightMoon = family({
  directory: 'pageK/SectionManage/SectionBrightMoon',
  name: '清标',
  key: 'sbmId',
  details: {
    file: 'SectionBrightMoonDetail',
    load: getSecBrightMoonById,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      ['清标开始时间', 'sbmStartTime', cut(10)],
      ['清标结束时间', 'sbmEntTime', cut(10)],
      { kind: 'files', label: '清标报告', relation: 'sbmBidClearanceReport' },
      { kind: 'files', label: '清标小组名单', relation: 'sbmListBidClearingTeams' },
      { kind: 'files', label: '承包单位资料', relation: 'sbmContractorInformation' },
    ],
    task: handOver('清标', 'SectionBrightMoon'),
  },
})

/**
 * `evaluationMethod` also formats the combined opening and evaluation step in `opening.ts`, so a
 * change to it shows on both screens.
 */
export const SectionBidEvaluationExpert = family({
  directory: 'pageK/SectionManage/SectionBidEvaluationExpert',
  name: '评标专家',
  key: 'beeId',
  details: {
    file: 'SectionBidEvaluationExpertDetail',
    load: getSecBidEvaluationExpertById,
    pieces: [
      projectNames,
      ['工程名称', 'secName'],
      ['评标方法', 'beeEvaluationMethod', evaluationMethod],
      ['计划评标时间', 'beeEvaluationTime', cut(10)],
      { kind: 'files', label: '附件：评标专家抽取申请表', relation: 'beeExpertApplication' },
      { kind: 'files', label: '附件：评标专家申明书', relation: 'beeExpertStatement' },
      { kind: 'files', label: '附件：评标专家签到表', relation: 'beeExpertGign' },
      { kind: 'files', label: '附件：专家费领取表', relation: 'beeExpertFeeCollection' },
    ],
    task: handOver('评标专家', 'SectionBidEvaluationExpert'),
  },
})

/**
 * The scope falls back with `||`, so an empty `dScope` counts as missing too: with `dScope` '' and
 * `secPlace` 'Block A', the line shows 'Block A'.
 */
export const SectionEvalReport = family({
  directory: 'pageK/SectionManage/SectionEvalReport',
  name: '评标报告',
  key: 'erId',
  details: {
    file: 'SectionEvalReportDetail',
    load: getSecEvalReportByErId,
    pieces: [
      projectNames,
      ['工程名称', 'secName'],
      ['招标范围', (record) => record.dScope || record.secPlace],
      ['中标候选人', 'erCandidateName'],
      pricingMethod,
      ['其他计价', 'erOtherValuation'],
      ['定标金额(元)', 'erBidWinningPrice', amountOrZero],
      ['定标方式', 'erDeterminType', awardMethod],
      ['评标时间', 'erDate', cut(10)],
      ['评标地点', 'erPlace'],
      { kind: 'files', label: '附件:评标专家抽取申请表', relation: 'erArmorApplication' },
    ],
    task: handOver('评标报告', 'SectionEvalReport'),
  },
})
