/*
 * Makes the sample values for bidding plans and for the records of a section's bidding procedure.
 * A field has either a list of values or a function that works its value out from the record's
 * subject: its project, section, dice and age. Names, amounts and dates come from a few shared
 * helpers, so that the records of different steps agree on who won, at what price and when. Ages
 * count days back, so subtracting days from an age gives a later date. At the end the table is
 * keyed by page path.
 */
import type { Row } from '../../../src/records'
import type { Samples } from '../../area'
import { moment, type Dice } from '../../records/random'
import type { Make, Subject } from '../../records/words'
import { owner } from '../../server/people'
import { contracts } from '../contracts/contracts'
import { ageOf, begun, contractOf, stepsOf } from './procedures'
import { laterSections } from './sections'

const agent = '明远招标代理有限公司'
const consultant = '正诚工程造价咨询有限公司'
const exchange = '江城市公共资源交易中心'
const supervisors = ['华信工程监理有限公司', '江城建设监理有限公司', '中正工程管理有限公司']
/**
 * The order counts, because bidders are found by position. With three names in each list, ranks 0
 * to 2 give three different companies, and rank 3 would come back to the winner.
 */
const builders = ['江城第三建筑工程有限公司', '中南市政工程总承包有限公司', '江城建工集团有限公司']

const isWorks = (section: Row) => section.secType === '01'
/**
 * Amounts are fractions of the section's estimate, rounded to whole units. A main section's
 * estimate is its contract total divided by 0.91, so a share of 0.91 leads back to that total:
 * 9,100,000 becomes 10,000,000 and then 9,100,000 again.
 */
const share = (section: Row, part: number) => Math.round(section.secMoney * part)
const biddersOf = (section: Row) => (isWorks(section) ? builders : supervisors)
/** A section's bidder by rank. Rank 0 is the winner, who gets the section's contract. */
function bidder(section: Row, rank = 0): string {
  const bidders = biddersOf(section)
  const contract = contractOf(section)
  // With a contract, the winner is the company that signed it, and its name must be in the list,
  // as `indexOf` gives -1 otherwise. Without one, the project's id serves as a fixed starting
  // point, so it must be numeric. For id 4 the winner is at 4 % 3 = 1, and rank 1 is at 5 % 3 = 2.
  const winner = contract ? bidders.indexOf(contract.conPartyBName) : Number(section.pId)
  return bidders[(winner + rank) % bidders.length]!
}

/** A section's own details, which the server also copies into the records of its steps. */
export function described(section: Row): Row {
  // A works section takes `conType` from the first contract found for its project. That is the
  // works contract, since each project's contracts start with it and supplements come after all
  // the others. The end lies 60 days after the start, because a smaller age is a later day, and
  // `secBiddingCycle` has to state the same 60.
  return {
    secType: section.secType,
    secBiddingType: section.secBiddingType,
    secConType: isWorks(section) ? contracts.find(({ pId }) => pId === section.pId)!.conType : '0303',
    secOrganizeForm: '02',
    secPricingMethod: 'money',
    secYear: moment(begun(section)).slice(0, 4),
    secStartTime: moment(begun(section)),
    secEndTime: moment(begun(section) - 60),
    secBiddingCycle: 60,
    tendereeName: owner.cName,
    secPlace: isWorks(section) ? '施工图纸及工程量清单范围内的全部工程' : '施工阶段及缺陷责任期的监理服务',
    secScale: isWorks(section) ? '施工总承包一级及以上资质' : '工程监理甲级资质',
    secFeatures: '位于建成区，周边管线较多，须分段组织实施',
    secOtherValuation: '',
    secPurchaseType: isWorks(section) ? '01' : '02',
    secRemark: '',
  }
}

/** The section's values in a step's record. The steps name them differently, so each stands under all its names. */
export function joinedTo(section: Row): Row {
  // The amounts set here are 97 percent of the estimate, the same share as `dUpperLimit`,
  // `sdrControlPrice` and `cpBudgetPrice` below. Change them together, or the records of one
  // section will contradict each other.
  const { secId, secName, secCode, secProjects, pId, pName } = section
  const facts = described(section)
  return {
    ...facts,
    ...{ secId, secName, secCode, secProjects, pId, pName },
    ...Object.fromEntries(['nScope', 'dScope', 'sitScope'].map((field) => [field, facts.secPlace])),
    ...Object.fromEntries(['nAmount', 'dAmount'].map((field) => [field, share(section, 0.97)])),
    nBiddingType: section.secBiddingType,
    nBiddingAgencyName: agent,
    pCompetentDepartmentName: agent,
    secTendereeName: owner.cName,
    constructionUnit: owner.cName,
  }
}

