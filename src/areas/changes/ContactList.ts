/*
 * Defines the engineering contact list and the picker that offers contact lists to other forms.
 * ChangeApply and VisaRecord both import uniGclxd, so its request and the rows it returns are a
 * contract with those two forms as well. One loader, getConContactList, feeds the list screen and
 * the picker alike.
 */
import { dateTime, dictionary, input, keptAmount, map, noOrYesText, yesNo01 } from '@/records'
import { getContactLisByClId } from '@/server/api/changes'
import type { Choice } from '@/workflow/pickers/choices'
import { createOrUpdateContactList, getConContactList } from './api'
import { changeRecord } from './changeRecord'
import { contractOn, project, serverNumber } from './fields'

/**
 * clWithSupUnit is spelled out twice, as options in the form and as a map in the details, and the
 * codes must agree: 0 is 无 and 1 is 有 in both. clCost carries no required message, so a contact
 * list that involves no cost can leave it blank.
 */
export const ContactList = changeRecord({
  directory: 'pageM/EngineeringChange/ContactList',
  name: '工程联系单',
  code: 'ContactList',
  key: 'clId',
  list: {
    load: getConContactList,
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['联系单编号：', 'clCode'],
      ['联系单分类：', 'clType', dictionary('Tarvex_LXDFL')],
      ['工程部位：', 'clLocation'],
      ['标题(主要原因)：', 'clTitle'],
      ['创建时间：', 'clCreateTime', dateTime],
      ['创建人：', 'clCreateUname'],
    ],
    state: 'clState',
  },
  details: {
    load: getContactLisByClId,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['联系单编号', 'clCode'],
      ['联系单分类', 'clType', dictionary('Tarvex_LXDFL')],
      ['是否涉及费用', 'clNeedCost', yesNo01],
      ['费用估算(元)', 'clCost', keptAmount],
      ['工程部位', 'clLocation'],
      ['图号', 'clDrawingNo'],
      ['标题（主要原因）', 'clTitle'],
      ['有无监理单位', 'clWithSupUnit', map({ 0: '无', 1: '有' })],
      ['联系单内容', 'clContent'],
    ],
  },
  form: {
    save: createOrUpdateContactList,
    fields: [
      project,
      contractOn('named'),
      serverNumber('联系单编号:', 'clCode'),
      input.dictionary('联系单分类', 'clType', 'Tarvex_LXDFL', {
        required: '联系单分类不能为空！',
        mark: false,
        placeholder: '请选择联系单分类',
      }),
      input.choice('是否涉及费用：', 'clNeedCost', noOrYesText, {
        required: '是否涉及费用不能为空！',
        mark: false,
        initial: 0,
      }),
      input.choice(
        '有无监理单位：',
        'clWithSupUnit',
        [
          { value: '0', title: '无' },
          { value: '1', title: '有' },
        ],
        { initial: 0 },
      ),
      input.number('费用估算(元):', 'clCost', { mayBeNegative: true }),
      input.text('工程部位', 'clLocation', { required: '工程部位不能为空！' }),
      input.text('图号', 'clDrawingNo', { placeholder: '请输入图号' }),
      input.text('标题（主要原因）:', 'clTitle'),
      input.area('联系单内容：', 'clContent', { placeholder: '请输入联系单内容' }),
      input.attachments(),
    ],
  },
})

/** The picker of contact lists. It offers those of the form's project, approved or not. */
export const uniGclxd: Choice = {
  load: getConContactList,
  // Without a project this returns undefined instead of a request, so contact lists of other
  // projects are not asked for. With one, the same keyword goes into both pName and conName, and
  // up to 100 rows are requested. The project arrives through the calling form's option `project:
  // 'pId'`.
  request: ({ project, keyword = '' }) =>
    project ? { page: 1, size: 100, pName: keyword, conName: keyword, pId: project } : undefined,
  search: '搜索项目名称',
  title: 'pName',
  lines: [
    ['合同名称：', 'conName'],
    ['联系单编号：', 'clCode'],
    ['联系单分类：', 'clType', dictionary('Tarvex_LXDFL')],
    ['联系单标题：', 'clTitle'],
  ],
}
