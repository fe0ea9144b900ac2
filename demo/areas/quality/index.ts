/*
 * Supplies the quality and safety area with sample records and the behaviour of its endpoints.
 * `samples` gives each page its rows or the words to make them from, with `reports` producing the
 * periodic ones. `saved` completes rows after the client's changes, and `amended` steers the
 * approval flow towards the rectifier whom a record names. The handlers at the end serve the type
 * tree and take in photos of finished repairs.
 */
import dayjs from 'dayjs'
import type { Row } from '../../../src/records'
import type { Answers } from '../../answers'
import type { Amended, Samples, Saved } from '../../area'
import { moment, stamp } from '../../records/random'
import type { Make } from '../../records/words'
import { keepOnly } from '../../server/files'
import { departments, userByAccount, userById } from '../../server/people'
import { qualityRecords, safetyRecords, types } from './findings'

/**
 * Counts forward from the record's own age: for a record 10 days old, `daysAfter(2)` gives the
 * date 8 days ago. If the age is smaller than `days`, the date lies ahead.
 */
const daysAfter =
  (days: number): Make =>
  ({ age }) =>
    moment(age - days)

/**
 * Newer records get higher numbers: an age of 7 days ends in 093, an age of 1 in 099. Two records
 * of the same age and year share a number.
 */
const numbered =
  (letters: string): Make =>
  ({ age, created }) =>
    `${letters}-${created.slice(0, 4)}-${String(100 - age).padStart(3, '0')}`

const patrols = [
  '共巡查在建项目6个，发现质量问题4项、安全隐患7项，均已下发整改通知。\n主要问题：临边防护恢复不及时，混凝土养护不到位。',
  '重点巡查深基坑和高支模，监测数据均在预警值以内。\n上期提出的9项问题已全部整改闭合。',
]

const inspector = userByAccount('linyan')!

/**
 * The latest reports of one period: four yearly ones, or eight of any other. `about` gives a report's fields from its
 * last day.
 */
function reports(wrType: string, [count, unit]: [number, dayjs.ManipulateType], about: (end: dayjs.Dayjs) => Row) {
  const rows = Array.from({ length: unit === 'year' ? 4 : 8 }, (_, index) => {
    // Counts back from the moment the module loads, starting one full period ago. For quarters the
    // steps are 3, 6, 9 months and so on up to 24.
    const end = dayjs().subtract((index + 1) * count, unit)
    // Just the newest report has state 1. The fields of `about` come last, so they win over the
    // common ones. `end` stays unchanged by `hour(17)`, since dayjs returns a new date.
    return {
      wrType,
      wrState: index ? 7 : 1,
      wrContent: patrols[index % 2],
      wrCreateUid: inspector.uId,
      wrCreateUname: inspector.uName,
      wrCreateTime: stamp(end.hour(17).toDate()),
      ...about(end),
    }
  })
  return { rows }
}

const titled = (period: string, noun: string) => `在建项目${period}第三方巡查${noun}`
const dayOf = (date: dayjs.Dayjs) => stamp(date.startOf('day').toDate())

/**
 * An entry holds either finished `rows` or `words`, which give for each field a list of values or
 * a function of the record's context.
 */