/**
 * Returns a maker, not an amount: the share is worked out later, for the section of the record
 * being filled. With an estimate of 2,000,000, `part(0.97)` gives 1,940,000.
 */
const part =
  (ratio: number): Make =>
  ({ section }) =>
    share(section, ratio)
const ranked =
  (rank: number): Make =>
  ({ section }) =>
    bidder(section, rank)
/** The date so many days after a step of the section's procedure. */
const after =
  (code: string, days = 0): Make =>
  ({ section }) =>
    moment(ageOf(section, code) - days, 570)
/**
 * Not every procedure has a `SectionOpenResult` step, so the date then counts from
 * `SectionEvalReport_Bj`. Negative days lie before the opening: `opening(-22)` and `opening(-17)`
 * start and end a bulletin of five days that is over well before the bids are opened.
 */
const opening =
  (days = 0): Make =>
  (subject) =>
    after(
      stepsOf(subject.section).includes('SectionOpenResult') ? 'SectionOpenResult' : 'SectionEvalReport_Bj',
      days,
    )(subject)
/**
 * Each call draws anew from the record's dice, so the ten file slots of the control price that
 * share this maker do not share one id.
 */
const relation: Make = ({ dice }) => `sample-${dice.digits(10)}`
const phone = (dice: Dice) => `139${dice.digits(8)}`
const none = ['']
/**
 * Pairs of a person and a company. The qualification group, its report and the inquiry team are
 * all made from this list, so they name the same people.
 */
const panel = [
  ['周建平', owner.cName],
  ['沈丽华', consultant],
  ['何志强', '江城建筑设计研究院'],
]

/** A plan's lines are sections that its project still needs. */
function linesOf({ project, dice, age }: Subject): Row[] {
  // `laterSections` has two sections for each project, works first and supervision second, which
  // is why `secInfoTotal` is 2. The details are spread first so that the plan's own dates replace
  // the procedure's. For a plan of age 100, bidding runs from age 70 to age 10, and the approval
  // has age 190.
  return laterSections
    .filter(({ pId }) => pId === project.pId)
    .map((section) => ({
      ...described(section),
      secName: section.secName.replace('附属', '二期附属'),
      secMoney: section.secMoney,
      secProjects: section.secProjects,
      secYear: moment(age - 30).slice(0, 4),
      secStartTime: moment(age - 30),
      secEndTime: moment(age - 90),
      secTradingPlace: exchange,
      secApprovalTitle: `关于${project.pName}可行性研究报告的批复`,
      secApprovalNum: `江发改投〔${moment(age + 90).slice(0, 4)}〕${dice.between(20, 380)}号`,
      secApprovalTime: moment(age + 90),
      secApprovalFile: `sample-${dice.digits(10)}`,
    }))
}

/**
 * Amounts may be numbers or numeric text. An empty, missing or unreadable one counts as 0 instead
 * of turning the whole sum into NaN, and no lines give 0.
 */
export const totalOf = (lines: Row[]) => lines.reduce((sum, { secMoney }) => sum + (Number(secMoney) || 0), 0)

const plan = {
  bpName: ({ project }: Subject) => `${project.pName}招标计划`,
  bpYear: ({ age }: Subject) => moment(age - 30).slice(0, 4),
  // Taken from the same day as `bpYear` and the start of the lines, 30 days after the plan, so the
  // three agree across a turn of the year. `Number` drops the leading zero: "03" becomes "3".
  bpMonth: ({ age }: Subject) => String(Number(moment(age - 30).slice(5, 7))),
  bpRemark: ['施工与监理同步招标。', '', '待概算批复后发布公告。'],
  secInfos: linesOf,
  secInfoTotal: [2],
  // Builds the lines a second time, which also draws new approval numbers. The total still fits
  // `secInfos`, because the money comes straight from the sections and not from the dice.
  secMoneys: (subject: Subject) => totalOf(linesOf(subject)),
}

