import type { Row } from '../../src/records'
import { departments, type User } from '../server/people'
import { moment, type Dice } from './random'
import { companyFor, personFor } from './roles'
import { reportOf, sentences } from './texts'

/** What one sample record is about. All its values are made from this, so that its contract fits its project. */
export interface Subject {
  project: Row
  contract: Row
  section: Row
  /** Who created it, when, and how many days ago that was. */
  user: User
  created: string
  age: number
  /** When what it is about begins and ends, in days before today. */
  begins: number
  ends: number
  /** The record kind's name. */
  kind: string
  dice: Dice
}

export type Make = (subject: Subject) => unknown

/** HTML as the rich-text editor writes it. */
export const richText: Make = ({ kind, dice }) => reportOf(kind, dice)?.rich ?? '<p>有关情况说明如下，请予审阅。</p>'

/** What a date is about. Works are dated by their contract, everything else by the record itself. */
const dates: [RegExp, Make][] = [
  [/出生/, ({ dice }) => moment(dice.between(9_000, 20_000))],
  [/实际.*开/, ({ project }) => project.pActualStartTime],
  [/实际.*[竣完]/, ({ project }) => project.pActualCompleteDate],
  [/开工/, ({ contract }) => contract.conPlanStartDate],
  [/[竣完]工/, ({ contract }) => contract.conPlanEndDate],
  [/批复/, ({ project }) => project.pItemTime],
  [/开始|起始/, ({ begins }) => moment(begins)],
  [/结束|完成/, ({ ends }) => moment(ends)],
  [/截止|到期|期限/, ({ age, dice }) => moment(age - dice.between(180, 400))],
]

/** A date that fits its label. Without one of these words, it is the day on which the record was created. */
export const date = (label: string): Make => {
  const known = dates.find(([pattern]) => pattern.test(label))?.[1]
  return (subject) => {
    // A periodic report covers the days before it was written.
    if (/[日周月]报/.test(subject.kind)) return moment(/开始/.test(label) ? subject.age + 6 : subject.age)
    return known ? known(subject) : moment(subject.age)
  }
}
const phone: Make = ({ dice }) => `138${dice.digits(8)}`

const code: Make = ({ dice, age }) => `JC-${moment(age).slice(0, 7).replace('-', '')}-${dice.digits(4)}`
const number =
  (from: number, to: number, step = 1): Make =>
  ({ dice }) =>
    dice.between(from, to, step)
const percent = number(5, 80, 5)

/** An amount in yuan. An investment is the project's, a contract's amount its total, and all else a part of that. */
export const yuan =
  (label: string) =>
  ({ project, contract, dice }: Subject): number => {
    if (/总投资|[概估匡]算/.test(label)) return project.pInvTotal
    if (/合同(总?[金价]|审定)/.test(label)) return contract.conMoneyTotal
    return Math.round((contract.conMoneyTotal * dice.between(10, 120)) / 100_000) * 100
  }

