/*
 * Describes the acceptance record of a project: its list, its details and its form. The general
 * fields are written out here, while those of the acceptance stages come from the `stages` table,
 * which `piecesOf` turns into details and `fieldsOf` into form fields. Both walk the table in the
 * same order, so the two views stay aligned. The details end with the project's quality and safety
 * problems, which are loaded separately by `pId` and aren't part of the record.
 */
import { cut, dateTime, dictionary, family, input, map } from '@/records'
import { getQsRecordList } from '@/server/api/records'
import {
  createOrUpdateCompletionAcceptanceAll,
  getCompletionAcceptanceAllById,
  getCompletionAcceptanceAllList,
} from './api'
import { fieldsOf, piecesOf, stages } from './stages'
import { submit } from './fields'

/**
 * The three stages expand to 10, 12 and 13 entries, so the form has 8 general fields plus 35, and
 * the details have 8 plus 35 plus the heading and the cards. A new stage or participant belongs in
 * the table, not here. `code` appears again as the task's `templatecode`, and `name` as its
 * `taskname`, so change each pair together. The badge's map has texts for the states 4 and 7
 * alone.
 */
export const CompletionAcceptanceAll = family({
  directory: 'pageC/ProjectCompletion/CompletionAcceptanceAll',
  name: '竣工验收',
  code: 'CompletionAcceptanceAll',
  key: 'caaId',
  list: {
    load: getCompletionAcceptanceAllList,
    search: 'pName',
    title: 'pName',
    lines: [
      ['项目负责人：', 'caaPleaderUname'],
      ['监理单位：', 'caaSunitName'],
      ['开工时间：', 'caaStaringTime', cut(10)],
      ['竣工时间：', 'caaEndTime', cut(10)],
      ['创建时间：', 'caaCreateTime', dateTime],
      ['创建人：', 'caaCreateUname'],
    ],
    state: 'caaState',
    canCreate: true,
  },
  details: {
    load: getCompletionAcceptanceAllById,
    pieces: [
      ['项目名称', 'pName'],
      ['标题', 'caaTitle'],
      ['项目负责人', 'caaPleaderUname'],
      ['开工时间', 'caaStaringTime', cut(10)],
      ['竣工时间', 'caaEndTime', cut(10)],
      ['监理单位', 'caaSunitName'],
      ['设计单位', 'caaDunitName'],
      ['造价咨询单位', 'caaCcunitName'],
      ...stages.flatMap(piecesOf),
      { kind: 'heading', text: '质量安全问题' },
      {
        kind: 'cards',
        load: getQsRecordList,
        // Without a project the problems of all projects would be listed.
        request: ({ pId }) => (pId ? { pId, page: 1, size: 10 } : undefined),
        paging: 'pressed',
        title: 'pName',
        lines: [
          ['问题描述：', 'qsrDes'],
          ['检查类型：', 'qsrType', dictionary('Tarvex_ZLAQJCLX')],
          ['问题类别：', 'qstName'],
          ['整改责任人：', 'qsrRectifyUame'],
          ['整改状态：', 'qsrState', map({ 4: '整改中', 7: '整改完成' }), { badge: true }],
        ],
      },
    ],
    task: { taskname: '竣工验收', templatecode: 'CompletionAcceptanceAll', projectid: 'pId', solutionid: null },
  },
  form: {
    save: createOrUpdateCompletionAcceptanceAll,
    heading: '新建竣工验收',
    emptyChoices: true,
    // The files belong to the stages. This stays empty, since a fixed relation id would be shared by all records.
    initial: { fileRelationId: '' },
    fields: [
      input.project({ mark: true, picker: { bareBelow: true } }),
      input.text('标题', 'caaTitle', { required: '标题不能为空', placeholder: '请输入标题' }),
      input.user(
        '项目负责人：',
        { caaPleaderUid: 'uId', caaPleaderUname: 'uName' },
        { picker: 'any', required: '项目负责人不能为空', mark: false },
      ),
      input.day('开工时间', 'caaStaringTime', { required: '开工时间不能为空', placeholder: '请选择开工日期' }),
      input.day('竣工时间：', 'caaEndTime', {
        required: '竣工时间不能为空',
        mark: false,
        placeholder: '请选择竣工日期',
      }),
      input.company('监理单位：', { caaSunitId: 'cId', caaSunitName: 'cName' }),
      input.company('设计单位：', { caaDunitId: 'cId', caaDunitName: 'cName' }),
      input.company('造价咨询单位：', { caaCcunitId: 'cId', caaCcunitName: 'cName' }),
      ...stages.flatMap(fieldsOf),
    ],
    submit,
  },
})
