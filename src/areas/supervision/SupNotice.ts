import { family, unfilled } from '@/records'

/** A placeholder: the server has no endpoint for notices, so both screens only show labels and load nothing. */
export const SupNotice = family({
  directory: 'pageA/Supervision/SupNotice',
  name: '监理通知单',
  key: 'id',
  screens: { index: () => import('./NoticeList.vue') },
  details: {
    pieces: [
      { kind: 'heading', text: '合同信息' },
      ...unfilled('项目名称', '合同名称', '监理单位', '全过程咨询单位'),
      { kind: 'heading', text: '变更事项信息' },
      ...unfilled(
        '变更申请编号',
        '工程联系单',
        '变更责任主体',
        '工程变更主要原因',
        '申请变更估算金额(元)',
        '申请变更影响工期(天)',
        '变更分级',
        '合同累计变更金额(不包含本次)(元)',
      ),
    ],
  },
})
