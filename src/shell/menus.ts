/** A function of the platform: the key that the server grants it by, and what the client knows of it. */
export interface MenuItem {
  router: string
  /** File name of its picture on the icon host. */
  icon: string
  /** The screen that it opens. */
  url: string
}

/** Tabs by their key, each with its functions in order. A group of one tab has no tab bar. */
export type MenuGroupRow = Record<string, MenuItem[]>

type Rows = [folder: string, image: string, keys: string][]

/** Every function opens the list screen in the sub-folder that carries its key. */
function tableOf(rows: Rows): Record<string, MenuItem> {
  const table: Record<string, MenuItem> = {}
  for (const [folder, image, keys] of rows)
    for (const router of keys.split(' ')) table[router] = { router, icon: `${image}.png`, url: `${folder}/${router}/index` }
  return table
}

const lists = tableOf([
  ['pageJ', 'daiban', 'Task'],
  ['pageG', 'yiban', 'TaskProcess'],
  ['pageJ', 'chaosong', 'CarbonCopy'],
  ['pageJ', 'faqi', 'ProcessInstance'],

  ['pageN/securityPatrol', 'xungeng', 'patrolPlan'],
  ['pageH/Sitemanagement', 'jiankong', 'Camera'],
  ['pageH/Sitemanagement', 'quanjing', 'projectOverview projectPanorama'],

  ['pageC', 'kaoqin', 'Attendance'],
  ['pageC/Attendance', 'kaoqin', 'AttendanceGroup'],
  ['pageC/Attendance', 'qingjia', 'AttendanceLeave AttendanceSupplement'],

  ['pageH/OA', 'gonggao', 'Notice NewsRelease Document'],
  ['pageH/OA', 'duban', 'SupervisionTask Supervisestatistics'],
  ['pageH/OA', 'gongdan', 'WorkOrder Problem ProblemFeedback'],
  ['pageH/OA', 'renyuan', 'Department'],
  ['pageH/OA/Meeting', 'huiyi', 'MeetingRoom'],
  ['pageH/OA/Knowledge', 'zhishi', 'KnowledgeBase KnowledgeBaseFile KnowledgeQuery'],
  ['pageH/OA/WorkReport', 'ribao', 'WorkReportDaily WorkReportDaily_QRTZ'],
  ['pageH/OA/WorkReport', 'zhoubao', 'WorkReportWeekly WorkReportWeekly_VSMK'],
  ['pageH/OA/WorkReport', 'yuebao', 'WorkReportMonthly WorkReportMonthly_VSMK WorkReportMonthlyExport'],

  ['pageH/previous', 'xiangmu', 'Project Project_VSMK Project_QRTZ Project_JT'],
  ['pageH/previous', 'xiangmu', 'ParentProject ParentProject_QRTZ ProjectDetailed ProjectName ProjectChange'],
  ['pageH/previous', 'ditu', 'ProjectDistribution'],
  ['pageH/previous', 'lixiang', 'ProjectRegister ProjectRegister_VSMK ProjectRegister_JT'],
  ['pageH/previous', 'lixiang', 'ProjectAssignment DesignProposalRegister_Sporadic'],
  ['pageH/previous', 'lixiang', 'ConstructionPermit ProConstructionPlan'],
  ['pageH/previous', 'renyuan', 'CommandPost CommandPost_ML ReportedPersonnel'],
  ['pageH/previous', 'taizhang', 'ProjectAccount_VSMK'],

  ['pageF/Design', 'lixiang', 'PreProApproval DesignProposal DesignProposalRegister DesignFeasibility'],
  ['pageF/Design', 'sheji', 'DesignConcept DesignInitial DesignInitial01 DesignConstruction'],
  ['pageF/Design', 'tuzhi', 'DesignDrawing DesignGeology DesignCompleted'],

  ['pageE/Plan', 'jihua', 'GanttPlanTemplate GanttPlan PlanFeedback PlanBoard PlanBoardProject'],
  ['pageE/Plan', 'yujing', 'PlanWarn'],
  ['pageE/RiskWarn', 'yujing', 'RiskWarnQuery'],

  ['pageD/ConstructionProcedureManage', 'chengxu', 'ConstructionProcedure ProcedureLibrary ProcedureTemplate'],
  ['pageD/ConstructionProcedureManage', 'chengxu', 'ProjectProcedure ProjectProcedureFlow'],
  ['pageD/ConstructionProcedureManage', 'chengxu', 'ProcedureHandle ProcedureHandleFlow ProcedureChange ProcedureTask'],
  ['pageD/ConstructionProcedureManage/ProcedureQuery', 'taizhang', 'HandleStatistics ProcedureStatistics'],
  ['pageD/ConstructionProcedureManage/ProcedureQuery', 'chengxu', 'HandleRecordQuery ProcedureDocQuery'],
  ['pageD/ConstructionProcedureManage/ProcedureQuery', 'chengxu', 'HandleExperienceQuery'],

  ['pageA/InvestmentControl', 'touzi', 'InvestmentPlanYear InvestmentCompleteMonth'],
  ['pageA/InvestmentControl', 'touzi', 'InvestmentCompleteMonthUpgrade InvestmentCompletion'],
  ['pageA/InvestmentControl', 'touzi', 'InvestmentControlmanage InvestmentControlmanageMl InvestmentControlmanageOne'],
  ['pageA/InvestmentControl', 'touzi', 'InvFundRelease InvFundRelease01 FundSchemeApply'],
  ['pageA/InvestmentControl', 'touzi', 'BudgetDeclare SettlementApply FinalAccountsApply'],

  ['pageK/SectionManage', 'zhaobiao', 'SectionInfo BidHandle BiddingPlan'],
  ['pageK/SectionManage', 'zhaobiao', 'SecProcurementFiling SectionInquiryTeam SecctionPriceResultsf'],
  ['pageK/SectionManage', 'zhaobiao', 'SectionInfoAccount SectionNoticeAccount'],
  ['pageK/SectionManage', 'zhaobiao', 'SectionDocumentAccount SectionAnswerQuestionAccount'],
  ['pageK/SectionManage', 'zhaobiao', 'SectionOpenResultAccount SectionDeterminResultAccount'],
  ['pageK/SectionManage', 'zhaobiao', 'SectionPublicityResultsAccount'],
  ['pageK/SectionManage', 'zhaobiao', 'SectionWinNoticeAccount SectionChallengeComplaintsAccount'],
  ['pageK/SectionManage', 'zhuanjia', 'SecExpert'],
  ['pageN/SecExpertManage', 'zhuanjia', 'SecSelectionRecord'],

  ['pageD/ContractManage/ContractSigning', 'hetong', 'ServiceContract CommodityContract'],
  ['pageD/ContractManage/ContractSigning', 'hetong', 'GeneralContract GeneralContract01'],
  ['pageD/ContractManage/ContractSigning', 'hetong', 'ConstructionContract AgentConstructionContract'],
  ['pageD/ContractManage/GuaranteeLetter', 'baohan', 'GuaranteeLetterSign GuaranteeLetterBack'],
  ['pageM', 'zhifu', 'ContractPay'],
  ['pageM/ContractPay', 'zhifu', 'ProjectPay'],
  ['pageM/ContractPay/PerformanceClaim', 'suopei', 'Claim Counterclaim AwardTicket'],
  ['pageB/CompanyAccount', 'zhanghu', 'BankAccount BankAccountChange'],
  ['pageB/Subcontract', 'fenbao', 'SubcontractorRecord SubcontractRecord'],

  ['pageF/Construction', 'shigong', 'ConOrganizationalDesign ConStartApply ConExamine ConDelay ConComplete'],
  ['pageF/Construction', 'ribao', 'ConWorkReportDaily'],
  ['pageF/Construction', 'zhoubao', 'ConWorkReportWeekly'],
  ['pageF/Construction', 'yuebao', 'ConWorkReportMonthly'],
  ['pageF/Construction/ConAcceptanceItems', 'yanshou', 'ConAcceptance01 ConAcceptance02 ConAcceptance03'],
  ['pageA/Supervision', 'jianli', 'SupPlan SupOnSite SupDisclosure SupNotice'],
  ['pageA/Supervision', 'ribao', 'SupWorkReportDaily'],
  ['pageA/Supervision', 'zhoubao', 'SupWorkReportWeekly'],
  ['pageA/Supervision', 'yuebao', 'SupWorkReportMonthly'],
  ['pageG/MaterialEquipment', 'cailiao', 'EnterApply UseApply'],
  ['pageG/MaterialEquipment', 'jiance', 'EnterInspection DetectionGuide WitnessInspection InspectionReport'],

  ['pageB/QS', 'zhiliang', 'QsType QsPlan QualityRecord QualitySafetyRecord_Bj'],
  ['pageB/QS', 'anquan', 'SafetyRecord ViolationPunishment GroundCollapse'],
  ['pageB/QS', 'ribao', 'TpiWorkReportDaily'],
  ['pageB/QS', 'zhoubao', 'TpiWorkReportWeekly'],
  ['pageB/QS', 'yuebao', 'TpiWorkReportMonthly TpiWorkReportQuarterly TpiWorkReportAnnual'],

  ['pageM/EngineeringChange', 'biangeng', 'ContactList ConEcm ChangeApply ChangeFeeApply'],
  ['pageM/EngineeringChange/DesignChange', 'biangeng', 'ConDco ConDcBudget'],
  ['pageM/EngineeringChange/EngineeringNegotiation', 'biangeng', 'ConEnis ConEnBudget ConEnVerify ConEncr'],
  ['pageM/EngineeringChange', 'qianzheng', 'VisaRecord VisaFeeApply'],
  ['pageM/EngineeringChange/OnSiteVisa', 'qianzheng', 'ConSvis ConSvVerify ConSvcr'],

  ['pageC/ProjectCompletion', 'yanshou', 'CompletionAcceptanceAll CompletionFiling CompletionHandover'],
  ['pageC/Maintenance', 'weibao', 'MaintenanceWarranty MaintenanceContact MaintenanceRecord MaintenanceRecord_QRTZ'],
  ['pageD/Archive', 'dangan', 'ArchiveDirectory ArchiveEdit ArchiveStatistics ArchiveFilingApply ArchiveStatisticsTree'],
  ['pageE/Audit', 'shenji', 'AuditBudget AuditSettlement AuditFollow'],
  ['pageE/PerformanceEvaluationManage', 'kaohe', 'GradeRule EvalutionForm Evaluate PeInfoCollect MeetingConfirm Result'],

  ['pageE/Statistic', 'taizhang', 'ProjectAccount ContractAccount GuaranteeLetterAccount PayAccount EvaluateAccount'],
  ['pageE/Statistic/DesignAccount', 'taizhang', 'DesignInitialAccount DesignConstructionAccount DesignConceptAccount'],
  ['pageE/Statistic/DesignAccount', 'taizhang', 'DesignFeasibilityAccount DesignDrawingAccount'],
  ['pageE/Statistic/BiddingAccount', 'taizhang', 'SectionBiddingSchemeAccount SectionControlPriceAccount'],
  ['pageE/Statistic/BiddingAccount', 'taizhang', 'SectionQeReportAccount SectionBidSecurityAccount'],
  ['pageE/Statistic/MaintenanceAccount', 'taizhang', 'MaintenanceWarrantyAccount MaintenanceRecordAccount'],
  ['pageE/Statistic/EngineeringChangeAccount', 'taizhang', 'ContactListAccount ChangeApplyAccount'],
  ['pageE/Statistic/EngineeringChangeAccount', 'taizhang', 'ConDcoAccount ChangeFeeApplyAccount'],
  ['pageE/Statistic/ConstructionAccount', 'taizhang', 'ConAcceptance01Account ConAcceptance02Account'],
  ['pageE/Statistic/ConstructionAccount', 'taizhang', 'ConAcceptance03Account'],
  ['pageE/Statistic/ConstructionAccount', 'taizhang', 'CompletionFilingAccount'],
])

