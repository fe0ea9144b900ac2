import { expect, test } from 'vitest'
import { routes } from '@/navigation/route-table'
import { deploymentTable, findTask, TaskCenter, type Binding, type TaskKind } from './task-table'

test('every record kind opens a screen that exists', () => {
  expect(new Set(TaskCenter.map(({ tcode }) => tcode)).size).toBe(TaskCenter.length)
  expect([...TaskCenter, ...deploymentTable].filter(({ url }) => !routes.has(url))).toEqual([])
})

const marked = { deployment: true }
const notice = 'pageK/SectionManage/SectionNoticeAccount/'

test.each<[string, TaskKind, Binding, string | undefined]>([
  ['a code', { tCode: 'SectionNotice' }, {}, notice + 'SectionNoticeAccountDetails'],
  ['a code in the deployment', { tCode: 'SectionNotice' }, marked, notice + 'details'],
  [
    'a code that both tables share',
    { tCode: 'ContactList' },
    marked,
    'pageM/EngineeringChange/ContactList/ContactListDetails',
  ],
  [
    'an unknown code, whatever the title',
    { tCode: 'Nothing', fileTitle: '施工合同', taskname: '施工合同' },
    {},
    undefined,
  ],
  ['a title in the deployment', { fileTitle: '施工合同' }, marked, undefined],
  [
    'the first of two equal titles',
    { tCode: '', fileTitle: '初步设计' },
    {},
    'pageF/Design/DesignInitial/DesignInitialDetails',
  ],
  [
    'a payment that names a contract',
    { fileTitle: '施工合同进度款' },
    {},
    'pageM/ContractPay/ProgressPay/ProgressPayDetails',
  ],
  ['an advance payment', { fileTitle: '施工预付款申请' }, {}, 'pageM/ContractPay/AdvancePay/AdvancePayDetails'],
  [
    'a registration',
    { fileTitle: '项目注册' },
    { company: 'Other' },
    'pageH/previous/ProjectRegister/ProjectRegisterDetails',
  ],
  [
    'a registration of the company that proposes projects',
    { fileTitle: '项目注册申请' },
    { company: 'Morlan01' },
    'pageF/Design/DesignProposalRegister/DesignProposalRegisterDetails',
  ],
  ['a title that only contains a known one', { fileTitle: '施工合同二' }, {}, undefined],
  [
    'the name of a task without a title',
    { fileTitle: null, taskname: '工单' },
    {},
    'pageH/OA/WorkOrder/WorkOrderDetails',
  ],
  ['nothing', {}, {}, undefined],
])('finds the screen for %s', (_, task, binding, url) => {
  expect(findTask(task, binding)?.url).toBe(url)
})