export const samples: Samples = {
  'pageB/QS/QualityRecord': { rows: qualityRecords },
  'pageB/QS/SafetyRecord': { rows: safetyRecords },
  'pageB/QS/QsPlan': {
    words: {
      qspCode: numbered('JCJH'),
      qspName: ['主体结构实体质量检查', '危大工程安全专项检查', '进场材料质量抽查', '施工用电及消防安全检查'],
      qspType: ['0', '1'],
      qspContent: [
        '混凝土强度回弹、钢筋保护层及楼板厚度实测。',
        '深基坑、高支模、起重机械的方案执行与验收记录。',
        '钢筋、水泥、防水卷材的合格证与复试报告。',
        '三级配电、漏电保护、动火审批和消防器材配置。',
      ],
      qspStartTime: daysAfter(2),
      qspEndTime: daysAfter(6),
    },
  },
  'pageB/QS/ViolationPunishment': {
    words: {
      vpCode: numbered('WGCF'),
      // Id and name come from the same contract, so they always belong to the same company.
      vpCId: ({ contract }) => contract.conPartyBId,
      vpCName: ({ contract }) => contract.conPartyBName,
      vpType: ['01', '02', '03'],
      vpReason: [
        '隐蔽工程未经监理验收即浇筑混凝土。',
        '临边防护缺失，两次通知后仍未整改。',
        '渣土车未冲洗出场，污染市政道路。',
      ],
      vpWarningSituation: [
        '约谈项目经理，全线通报批评。',
        '责令局部停工整改，计入履约评价。',
        '书面警告，限三日内整改。',
      ],
      vpDId: ['150'],
      vpDName: ['安全质量部'],
      vpUName: ['周强'],
      vpLd: [10000, 20000, 3000],
      vpPageCode: ['01', '02', '03'],
      vpSignUname: ['徐健', '马军'],
      vpDate: daysAfter(0),
      vpSignTime: daysAfter(1),
      vpRemark: ['违约金在当期进度款中扣除。', ''],
    },
  },
  'pageB/QS/GroundCollapse': {
    rows: [
      { gcState: 7, gcHas: '无', gcExplain: '基坑周边及管线沿线巡查，未发现沉陷和裂缝。', gcHandleTime: '' },
      {
        gcState: 7,
        gcHas: '有',
        gcExplain: '雨后基坑北侧便道塌陷约4平方米，系雨水管渗漏所致。已封闭现场、修复管道并注浆回填。',
        gcHandleTime: moment(4),
      },
      { gcState: 0, gcHas: '无', gcExplain: '顶管沿线地表沉降监测正常，累计最大沉降6毫米。', gcHandleTime: '' },
      {
        gcState: 7,
        gcHas: '有',
        gcExplain: '沟槽回填段局部下沉约15厘米，已开挖换填并分层压实。',
        gcHandleTime: moment(10),
      },
    ],
  },
  'pageB/QS/TpiWorkReportDaily': reports('0301', [1, 'day'], (end) => ({
    wrTitle: titled(end.format('M月D日'), '日报'),
    wrDate: dayOf(end),
  })),
  'pageB/QS/TpiWorkReportWeekly': reports('0302', [1, 'week'], (end) => {
    // Six days back, because both ends count: a week that ends on the 14th starts on the 8th.
    const start = end.subtract(6, 'day')
    return {
      wrTitle: titled(`${start.format('M月D日')}至${end.format('M月D日')}`, '周报'),
      wrStartTime: dayOf(start),
      wrEndTime: dayOf(end),
    }
  }),
  'pageB/QS/TpiWorkReportMonthly': reports('0303', [1, 'month'], (end) => ({
    wrTitle: titled(end.format('YYYY年M月'), '月报'),
    wrDate: dayOf(end),
  })),
  'pageB/QS/TpiWorkReportQuarterly': reports('0304', [3, 'month'], (end) => {
    // dayjs counts months from 0, so May is 4 and gives floor(4 / 3) + 1 = 2. Both values are kept
    // as text.
    const [wrYear, wrQuarter] = [end.format('YYYY'), String(Math.floor(end.month() / 3) + 1)]
    return { wrTitle: titled(`${wrYear}年第${wrQuarter}季度`, '季报'), wrYear, wrQuarter }
  }),
  'pageB/QS/TpiWorkReportAnnual': reports('0305', [1, 'year'], (end) => ({
    wrTitle: titled(end.format('YYYY年度'), '年报'),
    wrYear: end.format('YYYY'),
  })),
}

