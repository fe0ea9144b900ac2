/*
 * Defines the screens for tender notices and for their publication. Four definitions build on the
 * same `notice` base and differ in what they add: a ledger with details, a two-line details
 * screen, an older layout, or a form. The three with details load the same record and start from
 * the same `task`. The publication is a separate record with its own key and task.
 */
import { amount, biddingMethod, cut, dateTime, family, input } from '@/records'
import { getSecNoticeList } from '@/server/api/bidding'
import { createOrUpdateSecNotice, getSecAnnouncementBiddingById, getSecNoticeByNid } from '../api'
import { firstProject, pricingMethod, projectNames, qualificationMethod } from '../values'
import { handOver, ledger } from './step'

/**
 * Spread first in each definition, so a property written after it would win. A new directory or
 * key here applies to all four.
 */
const notice = { directory: 'pageK/SectionManage/SectionNoticeAccount', name: '招标公告', key: 'nId' }
/**
 * Its `projectid` is a function of the record, which two definitions below replace with a
 * constant. For a record whose first project has `pId` '12', this task yields '12', while those
 * yield 'ALL'.
 */
const task = handOver('招标公告', 'SectionNoticeAccount')

/**
 * The list keeps the default request of `ledger`, which adds the user's id even during a search,
 * unlike lists that use `searchingAll`.
 */
export const SectionNotice = family({
  ...notice,
  list: ledger({
    load: getSecNoticeList,
    filter: { nState: '7' },
    lines: [
      ['工程名称：', 'secName'],
      ['招标代理单位：', 'nBiddingAgencyName'],
      ['招标金额(元)：', 'nAmount', amount],
      ['招标范围：', 'nScope'],
      ['公告计划发布时间：', 'nPlandate', dateTime],
      ['计划截标时间：', 'nPlanenddate', dateTime],
      ['招标方式：', 'nBiddingType', biddingMethod],
      ['资格审查方式：', 'nQeType', qualificationMethod],
      ['联系人：', 'nContact'],
      ['联系电话：', 'nContacttel'],
    ],
  }),
  details: {
    load: getSecNoticeByNid,
    pieces: [
      projectNames,
      ['标段名称', 'secName'],
      pricingMethod,
      ['其他计价', 'nOtherValuation'],
      ['公告计划发布时间', 'nDate', cut(10)],
      ['开标时间', 'nPlanOpenbidDate', cut(10)],
      ['主要内容', 'nScope'],
      ['备注', 'nRemark'],
    ],
    task,
  },
})

/**
 * `projectid` has to follow `...task`, or the function from `handOver` would overwrite 'ALL'.
 */
export const SectionNotice_Bj = family({
  ...notice,
  details: {
    file: 'details',
    load: getSecNoticeByNid,
    pieces: [projectNames, ['采购项目名称', 'secName']],
    task: { ...task, projectid: 'ALL' },
  },
})

/** An older layout of the details. Its screen is called `update`, although that name usually means a form. */
export const OlderSectionNotice = family({
  ...notice,
  details: {
    file: 'update',
    ownTitle: true,
    load: getSecNoticeByNid,
    pieces: [
      ['项目名称', firstProject],
      ['标段名称', 'secName'],
      ['招标单位', 'nBiddingAgencyName'],
      ['招标金额(元)', 'nAmount', amount],
      ['招标范围', 'nScope'],
      ['公告计划发布时间', 'nPlandate', cut(10)],
      ['计划截标时间', 'nPlanenddate', cut(10)],
      ['招标方式', 'nBiddingType', biddingMethod],
      ['资格审查方式', 'nQeType', qualificationMethod],
      ['联系人', 'nContact'],
      ['联系电话', 'nContacttel'],
      ['备注', 'nRemark'],
    ],
    task: { ...task, projectid: 'ALL' },
    history: 'always',
  },
})

/** The notice has no form screen. This definition only provides the submission screen and the project pickers. */
export const NoticeFiling = family({
  ...notice,
  form: { save: createOrUpdateSecNotice, fields: [input.project({ picker: { unfiltered: true } })] },
})

/**
 * Identified by `sabId`, not by the notice's `nId`, so the ids of the two records can't be
 * exchanged when opening a screen.
 */
export const SecectionAnnouncementBidding = family({
  directory: 'pageK/SectionManage/SecectionAnnouncementBidding',
  name: '招标公告发布',
  key: 'sabId',
  details: {
    load: getSecAnnouncementBiddingById,
    pieces: [
      projectNames,
      ['工程名称', 'secName'],
      ['公告实际发布时间', 'sabAnnouncementTime', cut(10)],
      ['实际截标时间', 'sabClosBidTime', cut(10)],
      ['公告发布', 'sabAnnouncement'],
      ['备注', 'sabRemarks'],
    ],
    task: handOver('招标公告发布', 'SecectionAnnouncementBidding'),
  },
})
