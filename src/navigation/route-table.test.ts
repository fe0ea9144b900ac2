/*
 * Checks the finished route table by its size, its order, its two tabs, and samples of titles and
 * pull-down flags.
 */
import { expect, test } from 'vitest'
import { routes } from './route-table'

test('holds every screen once, in order', () => {
  expect(routes.size).toBe(941)
  const paths = [...routes.keys()]
  expect(paths[0]).toBe('pages/Login/index')
  expect(paths).toContain('pageN/securityPatrol/patrolPage/update')
  // A title falls back to the list name in its family's line, so a line without that name would
  // show up here as a blank title.
  expect([...routes].filter(([, { title }]) => !title)).toEqual([])
  expect([...routes].filter(([, { tab }]) => tab).map(([path]) => path)).toEqual([
    'pages/Home/index',
    'pages/Mine/index',
  ])
})

// By default a submit screen is titled 流程提交 and has no pull-down, so the two submit rows each
// prove one value set for that screen alone.
test.each([
  ['pageA/Supervision/SupWorkReportDaily/index', '监理日报', true],
  ['pageA/Supervision/SupWorkReportDaily/SupWorkReportDailyDetails', '监理日报详情', false],
  ['pageA/Supervision/SupPlan/nextxiangmu', '选择项目', true],
  ['pageB/QS/TpiWorkReportDaily/submit', '选择人员', false],
  ['pageB/QS/QualityRecord/submit', '流程提交', true],
  ['pageB/QS/GroundCollapse/xiangmu', '项目选择', false],
  ['pageF/Design/DesignProposalRegister/user', '选择单位', false],
  [
    'pageK/SectionManage/SectionPublicityResultsAccount/SectionPublicityResultsAccountDetials',
    '中标结果公示详情',
    false,
  ],
])('%s is titled %s', (path, title, pullDown) => {
  expect(routes.get(path)).toMatchObject({ title, pullDown })
})
