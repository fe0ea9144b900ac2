/*
 * Sets up trial runs of office pages: the three knowledge lists open with the same `entityID`, and
 * the meeting room's details point to a test file.
 */
import type { Trials } from '../trials'

const inFolder = { query: { list: () => ({ entityID: '11' }) } }

export default {
  'pageH/OA/Meeting/MeetingRoom': { elsewhere: { details: 'tests/office.test.ts' } },
  'pageH/OA/Knowledge/KnowledgeBase': inFolder,
  'pageH/OA/Knowledge/KnowledgeBaseFile': inFolder,
  'pageH/OA/Knowledge/KnowledgeQuery': inFolder,
} satisfies Trials
