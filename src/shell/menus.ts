/** A function of the menu. `router` is the key by which the server grants it. */
export interface MenuItem {
  router: string
  /** File name of its picture on the icon host. */
  icon: string
  /** The screen that it opens. */
  url: string
}

/** Tabs by their key, each with its functions in order. A group of one tab has no tab bar. */
export type MenuGroupRow = Record<string, MenuItem[]>

/**
 * Reads a table of the form `{ folder: { icon: 'keys' } }`. For example, `{ pageJ: { daiban: 'Task' } }` gives the
 * function `Task` with the icon daiban.png, which opens pageJ/Task/index.
 */
function tableOf(folders: Record<string, Record<string, string>>): Record<string, MenuItem> {
  const table: Record<string, MenuItem> = {}
  for (const [folder, pictures] of Object.entries(folders))
    for (const [picture, keys] of Object.entries(pictures))
      for (const router of keys.split(/\s+/))
        table[router] = { router, icon: `${picture}.png`, url: `${folder}/${router}/index` }
  return table
}

const lists = tableOf({
  pageJ: { daiban: 'Task', chaosong: 'CarbonCopy', faqi: 'ProcessInstance' },
  pageG: { yiban: 'TaskProcess' },
  'pageN/securityPatrol': { xungeng: 'patrolPlan' },
  'pageH/Sitemanagement': { jiankong: 'Camera', quanjing: 'projectOverview projectPanorama' },
  pageC: { kaoqin: 'Attendance' },
  'pageC/Attendance': { kaoqin: 'AttendanceGroup', qingjia: 'AttendanceLeave AttendanceSupplement' },
  'pageH/OA': {
    gonggao: 'Notice NewsRelease Document',
    duban: 'SupervisionTask Supervisestatistics',
    gongdan: 'WorkOrder Problem ProblemFeedback',
    renyuan: 'Department',
  },
  'pageH/OA/Meeting': { huiyi: 'MeetingRoom' },
  'pageH/OA/Knowledge': { zhishi: 'KnowledgeBase KnowledgeBaseFile KnowledgeQuery' },
  'pageH/OA/WorkReport': {
    ribao: 'WorkReportDaily WorkReportDaily_QRTZ',
    zhoubao: 'WorkReportWeekly WorkReportWeekly_VSMK',
    yuebao: 'WorkReportMonthly WorkReportMonthly_VSMK WorkReportMonthlyExport',
  },
  'pageH/previous': {
    xiangmu: `Project Project_VSMK Project_QRTZ Project_JT ParentProject ParentProject_QRTZ ProjectDetailed ProjectName
      ProjectChange`,
    ditu: 'ProjectDistribution',
    lixiang: `ProjectRegister ProjectRegister_VSMK ProjectRegister_JT ProjectAssignment DesignProposalRegister_Sporadic
      ConstructionPermit ProConstructionPlan`,
    renyuan: 'CommandPost CommandPost_ML ReportedPersonnel',
    taizhang: 'ProjectAccount_VSMK',
  },
  'pageF/Design': {
    lixiang: 'PreProApproval DesignProposal DesignProposalRegister DesignFeasibility',
    sheji: 'DesignConcept DesignInitial DesignInitial01 DesignConstruction',
    tuzhi: 'DesignDrawing DesignGeology DesignCompleted',
  },
  'pageE/Plan': { jihua: 'GanttPlanTemplate GanttPlan PlanFeedback PlanBoard PlanBoardProject', yujing: 'PlanWarn' },
  'pageE/RiskWarn': { yujing: 'RiskWarnQuery' },
  'pageD/ConstructionProcedureManage': {
    chengxu: `ConstructionProcedure ProcedureLibrary ProcedureTemplate ProjectProcedure ProjectProcedureFlow ProcedureHandle
      ProcedureHandleFlow ProcedureChange ProcedureTask`,
  },
  'pageD/ConstructionProcedureManage/ProcedureQuery': {
    taizhang: 'HandleStatistics ProcedureStatistics',
    chengxu: 'HandleRecordQuery ProcedureDocQuery HandleExperienceQuery',
  },
  'pageA/InvestmentControl': {
    touzi: `InvestmentPlanYear InvestmentCompleteMonth InvestmentCompleteMonthUpgrade InvestmentCompletion
      InvestmentControlmanage InvestmentControlmanageMl InvestmentControlmanageOne InvFundRelease InvFundRelease01 FundSchemeApply
      BudgetDeclare SettlementApply FinalAccountsApply`,
  },
  'pageK/SectionManage': {
    zhaobiao: `SectionInfo BidHandle BiddingPlan SecProcurementFiling SectionInquiryTeam SecctionPriceResultsf
      SectionInfoAccount SectionNoticeAccount SectionDocumentAccount SectionAnswerQuestionAccount SectionOpenResultAccount
      SectionDeterminResultAccount SectionPublicityResultsAccount SectionWinNoticeAccount SectionChallengeComplaintsAccount`,
    zhuanjia: 'SecExpert',
  },
  'pageN/SecExpertManage': { zhuanjia: 'SecSelectionRecord' },
  'pageD/ContractManage/ContractSigning': {
    hetong:
      'ServiceContract CommodityContract GeneralContract GeneralContract01 ConstructionContract AgentConstructionContract',
  },
  'pageD/ContractManage/GuaranteeLetter': { baohan: 'GuaranteeLetterSign GuaranteeLetterBack' },
  pageM: { zhifu: 'ContractPay' },
  'pageM/ContractPay': { zhifu: 'ProjectPay' },
  'pageM/ContractPay/PerformanceClaim': { suopei: 'Claim Counterclaim AwardTicket' },
  'pageB/CompanyAccount': { zhanghu: 'BankAccount BankAccountChange' },
  'pageB/Subcontract': { fenbao: 'SubcontractorRecord SubcontractRecord' },
  'pageF/Construction': {
    shigong: 'ConOrganizationalDesign ConStartApply ConExamine ConDelay ConComplete',
    ribao: 'ConWorkReportDaily',
    zhoubao: 'ConWorkReportWeekly',
    yuebao: 'ConWorkReportMonthly',
  },
  'pageF/Construction/ConAcceptanceItems': { yanshou: 'ConAcceptance01 ConAcceptance02 ConAcceptance03' },
  'pageA/Supervision': {
    jianli: 'SupPlan SupOnSite SupDisclosure SupNotice',
    ribao: 'SupWorkReportDaily',
    zhoubao: 'SupWorkReportWeekly',
    yuebao: 'SupWorkReportMonthly',
  },
  'pageG/MaterialEquipment': {
    cailiao: 'EnterApply UseApply',
    jiance: 'EnterInspection DetectionGuide WitnessInspection InspectionReport',
  },
  'pageB/QS': {
    zhiliang: 'QsType QsPlan QualityRecord QualitySafetyRecord_Bj',
    anquan: 'SafetyRecord ViolationPunishment GroundCollapse',
    ribao: 'TpiWorkReportDaily',
    zhoubao: 'TpiWorkReportWeekly',
    yuebao: 'TpiWorkReportMonthly TpiWorkReportQuarterly TpiWorkReportAnnual',
  },
  'pageM/EngineeringChange': {
    biangeng: 'ContactList ConEcm ChangeApply ChangeFeeApply',
    qianzheng: 'VisaRecord VisaFeeApply',
  },
  'pageM/EngineeringChange/DesignChange': { biangeng: 'ConDco ConDcBudget' },
  'pageM/EngineeringChange/EngineeringNegotiation': { biangeng: 'ConEnis ConEnBudget ConEnVerify ConEncr' },
  'pageM/EngineeringChange/OnSiteVisa': { qianzheng: 'ConSvis ConSvVerify ConSvcr' },
  'pageC/ProjectCompletion': { yanshou: 'CompletionAcceptanceAll CompletionFiling CompletionHandover' },
  'pageC/Maintenance': { weibao: 'MaintenanceWarranty MaintenanceContact MaintenanceRecord MaintenanceRecord_QRTZ' },
  'pageD/Archive': {
    dangan: 'ArchiveDirectory ArchiveEdit ArchiveStatistics ArchiveFilingApply ArchiveStatisticsTree',
  },
  'pageE/Audit': { shenji: 'AuditBudget AuditSettlement AuditFollow' },
  'pageE/PerformanceEvaluationManage': {
    kaohe: 'GradeRule EvalutionForm Evaluate PeInfoCollect MeetingConfirm Result',
  },
  'pageE/Statistic': { taizhang: 'ProjectAccount ContractAccount GuaranteeLetterAccount PayAccount EvaluateAccount' },
  'pageE/Statistic/DesignAccount': {
    taizhang:
      'DesignInitialAccount DesignConstructionAccount DesignConceptAccount DesignFeasibilityAccount DesignDrawingAccount',
  },
  'pageE/Statistic/BiddingAccount': {
    taizhang: 'SectionBiddingSchemeAccount SectionControlPriceAccount SectionQeReportAccount SectionBidSecurityAccount',
  },
  'pageE/Statistic/MaintenanceAccount': { taizhang: 'MaintenanceWarrantyAccount MaintenanceRecordAccount' },
  'pageE/Statistic/EngineeringChangeAccount': {
    taizhang: 'ContactListAccount ChangeApplyAccount ConDcoAccount ChangeFeeApplyAccount',
  },
  'pageE/Statistic/ConstructionAccount': {
    taizhang: 'ConAcceptance01Account ConAcceptance02Account ConAcceptance03Account CompletionFilingAccount',
  },
})

