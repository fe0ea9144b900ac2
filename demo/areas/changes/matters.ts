/** Something that came up on a site. Every record about it, along its chain, tells the same story. */
export interface Matter {
  /**
   * Also begins the file name of each document that is kept for a record of this matter.
   */
  title: string
  location: string
  major: string
  drawing: string
  /**
   * Needs its own closing full stop, because `told` puts `after` directly behind it without any
   * separator.
   */
  reason: string
  before: string
  after: string
  quantities: string
  /** The budget before the change, and what the change adds to it, in yuan. */
  budget: number
  /**
   * Decides the grade: above 1,000,000 it is "03", above 200,000 "02", otherwise "01", so exactly
   * 200,000 is still "01". The audited sum is 96 percent of it, rounded to hundreds: 186,400 gives
   * 178,944 and then 178,900.
   */
  cost: number
  days: number
  /** Its dictionary codes. */
  codes: { clType: string; ecmType: string; ecMainCause: string; ecResponsibleParty: string }
}

/**
 * A record whose former record has no matter takes one by its position in its list, starting over
 * after the last: with seven matters, the eighth record gets the first again. Later records in a
 * chain take over the very same object from the record before them. Reordering or inserting
 * entries therefore moves the stories to other projects, and the list must not be empty, as the
 * position is divided by its length.
 */
export const matters: Matter[] = [
  {
    title: '基底软弱土层换填',
    location: '基坑东南角',
    major: '结构',
    drawing: '结施-03',
    reason: '开挖至设计标高后发现淤泥质土，承载力低于勘察报告。',
    before: '天然地基，原土夯实后浇筑垫层。',
    after: '挖除软弱土层，级配砂石分层换填1.5米，压实系数不小于0.97。',
    quantities: '挖除淤泥质土630立方米，换填级配砂石630立方米。',
    budget: 420_000,
    cost: 186_400,
    days: 8,
    codes: { clType: '01', ecmType: '03', ecMainCause: '03', ecResponsibleParty: '04' },
  },
  {
    title: '既有给水管迁改',
    location: '场地北侧出入口',
    major: '给排水',
    drawing: '水施-12',
    reason: '现场探明一根DN400给水管，与新建雨水管标高冲突。',
    before: '雨水管沿北侧道路直线敷设。',
    after: '给水管向北迁改6米，增设阀门井两座。',
    quantities: '拆除旧管72米，新敷DN400球墨铸铁管86米，阀门井2座。',
    budget: 310_000,
    cost: 128_600,
    days: 5,
    codes: { clType: '04', ecmType: '03', ecMainCause: '01', ecResponsibleParty: '04' },
  },
  {
    title: '基坑支护加固',
    location: '基坑西侧临路段',
    major: '岩土',
    drawing: '支护-07',
    reason: '连续降雨后坡顶位移接近报警值，监测单位建议加固。',
    before: '放坡加土钉墙支护。',
    after: '临路段增设钻孔灌注桩及一道预应力锚索。',
    quantities: '直径800毫米灌注桩64根，预应力锚索1150米，冠梁78米。',
    budget: 2_860_000,
    cost: 1_342_000,
    days: 21,
    codes: { clType: '01', ecmType: '03', ecMainCause: '03', ecResponsibleParty: '04' },
  },
  {
    title: '配电间电缆改道',
    location: '配电间至室外箱变',
    major: '电气',
    drawing: '电施-21',
    reason: '供电部门调整了箱变位置，原电缆路由无法接入。',
    before: '电缆沿东侧绿化带直埋。',
    after: '改沿南侧道路排管敷设，增设电缆井三座。',
    quantities: '排管118米，低压电缆增加260米，电缆井3座。',
    budget: 560_000,
    cost: 214_800,
    days: 4,
    codes: { clType: '04', ecmType: '02', ecMainCause: '02', ecResponsibleParty: '01' },
  },
  {
    title: '防水做法调整',
    location: '地下结构外墙',
    major: '建筑',
    drawing: '建施-09',
    reason: '实测地下水位高于设计取值，需提高防水等级。',
    before: '单层4毫米改性沥青防水卷材。',
    after: '双层改性沥青防水卷材，施工缝增设止水钢板。',
    quantities: '增铺防水卷材4200平方米，止水钢板380米。',
    budget: 980_000,
    cost: 376_500,
    days: 6,
    codes: { clType: '01', ecmType: '01', ecMainCause: '03', ecResponsibleParty: '02' },
  },
  {
    title: '地下障碍物破除',
    location: '场地中部',
    major: '土建',
    drawing: '总施-02',
    reason: '开挖中发现原有建筑的混凝土基础，招标清单未列此项。',
    before: '按一般土方机械开挖。',
    after: '机械破除旧基础并外运，空腔以素土回填。',
    quantities: '破除钢筋混凝土215立方米，渣土外运12公里。',
    budget: 150_000,
    cost: 68_900,
    days: 3,
    codes: { clType: '02', ecmType: '03', ecMainCause: '03', ecResponsibleParty: '04' },
  },
  {
    title: '人行道铺装材料替换',
    location: '南侧人行道',
    major: '景观',
    drawing: '景施-15',
    reason: '按海绵城市审查意见，室外铺装改用透水材料。',
    before: '30毫米厚花岗岩面层。',
    after: '60毫米厚透水砖面层，透水混凝土基层。',
    quantities: '取消花岗岩1860平方米，改铺透水砖1860平方米。',
    budget: 640_000,
    cost: 47_300,
    days: 2,
    codes: { clType: '01', ecmType: '04', ecMainCause: '04', ecResponsibleParty: '01' },
  },
]
