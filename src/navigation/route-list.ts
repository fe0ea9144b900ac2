// Each line is one family: its directory, the title of its list, a colon, and the file names of its screens.
// A screen's title, and whether it can be pulled down to refresh, follow from its file name (see route-table.ts).
// "update=新建方案" sets another title, "+update" turns the pull-down on, and "-index" turns it off.
export const families = `
pages/Login: index
pages/Home: index Offiaccount=公众号授权中
pages/Mine: index personalDetails=个人信息 changePassword=修改密码 edition=关于Orvane bim=BIM bimtest=BIM测试 useragent=useragent
pageA/InvestmentControl/InvestmentPlanYear 年度投资计划: index InvestmentPlanYearDetails
pageA/InvestmentControl/InvestmentCompleteMonth 月度计划: index InvestmentCompleteMonthDetails
pageA/InvestmentControl/InvestmentCompleteMonthUpgrade 月度计划: index InvestmentCompleteMonthUpgradeDetails=月度计划(升级版)详情
pageA/InvestmentControl/InvFundRelease 资金计划下达: index InvFundReleaseDetails
pageA/InvestmentControl/InvFundRelease01 资金计划下达: index InvFundRelease01Details
pageA/InvestmentControl/InvestmentCompletion 投资完成情况: index
pageA/InvestmentControl/InvestmentControlmanageOne 投资管理（集团版）: index InvestmentControlmanageOneDetails
pageA/InvestmentControl/BudgetDeclare 概算申报: index BudgetDeclareDetails nextpage=概算申报清单
pageA/InvestmentControl/SettlementApply 结算申请: index SettlementApplyDetails
pageA/InvestmentControl/FinalAccountsApply 决算申请: index FinalAccountsApplyDetails
pageA/InvestmentControl/FundSchemeApply 资金计划申请: index FundSchemeApplyDetails workrecordfujian=附件
pageA/InvestmentControl/InvestmentControlmanage 投资控制管理: index InvestmentControlmanageDetails
pageA/InvestmentControl/InvestmentControlmanageMl 投资计划: index InvestmentControlmanageMlDetails update submit
pageA/Supervision/SupPlan 监理规划及细则: index SupPlanDetails update submit xiangmu=选择项目 nextxiangmu=选择项目
pageA/Supervision/SupWorkReportDaily 监理日报: index SupWorkReportDailyDetails update submit xiangmu nextxiangmu contact
pageA/Supervision/SupWorkReportWeekly 监理周报: index SupWorkReportWeeklyDetails update submit xiangmu nextxiangmu contact
pageA/Supervision/SupWorkReportMonthly 监理月报: index SupWorkReportMonthlyDetails update submit xiangmu nextxiangmu contact
pageA/Supervision/SupOnSite 旁站记录: index SupOnSiteDetails update submit contact xiangmu nextxiangmu user
pageA/Supervision/SupDisclosure 工程交底: index SupDisclosureDetails update submit xiangmu=选择项目 nextxiangmu=选择项目
pageA/Supervision/SupNotice 监理通知单: index SupNoticeDetails
pageB/CompanyAccount/BankAccount 账户信息: index BankAccountDetails +update submit
pageB/CompanyAccount/BankAccountChange 合同账户变更: index BankAccountChangeDetails update submit -xiangmu=选择项目 -nextxiangmu=选择项目
pageB/Subcontract/SubcontractorRecord 分包单位备案: index SubcontractorRecordDetails update submit user=单位选择
pageB/Subcontract/SubcontractRecord 分包合同备案: index SubcontractRecordDetails update submit -xiangmu=选择项目 -nextxiangmu=选择项目
pageB/QS/QsType 质安问题类别: index QsTypeDetails
pageB/QS/QsPlan 检查计划: index QsPlanDetails update submit
pageB/QS/QualityRecord 质量检查: index QualityRecordDetails update xiangmu nextxiangmu contact user suser +submit
pageB/QS/QualitySafetyRecord_Bj 安全质量检查: index details update xiangmu nextxiangmu submit
pageB/QS/SafetyRecord 安全检查: index SafetyRecordDetails update xiangmu nextxiangmu contact user suser +submit
pageB/QS/ViolationPunishment 质量安全违规处罚: index ViolationPunishmentDetails update xiangmu nextxiangmu contact user=单位选择 +submit
pageB/QS/TpiWorkReportDaily 第三方巡查日报: index update submit=选择人员 TpiWorkReportDailyDetails
pageB/QS/TpiWorkReportWeekly 第三方巡查周报: index update submit=选择人员 TpiWorkReportWeeklyDetails
pageB/QS/TpiWorkReportMonthly 第三方巡查月报: index update submit=选择人员 TpiWorkReportMonthlyDetails
pageB/QS/TpiWorkReportQuarterly 第三方巡查季报: index update submit=选择人员 TpiWorkReportQuarterlyDetails
pageB/QS/TpiWorkReportAnnual 第三方巡查年报: index update submit=选择人员 TpiWorkReportAnnualDetails
pageB/QS/GroundCollapse 地面坍塌情况: index update -xiangmu -nextxiangmu GroundCollapseDetails
pageC/Attendance 考勤打卡: -index Statistics=考勤统计 report=考勤月报
pageC/Attendance/AttendanceGroup 考勤组管理: index AttendanceGroupDetails
pageC/Attendance/AttendanceLeave 请假申请: index AttendanceLeaveDetails
pageC/Attendance/AttendanceSupplement 补卡申请: index AttendanceSupplementDetails
pageC/Maintenance/MaintenanceWarranty 质量保修书: index MaintenanceWarrantyDetails update xiangmu=选择项目 nextxiangmu=选择项目 submit
pageC/Maintenance/MaintenanceContact 维保联系人: index MaintenanceContactDetails update submit -xiangmu=选择项目 -nextxiangmu=选择项目
pageC/Maintenance/MaintenanceRecord 维保记录: index MaintenanceRecordDetails update submit -xiangmu=选择项目 -nextxiangmu=选择项目
pageC/Maintenance/MaintenanceRecord_QRTZ 维保记录(Korvel): index MaintenanceRecord_QRTZDetails update xiangmu=选择项目 nextxiangmu=选择项目
pageC/ProjectCompletion/CompletionAcceptanceAll 竣工验收: index CompletionAcceptanceAllDetails update submit xiangmu=选择项目 nextxiangmu=选择项目
pageC/ProjectCompletion/CompletionFiling 竣工备案: index CompletionFilingDetails update submit xiangmu=选择项目 nextxiangmu=选择项目
pageC/ProjectCompletion/CompletionHandover 项目移交: index CompletionHandoverDetails update submit xiangmu=选择项目 nextxiangmu=选择项目
pageD/ContractManage/ContractSigning/ServiceContract 服务合同: index ServiceContractDetails update -xiangmu -nextxiangmu submit
pageD/ContractManage/ContractSigning/CommodityContract 货物合同: index CommodityContractDetails update submit -xiangmu=选择项目 -nextxiangmu=选择项目
pageD/ContractManage/ContractSigning/GeneralContract01 通用合同: index GeneralContract01Details
pageD/ContractManage/ContractSigning/GeneralContract 通用合同: index GeneralContractDetails update submit -xiangmu=选择项目 -nextxiangmu=选择项目
pageD/ContractManage/ContractSigning/ConstructionContract 施工合同: index ConstructionContractDetails update submit -xiangmu=选择项目 -nextxiangmu=选择项目
pageD/ContractManage/ContractSigning/AgentConstructionContract 代建合同: index AgentConstructionContractDetails update submit -xiangmu=选择项目 -nextxiangmu=选择项目
pageD/ContractManage/GuaranteeLetter/GuaranteeLetterSign 保函签收: index GuaranteeLetterSignDetails
pageD/ContractManage/GuaranteeLetter/GuaranteeLetterBack 保函办退: index GuaranteeLetterBackDetails
pageD/ConstructionProcedureManage/ConstructionProcedure 建设程序总览: -index
pageD/ConstructionProcedureManage/ProcedureLibrary 建设程序库: index ProcedureLibraryDetails +nextPage=建设程序库
pageD/ConstructionProcedureManage/ProcedureTemplate 建设程序模板: index ProcedureTemplateDetails
pageD/ConstructionProcedureManage/ProcedureTask 建设程序任务: index
pageD/ConstructionProcedureManage/ProjectProcedure 项目配置: index ProjectProcedureDetails=计划列表 nextProjectProcedure=计划列表
pageD/ConstructionProcedureManage/ProjectProcedureFlow 项目配置: index ProjectProcedureFlowDetails
pageD/ConstructionProcedureManage/ProcedureHandle 项目信息选择: index selection=项目信息选择 construction=成果上传 +details=成果上传 subDetail=子任务详情 workrecordfujian=工作记录附件 experiencefujian=经验分享附件
pageD/ConstructionProcedureManage/ProcedureHandleFlow 项目信息选择: index selection=项目信息选择 construction=成果上传 +details=成果上传 subDetail=子任务详情 workrecordfujian=工作记录附件 experiencefujian=经验分享附件
pageD/ConstructionProcedureManage/ProcedureQuery/HandleStatistics 业务办理统计: index +handleDetails=办理详情
pageD/ConstructionProcedureManage/ProcedureQuery/HandleRecordQuery 工作记录台账: index HandleRecordQueryDetails
pageD/ConstructionProcedureManage/ProcedureQuery/ProcedureDocQuery 成果查询: index
pageD/ConstructionProcedureManage/ProcedureQuery/HandleExperienceQuery 经验分享: index HandleExperienceQueryDetails
pageD/ConstructionProcedureManage/ProcedureQuery/ProcedureStatistics 建设程序统计: index +handleDetails=办理详情
pageD/ConstructionProcedureManage/ProcedureChange 项目信息选择: index construction=建设程序 create=申请记录 details=节点取消详情 update=新建节点取消 edit=修改节点取消 submit
pageD/Archive/ArchiveFilingApply 档案备案申请: index ArchiveFilingApplyDetails
pageD/Archive/ArchiveStatistics 档案统计: index ArchiveStatisticsDetails
pageD/Archive/ArchiveEdit 档案归档: index +ArchiveEditGd=档案归档 +ArchiveEditGdDetails=归档详情 +page=档案归档详情 nextPage=档案归档下一级
pageD/Archive/ArchiveDirectory 归档目录管理: xuanze=选择文档模板 xuanzenextPage=选择文档模板下一级 index ArchiveDirectoryDetails +nextPage=归档目录管理
pageD/Archive/ArchiveStatisticsTree 档案归档统计: index +details +nextdetails
pageE/RiskWarn/DepartmentTaskQuery 部门预警汇总: index +chart=部门预警汇总
pageE/RiskWarn/KeyIndicatorQuery 预警分类统计: index +chart=预警分类统计
pageE/RiskWarn/RiskWarnAnnualQuery 预警汇总: +chart=预警汇总 index
pageE/RiskWarn/RiskWarnQuery 预警查询: index +detail=预警查询
pageE/Audit/AuditBudget 预算审计: index AuditBudgetDetails
pageE/Audit/AuditSettlement 结算审计: index AuditSettlementDetails
pageE/Audit/AuditFollow 跟踪审计: index AuditFollowDetails
pageE/Statistic/ProjectAccount 项目台账: index ProjectAccountDetails
pageE/Statistic/ContractAccount 合同台账: index details
pageE/Statistic/GuaranteeLetterAccount 保函台账: index details
pageE/Statistic/PayAccount 支付台账: index condetails=合同支付台账详情 prodetails=项目费用台账详情
pageE/Statistic/EvaluateAccount 考核评分台账: index details
pageE/Statistic/DesignAccount/DesignInitialAccount 初步设计台账: index details
pageE/Statistic/DesignAccount/DesignConstructionAccount 施工图设计台账: index details
pageE/Statistic/DesignAccount/DesignConceptAccount 方案设计台账: index details
pageE/Statistic/DesignAccount/DesignFeasibilityAccount 可行性研究台账: index details
pageE/Statistic/DesignAccount/DesignDrawingAccount 设计图纸管理台账: index details
pageE/Statistic/BiddingAccount/SectionAnswerQuestionAccount 答疑补疑台账: index SectionAnswerQuestionAccountDetails
pageE/Statistic/BiddingAccount/SectionBiddingSchemeAccount 招标方案台账: index SectionBiddingSchemeAccountDetails
pageE/Statistic/BiddingAccount/SectionControlPriceAccount 招标控制价台账: index SectionControlPriceAccountDetails
pageE/Statistic/BiddingAccount/SectionDocumentAccount 招标文件台账: index SectionDocumentAccountDetails
pageE/Statistic/BiddingAccount/SectionInfoAccount 招标计划台账: index SectionInfoAccountDetails
pageE/Statistic/BiddingAccount/SectionNoticeAccount 招标公告台账: index SectionNoticeAccountDetails
pageE/Statistic/BiddingAccount/SectionQeReportAccount 资格审查报告台账: index SectionQeReportAccountDetails
pageE/Statistic/BiddingAccount/SectionWinNoticeAccount 中标通知书台账: index SectionWinNoticeAccountDetails
pageE/Statistic/BiddingAccount/SectionBidSecurityAccount 投标保证金台账: index SectionBidSecurityAccountDetails
pageE/Statistic/BiddingAccount/SectionOpenResultAccount 开标结果台账: index SectionOpenResultAccountDetails
pageE/Statistic/BiddingAccount/SectionDeterminResultAccount 定标结果台账: index SectionDeterminResultAccountDetails
pageE/Statistic/MaintenanceAccount/MaintenanceWarrantyAccount 质量保证书台账: index MaintenanceWarrantyAccountDetails
pageE/Statistic/MaintenanceAccount/MaintenanceRecordAccount 项目维修管理台账: index MaintenanceRecordAccountDetails
pageE/Statistic/EngineeringChangeAccount/ContactListAccount 工程变更洽商台账: index ContactListAccountDetails=工程变更洽商台账
pageE/Statistic/EngineeringChangeAccount/ChangeApplyAccount 工程变更申请台账: index ChangeApplyAccountDetails
pageE/Statistic/EngineeringChangeAccount/ConDcoAccount 变更前置审批台账: index ConDcoAccountDetails
pageE/Statistic/EngineeringChangeAccount/ChangeFeeApplyAccount 工程变更结算台账: index ChangeFeeApplyAccountDetails
pageE/Statistic/ConstructionAccount/ConAcceptance01Account 初步验收台账: index ConAcceptance01AccountDetails
pageE/Statistic/ConstructionAccount/ConAcceptance02Account 专项验收台账: index ConAcceptance02AccountDetails
pageE/Statistic/ConstructionAccount/ConAcceptance03Account 竣工验收台账: index ConAcceptance03AccountDetails
pageE/Statistic/ConstructionAccount/CompletionFilingAccount 竣工验收备案台账: index CompletionFilingAccountDetails
pageE/Plan/GanttPlanTemplate 计划模板管理: index GanttPlanTemplateDetails update
pageE/Plan/GanttPlan 计划创建和变更: index GanttPlanDetails nextPage=计划创建和变更下级 update xiangmu nextxiangmu contact submit
pageE/Plan/PlanFeedback 实际进度执行反馈: index PlanFeedbackDetails nextPage=实际进度执行反馈下级 Details=详情 fillDetails=计划完成情况 update=任务完成情况填报 checkfujian=附件
pageE/Plan/PlanWarn 进度计划预警: index PlanWarnDetails=实际进度执行反馈 nextplanwarn=实际进度执行反馈 finishDetails=计划完成情况详情 checkfujian=附件
pageE/Plan/PlanBoard 进度看板: -index PlanBoardDetails xiangmu nextxiangmu
pageE/Plan/PlanBoardProject 单项目进度看板: index PlanBoardProjectDetails +nextpage=单项目进度看板
pageE/PerformanceEvaluationManage/GradeRule 评价等级配置: index
pageE/PerformanceEvaluationManage/EvalutionForm 评价表配置: index EvalutionFormDetails
pageE/PerformanceEvaluationManage/Evaluate 考核评分: index EvaluateDetails
pageE/PerformanceEvaluationManage/PeInfoCollect 考核评分汇总: index PeInfoCollectDetails
pageE/PerformanceEvaluationManage/MeetingConfirm 上会确认: index
pageE/PerformanceEvaluationManage/Result 结果签收: index ResultDetails
pageF/Design/DesignConcept 方案设计: index DesignConceptDetails update xiangmu nextxiangmu user=单位选择 submit
pageF/Design/DesignFeasibility 可行性研究报审: index update xiangmu nextxiangmu submit DesignFeasibilityDetails
pageF/Design/DesignDrawing 图纸管理: index DesignDrawingDetails update xiangmu nextxiangmu submit
pageF/Design/DesignProposal 项目建议书: index DesignProposalDetails update xiangmu nextxiangmu user=单位选择 suser=单位选择 submit
pageF/Design/DesignConstruction 施工图设计: index DesignConstructionDetails update xiangmu nextxiangmu submit
pageF/Design/DesignInitial 初步设计: index DesignInitialDetails update xiangmu nextxiangmu user=单位选择 submit
pageF/Design/DesignInitial01 初步设计: index DesignInitialDetails
pageF/Design/DesignProposalRegister 项目建议书(注册): -index DesignProposalRegisterDetails=项目建议书详情(注册) update -user=选择单位 submit
pageF/Design/PreProApproval 项目立项: -index PreProApprovalDetails update xiangmu nextxiangmu user=单位选择 suser submit
pageF/Design/DesignCompleted 竣工图: -index DesignCompletedDetails
pageF/Design/DesignGeology 地质勘察: -index DesignGeologyDetails
pageF/Construction/ConOrganizationalDesign 施工组织设计及方案: index ConOrganizationalDesignDetails update xiangmu nextxiangmu submit
pageF/Construction/ConWorkReportDaily 施工日报: index ConWorkReportDailyDetails update xiangmu nextxiangmu contact submit
pageF/Construction/ConWorkReportWeekly 施工周报: index ConWorkReportWeeklyDetails update xiangmu nextxiangmu contact submit
pageF/Construction/ConWorkReportMonthly 施工月报: index ConWorkReportMonthlyDetails update xiangmu nextxiangmu contact submit
pageF/Construction/ConAcceptance 工程验收: index ConAcceptanceDetails update xiangmu nextxiangmu submit
pageF/Construction/ConStartApply 开工申请: index detail update xiangmu nextxiangmu submit
pageF/Construction/ConExamine 施工准备审核: index detail update xiangmu nextxiangmu submit
pageF/Construction/ConAcceptanceItems/ConAcceptance01 预验收: detail index nextxiangmu submit update xiangmu
pageF/Construction/ConAcceptanceItems/ConAcceptance02 完工验收: detail index nextxiangmu submit update xiangmu
pageF/Construction/ConAcceptanceItems/ConAcceptance03 竣工验收: detail index nextxiangmu submit update xiangmu
pageF/Construction/ConComplete 完工申请: detail index nextxiangmu submit update xiangmu
pageF/Construction/ConDelay 工程延期报审: detail index nextxiangmu submit update xiangmu
pageG/MaterialEquipment/DetectionGuide 检测指引: DetectionGuideDetail index update
pageG/MaterialEquipment/EnterApply 进场报审: EnterApplyDetail index nextxiangmu submit update xiangmu
pageG/MaterialEquipment/EnterInspection 进场验货: EnterInspectionDetail index update=新增进场验货
pageG/MaterialEquipment/InspectionReport 检测报告: InspectionReportDetail index
pageG/MaterialEquipment/MaterialEQualityPricequipment 材料质量价格: index
pageG/MaterialEquipment/UseApply 使用报审: UseApplyDetail index
pageG/MaterialEquipment/WitnessInspection 见证送检: WitnessInspectionDetail index update=新增见证送检
pageG/TaskProcess 已办任务: index
pageG/system1 子系统: index
pageH/OA/Department 组织部门: +details=部门人员 index
pageH/OA/Document 发文管理: DocumentDetails edit index submit update
pageH/OA/Knowledge/KnowledgeBase 知识库: File=附件 +details=知识库文档 index
pageH/OA/Knowledge/KnowledgeBaseFile 知识库文档: File=附件 +details=知识库文档 index
pageH/OA/Knowledge/KnowledgeQuery 知识库查询: File=附件 +details=知识库文档 index
pageH/OA/Meeting/MeetingRoom 会议室: MeetingRoomDetails index
pageH/OA/NewsRelease 新闻发布: NewsReleaseDetails index
pageH/OA/Notice 通知公告: NoticeDetails edit index submit update
pageH/OA/Problem 项目问题登记表: ProblemDetails index
pageH/OA/ProblemFeedback 项目问题反馈: ProblemFeedbackDetails index
pageH/OA/Supervisestatistics 督办统计: index
pageH/OA/SupervisionTask 督办任务: SupervisionTaskDetails index
pageH/OA/WorkOrder 工单: WorkOrderDetails edit index nextxiangmu submit update xiangmu
pageH/OA/WorkReport/WorkReportDaily 工作日报: WorkReportDailyDetails index submit update
pageH/OA/WorkReport/WorkReportDaily_QRTZ 工作日报（北京）: WorkReportDailyDetails edit index submit update
pageH/OA/WorkReport/WorkReportMonthly 工作月报: WorkReportMonthlyDetails edit index submit update
pageH/OA/WorkReport/WorkReportMonthlyExport 项目月报查询: WorkReportMonthlyExportDetails=项目月报详情 index
pageH/OA/WorkReport/WorkReportMonthly_VSMK 工程月报: WorkReportMonthly_VSMKDetails index submit update
pageH/OA/WorkReport/WorkReportWeekly 工作周报: WorkReportWeeklyDetails edit index submit update
pageH/OA/WorkReport/WorkReportWeekly_VSMK 工程周报: WorkReportWeekly_VSMKDetails index submit update
pageH/Sitemanagement/Camera 视频监控: CameraDetails index nextxiangmu=项目视频监控
pageH/Sitemanagement/UnitsManage/BuildQualitySafetyLog 质量安全日志: BuildQualitySafetyLogDetail edit index nextxiangmu submit update xiangmu
pageH/Sitemanagement/projectOverview 项目概况: edit index nextxiangmu projectOverviewDetails update xiangmu
pageH/Sitemanagement/projectPanorama 项目全景: edit index nextxiangmu projectPanoramaDetails update xiangmu
pageH/previous/CommandPost 指挥部架构: CommandPostDetails index
pageH/previous/CommandPost_ML 指挥部架构: CommandPost_MLDetails index
pageH/previous/ConstructionPermit 开工许可证: ConstructionPermitDetails index
pageH/previous/DesignProposalRegister_Sporadic 零星工程: DesignProposalRegisterDetails index
pageH/previous/ParentProject 父项目: ParentProjectDetails index
pageH/previous/ParentProject_QRTZ 父项目: ParentProject_QRTZDetails index
pageH/previous/ProConstructionPlan 项目建设计划: ProConstructionPlanDetails index
pageH/previous/Project 项目信息: ProjectDetails index
pageH/previous/ProjectAccount_VSMK 项目台账: ProjectAccount_VSMKDetails index
pageH/previous/ProjectAssignment 项目分派单: ProjectAssignmentDetails index submit update xiangmu
pageH/previous/ProjectChange 项目变更: ProjectChangeDetails index
pageH/previous/ProjectDetailed 项目明细: ProjectDetailedDetails index
pageH/previous/ProjectDistribution 项目分布: index
pageH/previous/ProjectName 项目更名: ProjectNameDetails index submit update xiangmu
pageH/previous/ProjectRegister 项目注册: ProjectRegisterDetails index
pageH/previous/ProjectRegister_JT 项目注册（集团）: ProjectRegister_JTDetails index
pageH/previous/ProjectRegister_VSMK 项目注册（Vesmark）: ProjectRegister_VSMKDetails index
pageH/previous/Project_QRTZ 项目标段: Project_QRTZDetails index
pageH/previous/Project_JT 项目信息: Project_JTDetails index
pageH/previous/Project_VSMK 项目信息: Project_VSMKDetails index
pageH/previous/ReportedPersonnel 项目人员报备: ReportedPersonnelDetails index
pageJ/Approvalrecord 审批流程: index
pageJ/CarbonCopy 抄送: copy=提交意见 index
pageJ/FilePreview 附件: index
pageJ/ProcessInstance 发起的流程: ProcessInstanceDetails=流程详情 index
pageJ/Task 待办任务: accept=通过 acceptEnd=通过并结束 changePeerson=更换操作人 communicate=发起沟通 index person=选择经办人 reject=拒绝 stopcommunicate=结束沟通 todo=审批 user
pageJ/Upload 上传文件: callback=上传文件 index
pageK/SectionManage/BidCalendar 招标日历: index
pageK/SectionManage/BidHandle 招标办理: BidHandleDetails index
pageK/SectionManage/BiddingPlan 招标计划信息: BiddingPlanDetails details=标段详情 index submit update xiangmu
pageK/SectionManage/BiddingPlanChange 招标计划变更: BiddingPlanChangeDetails details=标段详情 index
pageK/SectionManage/SecExpert 专家库: SecExpertDetails index submit update user=单位选择
pageK/SectionManage/SecProcurementFiling 招标采购备案: SecProcurementFilingDetails index submit update xiangmu
pageK/SectionManage/SecctionPriceResultsf 询价结果: SecctionPriceResultsfDetails index
pageK/SectionManage/SecectionAnnouncementBidding 招标公告发布: SecectionAnnouncementBiddingDetails
pageK/SectionManage/SectionAnswerQuestionAccount 答疑补疑: SectionAnswerQuestionAccountDetails index
pageK/SectionManage/SectionBidEvaluationExpert 评标专家: SectionBidEvaluationExpertDetail
pageK/SectionManage/SectionBidSecurity 投标保证金: SectionBidSecurityDetail
pageK/SectionManage/SectionBidderElimination 过多人淘汰: SectionBidderEliminationDetail
pageK/SectionManage/SectionBiddingScheme 招标方案: SectionBiddingSchemeDetails
pageK/SectionManage/SectionBrightMoon 清标: SectionBrightMoonDetail
pageK/SectionManage/SectionCalibrationScheme 定标方案: SectionCalibrationSchemeDetail
pageK/SectionManage/SectionCandidatePublicity 候选人公示: SectionCandidatePublicityDetails
pageK/SectionManage/SectionChallengeComplaints 中标质疑投诉处理: SectionChallengeComplaintsDetail
pageK/SectionManage/SectionChallengeComplaintsAccount 中标质疑投诉处理: index
pageK/SectionManage/SectionControlPriceVersionOne 招标控制价: SectionControlPriceODetails
pageK/SectionManage/SectionDeterminResultAccount 定标: SectionDeterminResultAccountDetails index update
pageK/SectionManage/SectionDeterminResultAccount_BJ 定标: details
pageK/SectionManage/SectionDocumentAccount 招标文件: SectionDocumentAccountDetails SectionDocumentDetails index update
pageK/SectionManage/SectionDocumentRelease 招标文件发布: SectionDocumentReleaseDetails
pageK/SectionManage/SectionEvalReport 评标报告: SectionEvalReportDetail
pageK/SectionManage/SectionInfo 标段信息: SectionInfoDetails index maindetail nextxiangmu submit update user=单位选择 xiangmu
pageK/SectionManage/SectionInfo1 采购项目: details index nextxiangmu submit update xiangmu
pageK/SectionManage/SectionInfoAccount 标段台账: index
pageK/SectionManage/SectionInquiryTeam 询价小组: SectionInquiryTeamDetails index
pageK/SectionManage/SectionNegotiatingGroup 谈判小组组成: SectionNegotiatingGroupDetails
pageK/SectionManage/SectionNegotiationDocument 谈判文件: SectionNegotiationDocumentDetails
pageK/SectionManage/SectionNegotiationNotice 谈判公告: SectionNegotiationNoticeDetails
pageK/SectionManage/SectionNoticeAccount 招标公告: SectionNoticeAccountDetails details index nextxiangmu submit update=招标公告详情 xiangmu
pageK/SectionManage/SectionOpenResultAccount 开标结果: SectionOpenResultAccountDetails index update
pageK/SectionManage/SectionPatrolPriceGroup 询价小组组成: SectionPatrolPriceGroupDetails
pageK/SectionManage/SectionPatrolPriceNotice 询价公告: SectionPatrolPriceNoticeDetails
pageK/SectionManage/SectionProcurementDocuments 采购文件: SectionProcurementDocumentsDetails
pageK/SectionManage/SectionProcurementTeam 采购小组组成: SectionProcurementTeamDetails
pageK/SectionManage/SectionPublicityResultsAccount 中标结果公示: SectionPublicityResultsAccountDetials index update
pageK/SectionManage/SectionPublicityResultsAccount_BJ 中标结果公示: details
pageK/SectionManage/SectionQeGroup 资格审查小组: SectionQeGroupDetail
pageK/SectionManage/SectionQeReport 资格审查报告: SectionQeReportDetail
pageK/SectionManage/SectionReviewaSignatureFiling 审签及备案: SectionReviewaSignatureFilingDetails
pageK/SectionManage/SectionWinNoticeAccount 中标通知: SectionWinNoticeAccountDetails index
pageM/EngineeringChange/OnSiteVisa/ConSvcr 现场签证变更记录: ConSvcrDetails submit update -xiangmu=选择项目 -nextxiangmu=选择项目 index
pageM/EngineeringChange/EngineeringNegotiation/ConEnBudget 工程洽商施工方案及预算: index ConEnBudgetDetails update submit -xiangmu=选择项目 -nextxiangmu=选择项目
pageM/EngineeringChange/EngineeringNegotiation/ConEnVerify 工程量核实: index ConEnVerifyDetails update submit -xiangmu=选择项目 -nextxiangmu=选择项目
pageM/EngineeringChange/EngineeringNegotiation/ConEncr 工程洽商变更记录: index ConEncrDetails update -xiangmu=选择项目 -nextxiangmu=选择项目
pageM/ContractPay/AdvancePay 预付款: AdvancePayDetails
pageM/ContractPay/PerformanceClaim/AwardTicket 奖罚单: AwardTicketDetails index
pageM/ContractPay/PerformanceClaim/Claim 索赔: ClaimDetails index
pageM/ContractPay/PerformanceClaim/Counterclaim 反索赔: CounterclaimDetails index
pageM/ContractPay/ProgressPay 进度款: ProgressPayDetails
pageM/ContractPay/ProjectPay 项目费用支付申请: ProjectPayDetails index
pageM/ContractPay/RetentionPay 质保金: RetentionPayDetails
pageM/ContractPay/SettlementPay 结算款: SettlementPayDetails
pageM/ContractPay 合同支付: index
pageM/EngineeringChange/ChangeApply 变更事项申请: ChangeApplyDetails index nextxiangmu submit update xiangmu
pageM/EngineeringChange/ChangeFeeApply 变更费用申请: ChangeFeeApplyDetails index submit update
pageM/EngineeringChange/ConEcm 变更专家论证会: ConEcmDetails index nextxiangmu submit update xiangmu
pageM/EngineeringChange/ContactList 工程联系单: ContactListDetails index nextxiangmu submit update xiangmu
pageM/EngineeringChange/DesignChange/ConDcBudget 施工变更预算: ConDcBudgetDetails index nextxiangmu submit update xiangmu
pageM/EngineeringChange/DesignChange/ConDco 设计变更单: ConDcoDetails index nextxiangmu submit update xiangmu
pageM/EngineeringChange/EngineeringNegotiation/ConEnis 工程洽商指令单: ConEnisDetails index nextxiangmu update xiangmu
pageM/EngineeringChange/OnSiteVisa/ConSvVerify 现场签证工程量核实: ConSvVerifyDetails index nextxiangmu submit update xiangmu
pageM/EngineeringChange/OnSiteVisa/ConSvis 现场签证指令单: ConSvisDetails index nextxiangmu submit update xiangmu
pageM/EngineeringChange/VisaFeeApply 签证费用申请: VisaFeeApplyDetails index submit update
pageM/EngineeringChange/VisaRecord 签证计量备案: VisaRecordDetails index nextxiangmu submit update xiangmu
pageN/SecExpertManage/SecSelectionRecord 专家选取记录: index SecSelectionRecordDetail details=专家库内容 update edit submit
pageN/SecExpertManage/SecExpert01 专家信息备案: index details update edit
pageN/securityPatrol/patrolPlan 安全巡更: index patrolPlanDetails details=巡检记录 picture=巡检照片
pageN/securityPatrol/patrolPage: update=安全巡检
`
