import { cut, family, input, kept, noOrYesText, yesNo01, type Cell } from '@/records'
import { ownCompany } from '@/server/session'
import {
  createOrUpdateMeEnterInspection,
  getMeEnterApplyDtlList,
  getMeEnterInspectionByEiId,
  getMeEnterInspectionList,
} from './api'
import { alike, appliedLine, filing, fromQueue, queue } from './delivery'

const head: Cell[] = [
  ['项目名称', 'pName'],
  ['合同名称', 'conName'],
  ['材料设备报审编号', 'eaCode'],
  ['监理机构', 'eiSupervisorName'],
  ['设计单位', 'eiDesignName'],
  ['施工单位', 'eiContractorName'],
  ['供货商', 'eiSupplierName'],
]

const inspected: Cell[] = [
  ['规格/型号：', 'eadStandardType'],
  ['报审数量：', 'eadCount', kept],
  ['批号：', 'eadBatchNumber'],
  ['验收数量：', 'eadAcceptCount', kept],
  ['是否同审批同意的品牌一致：', 'eadBrandOk', yesNo01],
  ['是否同报审数量一致：', 'eadCountOk', yesNo01],
  ['技术性能和规格型号是否满足招标文件和设计文件的要求：', 'eadStandardTypeOk', yesNo01],
]

export const EnterInspection = family({
  directory: 'pageG/MaterialEquipment/EnterInspection',
  name: '进场验货',
  code: 'EnterInspection',
  key: 'eiId',
  list: {
    load: getMeEnterInspectionList,
    filter: () => ({ cId: ownCompany() }),
    search: 'eaCode',
    placeholder: '请输入进场编号',
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['进场编号：', 'eaCode'],
      ['验收日期：', 'eiAcceptTime', cut(10)],
      ['创建人：', 'eiCreateUname'],
      ['创建日期：', 'eiCreateTime', cut(10)],
    ],
    state: 'eiState',
    tabs: [
      queue({
        action: '进场验货',
        label: '进场验货的状态:',
        status: 'enterInspectionStatus',
        open: '未验货',
        done: '已验货',
      }),
      ['进场验货', {}],
    ],
  },
  details: {
    file: 'EnterInspectionDetail',
    ownTitle: true,
    load: getMeEnterInspectionByEiId,
    pieces: [
      ...head,
      { kind: 'files', label: '验货照片', relation: 'eiAcceptPic' },
      ['验收日期', 'eiAcceptTime', cut(10)],
      {
        kind: 'cards',
        heading: '材料设备验货清单',
        load: getMeEnterApplyDtlList,
        // The server stores the inspected lines with the inspection's id as their `eaId`.
        request: ({ eiId }) => ({ page: 1, size: 50, eaId: eiId }),
        title: 'metName',
        lines: inspected,
      },
    ],
    task: { taskname: '进场验货', templatecode: 'EnterInspection', projectid: 'ALL' },
  },
  form: {
    save: createOrUpdateMeEnterInspection,
    ...filing,
    heading: '',
    initial: { eiState: 0, fileRelationId: '' },
    start: fromQueue({
      ...alike('eaId', 'eaCode', 'pId', 'pName', 'conId', 'conName'),
      eiContractorId: 'conPartyBId',
      eiContractorName: 'conPartyBName',
      eiSupervisorId: 'eaSupervisorId',
      eiSupervisorName: 'eaSupervisorName',
      eiDesignId: 'eaDesignId',
      eiDesignName: 'eaDesignName',
      eiSupplierId: 'eadSupplierId',
      eiSupplierName: 'eadSupplierName',
    }),
    fields: [
      input.lines(head),
      input.upload('验货照片', { relation: 'eiAcceptPic', ids: 'eiAcceptPicIds' }),
      input.day('验收日期', 'eiAcceptTime'),
      input.rows('材料设备验货清单', 'applyDtls', {
        button: '添加验货清单',
        required: '请添加验货清单',
        checkedOn: 'save',
        repeats: true,
        permanent: true,
        fields: [
          appliedLine([], { required: '请选择材料设备品种', wholeRow: true }),
          input.readonly('规格型号：', 'eadStandardType'),
          input.readonly('报审数量：', 'eadCount'),
          input.text('批号：', 'eadBatchNumber', { placeholder: '请输入生产批号' }),
          input.number('验收数量：', 'eadAcceptCount', {
            required: '请填写验收数量',
            placeholder: '请输入验收数量',
          }),
          input.choice('是否同审批同意的品牌一致：', 'eadBrandOk', noOrYesText, { initial: undefined }),
          input.choice('是否同报审数量一致：', 'eadCountOk', noOrYesText, { initial: undefined }),
          input.choice('技术性能和规格型号是否满足招标文件和设计文件的要求：', 'eadStandardTypeOk', noOrYesText, {
            required: '请选择技术性能和规格型号是否满足招标文件和设计文件的要求',
          }),
        ],
        cardTitle: 'metName',
        lines: inspected,
      }),
    ],
  },
})
