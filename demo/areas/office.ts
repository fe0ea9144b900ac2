import type { Row } from '../../src/records'
import { page, type Answers } from '../answers'
import type { Samples, Saved, World } from '../area'
import { Dice, moment } from '../records/random'
import { fits } from '../records/select'
import { keepDocument } from '../server/files'
import { departments, users } from '../server/people'
import { photo } from '../server/pictures'

const orders = [
  ['3号楼施工电梯停运', '施工电梯上午起无法启动，影响砌体材料垂直运输，请安排维保单位到场检修。'],
  ['临时用电箱漏电保护器损坏', '钢筋加工区二级配电箱漏电保护器试跳失效，已断电挂牌，请尽快更换。'],
  ['进度款申报资料咨询', '本期进度款申报是否需附第三方检测报告，请明确资料清单。'],
  ['夜间施工噪声投诉', '周边居民反映22时后仍有混凝土浇筑噪声，请核实夜间施工许可并做好沟通。'],
  ['建议增设车辆冲洗平台', '南门渣土车带泥上路，建议增设自动冲洗平台和三级沉淀池。'],
]

const paragraphs = (...lines: string[]) => lines.map((line) => `<p style="text-indent: 2em">${line}</p>`).join('')
const schedule =
  '<table border="1" style="border-collapse: collapse"><tbody><tr><th>阶段</th><th>时间</th><th>责任单位</th></tr>' +
  '<tr><td>自查</td><td>本月10日前</td><td>各项目部</td></tr><tr><td>抽查</td><td>本月20日前</td><td>安全质量部</td></tr></tbody></table>'
const picture = `<p><img src="data:image/png;base64,${photo(3).toString('base64')}" alt="工程现场"></p>`

const tasks = [
  ['加快滨江新城小学建设进度', '倒排工期，确保明年秋季学期前交付使用。'],
  ['落实农民工工资专户管理', '逐项目核查专户开设和按月足额发放情况。'],
  ['东湖路管线迁改协调', '会同电力、燃气单位确定迁改方案和时间表。'],
  ['完成历年项目竣工决算', '梳理已完工未决算项目，年底前完成送审。'],
]

const problems = [
  ['地下室外墙渗水', '质量问题', '地下一层北侧外墙施工缝处有两处渗水。', '高压注浆封堵，外侧补做防水附加层。'],
  ['临边防护缺失', '安全问题', '2号楼五层阳台临边未设防护栏杆。', '立即补设定型化防护栏杆并挂安全网。'],
  ['管线迁改滞后', '进度问题', '10千伏电力管线未迁改，基坑东段无法开挖。', '协调供电部门，先行施工西段。'],
  ['图纸标高不一致', '设计问题', '建筑与结构图的屋面标高相差50毫米。', '设计单位出具变更通知单。'],
]
const problemOf = (index: number) => {
  const [pmdTitle, pmdType, pmdContent, pmdSolution] = problems[index % problems.length]!
  return { pmdTitle, pmdType, pmdContent, pmdSolution, pmdStatus: index % 3 ? 1 : 0 }
}

const column = (table: string[][], index: number) => table.map((row) => row[index])
const staff = departments.slice(1, 7)

