/*
 * Defines the testing guidelines, with list, details and form, and a picker through which other
 * forms can choose one. List and picker use the same loader but ask differently: the list searches
 * by product, the picker by category. The submit settings build on those of `filing` in the
 * delivery module, so a change there reaches this form too.
 */
import { cut, family, input } from '@/records'
import type { Choice } from '@/workflow/pickers/choices'
import { createOrUpdateMeDetectionGuide, getMeDetectionGuideByDgId, getMeDetectionGuideList } from './api'
import { filing } from './delivery'

/**
 * Shared by the picker and the list card, hence the colons in the labels. The details name the
 * same four fields again without them.
 */
const test: [string, string][] = [
  ['检查项目：', 'dgItem'],
  ['检查依据：', 'dgTestBasis'],
  ['取样数量：', 'dgCount'],
  ['检测周期：', 'dgCycle'],
]

/** The picker of testing guidelines. It offers them whatever their state, and searches by category. */
export const guidelines: Choice = {
  load: getMeDetectionGuideList,
  // The keyword goes into `dgType`, the category, and no state is sent. Each search asks for the
  // first page of ten.
  request: ({ keyword }) => ({ page: 1, size: 10, dgType: keyword }),
  search: '搜索检查类别',
  // A guideline without a category gets the bare label, because `??` replaces null and undefined,
  // which the template would otherwise print as words.
  title: ({ dgType }) => `检查类别:${dgType ?? ''}`,
  lines: [['产品类别：', 'dgProductCategory'], ['产品：', 'dgProduct'], ...test],
}

/**
 * In `submit`, `projectid` stands after the spread so that 'ALL' wins over any value from
 * `filing`. The form requires every field that the details show, so a record saved through it has
 * no empty lines there. A new guideline starts with `dgState` 0.
 */
export const DetectionGuide = family({
  directory: 'pageG/MaterialEquipment/DetectionGuide',
  name: '检测指引',
  code: 'DetectionGuide',
  key: 'dgId',
  list: {
    load: getMeDetectionGuideList,
    search: 'dgProduct',
    placeholder: '请输入产品',
    title: 'dgProduct',
    lines: [
      ['检查类别：', 'dgType'],
      ['产品类别：', 'dgProductCategory'],
      ...test,
      ['创建时间：', 'dgCreateTime', cut(10)],
    ],
    state: 'dgState',
    canCreate: true,
  },
  details: {
    file: 'DetectionGuideDetail',
    load: getMeDetectionGuideByDgId,
    pieces: [
      ['检查类别', 'dgType'],
      ['产品类别', 'dgProductCategory'],
      ['产品', 'dgProduct'],
      ['检查项目', 'dgItem'],
      ['检查依据', 'dgTestBasis'],
      ['取样数量', 'dgCount'],
      ['检测周期', 'dgCycle'],
    ],
    task: { taskname: '检测指引', templatecode: 'DetectionGuide', projectid: 'pId', solutionid: null },
  },
  form: {
    save: createOrUpdateMeDetectionGuide,
    submit: { ...filing.submit, projectid: 'ALL' },
    initial: { dgState: 0, fileCode: 'DetectionGuide' },
    fields: [
      input.text('检测类别', 'dgType', { required: '检测类别不能为空！', placeholder: '请输入检测类别' }),
      input.text('产品类别', 'dgProductCategory', { required: '产品类别不能为空！', placeholder: '请输入产品类别' }),
      input.text('产品', 'dgProduct', { required: '产品不能为空！', placeholder: '请输入产品' }),
      input.area('检查项目', 'dgItem', { required: '检查项目不能为空！', placeholder: '请输入检查项目' }),
      input.text('取样数量', 'dgCount', { required: '取样数量不能为空！', placeholder: '请输入取样数量' }),
      input.text('检测周期', 'dgCycle', { required: '检测周期不能为空！', placeholder: '请输入检测周期' }),
      input.text('检查依据', 'dgTestBasis', { required: '检查依据不能为空！', placeholder: '请输入检查依据' }),
      input.area('备注', 'eadRemark', { placeholder: '请输入备注' }),
      input.attachments(),
    ],
  },
})