/** An amount as its label says: in yuan, in units of 10,000 yuan, or in percent. */
export const amount = (label: string): Make => {
  if (/[%％]/.test(label)) return percent
  return /万元/.test(label) ? (subject) => yuan(label)(subject) / 10_000 : yuan(label)
}
// The first pattern that matches a label decides its value, so the narrower patterns come first.
const wordings: [RegExp, (subject: Subject, label: string) => unknown][] = [
  [/项目新名称/, ({ project }) => `${project.pName}（一期）`],
  [/项目(注册)?名称|所属项目/, ({ project }) => project.pName],
  [/项目(编码|编号)/, ({ project }) => project.pCode],
  [/合同名称|所属合同/, ({ contract }) => contract.conName],
  [/合同(编码|编号)/, ({ contract }) => contract.conCode],
  [/标段名称|所属标段/, ({ section }) => section.secName],
  [/电话|手机|联系方式/, phone],
  [/邮箱|邮件|Email/, () => 'office@jiangcheng.example'],
  [/链接|网址/, () => 'https://www.jiangcheng.example/'],
  [/信用代码/, (subject, label) => companyFor(label, subject).cCreditcode],
  [/账号|卡号/, ({ dice }) => `6217${dice.digits(15)}`],
  [
    /身份证/,
    ({ dice }) => `330102${dice.between(1968, 1994)}0${dice.between(1, 9)}${dice.between(10, 28)}${dice.digits(4)}`,
  ],
  [/社保号/, ({ dice }) => dice.digits(10)],
  [/行号/, ({ dice }) => `1053${dice.digits(8)}`],
  [/银行|开户行|支行/, () => '中国建设银行江城分行'],
  [/账户/, ({ contract }) => contract.conPartyBName],
  [/版本/, ({ dice }) => `V${dice.between(1, 3)}.${dice.between(0, 5)}`],
  [/注册编号/, ({ dice }) => `苏132${dice.digits(10)}`],
  [/编号|编码|文号|代码|证号|单号|证书号/, code],
  [/年度|年份/, ({ age }) => moment(age).slice(0, 4)],
  [/时间|日期|开工|起始/, (subject, label) => date(label)(subject)],
  [/经度/, ({ project }) => project.pLongitude],
  [/纬度/, ({ project }) => project.pLatitude],
  [/总工期|合同工期/, ({ contract }) => contract.conTotalDuration],
  [/影响工期|索赔|延期/, number(3, 30)],
  [/天[)）]|天数|工期|周期/, ({ begins, ends }) => begins - ends + 1],
  [/面积/, number(1200, 86_000, 10)],
  [/税率/, ({ dice }) => dice.pick([3, 6, 9, 13])],
  [/[率%％]|比例|比重|百分/, percent],
  [/分数|得分|评分/, number(70, 99)],
  [/[数量][)）]?$|总计|序号|办理中|已办结|起扣期|[(（][个套层栋台份人次][)）]/, number(1, 60)],
  [
    /元[)）]|(金额|投资|造价|价款?|费用?|[概预估]算|款|额|起扣点|扣结点)([(（].*[)）])?$/,
    (subject, label) => amount(label)(subject),
  ],
  [/招标人$/, (subject, label) => companyFor(label, subject).cName],
  [
    /人(员|姓名)?$|姓名|员$|代表$|项目经理|工程师|专家$|总监|部长|主任/,
    (subject, label) => personFor(label, subject).uName,
  ],
  [/单位|公司|机构|供应商|厂家|主体$|[甲乙丙丁]方/, (subject, label) => companyFor(label, subject).cName],
  [/部门|科室/, ({ dice }) => dice.pick(departments.slice(1)).name],
  [
    /地址|地点|位置|部位/,
    ({ project, dice }) => `${project.pAddress}${dice.pick(['', '3号楼', '地下一层', '北侧入口'])}`,
  ],
  [
    /规模/,
    ({ project: { pConstructionArea: area } }) =>
      area ? `总建筑面积约${Math.round(area / 1000) / 10}万平方米` : '线路全长约3.2公里',
  ],
  [/概况/, ({ project }) => project.pOverview],
  [/形象进度/, () => '主体结构施工'],
  [/进度$/, percent],
  [/[日周月]报内容/, ({ kind, dice }) => reportOf(kind, dice)?.plain],
  [/是否|有无/, () => '是'],
  [/操作类型/, ({ dice }) => dice.pick(['新增', '新增', '移除'])],
  [/岗位|职务|职称/, ({ dice }) => dice.pick(['项目经理', '技术负责人', '安全员', '资料员', '工程师'])],
  [/专业/, ({ dice }) => dice.pick(['建筑', '结构', '给排水', '电气', '暖通'])],
  ...sentences.map(([pattern, texts]): [RegExp, Make] => [pattern, ({ dice }) => dice.pick(texts)]),
]

/** Makes a value that fits a label: "联系电话" gets a phone number. */
export function wording(label: string): Make {
  const plain = label.replace(/[：:\s*]+$/, '')
  const known = wordings.find(([pattern]) => pattern.test(plain))?.[1]
  if (known) return (subject) => known(subject, plain)
  if (!/名称|标题|主题/.test(plain)) return () => plain && '见附件'
  const noun = plain.replace(/名称|标题|主题/, '')
  return ({ project, kind }) => `${project.pName}${noun || kind}`
}