export const samples: Samples = {
  'pageH/OA/WorkOrder': {
    words: {
      woTitle: column(orders, 0),
      woContent: column(orders, 1),
      woType: ['02', '02', '01', '03', '04'],
      woCode: ({ age, dice }) => `GD${moment(age).slice(0, 10).replaceAll('-', '')}${dice.digits(2)}`,
    },
  },
  'pageH/OA/Notice': {
    words: {
      nTitle: ['关于开展冬季施工安全检查的通知', '关于开展工程质量月活动的通知', '关于开展扬尘治理专项检查的通知'],
      nContent: [
        paragraphs('各项目部、各参建单位：', '请对照检查要点开展自查，发现问题立行立改。具体安排如下：') + schedule,
      ],
      nKeyword: ['安全,检查', '质量,活动', '扬尘,检查'],
      specificScopeName: ['全体人员', '各项目部'],
    },
  },
  'pageH/OA/NewsRelease': {
    words: {
      nTitle: [
        '集团召开年度工程建设推进会',
        '滨江新城一期住宅主体结构封顶',
        '集团两项工程获评省级优质工程',
        '门诊综合楼通过主体验收',
      ],
      nContent: [paragraphs('今年以来，集团各在建项目紧盯节点、严控质量，工程建设稳步推进。') + picture],
    },
  },
  'pageH/OA/Document': {
    words: {
      nTitle: ['关于调整东湖路改造工程概算的请示', '关于第三季度工程建设情况的报告', '关于商请协调管线迁改事宜的函'],
      nContent: [paragraphs('根据集团工作部署，现将有关情况说明如下。', '专此，请予审阅。')],
      nKeyword: ['概算,调整', '季度,建设情况', '管线,迁改'],
    },
  },
  'pageH/OA/SupervisionTask': {
    words: {
      stTitle: column(tasks, 0),
      stContent: column(tasks, 1),
      stRemark: ['每周五前报送进展', ''],
      stTerm: ({ age }) => moment(age - 45),
      stDName: staff.map(({ name }) => name),
      stCode: ({ age }) => `DB-${moment(age).slice(0, 4)}-${200 - age}`,
    },
  },
  'pageH/OA/Problem': {
    words: {
      pmTitle: ['月度巡查问题登记', '专项检查问题登记', '监理例会问题登记'],
      pmRemark: ['请责任单位于一周内整改并反馈。', ''],
      oaProblemDtls: ({ age }) => [problemOf(age), problemOf(age + 1)],
    },
  },
  'pageH/OA/ProblemFeedback': { rows: Array.from({ length: 14 }, (_, index) => problemOf(index)) },
}

export const saved: Saved = {
  '/pm/OA/WorkOrder/createOrUpdateOaWorkorder': (row) => void (row.woCode ||= `GD${row.woId}`),
}

export function prepare({ records }: World) {
  const types: Record<string, string[]> = { '02': ['0201', '0202'], '03': ['0301', '0302', '0303'] }
  for (const [kind, below] of Object.entries(types))
    records
      .rows('pageH/OA/Notice')
      .filter(({ nType }) => nType === kind)
      .forEach((row, index) => (row.nType = below[index % below.length]))

  for (const { kbfFile, kbfName } of documents) keepDocument(kbfFile, `${kbfName}.pdf`)

  // Only its writer may change a document, so one draft is given to the account `demo`.
  const draft = records.rows('pageH/OA/Document').find(({ nType, nState }) => nType.startsWith('03') && nState === 0)!
  Object.assign(draft, { nCreateUid: users[0]!.uId, nCreateUname: users[0]!.uName })

  // The problems that take feedback are those of the approved sheets.
  const sheets = records.rows('pageH/OA/Problem').filter(({ pmState }) => pmState === 7)
  for (const sheet of sheets) sheet.oaProblemDtls = []
  records.rows('pageH/OA/ProblemFeedback').forEach((row, index) => {
    const { pId, pName, secName, conName, pmCreateTime, oaProblemDtls } = sheets[index % sheets.length]!
    oaProblemDtls.push(Object.assign(row, { pId, pName, secName, conName, pmdCreateTime: pmCreateTime }))
  })
}

/** A year's tasks, counted by department and type. */
const statisticsOf = (year: number) =>
  staff.flatMap(({ name }) =>
    ['01', '03'].map((stType) => {
      const dice = new Dice(`${year} ${name} ${stType}`)
      const [completed, handled, notHandled] = [dice.between(4, 18), dice.between(0, 5), dice.between(0, 2)]
      const inProcess = handled + notHandled
      const counts = { completed, handled, notHandled, inProcess, total: completed + inProcess }
      return { year: String(year), stDName: name, stType, stHandleType: dice.pick(['01', '02']), ...counts }
    }),
  )
const statistics = Array.from({ length: new Date().getFullYear() - 2020 }, (_, index) => 2021 + index).flatMap(
  statisticsOf,
)