/** Second keys for functions in `lists`: `BidHandle01` opens the same screen as `BidHandle`. */
const secondKeys = `SectionInfo1 BidHandle01 SecExpert01 ConstructionProcedure1 SectionInfoAccount01 SectionDocumentAccount01
  SectionAnswerQuestionAccount01 SectionOpenResultAccount01 SectionChallengeComplaintsAccount01 SectionPublicityResultsAccount01`

const elsewhere: [router: string, image: string, url: string][] = [
  ['ConQualitySafetyLog', 'ribao', 'pageH/Sitemanagement/UnitsManage/BuildQualitySafetyLog/index'],
  ['SectionInfo_Bj', 'zhaobiao', 'pageK/SectionManage/SectionInfo1/index'],
  ['SectionWinNoticeAccount01', 'taizhang', 'pageE/Statistic/BiddingAccount/SectionWinNoticeAccount/index'],
  ['DepartmentTaskQuery', 'yujing', 'pageE/RiskWarn/DepartmentTaskQuery/chart'],
  ['KeyIndicatorQuery', 'yujing', 'pageE/RiskWarn/KeyIndicatorQuery/chart'],
  ['RiskWarnAnnualQuery', 'yujing', 'pageE/RiskWarn/RiskWarnAnnualQuery/chart'],
]

