import { cut, dateTime, family, input } from '@/records'
import { getQsRecordList } from '@/server/api/records'
import { createOrUpdateQsRecord, getQsRecordByQsrId } from './api'
import * as finding from './finding'

export const QualityRecord = family({
  directory: 'pageB/QS/QualityRecord',
  name: '质量检查',
  code: 'QualityRecord',
  key: 'qsrId',
  list: {
    load: getQsRecordList,
    filter: { qsrCategory: 0 },
    search: 'pName',
    title: 'pName',
    lines: [
      ...finding.cardLines(dateTime),
      ['整改责任人：', 'qsrRectifyUame'],
      ['创建时间：', 'qsrCreateTime', dateTime],
      ['创建人：', 'qsrCreateUname'],
    ],
    state: 'qsrState',
    canCreate: true,
  },
  details: {
    load: getQsRecordByQsrId,
    pieces: [
      ...finding.whereFound,
      ...finding.problem,
      ['整改回复', 'qsrRectifyReply'],
      ['检查时间', 'qsrTime', cut(10)],
      ['要求整改时间', 'qsrRectifyRequireTime', cut(10)],
      ['整改完成时间', 'qsrRectifyFinishTime', cut(10)],
      ...finding.people,
      ...finding.photos,
      ...finding.created,
    ],
    task: { taskname: '质量检查', templatecode: 'QualityRecord', projectid: 'pId' },
  },
  form: {
    save: createOrUpdateQsRecord,
    submit: finding.withOpinion,
    initial: { ...finding.unrectified, qsrCategory: 0, qsrRectifyPicIds: '' },
    fields: [
      ...finding.parties('named'),
      finding.problemType(),
      ...finding.description,
      finding.foundOn,
      finding.realRectifier,
      finding.dueOn,
      finding.photosBefore('整改前照片：'),
      input.attachments(),
    ],
  },
})