/**
 * These codes do double duty: they get the two steps below, and `rectifierOf` uses them to
 * recognise the flows that concern it.
 */
const rectified = ['QualityRecord', 'SafetyRecord', 'QualitySafetyRecord_Bj']
export const steps = Object.fromEntries(rectified.map((code) => [code, ['责任人整改', '整改复查']]))

/** No task leads to these reports on the phone, so nobody could approve them there. */
export const withoutFlow = ['GroundCollapse']

/**
 * The request carries an id, and the name is looked up anew on each save so that it can't lag
 * behind a changed id. An unknown id gives an empty name.
 */
export const saved: Saved = {
  '/pm/safety/v1/qsRecord/createOrUpdateQsRecord': (row) =>
    void (row.qstName = types.find(({ qstId }) => qstId === row.qstId)?.qstName ?? ''),
  '/pm/safety/v1/qsViolation/createOrUpdateQsViolationPunishment': (row) =>
    void (row.vpDName = departments.find(({ id }) => id === row.vpDId)?.name ?? ''),
}

/** The rectifier whom a record names, if the request is about the record's first submission. */
const rectifierOf = ({ taskid, templatecode, condition }: Row) =>
  !taskid && rectified.includes(templatecode) ? userById(JSON.parse(condition || '{}').qsrRectifyUid) : undefined

export const amended: Amended = {
  'POST /tvbpm/v1/flow/getNextActivities'(next, request) {
    // `condition` arrives as JSON text, and a missing one is read as an empty object. Without a
    // rectifier the proposed steps stay as they are.
    const rectifier = rectifierOf(request)
    if (!rectifier) return
    const [step] = next.Array
    // The rectifier is taken out before being put in front, so nobody is listed twice. The others
    // keep their order.
    const others = step.userlist.filter(({ userid }: Row) => userid !== rectifier.uId)
    step.userlist = [{ userid: rectifier.uId, username: rectifier.uName }, ...others]
  },
  'POST /tvbpm/v1/flow/submitFlow'(_, request, { flows }) {
    // A user chosen in the request takes precedence. Otherwise the waiting flow goes to the
    // rectifier, which requires that the flow for `file_id` is already waiting at this point.
    const rectifier = rectifierOf(request)
    if (rectifier && !request.nextuser?.[0]?.userid) flows.waiting(request.file_id)!.user = rectifier
  },
}

/**
 * Returns disabled types too, so the request by parent id lists them while the tree below leaves
 * them out.
 */
const childrenOf = (id: string) => types.filter(({ parentId }) => parentId === id)
/**
 * Filtering comes before the descent, so a disabled type takes its whole branch with it. From '0'
 * this drops WT09. Each type is copied, which keeps `childNodes` out of the shared `types` rows.
 * The recursion ends at types without children, which get an empty list.
 */
const treeBelow = (id: string): Row[] =>
  childrenOf(id)
    .filter(({ qstState }) => qstState)
    .map((type) => ({ ...type, childNodes: treeBelow(type.qstId) }))

export default {
  'GET /pm/safety/v1/qsType/getQsTypeByParentId': ({ parentId }) => childrenOf(parentId),
  'POST /pm/safety/v1/qsType/getQsTypeTreeList': () => treeBelow('0'),

  'POST /pm/safety/v1/qsRecord/updateRectifyPic'(photos, { records, user }) {
    // The change comes first because the following lines work on the row it returns. The photos
    // are then cut down to the ids sent, even if there are none, but without ids no name or time
    // is entered. `||=` keeps a name and time that are already there, so adding photos later
    // doesn't move the date of completion.
    const row = records.change(photos.qsrId, photos, user)
    keepOnly(photos.qsrRectifyPic, photos.qsrRectifyPicIds.split(','))
    if (!photos.qsrRectifyPicIds) return
    row.qsrRectifyRealUname ||= user.uName
    row.qsrRectifyFinishTime ||= stamp()
  },
} satisfies Answers
