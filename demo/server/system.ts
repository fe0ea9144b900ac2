/*
 * Answers the client's questions about the system itself: configuration, dictionaries, menus,
 * powers and the version. Most answers are read from fixed data. The exception is the count of
 * taps on menu entries, which grows in memory with each tap and is lost on a restart.
 * Configuration passes through one function, so both endpoints that serve it agree on overrides.
 */
import type { Answers } from '../answers'
import { menu, systemMenu, systemPowers } from '../shell/menu'
import { dictionaries } from './dictionaries'

/** Configuration values. An environment variable such as DEMO_CONFIG_menu=1 sets one of them. */
const configuration: Record<string, string> = {
  companyName: '江城城市建设投资集团有限公司',
  mainTitle: '项目管理云平台',
  menu: '2',
  selectSubProject: '0',
  disableParentProTips: '请进入下一级，选择子项目',
  disableSubProTips: '子项目不可选择',
  pImpCompany: JSON.stringify({ name: '江城城市建设投资集团有限公司' }),
  projectArea: JSON.stringify([
    {
      value: '10068010',
      label: '江城市',
      children: [
        { value: '10068016', label: '滨江区' },
        { value: '10068014', label: '高新区' },
        { value: '10068015', label: '城东新区' },
        { value: '10068017', label: '老城区' },
      ],
    },
  ]),
  pProjectDirectorLabel: '项目主任',
  conPartyBAgent: '1,1,委托代理人',
  conPartyBPmVisible: '1',
  contractFieldFemoval: '',
  ContractFieldFemoval: '',
  conPartyBLegal: '1',
  conTd: '1',
  conSecName: '1,标段名称,1',
  BJPayPushstatus: '0',
  conAcceptance03Config: JSON.stringify({
    caFileStand: { show: true, title: '立项文件' },
    caFileContract: { show: true, title: '合同文件' },
    caFileArchives: { show: true, title: '档案资料' },
    caFileExperimental: { show: true, title: '试验资料' },
    caFileReport: { show: true, title: '验收报告' },
    caFileSettlement: { show: true, title: '结算资料' },
    caFilePlan: { show: true, title: '竣工图' },
    caFileRectfy: { show: true, title: '整改通知' },
    caFileCheckRectfy: { show: true, title: '整改复查' },
    caFileSupData: { show: true, title: '监理资料' },
    caABook: { show: true, title: '质量保修书' },
    caOtherDoc: { show: false, title: '其他资料' },
  }),
  showNodeTransactor: '1',
  transactorLabel: '经办人',
  cpExperience: '1',
  budgetList: '1',
  mapCenter: '118.62802,32.05881,12',
  appPushAlias: 'demo',
}

/** `director` sees the grouped menu, so that both can be tried side by side. */
function configured(code: string, account?: string) {
  // The environment variable wins even for `director`. Without it this account gets 1, and the
  // others get 2 from the table.
  if (code === 'menu' && account === 'director') return process.env.DEMO_CONFIG_menu ?? '1'
  // The environment is read at each call and comes before the table. A code found in neither gives
  // undefined.
  return process.env[`DEMO_CONFIG_${code}`] ?? configuration[code]
}

/**
 * The outer key is the user's id, the inner one the route, and the number counts its taps.
 */
const taps = new Map<string, Map<string, number>>()

/**
 * Gives the user's own map, not a copy, so that changes to it last. A user seen for the first time
 * gets an empty one, even if the call only reads.
 */
function tapsOf(uid: string) {
  const mine = taps.get(uid) ?? new Map<string, number>()
  taps.set(uid, mine)
  return mine
}

/**
 * Several codes come in one text, separated by commas: "menu,conTd" gives menu 2 and conTd 1 for
 * an ordinary user. This query also works without a session, hence `user?.`. Unknown dictionaries
 * come back as empty lists, so the client finds a list under each code it asked for.
 */
export const systemAnswers: Answers = {
  'GET /api/v1/SystemManage/GetConfigValuesByCodes': ({ codes }, { user }) =>
    Object.fromEntries(
      String(codes)
        .split(',')
        .map((code) => [code, configured(code, user?.uAccount)]),
    ),

  'POST /api/v1/SystemManage/GetConfigList'({ conCode }, { user }) {
    const conValue = configured(conCode, user.uAccount)
    // An unknown code gives an empty list instead of a row without a value.
    return conValue === undefined ? [] : [{ conCode, conValue }]
  },

  'POST /api/v1/SystemManage/getDictionaryTreeByCodes': ({ codes }: { codes: string[] }) =>
    Object.fromEntries(codes.map((code) => [code, dictionaries[code] ?? []])),

  'GET /api/v1/SystemManage/getUserVueRoute': () => menu,
  'GET /api/v1/SystemManage/getSystemPower': () => systemPowers,
  'GET /api/v1/SystemManage/routes': ({ powerCode }) => systemMenu(powerCode),

  'GET /tvx/app/appRePc/appRcPcByUid': () => null,
  /** What the About screen compares the installed version with. */
  'GET /tvx/app/version': () => ({ version: '4.0.1' }),

  'GET /tvx/collection/userTap'({ uid, router }) {
    const mine = tapsOf(uid)
    // A first tap counts from 0 to 1. The list of taps is sorted by this number, highest first,
    // and routes with equal counts keep the order in which they were first tapped.
    mine.set(router, (mine.get(router) ?? 0) + 1)
  },
  'GET /tvx/collection/selectUserTap': ({ uid }) =>
    [...tapsOf(uid)].sort(([, a], [, b]) => b - a).map(([routerCode, tapTime]) => ({ routerCode, tapTime })),
}
