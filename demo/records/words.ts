import type { Row } from '../../src/records'
import { companies, departments, type User } from '../server/people'
import { moment, type Dice } from './random'

/** What one sample record is about. All its values are made from this, so that its contract fits its project. */
export interface Subject {
  project: Row
  contract: Row
  section: Row
  /** Who created it, when, and how many days ago that was. */
  user: User
  created: string
  age: number
  /** The record kind's name. */
  kind: string
  dice: Dice
}

export type Make = (subject: Subject) => unknown

const people = ['陈晓峰', '张伟', '刘洋', '黄敏', '周强', '吴芳', '徐健', '孙丽', '马军', '朱红', '胡涛', '郭静']

const sentences = [
  '已按施工图及规范要求完成，现场情况正常。',
  '本周完成主体结构三层顶板混凝土浇筑，进度符合计划。',
  '因连续降雨，土方作业顺延三天，已调整后续工序。',
  '经各方现场核实，情况属实，同意按方案实施。',
  '请各参建单位加强现场管理，做好安全文明施工。',
  '资料齐全，符合要求。',
]

export const sentence: Make = ({ dice }) => dice.pick(sentences)
/** HTML of the kind that the rich-text editor writes. */
export const richText: Make = (subject) => {
  const start = subject.dice.between(0, 2)
  const done = sentences.slice(start, start + 3).map((line) => `<li>${line}</li>`)
  return `<p><b>本期完成情况</b></p><ol>${done.join('')}</ol><p><b>下期计划</b></p><p>${sentence(subject)}</p>`
}
const phrase: Make = ({ dice }) => dice.pick(['符合要求', '按计划实施', '第一阶段', '主体工程', '正常'])
/** A date that fits its label: a start lies before the record was created, and an end lies after today. */
export const date = (label: string): Make => {
  const begins = /开始|开工|起始|进场/.test(label)
  const ends = !begins && /结束|完成|竣工|截止|到期|终止/.test(label)
  return ({ dice, age, kind }) => {
    // A periodic report covers the days before it was written.
    if (/[日周月]报/.test(kind)) return moment(begins ? age + 6 : age)
    if (ends) return moment(-dice.between(70, 400))
    return moment(age + (begins ? dice.between(5, 60) : dice.between(-2, 20)))
  }
}
const phone: Make = ({ dice }) => `138${dice.digits(8)}`

const code: Make = ({ dice, age }) => `JC-${moment(age).slice(0, 7).replace('-', '')}-${dice.digits(4)}`
const number =
  (from: number, to: number, step = 1): Make =>
  ({ dice }) =>
    dice.between(from, to, step)

export const yuan = number(80_000, 96_000_000, 100)
const tenThousands = number(120, 68_000, 0.5)
/** An amount in yuan, or in units of 10,000 yuan where the label says "万元". */
export const amount = (label: string): Make => (/万元/.test(label) ? tenThousands : yuan)

// The first pattern that matches a label decides its value, so the narrower patterns come first.
const wordings: [RegExp, Make][] = [
  [/项目新名称/, ({ project }) => `${project.pName}（一期）`],
  [/项目(注册)?名称|所属项目/, ({ project }) => project.pName],
  [/项目(编码|编号)/, ({ project }) => project.pCode],
  [/合同名称|所属合同/, ({ contract }) => contract.conName],
  [/合同(编码|编号)/, ({ contract }) => contract.conCode],
  [/标段名称|所属标段/, ({ section }) => section.secName],
  [/电话|手机|联系方式/, phone],
  [/邮箱/, () => 'office@jiangcheng.example'],
  [/信用代码/, ({ dice }) => dice.pick(companies).cCreditcode],
  [/账号|卡号/, ({ dice }) => `6217${dice.digits(15)}`],
  [/身份证|社保号/, ({ dice }) => `3301${dice.digits(14)}`],
  [/行号/, ({ dice }) => `1053${dice.digits(8)}`],
  [/银行|开户行|支行/, () => '中国建设银行江城分行'],
  [/账户/, ({ contract }) => contract.conPartyBName],
  [/版本/, ({ dice }) => `V${dice.between(1, 3)}.${dice.between(0, 5)}`],
  [/编号|编码|文号|代码|证号|单号|证书号/, code],
  [/年度|年份/, ({ age }) => moment(age).slice(0, 4)],
  [/开始.*(时间|日期)|(时间|日期).*开始|开工|起始/, date('开始')],
  [/(结束|完成|竣工|截止|到期).*(时间|日期)/, date('结束')],
  [/时间|日期/, date('')],
  [/经度/, ({ project }) => project.pLongitude],
  [/纬度/, ({ project }) => project.pLatitude],
  [/天\)|工期|周期/, number(30, 720)],
  [/面积/, number(1200, 86_000, 10)],
  [/税率/, ({ dice }) => dice.pick([3, 6, 9, 13])],
  [/[率%％]|比例|比重|百分/, number(5, 80, 5)],
  [/分数|得分|评分/, number(70, 99)],
  [/数量|个数|人数|份数|套数|几次|次数|层数|栋数|期数|起扣期|[(（][个套层栋台份人次][)）]/, number(1, 60)],
  [/万元/, tenThousands],
  [/条款/, sentence],
  [/元[)）]|(金额|投资|造价|价款?|费用?|概算|预算|估算|款|额|起扣点|扣结点)([(（].*[)）])?$/, yuan],
  [/人(员|姓名)?$|姓名|代表$|项目经理|工程师|专家$|总监|部长|主任/, ({ dice }) => dice.pick(people)],
  [/单位|公司|机构|供应商|厂家|主体$|[甲乙丙丁]方/, ({ dice }) => dice.pick(companies).cName],
  [/部门|科室/, ({ dice }) => dice.pick(departments.slice(1)).name],
  [
    /地址|地点|位置|部位/,
    ({ project, dice }) => `${project.pAddress}${dice.pick(['', '3号楼', '地下一层', '北侧入口'])}`,
  ],
  [/规模/, ({ dice }) => `总建筑面积约${dice.between(8, 90) / 10}万平方米`],
  [/是否|有无/, () => '是'],
  [/操作类型/, ({ dice }) => dice.pick(['新增', '新增', '移除'])],
  [/岗位|职务|职称/, ({ dice }) => dice.pick(['项目经理', '技术负责人', '安全员', '资料员', '工程师'])],
  [/专业/, ({ dice }) => dice.pick(['建筑', '结构', '给排水', '电气', '暖通'])],
  [/内容|概况|说明|备注|意见|原因|描述|情况|要求|措施|结论|范围|依据|理由|事项/, sentence],
]

/** Makes a value that fits a label: "联系电话" gets a phone number. */
export function wording(label: string): Make {
  const plain = label.replace(/[：:\s]+$/, '')
  const known = wordings.find(([pattern]) => pattern.test(plain))
  if (known) return known[1]
  if (!/名称|标题|主题/.test(plain)) return phrase
  const noun = plain.replace(/名称|标题|主题/, '')
  return ({ project, kind }) => `${project.pName}${noun || kind}`
}