/** The flat home menu: the server's tree gives groups, order and names. */
export const flatTable: Record<string, MenuItem> = {
  ...lists,
  ...Object.fromEntries(
    secondKeys.split(/\s+/).map((router) => [router, { ...lists[router.replace(/0?1$/, '')]!, router }]),
  ),
  ...Object.fromEntries(elsewhere.map(([router, image, url]) => [router, { router, icon: `${image}.png`, url }])),
}

/** In the grouped menus, the bidding ledgers open their screens under pageE/Statistic, and three more keys are set. */
const groupedItems: Record<string, MenuItem> = {
  ...flatTable,
  ...tableOf({
    'pageE/Statistic/BiddingAccount': {
      taizhang: `SectionAnswerQuestionAccount SectionDocumentAccount SectionInfoAccount SectionNoticeAccount
        SectionWinNoticeAccount SectionOpenResultAccount SectionDeterminResultAccount`,
    },
    'pageE/Statistic': { taizhang: 'EvaluationRankingAccount' },
    'pageF/Construction': { yanshou: 'ConAcceptance' },
    'pageN/SecExpertManage': { zhuanjia: 'SecExpert01' },
  }),
}

const groupsOf = (...groups: Record<string, string>[]): MenuGroupRow[] =>
  groups.map((tabs) =>
    Object.fromEntries(
      Object.entries(tabs).map(([tab, keys]) => [tab, keys.split(/\s+/).map((key) => groupedItems[key]!)]),
    ),
  )

const knowledge = 'KnowledgeBase KnowledgeBaseFile KnowledgeQuery'
const attendance = 'AttendanceGroup AttendanceLeave AttendanceSupplement Attendance'
const plan = 'GanttPlanTemplate GanttPlan PlanFeedback PlanWarn PlanBoard PlanBoardProject'
const materials = 'EnterApply EnterInspection DetectionGuide WitnessInspection InspectionReport UseApply'
const supervision =
  'SupPlan SupWorkReportDaily SupWorkReportWeekly SupWorkReportMonthly SupOnSite SupDisclosure SupNotice'
