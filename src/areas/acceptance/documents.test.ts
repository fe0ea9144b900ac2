import { expect, test } from 'vitest'
import { isShown, labelOf } from '@/records/cells'
import { documentGroups } from './documents'

function headings(conAcceptance03Config?: string) {
  const env = {
    names: {},
    query: {},
    state: {},
    config: conAcceptance03Config === undefined ? {} : { conAcceptance03Config },
  }
  return documentGroups
    .filter((group) => isShown(group, {}, env as never))
    .map((group) => 'label' in group && labelOf(group.label!, {}, env as never))
}

test('the configuration chooses and titles the groups, but not their order', () => {
  const configuration = {
    caOtherDoc: { show: true, title: '其他资料' },
    caFileReport: { show: false, title: '验收报告' },
    caFilePlan: { title: '竣工图' },
    caFileArchives: null,
    caABook: { show: 1 },
    caFileStand: { show: true, title: '立项文件' },
    caUnknown: { show: true, title: '未知' },
  }
  expect(headings(JSON.stringify(configuration))).toEqual(['立项文件', '附件', '其他资料'])
})

test.each([undefined, '', 'null', '7', '{caFileStand: {show: true}}'])('the value %s shows no group', (value) => {
  expect(headings(value)).toEqual([])
})
