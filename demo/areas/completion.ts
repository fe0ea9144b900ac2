import { stages } from '../../src/areas/completion/stages'
import type { Samples } from '../area'
import { moment } from '../records/random'
import { keepDocument } from '../server/files'

const builder = ['江城第三建筑工程有限公司', '中南市政工程总承包有限公司']
const supervisor = ['华信工程监理有限公司']

const people: [RegExp, string][] = [
  [/监理/, '朱红'],
  [/勘探/, '何磊'],
  [/设计/, '郭静'],
  [/施工/, '徐健'],
  [/项目部/, '陈晓峰'],
  [/统建室/, '李建国'],
  [/技术人员/, '胡涛、孙丽'],
  [/技术/, '马军'],
  [/物业/, '宋杰'],
  [/监督/, '周强'],
]
const remarks = [
  '提出整改问题12项，限十日内完成。',
  '预验收问题已整改完毕，资料基本齐全。',
  '工程质量合格，同意通过竣工验收。',
]

/** A relation that holds one document of this name. */
function document(name: string) {
  keepDocument(name, `${name}.pdf`)
  return [name]
}

const ofStages = stages.flatMap(({ name: stage, persons, others, remark, files: [relation] }, place) => [
  ...[...persons.map(([role, , name]) => [role, name]), ...others].map(([role, field]) => [
    field,
    [people.find(([pattern]) => pattern.test(role!))![1]],
  ]),
  [remark, [remarks[place]]],
  [relation, document(`${stage}会议纪要`)],
])

export const samples: Samples = {
  'pageC/ProjectCompletion/CompletionAcceptanceAll': {
    words: {
      ...Object.fromEntries(ofStages),
      caaStaringTime: ({ age }) => moment(age + 620),
      caaEndTime: ({ age }) => moment(age + 20),
      caaSunitName: supervisor,
      caaDunitName: ['江城建筑设计研究院'],
      caaCcunitName: ['正诚工程造价咨询有限公司'],
    } satisfies Samples[string]['words'],
  },
  'pageC/ProjectCompletion/CompletionFiling': { words: { cfContractorName: builder } },
  'pageC/ProjectCompletion/CompletionHandover': {
    words: {
      chSupervisorName: supervisor,
      chContractorName: builder,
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
