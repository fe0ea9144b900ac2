/*
 * Exports a table that maps a screen's directory to the task values in which it departs from the
 * usual ones.
 */
import type { Trials } from '../trials'

/**
 * Each key has to equal the `directory` of its family, and `templatecode` the second argument of
 * its `handOver` call, so change them together. `satisfies` checks the table's shape without
 * widening its type.
 */
export default {
  'pageK/SectionManage/SectionInfo1': { odd: { code: 'SectionInfo', templatecode: 'SectionInfo' } },
  // These families send their ledger's name as the template code, not their step's code.
  'pageK/SectionManage/SectionNoticeAccount': { odd: { templatecode: 'SectionNoticeAccount' } },
  'pageK/SectionManage/SectionDocumentAccount': { odd: { templatecode: 'SectionDocumentAccount' } },
  'pageK/SectionManage/SectionAnswerQuestionAccount': { odd: { templatecode: 'SectionAnswerQuestionAccount' } },
  'pageK/SectionManage/SectionOpenResultAccount': { odd: { templatecode: 'SectionOpenResultAccount' } },
  'pageK/SectionManage/SectionDeterminResultAccount': { odd: { templatecode: 'SectionDeterminResultAccount' } },
  'pageK/SectionManage/SectionDeterminResultAccount_BJ': { odd: { templatecode: 'SectionDeterminResultAccount' } },
  'pageK/SectionManage/SectionPublicityResultsAccount': { odd: { templatecode: 'SectionPublicityResultsAccount' } },
  'pageK/SectionManage/SectionWinNoticeAccount': { odd: { templatecode: 'SectionWinNoticeAccount' } },
} satisfies Trials
