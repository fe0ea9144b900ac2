/*
 * Builds the sample data of quality and safety inspections: the tree of problem types as a flat
 * list, and two lists of records that refer to it. `recordsOf` combines a finding with its type, a
 * rectifier and a state by position, so the lists come out in the same order on each load. The
 * types must exist before the records, which look them up by name.
 */
import type { Row } from '../../../src/records'
import { moment } from '../../records/random'
import { userByAccount } from '../../server/people'

/** Each kind with its item of the safety evaluation, and the kinds below it. */
const kinds: [name: string, item: string, below: string[]][] = [
  ['混凝土工程', '', ['蜂窝麻面', '养护不到位']],
  ['钢筋工程', '', ['保护层厚度不足', '间距偏差']],
  ['砌体工程', '', ['灰缝不饱满']],
  ['防水工程', '', ['搭接宽度不足']],
  ['脚手架', '02', ['连墙件缺失']],
  ['基坑工程', '03', ['坑边堆载超限']],
  ['高处作业', '05', ['临边防护缺失', '未系安全带']],
  ['施工用电', '06', ['配电箱不规范']],
  ['其他（已停用）', '01', []],
]

/**
 * Gives a flat list in which children name their parent by id. The second kind gets the code WT02
 * and its second child WT0202, with the id `type-WT0202`.
 */
export const types: Row[] = kinds.flatMap(([name, qstItem, below], kindIndex) => {
  // Item and state come from the surrounding kind, so children share those of their parent. A kind
  // with nothing below it is disabled.
  const type = (qstName: string, qstCode: string, qstSort: number, parentId: string) => ({
    qstId: `type-${qstCode}`,
    parentId,
    qstName,
    qstCode,
    qstSort,
    qstItem,
    qstState: below.length ? 1 : 0,
    qstCreateUname: '周强',
    qstCreateTime: moment(400, 600 + kindIndex),
  })
  const top = type(name, `WT0${kindIndex + 1}`, kindIndex + 1, '0')
  return [top, ...below.map((name, index) => type(name, `${top.qstCode}0${index + 1}`, index + 1, top.qstId))]
})

/**
 * The first element must equal a name in `kinds` exactly, because the records find their type by
 * it.
 */
type Finding = [type: string, position: string, problem: string, order: string]

const defects: Finding[] = [
  [
    '蜂窝麻面',
    '1#楼三层剪力墙根部',
    '拆模后墙根约0.3平方米蜂窝，局部露筋。',
    '凿除松散混凝土，用高一级细石混凝土修补并养护。',
  ],
  [
    '保护层厚度不足',
    '地下室顶板B区',
    '板底垫块间距过大，实测保护层仅8毫米。',
    '按800毫米间距补设垫块，复验合格后浇筑。',
  ],
  ['灰缝不饱满', '2#楼五层填充墙', '竖向灰缝多处透缝，砂浆饱满度不足80%。', '拆除不合格部位重砌，对班组重新交底。'],
  ['搭接宽度不足', '地下室外墙东侧', '卷材长边搭接实测60毫米，小于100毫米。', '加铺盖缝条，逐缝检查后报验。'],
  ['养护不到位', '3#楼二层楼板', '浇筑后未覆盖，板面出现收缩裂缝。', '覆膜洒水养护不少于7天，裂缝封闭处理。'],
  ['间距偏差', '1#楼四层框架梁', '加密区箍筋间距实测150毫米，设计为100毫米。', '按图补足箍筋并绑扎牢固。'],
]

const hazards: Finding[] = [
  ['临边防护缺失', '2#楼六层电梯井口', '井口防护门被拆除后未恢复。', '立即恢复1.5米高防护门并挂警示牌。'],
  ['连墙件缺失', '1#楼南立面外架', '四至五层连墙件缺失3处。', '暂停该段作业，按方案补设连墙件。'],
  ['配电箱不规范', '钢筋加工棚', '开关箱一闸多机，漏电保护器失灵。', '更换漏电保护器，做到一机一闸一漏一箱。'],
  ['坑边堆载超限', '基坑北侧', '距坑边1米内堆放钢筋约8吨。', '当日清运，坑边2米内严禁堆载。'],
  ['未系安全带', '3#楼屋面', '两名工人临边作业未系挂安全带。', '停工教育，增设安全绳后复工。'],
]

/**
 * Sets the number of records as well as their states: each category gets one record per element,
 * the newest first.
 */
const states = [1, 7, 1, 7, 0, 2, 7, 7, 7, 7, 7, 7]
const rectifiers = ['xujian', 'majun', 'luogang'].map((account) => userByAccount(account)!)
const supervisor = userByAccount('hutao')!

/** A relation of the file service with one photo behind it. */
const photo = (name: string) => `sample-${name}-00`

const recordsOf = (findings: Finding[], qsrCategory: number): Row[] =>
  states.map((qsrState, index) => {
    // The findings repeat when they run out. With five hazards, the record at index 5 uses the
    // first hazard again.
    const [qstName, qsrPosition, qsrDes, qsrRectifyRequire] = findings[index % findings.length]!
    const { qstId, qstItem } = types.find((type) => type.qstName === qstName)!
    const { uId, uName } = rectifiers[index % rectifiers.length]!
    // Ages run 1, 4, 7 and so on in days. The record at index 2 is 7 days old, was due 4 days ago
    // and was rectified 6 days ago. At index 0 the deadline still lies two days ahead.
    const age = index * 3 + 1
    // Two records are under way. The newest still waits for its rectifier; the one at place 2 has been rectified.
    const repaired = qsrState === 7 || index === 2
    return {
      qsrCategory,
      qsrState,
      qstId,
      qstName,
      qstItem,
      qsrPosition,
      qsrDes,
      qsrRectifyRequire,
      qsrPatrolObject: '施工总承包单位',
      qsrTime: moment(age, 8 * 60),
      qsrRectifyRequireTime: moment(age - 3, 17 * 60),
      qsrRectifyUid: uId,
      qsrRectifyUame: uName,
      qsrSuperviseUid: supervisor.uId,
      qsrSuperviseUname: supervisor.uName,
      qsrPic: photo(`found${qsrCategory}${index}`),
      qsrRectifyPic: repaired ? photo(`repaired${qsrCategory}${index}`) : '',
      qsrRectifyRealUname: repaired ? uName : '',
      qsrRectifyReply: repaired ? '已按整改意见处理完毕，请复查。' : '',
      qsrRectifyFinishTime: repaired ? moment(age - 1) : '',
    }
  })

/**
 * The category also goes into the photo names, which keeps the photos of the two lists apart:
 * `found03` here, `found13` in the other.
 */
export const qualityRecords = recordsOf(defects, 0)
export const safetyRecords = recordsOf(hazards, 1)
