/*
 * Parses a compact text table into code dictionaries while the module loads, and looks values up
 * in them. The loop cuts the text into dictionaries, checks each one's form and name, and has
 * `entries` build its tree of nodes. The trees end up in one shared record, and the departments
 * join it last, as a flat dictionary. A malformed or repeated line throws, so a mistake in the
 * table stops the server at startup instead of showing up as an empty choice later.
 */
import { departments } from './people'

export interface DictionaryNode {
  /**
   * Values are compared as text, so leading zeros count: `XMLBJG` holds 01 and 001 side by side as
   * different entries.
   */
  value: string
  title: string
  /**
   * Empty for an entry without brackets, never undefined, so callers can walk the tree without a
   * check.
   */
  children: DictionaryNode[]
}

// One dictionary a line: "code: value title, value title". An indented line continues the one above. A value's
// sub-entries follow it in brackets: "01 施工合同(0101 房建施工, 0102 市政施工)".
const source = `
LCZT: 0 草稿, 1 审批中, 2 已退回, 3 已作废, 7 审批通过
DWLX: 01 建设单位, 02 施工单位, 03 监理单位, 04 设计单位, 05 勘察单位, 06 咨询单位, 07 检测单位
DWLB: Tarvex_SGZCB 施工单位(01 施工总承包, 02 专业承包), Tarvex_SJDW 设计单位(03 建筑设计, 04 市政设计), 05 监理单位
HTLX: 01 施工合同(0101 房建施工, 0102 市政施工, 0103 装饰装修), 02 货物合同(0201 材料采购, 0202 设备采购),
  03 服务合同(0301 勘察合同, 0302 设计合同, 0303 监理合同, 0304 咨询合同), 04 租赁合同(0401 设备租赁), 05 代建合同(0501 全过程代建, 0502 阶段代建),
  06 分包合同(0601 专业分包, 0602 劳务分包), 07 通用合同(0701 拆迁协议, 0702 补偿协议), 99 补充协议(9901 合同补充协议)
HTJLX: 01 固定总价, 02 固定单价, 03 可调价
HTMS: 01 施工总承包, 02 工程总承包, 03 平行发包
HTZT: 01 未生效, 02 履行中, 03 已完成, 04 已终止
HTZXQK: 01 正常履行, 02 滞后, 03 暂停, 04 已完成
GDJHTLX: 01 固定总价, 02 固定单价
FBYJ: 01 公开招标, 02 集团会议纪要, 03 政府批复, 04 比选结果
BZ: 01 人民币, 02 美元, 03 港币
ZBFS: 01 公开招标, 02 邀请招标, 03 竞争性谈判, 04 询价采购, 05 单一来源, 06 直接委托
ZZXS: 01 自行招标, 02 委托招标
BDLX: 01 施工标段, 02 监理标段, 03 设计标段, 04 货物标段, 05 服务标段
CGLX: 01 工程, 02 货物, 03 服务
CQWJLX: 01 招标文件, 02 资格预审文件, 03 工程量清单
DBFS: 01 评定分离, 02 票决法, 03 综合评分法, 04 最低价法
DBLX: 01 施工定标, 02 服务定标, 03 货物定标
JJMS: 01 总价包干, 02 单价包干, 03 费率报价
PBFS: 01 综合评估法, 02 经评审的最低投标价法, 03 合理低价法
ZGSCFS: 01 资格预审, 02 资格后审
ZJLB: 01 土建工程, 02 市政工程, 03 机电安装, 04 造价咨询, 05 工程管理
ZFLX: 01 预付款(0101 施工预付款), 02 进度款(0201 施工进度款, 0202 服务进度款, 0203 监理进度款), 03 结算款(0301 施工结算款, 0302 服务结算款, 0303 监理结算款),
  04 质保金, ProjectPay 项目费用
BHZL: 01 履约保函, 02 预付款保函, 03 支付保函, 04 质量保函
YHZHLX: 01 基本账户, 02 一般账户, 03 专用账户, 04 农民工工资专户
XMLX: 01 房屋建筑(0101 住宅, 0102 学校, 0103 医院, 0104 办公楼), 02 市政工程(0201 道路, 0202 桥梁, 0203 管网, 0204 公园绿化), 03 水利工程
XMXZ: 01 新建, 02 改建(0201 扩建, 0202 改造), 03 维修
XMJD: 01 前期阶段, 02 设计阶段, 03 招标阶段, 04 施工阶段, 05 竣工阶段, 06 移交阶段
XMJSZT: 01 未开工, 02 在建, 03 停工, 04 已完工
XMLB: 01 房建, 02 市政, 03 园林, 04 水务, 05 轨道交通
XMLBJG: 01 政府投资(0101 市级投资, 0102 区级投资), 02 国企投资(0201 自有资金, 0202 融资建设), 001 重点工程, 002 民生工程
XMLBJT: 01 城市更新, 02 保障性住房, 03 基础设施, 04 公共配套, 05 产业园区
XMBDLX: 01 土建标段, 02 安装标段, 03 装饰标段, 04 景观标段
XMRWWTNR: 01 全过程管理, 02 前期手续, 03 设计管理, 04 施工管理, 05 竣工移交
XMTZFL: 01 建安工程费, 02 工程建设其他费, 03 预备费, 04 征地拆迁费
XMZHBZW: 01 总指挥, 02 副总指挥, 03 工程部长, 04 安全部长, 05 成员
XMZJLY: 01 财政资金, 02 自筹资金, 03 银行贷款, 04 专项债券
SSZT: 01 计划实施, 02 正在实施, 03 已完工, 04 暂缓实施
SSQY: 01 滨江区, 02 高新区, 03 城东新区, 04 老城区
JSMS: 01 自建, 02 代建, 03 合作建设
JGMS: 01 直接管理, 02 委托代建, 03 全过程咨询
TZKJ: 01 集团投资, 02 政府投资, 03 社会投资
KHLB: 01 年度考核, 02 重点考核, 03 不考核
ZDXMLB: 01 省重点, 02 市重点, 03 区重点, 04 一般项目
TZJHLB: 01 续建项目, 02 新开工项目, 03 储备项目
TZJHLY: 01 年初计划, 02 年中调整, 03 追加计划
TZZYLB: 01 房建, 02 市政, 03 园林, 04 水务
FYMX: 01 建安费用, 02 勘察设计费, 03 监理费, 04 征拆费用, 05 其他费用
GSBFLX: 01 概算批复, 02 估算批复, 03 预算批复
TZZY: 01 建筑, 02 结构, 03 给排水, 04 暖通, 05 电气, 06 景观
RZFX: 01 满足, 02 不满足, 03 无需分析
JKZFLZ: 01 已论证, 02 论证中, 03 无需论证
JTXKLX: 01 建筑工程施工许可证, 02 市政工程施工许可证, 03 装修工程施工许可证
BBLX: 01 入场报备, 02 变更报备, 03 离场报备
JHLX: 01 总控计划, 02 年度计划, 03 月度计划, 04 专项计划
GCJDLX: 01 设计交底, 02 技术交底, 03 安全交底, 04 监理交底
TQ: 01 晴, 02 多云, 03 阴, 04 小雨, 05 大雨, 06 雪
YSLX: 01 预验收, 02 完工验收, 03 竣工验收
YSZL: 01 验收申请报告, 02 施工技术资料, 03 质量保证资料, 04 自检报告, 05 整改回复
JGYSSSZL: 01 竣工图, 02 竣工报告, 03 质量评估报告
ZLAQJCLX: 01 日常检查, 02 专项检查, 03 季度检查, 04 飞行检查
ZLAQWGLX: 01 质量违规, 02 安全违规, 03 文明施工违规
JCLB: 0 质量检查, 1 安全检查
WTXZ: 01 一般问题, 02 较大问题, 03 重大问题
AQJCPJXM: 01 安全管理, 02 脚手架, 03 基坑工程, 04 模板支架, 05 高处作业, 06 施工用电, 07 起重吊装
LXDFL: 01 设计变更, 02 现场签证, 03 技术核定, 04 工程洽商
BGFJ: 01 一般变更, 02 较大变更, 03 重大变更
BGSSQK: 01 已实施, 02 部分实施, 03 未实施
BGYY: 01 设计缺陷, 02 建设单位要求, 03 现场条件变化, 04 政策调整
BGZRZT: 01 建设单位, 02 设计单位, 03 施工单位, 04 勘察单位
BGZYYY: 01 设计优化, 02 功能调整, 03 地质条件变化, 04 材料替换
QZGL: 01 工程量签证, 02 费用签证, 03 工期签证
QZFJ: 01 一般签证, 02 较大签证, 03 重大签证
QZZRR: 01 建设单位, 02 监理单位, 03 施工单位
WBLX: 01 土建维修, 02 水电维修, 03 防水维修, 04 门窗维修
BALB: 01 竣工备案, 02 消防备案, 03 人防备案
BGQX: 01 永久, 02 长期, 03 短期
JSDAGBGMS: 01 移交, 02 不移交
GDLX: 01 咨询, 02 报修, 03 投诉, 04 建议
GDYXJ: 01 特急, 02 紧急, 03 一般
GGLX: 01 通知公告(0101 通知, 0102 公告), 02 新闻(0201 集团新闻, 0202 项目动态), 03 公文(0301 请示, 0302 报告, 0303 函)
DBSXLX: 01 会议督办, 02 领导批示, 03 重点工作
DBBLXL: 01 主办, 02 协办, 03 阅办
FXYJDJ: 01 一级预警, 02 二级预警, 03 三级预警, 04 提示信息
FXZBFL: 01 进度指标, 02 投资指标, 03 质量指标, 04 安全指标
KQJG: 01 正常, 02 迟到, 03 早退, 04 缺卡, 05 外勤
QJLX: 01 事假, 02 病假, 03 年休假, 04 婚假, 05 调休
`

