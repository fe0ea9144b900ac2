/*
 * Makes up the pool of experts and the records of drawing three of them. Each name gets a trade by
 * its position, and the person's career dates are counted from one year of birth, so age,
 * experience and titles fit together. `stores` offers the pool as a service, while `chosen` takes
 * copies from the same pool for the selection records.
 */
import type { Row } from '../../src/records'
import type { Samples, Store } from '../area'
import { Dice, moment } from '../records/random'
import type { Subject } from '../records/words'

// Category, profession, subject studied, qualification and employer.
const trades = [
  ['01', '建筑结构', '土木工程', '一级注册结构工程师', '江城建筑设计研究院'],
  ['02', '道路桥梁', '交通工程', '注册土木工程师（道路）', '中南市政工程总承包有限公司'],
  ['03', '暖通空调', '建筑环境与设备工程', '注册公用设备工程师', '宏达机电设备安装有限公司'],
  ['04', '工程造价', '工程管理', '一级造价工程师', '正诚工程造价咨询有限公司'],
  ['05', '工程监理', '工程管理', '注册监理工程师', '华信工程监理有限公司'],
] as const

// 王伟 stands here twice on purpose: two experts may have the same name.
const names = `周建平 沈丽华 何志强 林晓燕 高文斌 唐雪梅 王伟 罗敏 王伟 宋玉兰 韩立新 曹静
  邓国庆 许红 冯志刚 蒋慧 彭海波 潘丽娟`.split(/\s+/)

const experts: Row[] = names.map((exName, index) => {
  // The index is part of the text, so the two experts with the same name start from different
  // seeds.
  const dice = new Dice(exName + index)
  // Goes round the five trades: index 7 gets the third one.
  const [exCategory, profession, exMajor, exPracticeQualification, exWorkUnit] = trades[index % trades.length]!
  const born = dice.between(1962, 1984)
  // Dates a step in the career by age. Someone born in 1970 starts work in 1993 with `after(23)`;
  // the latest possible date is `after(35)` for 1984, in 2019.
  const after = (years: number) => `${born + years}-07-01 00:00:00`
  return {
    ...{ exName, exCategory, exMajor, exPracticeQualification, exWorkUnit },
    exId: String(8100 + index),
    exState: [7, 7, 1, 7, 7, 0, 7, 7, 7, 2][index % 10],
    exSex: index % 2 ? '女' : '男',
    exBirthday: after(0),
    exFamily: '汉族',
    exIdType: '身份证',
    exIdNumber: `330102${born}0701${dice.digits(3)}${index % 4 ? index % 10 : 'X'}`,
    exLocation: '江城市',
    exPolitics: dice.pick(['群众', '其他']),
    exEducation: dice.pick(['本科', '硕士研究生', '博士研究生']),
    exSchool: dice.pick(['江城大学', '江城理工大学']),
    exWorkState: '在职',
    exProfessionalYears: String(Number(moment(0).slice(0, 4)) - born - 23),
    exPost: dice.pick(['总工程师', '副总工程师', '技术总监']),
    exTitle: '高级',
    exTitleNumber: dice.digits(9),
    exProfessionalCategory: profession,
    exIndustry: '建筑业',
    exWorkAddress: `江城市滨江区建设路${dice.between(1, 300)}号`,
    exPostcode: '310000',
    exFax: '',
    exCellphoneNumber1: `139${dice.digits(8)}`,
    exCellphoneNumber2: '',
    exHomePhone: '',
    exEmail: `expert${index + 1}@jiangcheng.example`,
    exMailAddress: '',
    exBidMajor: profession,
    exBidArea: '江城市',
    exPersonalResearch: `长期从事${profession}工作，参编地方标准两项。`,
    exProjects: '市民文化中心、东湖路改造工程',
    exAvoidanceUnit: exWorkUnit,
    exType: exCategory === '04' ? '经济类' : '技术类',
    exStartDate: after(23),
    exTilteDate: after(35),
    exPracticeDate: after(30),
    exPracticeCode: dice.digits(10),
    exMainWork: `${born + 23}年起在${exWorkUnit}从事${profession}工作。`,
    exPersonalResult: '发表专业论文六篇。',
    srdCount: 0,
  }
})

export const stores: Store[] = [{ service: '/pm/v1/secExpert/', key: 'exId', rows: experts }]

function chosen({ dice }: Subject) {
  // Stops at length - 3 so that the slice always has three entries: with 18 experts the last start
  // is 15. Neighbours in the list can't repeat a person.
  const first = dice.between(0, experts.length - 3)
  // Copies each expert, so the drawn `srdCount` leaves the 0 in the pool alone.
  return experts.slice(first, first + 3).map((expert) => ({ ...expert, srdCount: dice.between(1, 12) }))
}

export const samples: Samples = {
  'pageN/SecExpertManage/SecSelectionRecord': {
    words: {
      srType: ['线上', '线下', '线上'],
      srItems: ['深基坑支护方案是否需要调整', '招标控制价中措施费的取费标准'],
      srDataLists: ['地质勘察报告、支护设计图纸', '工程量清单、控制价编制说明'],
      srNotes: ['请于三个工作日内书面回复，资料不得外传。'],
      // Three less than the record's own age, so the start falls after the record; an age below 3
      // gives a negative value.
      srStart: ({ age }) => moment(age - 3, 14 * 60),
      srCompetent: ['工程管理部', '合约造价部'],
      srAbout: ['高支模专项施工方案论证会', '初步设计概算评审会'],
      secSelectionRecordDtlModels: chosen,
    },
  },
}
