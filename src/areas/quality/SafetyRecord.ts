import { dateTime, family, input } from '@/records'
import { getQsRecordList } from '@/server/api/records'
import { createOrUpdateQsRecord, getQsRecordByQsrId } from './api'
import * as finding from './finding'

export const SafetyRecord = family({
  directory: 'pageB/QS/SafetyRecord',
  name: '安全检查',
  code: 'SafetyRecord',
  key: 'qsrId',
  list: {
    load: getQsRecordList,
    filter: { qsrCategory: 1 },
    search: 'pName',
    title: 'pName',
    lines: [...finding.cardLines(dateTime), ['整改负责人：', 'qsrRectifyUame']],
    state: 'qsrState',
    canCreate: true,
  },
  details: {
    load: getQsRecordByQsrId,
    pieces: [
      ...finding.whereFound,
      ['安全检查评价项目', 'qstItem', finding.evaluationItem],
      ...finding.problem,
      ['检查时间', 'qsrTime', dateTime],
      ['要求整改时间', 'qsrRectifyRequireTime', dateTime],
      ...finding.people,
      ...finding.photos,
      ...finding.created,
    ],
    task: { taskname: '安全检查', templatecode: 'SafetyRecord', projectid: 'ALL' },
  },
  form: {
    save: createOrUpdateQsRecord,
    initial: { ...finding.unrectified, qsrCategory: 1, qsrRectifyRequire: '' },
    fields: [
      ...finding.parties('amount'),
      finding.problemType({ after: (record, { qstItem }) => (record.qstItem = qstItem ?? '') }),
      input.readonly('安全检查评价项目：', 'qstItem', { format: finding.evaluationItem, placeholder: '' }),
      ...finding.description,
      finding.realRectifier,
      finding.foundOn,
      finding.dueOn,
      finding.photosBefore('上传图片：'),
      input.attachments(),
    ],
  },
})