/**
 * Each match is a value without spaces, one space, a title that runs to the next comma or bracket,
 * and perhaps a bracket whose inside is parsed the same way. "01 预付款(0101 施工预付款), 04 质保金" gives 01
 * with one child and 04 with none. A bracket ends at the first ")", so entries nest two levels
 * deep at most. A title can hold neither commas nor brackets, and without the comma after it the
 * next entry would become part of the title.
 */
const entries = (text: string): DictionaryNode[] =>
  [...text.matchAll(/([^\s,()]+) ([^,()]+)(?:\(([^)]*)\))?/g)].map(([, value, title, below]) => ({
    value: value!,
    title: title!,
    children: below ? entries(below) : [],
  }))

/**
 * Keyed by the full code with its prefix. Only `departments` goes without one, so it can't collide
 * with a code from the table.
 */
export const dictionaries: Record<string, DictionaryNode[]> = {}

// The "Tarvex_" before a code may be left out.
for (const line of source.trim().split(/\n(?!\s)|\n\s*(?=[A-Za-z]\w*: )/)) {
  // The `s` flag lets the values run over line breaks, which continued dictionaries such as `HTLX`
  // still contain here. A line that doesn't match leaves both names undefined, and the next line
  // reports it.
  const [, name, values] = /^(\w+): (.+)$/s.exec(line.trim()) ?? []
  if (!name || !values) throw new Error(`This is no dictionary: ${line}`)
  const code = name.startsWith('Tarvex_') ? name : `Tarvex_${name}`
  // Checked after the prefix is added, so that a code written once with it and once without is
  // still caught as a repeat.
  if (code in dictionaries) throw new Error(`The dictionary ${code} is given twice`)
  dictionaries[code] = entries(values)
}

// The client gets departments by another call. They stand here so that sample records can pick one like any other code.
dictionaries.departments = departments.map(({ id, name }) => ({ value: id, title: name, children: [] }))

/** The values that a field can hold: the sub-entries of the given `levels`, or else the dictionary's top entries. */
export function valuesOf(code: string, levels: string[] = []): string[] {
  // Takes the full key, as no prefix is added here. An unknown code yields an empty list, not an
  // error.
  const top = dictionaries[code] ?? []
  // Levels are matched against top entries only, and the results follow the order of `levels`. For
  // the `ZFLX` dictionary, 01 and 02 give 0101, 0201, 0202, 0203.
  const below = levels.flatMap((level) => top.find(({ value }) => value === level)?.children ?? [])
  // The top entries return only if none of the levels has children. In `ZFLX`, 04 alone gives all
  // five top values, but 01 with 04 gives just 0101, since 04 adds nothing of its own.
  return (below.length ? below : top).map(({ value }) => value)
}
