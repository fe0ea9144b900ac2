/*
 * Makes the sample values for the completion and handover pages. Each acceptance stage contributes
 * a remark and the minutes of a meeting, and documents are stored as a side effect while the
 * module loads.
 */
import { stages } from '../../src/areas/completion/stages'
import type { Samples } from '../area'
import { keepDocument } from '../server/files'

/**
 * Matched to the stages by position, so the order and number must follow `stages`.
 */
const remarks = [
  '提出整改问题12项，限十日内完成。',
  '预验收问题已整改完毕，资料基本齐全。',
  '工程质量合格，同意通过竣工验收。',
]

/** A relation that holds one document of this name. */
function document(name: string) {
  // One text is both key and file name, so each document needs its own.
  keepDocument(name, `${name}.pdf`)
  return [name]
}

const ofStages = stages.flatMap(({ name: stage, remark, files: [relation] }, index) => [
  [remark, [remarks[index]]],
  [relation, document(`${stage}会议纪要`)],
])

export const samples: Samples = {
  'pageC/ProjectCompletion/CompletionAcceptanceAll': {
    words: {
      ...Object.fromEntries(ofStages),
      caaStaringTime: ({ project }) => project.pActualStartTime,
      caaEndTime: ({ project }) => project.pActualCompleteDate,
    } satisfies Samples[string]['words'],
  },
  'pageC/ProjectCompletion/CompletionHandover': {
    words: {
      chEntityList: document('项目实体移交清单'),
      chDataList: document('项目资料移交清单'),
      chProductDesc: document('机电设备产品说明书'),
      chQualityDesc: document('工程质量保证书'),
      chWarrantyDesc: document('工程保修说明书'),
      chUserUnitName: ['江城城市建设投资集团有限公司', '江城公共工程代建管理中心'],
      chRemark: ['工程实体、竣工资料及钥匙已清点移交，保修期内的维修由施工单位负责。'],
    },
  },
}