const evaluation = 'GradeRule EvalutionForm Evaluate PeInfoCollect MeetingConfirm Result'
const completion = 'CompletionAcceptanceAll CompletionFiling CompletionHandover'
const maintenance = 'MaintenanceWarranty MaintenanceContact MaintenanceRecord MaintenanceRecord_QRTZ'
const archive = 'ArchiveDirectory ArchiveEdit ArchiveStatistics ArchiveFilingApply ArchiveStatisticsTree'
const riskWarn = 'DepartmentTaskQuery KeyIndicatorQuery RiskWarnAnnualQuery RiskWarnQuery'
const procedureQuery = 'HandleStatistics HandleRecordQuery ProcedureDocQuery HandleExperienceQuery ProcedureStatistics'

const payment = { Pay: 'ContractPay ProjectPay', PerformanceClaim: 'Claim Counterclaim AwardTicket' }

const changeChains = {
  DesignChange: 'ConDco ConDcBudget',
  EngineeringNegotiation: 'ConEnis ConEnBudget ConEnVerify ConEncr',
  OnSiteVisa: 'ConSvis ConSvVerify ConSvcr',
}

const statistics = {
  Statistic:
    'ProjectAccount ContractAccount GuaranteeLetterAccount PayAccount EvaluateAccount EvaluationRankingAccount',
  DesignAccount: `DesignInitialAccount DesignConstructionAccount DesignConceptAccount DesignFeasibilityAccount
    DesignDrawingAccount`,
  BiddingAccount: `SectionAnswerQuestionAccount SectionBiddingSchemeAccount SectionControlPriceAccount SectionDocumentAccount
    SectionInfoAccount SectionNoticeAccount SectionQeReportAccount SectionWinNoticeAccount SectionBidSecurityAccount
    SectionOpenResultAccount SectionDeterminResultAccount`,
  MaintenanceAccount: 'MaintenanceWarrantyAccount MaintenanceRecordAccount',
  EngineeringChangeAccount: 'ContactListAccount ChangeApplyAccount ConDcoAccount ChangeFeeApplyAccount',
  ConstructionAccount: 'ConAcceptance01Account ConAcceptance02Account ConAcceptance03Account CompletionFilingAccount',
}

const lastGroups: Record<string, string>[] = [
  { Subcontract: 'SubcontractorRecord SubcontractRecord' },
  { Audit: 'AuditBudget AuditSettlement AuditFollow' },
]

/** The grouped home menu. Groups and order are fixed here; the server only grants the functions and names them. */
export const groupedTable = groupsOf(
  { Sitemanagement: 'Camera projectOverview projectPanorama' },
  { ToDoCenter: 'Task TaskProcess CarbonCopy' },
  { Attendance: attendance },
  {
    OA: `Notice NewsRelease SupervisionTask Supervisestatistics WorkOrder Document Department Problem ProblemFeedback`,
    Knowledge: knowledge,
    WorkReport: `WorkReportDaily WorkReportDaily_QRTZ WorkReportWeekly WorkReportWeekly_VSMK WorkReportMonthly
      WorkReportMonthly_VSMK WorkReportMonthlyExport`,
  },
  {
    previous: `ProjectRegister_VSMK Project_VSMK ProjectAssignment ProjectAccount_VSMK ProjectRegister ParentProject Project
      ParentProject_QRTZ Project_QRTZ ProjectRegister_JT Project_JT DesignProposalRegister PreProApproval ConstructionPermit
      CommandPost ProjectDetailed ReportedPersonnel ProConstructionPlan ProjectDistribution DesignFeasibility DesignProposal
      ProjectName`,
  },
  { Plan: plan },
  {
    QS: `QsType QsPlan QualityRecord QualitySafetyRecord_Bj SafetyRecord ViolationPunishment TpiWorkReportDaily
      TpiWorkReportWeekly TpiWorkReportMonthly TpiWorkReportQuarterly TpiWorkReportAnnual GroundCollapse`,
  },
  { securityPatrol: 'patrolPlan' },
  { MaterialEquipment: materials },
  { UnitsManager: 'ConQualitySafetyLog' },
  { Supervision: supervision },
  {
    Construction: `ConOrganizationalDesign ConStartApply ConExamine ConDelay ConComplete ConWorkReportDaily ConWorkReportWeekly
      ConWorkReportMonthly ConAcceptance01 ConAcceptance02 ConAcceptance03`,
  },
  { EngineeringChange: 'ContactList ConEcm ChangeApply ChangeFeeApply VisaRecord VisaFeeApply', ...changeChains },
  { SectionManage: 'SectionInfo_Bj BidHandle' },
  {
    ContractManage: `ServiceContract CommodityContract GeneralContract ConstructionContract AgentConstructionContract
      GeneralContract01`,
    GuaranteeLetter: 'GuaranteeLetterSign GuaranteeLetterBack',
  },
  { SecExpertManage: 'SecExpert01 SecSelectionRecord' },
  { CompanyAccount: 'BankAccount BankAccountChange' },
  { PerformanceEvaluationManage: evaluation },
  { ProjectCompletion: completion },
  { RiskWarn: riskWarn },
  { Archive: archive },
  statistics,
  { Design: 'DesignConcept DesignInitial DesignConstruction DesignDrawing' },
  payment,
  {
    ConstructionProcedureManage: `ConstructionProcedure ProcedureLibrary ProcedureTemplate ProjectProcedure ProcedureHandle
      ProcedureTask ProcedureHandleFlow ProcedureChange ProjectProcedureFlow`,
    ProcedureQuery: procedureQuery,
  },
  {
    InvestmentControl: `InvestmentPlanYear InvestmentCompleteMonth InvestmentCompleteMonthUpgrade InvFundRelease InvFundRelease01
      InvestmentCompletion BudgetDeclare SettlementApply FinalAccountsApply InvestmentControlmanage FundSchemeApply
      InvestmentControlmanageOne`,
  },
  { Maintenance: maintenance },
  ...lastGroups,
)