/**
 * Each key becomes the last part of a page path, letter for letter, so its spelling must stay as
 * it is even where it looks odd.
 */
const words: Record<string, NonNullable<Samples[string]['words']>> = {
  BiddingPlan: plan,
  BiddingPlanChange: {
    ...plan,
    // Only the lines differ from the plan's. The first, the works section, is marked as changed
    // and the second as added. The money stays untouched, so the inherited `secMoneys` still
    // holds.
    secInfos: (subject) =>
      linesOf(subject).map((line, index) => ({
        ...line,
        sicId: `${index ? 'added' : 'changed'}-${subject.dice.digits(6)}`,
        secChangeType: index ? '新增' : '修改',
      })),
  },
  SecProcurementFiling: {
    pfPlannInvestment: ({ project }) => project.pInvTotal,
    pfAmount: ({ section }) => section.secMoney,
    pfQualification: ['施工总承包一级及以上资质', '施工总承包二级及以上资质'],
    pfPermitDesc: ['办理中'],
    pfRemark: ['拟公开招标，招标文件编制中。', '两次公开招标均流标，拟转竞争性谈判。'],
    pfIntendedContractor: builders,
    pfReason: ['近三年有同类工程业绩，履约评价优良。'],
  },
  SectionBiddingScheme: {
    bsProjectInvestment: ({ project }) => project.pInvTotal,
    bsAnnualInvestment: ({ project }) => Math.round(project.pInvTotal * 0.3),
    bsApprovedAmount: ({ project }) => project.pApproveBudget,
    // True and false become 1 and 0. The value follows the section's own steps, so it cannot
    // contradict the procedure.
    bsWhetherStandard: ({ section }) => Number(stepsOf(section).includes('SectionBrightMoon')),
    bsApprovalComments: ['同意按本方案组织招标。'],
  },
  SectionControlPriceVersionOne: {
    cpPreparedByName: [consultant],
    cpType: ['招标控制价'],
    cpPreparedPrice: part(0.99),
    cpNonCompetitive: part(0.06),
    cpConstructPrice: part(0.97),
    cpEconomicIndicator: [3860, 4215, 2980],
    cpBiddingPrice: part(1),
    cpBudgetPrice: part(0.97),
    cpDescribe: ['按审定预算下浮3%'],
    cpRemark: none,
    cpConMode: ['01', '02'],
    cpEnterprise: ['具备相应资质，近五年有一项同类业绩'],
    cpPmRequire: ['一级注册建造师，无在建项目'],
    cpAuditCmp: [consultant],
    cpReputation: ['未被列入失信被执行人名单'],
    secControlCpys: ({ section }) => [{ sccAuditUnit: consultant, sccUnitPrice: share(section, 0.97) }],
    ...Object.fromEntries(
      `cpPurchaseDep cpSubmitCensor cpReviewComments cpFinalOffer cpSupplement cpModify cpDelegation cpDrawingFile
        cpCompileFile cpExamineFile`
        .split(/\s+/)
        .map((slot) => [slot, relation]),
    ),
  },
  SectionNoticeAccount: {
    nOtherValuation: none,
    nDate: after('SectionNotice', 1),
    nPlandate: after('SectionNotice', 1),
    nPlanenddate: opening(),
    nPlanOpenbidDate: opening(),
    nRemark: ['不接受联合体投标。'],
  },
  SecectionAnnouncementBidding: {
    sabAnnouncementTime: after('SecectionAnnouncementBidding'),
    sabClosBidTime: opening(),
    sabAnnouncement: [`已在${exchange}网站发布`],
    sabRemarks: none,
  },
  SectionDocumentAccount: {
    dAgentUnitName: [agent],
    dBiddingMethod: ({ section }) => section.secBiddingType,
    dOtherValuation: none,
    dUpperLimit: part(0.97),
    dReleaseVersion: ['第一版', '第二版'],
    dRemark: none,
    dDuration: ['540日历天', '365日历天'],
    dInvestorsQuali: ({ section }) => described(section).secScale,
    dExecutiveStandard: ['分部分项工程费、措施项目费及规费税金合计见工程量清单汇总表'],
    dBidTime: opening(),
    dLocation: [`${exchange}第二开标室`],
  },
  SectionDocumentRelease: {
    sdrStage: [540, 365],
    sdrBidOpenTime: opening(),
    sdrControlPrice: part(0.97),
    sdrUrl: ['https://ggzy.jiangcheng.example/notice'],
    sdrContent: ({ section }) => described(section).secPlace,
    sdrRemarks: none,
  },
  SectionAnswerQuestionAccount: {
    aqTitle: ['关于工程量清单的澄清', '关于投标截止时间的补充通知'],
    aqContent: ['调整部分清单项目特征描述，工程量不变。', '投标截止时间顺延五日。'],
    aqItemType: ['清单调整', '时间变更'],
    aqIsThere: [1, 1, 0],
    // The question is dated three days before the step and the reply one day before it, so it is
    // answered in time. Rank 1 asks, which is a bidder that does not win.
    answerQuestionDtlModels: ({ section }) => [
      {
        aqdCompany: bidder(section, 1),
        aqdContent: '类似业绩以合同签订时间还是竣工验收时间为准？',
        aqdTime: moment(ageOf(section, 'SectionAnswerQuestion') + 3),
        aqdReply: '以竣工验收时间为准。',
        aqdReplyTime: moment(ageOf(section, 'SectionAnswerQuestion') + 1),
      },
    ],
    aqBidTime: opening(),
    aqLocation: [`${exchange}第二开标室`],
  },
  SectionQeGroup: {
    sqGroupDtls: () => panel.map(([qegdUname, qegdCompanyName]) => ({ qegdUname, qegdCompanyName })),
    qegRemark: none,
  },
  SectionQeReport: {
    sqGroupDtls: () => panel.map(([qegdUname]) => ({ qegdUname })),
    qerDate: after('SectionQeReport', -1),
    qerBidderNum: [21],
    qerBidderNumAdopt: [18],
    qerResult: ['三家申请人业绩不符合要求，其余通过资格审查。'],
    qerRemark: none,
  },
  SectionBidSecurity: {
    sbsTitle: ['投标保证金缴纳情况'],
    sbsNumberEnterprises: [18],
    // Each of the 18 bidders counted in `sbsNumberEnterprises` pays one percent of the estimate,
    // but at most 500,000. An estimate of 20,000,000 gives 18 × 200,000 = 3,600,000; from
    // 50,000,000 upwards the sum stays at 9,000,000.
    sbsCumulativePaymentAmount: ({ section }) => 18 * Math.min(500_000, share(section, 0.01)),
    sbsRemarks: ['其中六家以电子保函缴纳。'],
  },
  SectionInquiryTeam: {
    secInquiryTeamGroupModels: () => panel.map(([sitgUname, sitgCname]) => ({ sitgUname, sitgCname })),
    sitRemarks: ['拟向三家单位发出询价函。'],
  },
  SecctionPriceResultsf: {
    // The prices rise with the rank, by 0.91, 0.93 and 0.95 of the estimate. The winner must stay
    // the cheapest, because `sprRemarks` recommends rank 0 for its lowest price.
    prCompanyModels: ({ section, dice }) =>
      ['马军', '朱红', '胡涛'].map((sprcContacts, rank) => ({
        sprcCname: bidder(section, rank),
        sprcOtherPricing: share(section, 0.91 + rank / 50),
        sprcContacts,
        sprcContactNumber: phone(dice),
        sprcRemarks: '含税报价',
      })),
    sprRemarks: ({ section }) => `${bidder(section)}报价最低，推荐为成交单位。`,
  },
  SectionOpenResultAccount: {
    orBulletinPlatform: [exchange],
    orBulletinStart: opening(-22),
    orBulletinEnd: opening(-17),
    orOpenDate: opening(),
    orApplyNum: [21],
    orValidQuote: [18],
    orCandidateOne: ranked(0),
    orCandidateTwo: ranked(1),
    orCandidateThree: ranked(2),
    orQuoteOne: part(0.91),
    orQuoteTwo: part(0.93),
    orQuoteThree: part(0.95),
    orBulletinResStart: opening(1),
    orBulletinResEnd: opening(4),
    orPlaceBidOpening: [`${exchange}第二开标室`],
    orProcurementAgencyName: [agent],
    orProcurementAgency: [agent],
    orBidMethod: ['01', '02'],
    orBidStart: opening(),
    orBidEnd: opening(),
  },
  SectionBidderElimination: { sbeNumberBidders: [21], sbeNumberQualified: [18], sbeNumberBidLinks: [12] },
  SectionBrightMoon: { sbmStartTime: after('SectionBrightMoon', -2), sbmEntTime: after('SectionBrightMoon') },
  SectionBidEvaluationExpert: { beeEvaluationTime: after('SectionEvalReport', -1) },
  SectionEvalReport: {
    erDate: after('SectionEvalReport', -1),
    // Lists the ranks in the same order as `orCandidateOne` to `orCandidateThree`, with the winner
    // first.
    erCandidateName: ({ section }) => [0, 1, 2].map((rank) => bidder(section, rank)).join('、'),
    erOtherValuation: none,
    erBidWinningPrice: part(0.91),
    erPlace: [`${exchange}第五评标室`],
  },
  SectionCalibrationScheme: {
    scsBidClosingTime: opening(),
    scsApprovalDescription: ['拟由七人组成定标委员会，从候选人中择优确定中标人。'],
  },
  SectionDeterminResultAccount: {
    drCalibrationType: ({ section }) => (isWorks(section) ? '01' : '02'),
    drCalibrationDate: after('SectionDeterminResult'),
    drNumberVacancies: [3],
    drBidWinnerName: ranked(0),
    secDeterminCpys: ({ section }) => [{ sdcUnit: bidder(section) }],
    drRemark: none,
  },
  SectionPublicityResultsAccount: {
    prStartTime: after('SectionPublicityResults'),
    prEndTime: after('SectionPublicityResults', 3),
    prTenderee: [owner.cName],
    prTendereeAddress: ['江城市滨江区江滨大道1号'],
    prBidWinnerName: ranked(0),
    prBidAmount: part(0.91),
    // Repeats `prBidWinnerName` and `prBidAmount` as a list, so both must use the same rank and
    // share.
    secPublicityCpys: ({ section }) => [{ spcUnit: bidder(section), spcAmt: share(section, 0.91) }],
  },
  SectionChallengeComplaints: {
    sccQuestion: [1, 0, 0],
    sccQuestioner: ranked(1),
    sccQuestionerTelephone: ['13905710826', '', ''],
    sccQuestionQuestion: ['第一候选人的项目负责人另有在建项目。', '', ''],
    sccRespondent: ['周建平', '', ''],
    sccReplyContent: ['经核实该项目已竣工验收，质疑不成立。', '', ''],
    sccRemarks: ['已书面答复。', '公示期内无异议。', '公示期内无异议。'],
  },
  SectionWinNoticeAccount: {
    secWinUnits: ({ section }) => [{ wuCompanyName: bidder(section) }],
    wnAmount: part(0.91),
    wnLower: [9],
    wnRemark: ['公示期满，拟发出中标通知书。'],
    wnManagePerson: [1],
    wnCType: ({ section }) => (isWorks(section) ? '01' : '05'),
    // The position code follows from the order, "01" for the project's leader and "02" for the
    // technical one. The certificate depends on whether the section is for works or supervision.
    secWinUnitMembers: ({ dice, section }) =>
      [
        ['马军', '项目负责人', '高级工程师'],
        ['郭静', '技术负责人', '工程师'],
      ].map(([wumName, wumPosition, wumTitle], index) => ({
        ...{ wumName, wumPosition, wumTitle },
        wumMobilePhone: phone(dice),
        wumOutland: 0,
        wumSocialSecurityNum: dice.digits(10),
        wumPositionCode: `0${index + 1}`,
        wumEducation: '本科',
        wumCertificateLevel: isWorks(section) ? '一级注册建造师' : '注册监理工程师',
        wumCertificateNum: `132${dice.digits(9)}`,
        wumIdCard: `33010219820614${dice.digits(4)}`,
        wumCheckOnDate: moment(ageOf(section, 'SectionWinNotice') - 30),
        wumDefence: index + 1,
      })),
  },
}

export const samples: Samples = Object.fromEntries(
  Object.entries(words).map(([folder, words]) => [`pageK/SectionManage/${folder}`, { words }]),
)