const documents: Row[] = []
function folder(kbId: string, kbName: string, names: string[], childNodes: Row[] = []): Row {
  for (const kbfName of names) {
    const index = documents.length
    const upload = {
      kbfCreateUname: users[4 + (index % 5)]!.uName,
      kbfCreateTime: moment(9 + index * 11, 600 + index * 17),
    }
    documents.push({ kbfId: `${kbId}-${index}`, kbId, kbfName, kbfFile: `knowledge-${index}`, ...upload })
  }
  return { kbId, kbName, childNodes }
}
const folders = [
  folder(
    '1',
    '政策法规',
    ['工程建设法规汇编', '政策解读要点'],
    [
      folder('11', '国家法规', ['建设工程质量管理条例', '建设工程安全生产管理条例', '保障农民工工资支付条例']),
      folder('12', '地方规定', ['江城市建筑工地扬尘防治办法', '江城市政府投资项目管理办法']),
    ],
  ),
  folder(
    '2',
    '集团制度',
    ['集团制度目录'],
    [folder('21', '工程管理', ['工程变更管理办法', '现场签证管理细则']), folder('22', '合同管理', ['合同管理办法'])],
  ),
  folder('3', '技术标准', ['深基坑支护作业指导书', '屋面防水工程统一做法']),
]

const isWithin = (id: string, department: string): boolean =>
  id === department || departments.some((one) => one.id === id && isWithin(one.parent, department))

export default {
  // A list asks for a type such as '03', and gets every type that begins with it.
  'POST /pm/OA/Notice/getOaNoticeList': ({ nType = '', nTitle = '', ...request }, { records }) =>
    page(
      records
        .rows('pageH/OA/Notice')
        .filter((row) => row.nType.startsWith(nType) && fits(row.nTitle, nTitle, 'nTitle')),
      request,
    ),

  'POST /pm/OA/SupervisionFeedback/getOaSupervisionFeedbackList'({ stId }, { records }) {
    const task = records.find(stId)?.row
    if (!task?.stState) return []
    const head = users.find(({ depName }) => depName === task.stDName) ?? users[1]!
    return [
      {
        sfDName: task.stDName,
        sfDPerson: head.uName,
        sfDPhone: head.uMobile,
        sfEvaluate: task.stState === 7 ? '已完成' : '正常推进',
        sfTime: task.stTerm,
        sfSituation: '已召开专题会议，明确责任人和时间节点。',
        sfProblem: '部分外部审批周期较长。',
        sfMeasures: '安排专人对接，每周通报进展。',
        sfRectification: '前期提出的问题已整改。',
        sfRemark: '',
      },
    ]
  },

  'POST /pm/OA/SupervisionTask/exportOaSupervisionTaskStatistics': (request) =>
    page(
      statistics.filter(({ year }) => !request.year || year === request.year),
      request,
    ),

  'GET /pm/OA/ProblemFeedback/getOaProblemFeedbackByPmdId'({ pmdId }, { records }) {
    const report = (pmfContent: string, pmfStatus: number, daysAgo: number) => ({
      pmfContent,
      pmfStatus,
      pmfState: 7,
      pmfTime: moment(daysAgo, 940),
      pmfCreateUname: '徐健',
    })
    const first = report('已安排班组整改，预计三天内完成。', 1, 3)
    return records.find(pmdId)?.row.pmdStatus ? [first] : [first, report('整改完成，监理已复查确认。', 0, 1)]
  },

  'POST /pm/OA/Knowledge/getOaKnowledgeBaseTree': () => folders,
  'POST /pm/OA/KnowledgeFile/getOaKnowledgeBaseFileList': ({ kbId, kbfName = '', ...request }) =>
    page(
      documents.filter((row) => row.kbId === kbId && row.kbfName.includes(kbfName)),
      request,
    ),

  'GET /api/v1/OrganizationManage/getUserDepartmentSelect': (_, { user }) =>
    user.depId ? [{ id: user.depId, name: user.depName }] : [],

  'POST /api/v1/OrganizationManage/getUserListByMoreCondition': ({ dId, uName = '', ...request }) =>
    page(
      users.filter((user) => (!dId || isWithin(user.depId, dId)) && user.uName.includes(uName)),
      request,
    ).map((user) => ({
      ...user,
      dName: user.depName,
      pName: user.uPosition,
      uMtel: user.uMobile,
      uEmail: `${user.uAccount}@jiangcheng.example`,
    })),
} satisfies Answers