/** The menu of one sub-system. */
export const systemTable = groupsOf(
  { ToDoCenter: 'Task TaskProcess' },
  { Attendance: attendance },
  {
    previous: `ProjectRegister_VSMK Project_VSMK ProjectRegister ParentProject Project ParentProject_QRTZ Project_QRTZ ProjectName
      ProjectRegister_JT Project_JT ConstructionPermit CommandPost ProjectDetailed`,
  },
  {
    Design: `DesignConcept DesignFeasibility DesignInitial DesignConstruction DesignDrawing DesignProposal DesignProposalRegister
      PreProApproval`,
  },
  { SectionManage: 'SectionInfo BidHandle SecExpert SecProcurementFiling' },
  {
    ContractSigning: 'ServiceContract CommodityContract GeneralContract ConstructionContract AgentConstructionContract',
    GuaranteeLetter: 'GuaranteeLetterSign GuaranteeLetterBack',
  },
  payment,
  { EngineeringChange: 'ContactList ChangeApply ChangeFeeApply VisaRecord VisaFeeApply', ...changeChains },
  { PerformanceEvaluationManage: evaluation },
  {
    ConstructionProcedure1: `ConstructionProcedure1 ProcedureLibrary ProcedureTemplate ProjectProcedure ProcedureHandle
      ProcedureTask`,
    ProcedureQuery: procedureQuery,
  },
  { Plan: plan },
  {
    InvestmentControl: `InvestmentPlanYear InvestmentCompleteMonth InvestmentCompleteMonthUpgrade InvFundRelease
      InvestmentCompletion BudgetDeclare SettlementApply FinalAccountsApply`,
  },
  { Supervision: supervision },
  {
    Construction: `ConOrganizationalDesign ConStartApply ConExamine ConDelay ConComplete ConAcceptance ConWorkReportDaily
      ConWorkReportWeekly ConWorkReportMonthly`,
    ConAcceptanceItems: 'ConAcceptance01 ConAcceptance02 ConAcceptance03',
  },
  { ProjectCompletion: completion },
  { Maintenance: maintenance },
  statistics,
  {
    OA: 'Notice NewsRelease SupervisionTask Supervisestatistics WorkOrder Problem ProblemFeedback',
    Knowledge: knowledge,
    WorkReport: 'WorkReportDaily WorkReportWeekly WorkReportWeekly_VSMK WorkReportMonthly WorkReportMonthly_VSMK',
  },
  { Archive: archive },
  { MaterialEquipment: materials },
  {
    QS: `QsType QsPlan QualityRecord SafetyRecord ViolationPunishment TpiWorkReportDaily TpiWorkReportWeekly TpiWorkReportMonthly
      TpiWorkReportQuarterly TpiWorkReportAnnual GroundCollapse`,
  },
  { CompanyAccount: 'BankAccount BankAccountChange' },
  ...lastGroups,
  { RiskWarn: riskWarn },
)
