import { defineAsyncComponent } from 'vue'
import { cut, day, family, input, kept, noOrYes, yesNo01 } from '@/records'
import {
  createOrUpdateMeEnterApply,
  getMeEnterApplyByEaId,
  getMeEnterApplyDtlList,
  getMeEnterApplyList,
  getMeTypeLibraryList,
} from './api'
import { appliedLines, filing } from './delivery'

/** Options of a required field in a line's dialog. Nearly all fields there are required, so none gets a star. */
const asked = (message: string) => ({ required: message, placeholder: message, mark: false })

const kindsBelow = (metParentId: string) => ({ metParentId, sortFiled: 'metSort', sortType: 'asc' })

const materials = input.rows('材料设备清单：', 'applyDtls', {
  button: '添加清单',
  repeats: true,
  line: () => ({ eadId: '', eadSupplierId: '' }),
  stored: ['eadId', (eaId) => getMeEnterApplyDtlList({ page: 1, size: 1000, eaId })],
  fields: [
    input.tree('材料设备品种', 'metId', {
      load: getMeTypeLibraryList,
      request: kindsBelow('0'),
      below: ({ metId }) => kindsBelow(metId),
      node: { id: 'metId', name: 'metName', children: 'childNodes' },
      named: 'metName',
      ...asked('请输入材料设备品种'),
      placeholder: '请选择材料设备品种',
    }),
    input.text('规格/型号', 'eadStandardType', asked('请输入规格/型号')),
    input.number('本次报审数量', 'eadCount', asked('请输入本次报审数量')),
    input.text('品牌', 'eadBrandName', asked('请输入品牌')),
    input.text('生产厂家', 'eadManufacturer', asked('请输入生产厂家')),
    input.company(
      '供应商',
      { eadSupplierName: 'cName', eadSupplierId: 'cId' },
      { ...asked('请选择供应商'), button: '选择供应商', typable: true },
    ),
    input.text('统一信用代码', 'eadSupplierCode', asked('请输入统一信用代码')),
    input.text('供货单号', 'eadSupplyOrderNo', asked('请输入供货单号')),
    input.text('批号', 'eadBatchNumber', asked('请输入生产批号')),
    input.day('供货单日期', 'eadSupplyOrderNoDate', { required: '请选择供货单日期', mark: false }),
    input.day('出厂日期', 'eadProductDate', { required: '请选择出厂日期', mark: false }),
    input.text('生产地址', 'eadProductionAddress', asked('请输入生产地址')),
    input.area('备注：', 'eadRemark', { placeholder: '请输入备注' }),
  ],
  lines: [
    ['材料设备品种:', 'metName'],
    ['规格/型号:', 'eadStandardType'],
    ['本次报审数量:', 'eadCount', kept],
    ['品牌:', 'eadBrandName'],
    ['生产厂家:', 'eadManufacturer'],
    ['供应商:', 'eadSupplierName'],
    ['供货单号:', 'eadSupplyOrderNo'],
    ['批号:', 'eadBatchNumber'],
    ['供货单日期:', 'eadSupplyOrderNoDate', day],
    ['出厂日期:', 'eadProductDate', day],
    ['生产地址:', 'eadProductionAddress'],
    ['备注:', 'eadRemark'],
  ],
})

const unfiltered = { pId: '', conId: '', eaPurchaseContract: '', eaCode: '', eaDate: '' }

export const EnterApply = family({
  directory: 'pageG/MaterialEquipment/EnterApply',
  name: '进场报审',
  code: 'EnterApply',
  key: 'eaId',
  list: {
    load: getMeEnterApplyList,
    // A search and a pull-down refresh are sent as they are. Other requests carry every filter field, even if empty.
    request: (body, moment) =>
      moment === 'search' || moment === 'refresh' || body.eaCode ? body : { ...unfiltered, ...body },
    search: 'eaCode',
    placeholder: '搜索申请编号',
    above: defineAsyncComponent(() => import('./ApplyFilters.vue')),
    title: 'pName',
    lines: [
      ['合同名称：', 'conName'],
      ['监理单位：', 'eaSupervisorName'],
      ['进场日期：', 'eaDate', cut(10)],
    ],
    state: 'eaState',
    canCreate: true,
  },
  details: {
    file: 'EnterApplyDetail',
    load: getMeEnterApplyByEaId,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['编号', 'eaCode'],
      ['进场日期', 'eaDate', cut(10)],
      ['监理单位', 'eaSupervisorName'],
      ['设计单位', 'eaDesignName'],
      ['采购合同', 'eaPurchaseContractName'],
      ['工程部位', 'eaProjectLocation'],
      ['是否见证送检', 'eaWitness', yesNo01],
      ['是否项目组进场监督', 'eaProjectTeam', yesNo01],
      appliedLines(10),
      { kind: 'heading', text: '附件' },
      { kind: 'files', label: '产品合格证', relation: 'eaFilePc' },
      { kind: 'files', label: '产品检测报告', relation: 'eaFilePtr' },
      { kind: 'files', label: '新型材料认证书（如需要）', relation: 'eaFileNmc' },
      { kind: 'files', label: '发货单', relation: 'eaFileInvoice' },
      { kind: 'files', label: '报关单', relation: 'eaFileCd' },
      { kind: 'files', label: '其他文件', relation: 'eaFileMas' },
    ],
    task: { taskname: '材料设备进场报审', templatecode: 'EnterApply', projectid: 'pId' },
  },
  form: {
    save: createOrUpdateMeEnterApply,
    ...filing,
    initial: { eaState: 0, eaFileMas: '' },
    emptyChoices: true,
    fields: [
      input.project({ required: '请选择项目！', picker: { bareBelow: true } }),
      input.contract('合同名称', { conId: 'conId', conName: 'conName' }, { required: '请选择合同！' }),
      input.text('编号', 'eaCode', { required: '请填写申请编号！', placeholder: '请输入编号' }),
      input.day('进场日期', 'eaDate', { required: '请选择进场日期！' }),
      input.company(
        '监理单位',
        { eaSupervisorId: 'cId', eaSupervisorName: 'cName' },
        { required: '请选择监理单位！', placeholder: '请选择监理单位', button: '请选择' },
      ),
      input.company('设计单位', { eaDesignId: 'cId', eaDesignName: 'cName' }, { button: '请选择' }),
      input.contract(
        '采购合同',
        { eaPurchaseContract: 'conId', eaPurchaseContractName: 'conName' },
        { placeholder: '请选择采购合同', button: '请选择' },
      ),
      input.text('工程部位', 'eaProjectLocation', { placeholder: '请输入工程部位' }),
      input.choice('是否见证送检：', 'eaWitness', noOrYes, { initial: 1 }),
      input.choice('是否项目组进场监督：', 'eaProjectTeam', noOrYes, { initial: 1 }),
      materials,
      input.upload('产品合格证：', { relation: 'eaFilePc', ids: 'eaFilePcIds' }),
      input.upload('产品检测报告：', { relation: 'eaFilePtr', ids: 'eaFilePtrIds' }),
      input.upload('新型材料认证书（如需要）：', { relation: 'eaFileNmc', ids: 'eaFileNmcIds' }),
      input.upload('发货单：', { relation: 'eaFileInvoice', ids: 'eaFileInvoiceIds' }),
      input.upload('报关单：', { relation: 'eaFileCd', ids: 'eaFileCdIds' }),
      input.upload(),
    ],
  },
})
