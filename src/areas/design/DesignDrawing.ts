/*
 * Describes the 图纸管理 records: a list, a details view with its approval task, and a form. The card
 * and detail lines come from `./shared`, because ledgers show them too, so editing those tables
 * changes more than this family. Only the form's fields are written out here, and they must keep
 * the `dd…` names that the shared lines read.
 */
import { family, input } from '@/records'
import { getDesignDrawingById } from '@/server/api/design'
import { createOrUpdateDesignDrawing, getDesignDrawingList } from './api'
import { drawingCard, drawingDetails } from './shared'

export const DesignDrawing = family({
  directory: 'pageF/Design/DesignDrawing',
  name: '图纸管理',
  code: 'DesignDrawing',
  key: 'ddId',
  list: {
    load: getDesignDrawingList,
    search: 'pName',
    title: 'pName',
    lines: drawingCard,
    state: 'ddState',
    canCreate: true,
  },
  details: {
    load: getDesignDrawingById,
    pieces: drawingDetails,
    task: { taskname: '设计图纸', templatecode: 'DesignDrawing', projectid: 'pId' },
  },
  form: {
    save: createOrUpdateDesignDrawing,
    fields: [
      input.project({ required: '项目不能为空！' }),
      input.text('设计图名称:', 'ddName', { required: '设计图名称不能为空！', mark: false }),
      input.text('设计图类型:', 'ddType'),
      input.text('版本号', 'ddVersionNumber'),
      input.area('备注', 'ddRemark', { placeholder: '请输入备注' }),
      input.attachments(),
    ],
  },
})
