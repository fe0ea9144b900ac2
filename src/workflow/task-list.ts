// Which details screen shows a task's record. A line at the margin is a folder, and each indented line is a title and
// a template code. "方案设计 DesignConcept" opens <folder>/DesignConcept/DesignConceptDetails. A third word replaces
// the screen's name, and if it has a "/" the code's folder too. Of several rows with one title, the first wins.
export const kinds = `
pageD/ContractManage/ContractSigning
  服务合同 ServiceContract
  货物合同 CommodityContract
  通用合同 GeneralContract
  施工合同 ConstructionContract
  代建合同 AgentConstructionContract
  Quillet通用合同 GeneralContract01
pageF/Design
  初步设计 DesignInitial
  初步设计 DesignInitial01 DesignInitialDetails
  施工图设计 DesignConstruction
  竣工图 DesignCompleted
  地质勘察 DesignGeology
  图纸管理 DesignDrawing
  项目立项 PreProApproval
  项目建议书（注册） DesignProposalRegister
  项目建议书 DesignProposal
  方案设计 DesignConcept
  可行性研究报审 DesignFeasibility
pageM/EngineeringChange
  变更专家论证会 ConEcm
  工程联系单 ContactList
pageM/EngineeringChange/EngineeringNegotiation
  工程洽商指令单 ConEnis
  工程洽商施工方案及预算 ConEnBudget
  工程洽商工程量核实 ConEnVerify
  工程洽商变更记录 ConEncr
pageM/EngineeringChange/OnSiteVisa
  现场签证指令单 ConSvis
  现场签证工程量核实 ConSvVerify
  现场签证变更记录 ConSvcr
pageM/EngineeringChange/DesignChange
  施工变更预算 ConDcBudget
  设计变更单 ConDco
pageM/EngineeringChange
  签证费用申请 VisaFeeApply
  签证计量备案 VisaRecord
  变更费用申请 ChangeFeeApply
  变更事项申请 ChangeApply
pageK/SectionManage
  标段信息 SectionInfo
  采购项目 SectionInfo_Bj SectionInfo1/details
pageE/PerformanceEvaluationManage
  考核评分 Evaluate
  考核评分汇总 PeInfoCollect
  结果签收 Result
pageA/InvestmentControl
  年度投资计划 InvestmentPlanYear
  投资管理（集团版） InvestmentControlmanageOne
  月度计划 InvestmentCompleteMonth
  月度计划(升级版) InvestmentCompleteMonthUpgrade
  资金下达计划 InvFundRelease
  概算申报 BudgetDeclare
  结算申请 SettlementApply
  决算申请 FinalAccountsApply
  资金计划申请 FundSchemeApply
  投资控制管理 InvestmentControlmanage
  投资计划 InvestmentControlmanage_Ml InvestmentControlmanageMl/InvestmentControlmanageMlDetails
pageA/Supervision
  监理规划及细则 SupPlan
  监理日报 SupWorkReportDaily
  监理周报 SupWorkReportWeekly
  监理月报 SupWorkReportMonthly
  工程交底 SupDisclosure
pageC/ProjectCompletion
  竣工验收1 CompletionAcceptanceAll
  竣工备案 CompletionFiling
  项目移交 CompletionHandover
pageB/Subcontract
  分包单位备案 SubcontractorRecord
  分包合同备案 SubcontractRecord
pageH/Sitemanagement/UnitsManage
  质量安全日志 ConQualitySafetyLog BuildQualitySafetyLog/BuildQualitySafetyLogDetail
pageH/OA
  新闻发布 NewsRelease
  通知公告 Notice
  督办任务 SupervisionTask
  工单 WorkOrder
  发文管理 Document
pageH/OA/WorkReport
  工作日报 WorkReportDaily
  工作日报（北京） WorkReportDaily_QRTZ WorkReportDailyDetails
  工作周报 WorkReportWeekly
  工程周报 WorkReportWeekly_VSMK
  工作月报 WorkReportMonthly
  工程月报 WorkReportMonthly_VSMK
pageH/OA
  项目问题登记表 Problem
  项目问题反馈 ProblemFeedback
pageM/ContractPay
  预付款 AdvancePay
  进度款 ProgressPay
  质保金 RetentionPay
  结算款 SettlementPay
pageG/MaterialEquipment
  进场报审 EnterApply EnterApplyDetail
  进场验货 EnterInspection EnterInspectionDetail
  检测指引 DetectionGuide DetectionGuideDetail
  见证送检 WitnessInspection WitnessInspectionDetail
  检测报告 InspectionReport InspectionReportDetail
  使用报审 UseApply UseApplyDetail
pageA/Supervision
  旁站记录 SupOnSite
pageB/CompanyAccount
  银行账户信息 BankAccount
  合同账户变更 BankAccountChange
pageB/QS
  质量安全违规处罚 ViolationPunishment
  安全检查 SafetyRecord
  质量检查 QualityRecord
  检查计划 QsPlan
  第三方巡查日报 TpiWorkReportDaily
  第三方巡查周报 TpiWorkReportWeekly
  第三方巡查月报 TpiWorkReportMonthly
  第三方巡查季报 TpiWorkReportQuarterly
  第三方巡查年报 TpiWorkReportAnnual
pageC/Attendance
  考勤组管理 AttendanceGroup
  请假申请 AttendanceLeave
  补卡申请 AttendanceSupplement
pageF/Construction
  施工组织设计及方案 ConOrganizationalDesign
  施工日报 ConWorkReportDaily
  施工周报 ConWorkReportWeekly
  施工月报 ConWorkReportMonthly
  工程验收（合并版） ConAcceptance
pageF/Construction/ConAcceptanceItems
  预验收 ConAcceptance01 detail
  完工验收 ConAcceptance02 detail
  竣工验收 ConAcceptance03 detail
pageH/previous
  零星工程 DesignProposalRegister_Sporadic DesignProposalRegisterDetails
  项目更名 ProjectName
  项目注册（Vesmark） ProjectRegister_VSMK
  项目新增 Project Project_VSMK/Project_VSMKDetails
  项目变更 ProjectChange
  项目注册（集团） ProjectRegister_JT
  项目注册 PreProjectRegister ProjectRegister/ProjectRegisterDetails
  项目分派单 ProjectAssignment
  项目建设计划 ProConstructionPlan
pageK/SectionManage
  专家库 SecExpert
  招标采购备案 SecProcurementFiling
pageD/ContractManage/GuaranteeLetter
  保函签收 GuaranteeLetterSign
  保函办退 GuaranteeLetterBack
pageM/ContractPay
  项目费用支付申请 ProjectPay
pageM/ContractPay/PerformanceClaim
  索赔 Claim
  反索赔 Counterclaim
  奖罚单 AwardTicket
pageC/Maintenance
  维保记录 MaintenanceRecord
  维保记录（Korvel） MaintenanceRecord_QRTZ
pageE/Audit
  预算审计 AuditBudget
  结算审计 AuditSettlement
  跟踪审计 AuditFollow
pageH/previous
  开工许可证 ConstructionPermit
  指挥部架构 CommandPost
  指挥部架构 CommandPost_ML
pageE/Plan
  计划创建和变更 GanttPlan
  实际进度执行反馈 PlanFeedback
pageH/previous
  项目人员报备 ReportedPersonnel
pageK/SectionManage
  招标计划信息 BiddingPlan
  招标计划变更 BiddingPlanChange
  招标公告 SectionNotice SectionNoticeAccount/SectionNoticeAccountDetails
  中标通知 SectionWinNotice SectionWinNoticeAccount/SectionWinNoticeAccountDetails
  中标结果公示 SectionPublicityResults SectionPublicityResultsAccount/SectionPublicityResultsAccountDetials
  招标文件 SectionDocument SectionDocumentAccount/SectionDocumentDetails
  招标文件（Vesmark） SectionDocument_VSMK SectionDocumentAccount/SectionDocumentAccountDetails
  招标文件发布 SectionDocumentRelease
  答疑补疑 SectionAnswerQuestion SectionAnswerQuestionAccount/SectionAnswerQuestionAccountDetails
  定标 SectionDeterminResult SectionDeterminResultAccount/SectionDeterminResultAccountDetails
  开标结果 SectionOpenResult SectionOpenResultAccount/SectionOpenResultAccountDetails
  询价小组 SectionInquiryTeam
  询价结果 SecctionPriceResultsf
  招标方案 SectionBiddingScheme
  招标公告发布 SecectionAnnouncementBidding
  谈判文件 SectionNegotiationDocument
  采购文件 SectionProcurementDocuments
  谈判公告 SectionNegotiationNotice
  采购小组组成 SectionProcurementTeam
  谈判小组组成 SectionNegotiatingGroup
  候选人公示 SectionCandidatePublicity
  询价公告 SectionPatrolPriceNotice
  询价小组组成 SectionPatrolPriceGroup
  投标保证金 SectionBidSecurity SectionBidSecurityDetail
  清标 SectionBrightMoon SectionBrightMoonDetail
  过多人淘汰 SectionBidderElimination SectionBidderEliminationDetail
  评标报告 SectionEvalReport SectionEvalReportDetail
  资格审查小组 SectionQeGroup SectionQeGroupDetail
  资格审查报告 SectionQeReport SectionQeReportDetail
  招标控制价 SectionControlPriceVersionOne SectionControlPriceODetails
  定标方案 SectionCalibrationScheme SectionCalibrationSchemeDetail
  评标专家 SectionBidEvaluationExpert SectionBidEvaluationExpertDetail
  中标质疑投诉处理 SectionChallengeComplaints SectionChallengeComplaintsDetail
  审签及备案 SectionReviewaSignatureFiling
  审签及备案 SectionReviewSignatureFiling SectionReviewaSignatureFiling/SectionReviewaSignatureFilingDetails
pageD/ConstructionProcedureManage
  项目配置 ProjectProcedureFlow
  节点取消 ConstructionProcedureChange ProcedureChange/details
pageB/QS
  安全质量检查 QualitySafetyRecord_Bj details
pageC/Maintenance
  维保联系人 MaintenanceContact
  质量保修书 MaintenanceWarranty
pageD/Archive
  档案备案申请 ArchiveFilingApply
pageF/Construction
  完工申请 ConComplete detail
  工程延期报审 ConDelay detail
  施工准备审核 ConExamine detail
  开工申请 ConStartApply detail
pageN/SecExpertManage
  专家选取记录 SecSelectionRecord SecSelectionRecordDetail
  专家信息备案 SecExpert01 details
`

/** The details screens that differ on the server that matches `isDeployment`, by template code. */
export const deployedScreens: Record<string, string> = {
  SectionNotice: 'pageK/SectionManage/SectionNoticeAccount/details',
  SectionPublicityResults: 'pageK/SectionManage/SectionPublicityResultsAccount_BJ/details',
  SectionDeterminResult: 'pageK/SectionManage/SectionDeterminResultAccount_BJ/details',
}