/** Keys under which the server grants a list of another name. */
const secondKeys: Record<string, string> = {
  SectionInfo1: 'SectionInfo',
  BidHandle01: 'BidHandle',
  SecExpert01: 'SecExpert',
  SectionInfoAccount01: 'SectionInfoAccount',
  SectionDocumentAccount01: 'SectionDocumentAccount',
  SectionAnswerQuestionAccount01: 'SectionAnswerQuestionAccount',
  SectionOpenResultAccount01: 'SectionOpenResultAccount',
  SectionChallengeComplaintsAccount01: 'SectionChallengeComplaintsAccount',
  SectionPublicityResultsAccount01: 'SectionPublicityResultsAccount',
  ConstructionProcedure1: 'ConstructionProcedure',
}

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
  ...Object.fromEntries(Object.entries(secondKeys).map(([router, key]) => [router, { ...lists[key]!, router }])),
  ...Object.fromEntries(elsewhere.map(([router, image, url]) => [router, { router, icon: `${image}.png`, url }])),
}

/** In the grouped menus the bidding ledgers are those of the statistics, and two keys open screens of their own. */
const groupedItems: Record<string, MenuItem> = {
  ...flatTable,
  ...tableOf([
    ['pageE/Statistic/BiddingAccount', 'taizhang', 'SectionAnswerQuestionAccount SectionDocumentAccount'],
    ['pageE/Statistic/BiddingAccount', 'taizhang', 'SectionInfoAccount'],
    ['pageE/Statistic/BiddingAccount', 'taizhang', 'SectionNoticeAccount SectionWinNoticeAccount'],
    ['pageE/Statistic/BiddingAccount', 'taizhang', 'SectionOpenResultAccount'],
    ['pageE/Statistic/BiddingAccount', 'taizhang', 'SectionDeterminResultAccount'],
    // Has no screen yet; the row stands for the day it gets one.
    ['pageE/Statistic', 'taizhang', 'EvaluationRankingAccount'],
    ['pageF/Construction', 'yanshou', 'ConAcceptance'],
    ['pageN/SecExpertManage', 'zhuanjia', 'SecExpert01'],
  ]),
}

const groupsOf = (...groups: Record<string, string>[]): MenuGroupRow[] =>
  groups.map((tabs) =>
    Object.fromEntries(Object.entries(tabs).map(([tab, keys]) => [tab, keys.split(/\s+/).map((key) => groupedItems[key]!)])),
  )

const knowledge = 'KnowledgeBase KnowledgeBaseFile KnowledgeQuery'
const attendance = 'AttendanceGroup AttendanceLeave AttendanceSupplement Attendance'
const plan = 'GanttPlanTemplate GanttPlan PlanFeedback PlanWarn PlanBoard PlanBoardProject'
const materials = 'EnterApply EnterInspection DetectionGuide WitnessInspection InspectionReport UseApply'
const supervision = 'SupPlan SupWorkReportDaily SupWorkReportWeekly SupWorkReportMonthly SupOnSite SupDisclosure SupNotice'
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
  Statistic: 'ProjectAccount ContractAccount GuaranteeLetterAccount PayAccount EvaluateAccount EvaluationRankingAccount',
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

/** The grouped home menu: the server only grants and names. */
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
