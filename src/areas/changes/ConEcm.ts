/*
 * Defines the record of an expert review meeting on a change, with its list, details and form
 * handed to changeRecord as one object. The loaders and the save function come from the area's
 * api, and the ecm field names link what the form saves to what the other screens read.
 */
import { dateTime, dictionary, input, keptAmount } from '@/records'
import { createOrUpdateConEcm, getConEcmById, getConEcmList } from './api'
import { changeRecord } from './changeRecord'
import { project } from './fields'

/**
 * ecmType and ecmReason are easy to mix up: the first holds a code of the dictionary Tarvex_BGYY,
 * the second the free text on grounds and basis. The code must be entered and displayed with the
 * same dictionary. ecmAmount is required but may be negative, so a change that saves money can be
 * recorded as, say, -5000.
 */
export const ConEcm = changeRecord({
  directory: 'pageM/EngineeringChange/ConEcm',
  name: '变更专家论证会',
  code: 'ConEcm',
  key: 'ecmId',
  list: {
    load: getConEcmList,
    title: 'pName',
    lines: [
      ['变更名称：', 'ecmName'],
      ['变更估算金额(元)：', 'ecmAmount', keptAmount],
      ['创建时间：', 'ecmCreateTime', dateTime],
      ['创建人：', 'ecmCreateUname'],
    ],
    state: 'ecmState',
  },
  details: {
    load: getConEcmById,
    pieces: [
      ['项目名称', 'pName'],
      ['工程洽商指令单', 'ecmOtherNote'],
      ['变更名称', 'ecmName'],
      ['变更原因', 'ecmType', dictionary('Tarvex_BGYY')],
      ['变更估算金额(元)', 'ecmAmount', keptAmount],
      ['工程变更原因及依据', 'ecmReason'],
      ['工程变更范围及内容', 'ecmContent'],
      ['创建人', 'ecmCreateUname'],
      ['创建时间', 'ecmCreateTime', dateTime],
    ],
  },
  form: {
    save: createOrUpdateConEcm,
    fields: [
      project,
      input.section(
        '变更洽商单：',
        { _secName: 'secName', enisProjectName: 'cName', enisId: 'cId' },
        { required: '变更洽商单不能为空！', mark: false, placeholder: '请选择变更洽商单', button: '请选择' },
      ),
      input.text('变更名称', 'ecmName', { required: '变更名称不能为空!' }),
      input.dictionary('变更原因', 'ecmType', 'Tarvex_BGYY', {
        required: '变更原因不能为空!',
        placeholder: '请选择变更原因',
      }),
      input.number('变更估算金额(元)：', 'ecmAmount', {
        mayBeNegative: true,
        required: '变更估算金额不能为空！',
        mark: false,
      }),
      input.area('工程变更原因及依据：', 'ecmReason', { placeholder: '请输入工程变更原因及依据' }),
      input.area('工程变更范围及内容：', 'ecmContent', { placeholder: '请输入工程变更范围及内容' }),
      input.attachments(),
    ],
  },
})
