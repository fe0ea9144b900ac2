/*
 * Builds the design ledgers, from feasibility studies to drawings. Each list asks for records
 * whose state field is '7', searches by project name and uses that name as the title, and the
 * details load the full record through a separate by-id call. They use `family` directly, so the
 * card labels carry their own colons while the detail labels have none. The lines of the drawings
 * and part of the preliminary design come from the design area, so a change there alters these
 * ledgers too.
 */
import { amount, dateTime, day, dictionary, family, flowState, map, yesNo01 } from '@/records'
import {
  getDesignConceptById,
  getDesignConstructionBydcId,
  getDesignDrawingById,
  getDesignFeasibilityById,
  getDesignInitialBydiId,
} from '@/server/api/design'
import { drawingCard, drawingDetails, initialByContract } from '../design/shared'
import {
  getDesignConceptListNoAuth,
  getDesignConstructionListNoAuth,
  getDesignDrawingListNoAuth,
  getDesignFeasibilityListNoAuth,
  getDesignInitialListNoAuth,
} from './api'

/**
 * Used by both the card and the details of the construction drawings, so the two cannot name the
 * same code differently.
 */
const sunshine = dictionary('Tarvex_RZFX')

/** A preliminary design has two layouts. The card follows `DesignInitial`, and the details `DesignInitial01`. */
export const DesignInitialAccount = family({
  directory: 'pageE/Statistic/DesignAccount/DesignInitialAccount',
  name: '初步设计台账',
  key: 'diId',
  list: {
    load: getDesignInitialListNoAuth,
    filter: { diState: '7' },
    search: 'pName',
    title: 'pName',
    lines: [
      ['初步设计标题：', 'diTitle'],
      ['估算金额(元)：', 'diEstimate', amount],
      ['初步估算金额(元)：', 'diBudget', amount],
      ['是否超可研批复标准：', 'diEfs', yesNo01],
      ['是否符合设计任务书：', 'diDesignBrief', yesNo01],
      ['创建时间：', 'diCreateTime', dateTime],
    ],
  },
  details: {
    file: 'details',
    load: getDesignInitialBydiId,
    pieces: [
      ['项目名称', 'pName'],
      ...initialByContract,
      ['创建时间', 'diCreateTime', dateTime],
      ['创建人', 'diCreateUname'],
    ],
  },
})

/**
 * The card is a selection, and the details add the specialty, the pit support review, the
 * government and user checks, the flow state and the creation lines. `dcUserConfirm` has its own
 * map because it needs other words than `yesNo01` gives: 1 reads 确认 and 0 reads 取消. The creation
 * time is shown with `day` here, while the preliminary design uses `dateTime`.
 */
export const DesignConstructionAccount = family({
  directory: 'pageE/Statistic/DesignAccount/DesignConstructionAccount',
  name: '施工图设计台账',
  key: 'dcId',
  list: {
    load: getDesignConstructionListNoAuth,
    filter: { dcState: '7' },
    search: 'pName',
    title: 'pName',
    lines: [
      ['施工图名称：', 'dcName'],
      ['预算金额(元)：', 'dcBudget', amount],
      ['日照分析：', 'dcSunshine', sunshine],
      ['计划开始时间：', 'dcPlanStart', day],
      ['计划完成时间：', 'dcPlanEnd', day],
    ],
    state: 'dcState',
  },
  details: {
    file: 'details',
    load: getDesignConstructionBydcId,
    pieces: [
      ['项目名称', 'pName'],
      ['施工图名称', 'dcName'],
      ['预算金额(元)', 'dcBudget', amount],
      ['日照分析', 'dcSunshine', sunshine],
      ['图纸专业', 'dcSpecialty', dictionary('Tarvex_TZZY')],
      ['基坑支护论证', 'dcFps', dictionary('Tarvex_JKZFLZ')],
      ['是否符合政府指标', 'dcGovernment', yesNo01],
      ['使用单位确认', 'dcUserConfirm', map({ 1: '确认', 0: '取消' })],
      ['计划开始时间', 'dcPlanStart', day],
      ['计划完成时间', 'dcPlanEnd', day],
      ['流程状态', 'dcState', flowState],
      ['创建时间', 'dcCreateTime', day],
      ['创建人', 'dcCreateUname'],
    ],
  },
})

/**
 * The key and fields have the same names as those of the construction drawings (`dcId`, `dcName`,
 * `dcState`), but the records come from other calls. A `dcId` from this list must go to
 * `getDesignConceptById`, never to the construction loader.
 */
export const DesignConceptAccount = family({
  directory: 'pageE/Statistic/DesignAccount/DesignConceptAccount',
  name: '方案设计台账',
  key: 'dcId',
  list: {
    load: getDesignConceptListNoAuth,
    filter: { dcState: '7' },
    search: 'pName',
    title: 'pName',
    lines: [
      ['方案设计名称：', 'dcName'],
      ['创建时间：', 'dcCreateTime', day],
      ['创建人：', 'dcCreateUname'],
    ],
    state: 'dcState',
  },
  details: {
    file: 'details',
    load: getDesignConceptById,
    pieces: [
      ['项目名称', 'pName'],
      ['方案设计名称', 'dcName'],
      ['流程状态', 'dcState', flowState],
      ['创建时间', 'dcCreateTime', day],
      ['创建人', 'dcCreateUname'],
    ],
  },
})

/**
 * The layout matches the concept ledger, with fields that begin with `df`. The state field occurs
 * three times, as filter, card state and detail line, and all three must name `dfState`.
 */
export const DesignFeasibilityAccount = family({
  directory: 'pageE/Statistic/DesignAccount/DesignFeasibilityAccount',
  name: '可行性研究台账',
  key: 'dfId',
  list: {
    load: getDesignFeasibilityListNoAuth,
    filter: { dfState: '7' },
    search: 'pName',
    title: 'pName',
    lines: [
      ['可研报告名称：', 'dfName'],
      ['创建时间：', 'dfCreateTime', day],
      ['创建人：', 'dfCreateUname'],
    ],
    state: 'dfState',
  },
  details: {
    file: 'details',
    load: getDesignFeasibilityById,
    pieces: [
      ['项目名称', 'pName'],
      ['可研报告名称', 'dfName'],
      ['流程状态', 'dfState', flowState],
      ['创建时间', 'dfCreateTime', day],
      ['创建人', 'dfCreateUname'],
    ],
  },
})

/**
 * Both layouts are imported whole from the design area, and just the loader, the filter and the
 * directory are set here. A line meant for the ledger alone would have to be added around the
 * imported arrays, not inside them.
 */
export const DesignDrawingAccount = family({
  directory: 'pageE/Statistic/DesignAccount/DesignDrawingAccount',
  name: '设计图纸管理台账',
  key: 'ddId',
  list: {
    load: getDesignDrawingListNoAuth,
    filter: { ddState: '7' },
    search: 'pName',
    title: 'pName',
    lines: drawingCard,
    state: 'ddState',
  },
  details: {
    file: 'details',
    load: getDesignDrawingById,
    pieces: drawingDetails,
  },
})
