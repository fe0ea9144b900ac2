export interface RouteEntry {
  title: string
  pullDown: boolean
  /** One of the two tab screens. */
  tab: boolean
  /** The screen draws its own header. */
  custom: boolean
}

const plain = { pullDown: false, tab: false, custom: false }

// These routes are kept apart, so that the login doesn't have to load the whole route table.
export const first: Record<string, RouteEntry> = {
  'pages/Login/index': { ...plain, title: '登录', custom: true },
  'pages/Home/index': { title: '项目管理云平台', pullDown: true, tab: true, custom: true },
  'pages/Mine/index': { ...plain, title: '个人中心', tab: true },
}
