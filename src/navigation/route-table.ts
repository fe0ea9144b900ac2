import { first, type RouteEntry } from './first-routes'
import { families } from './route-list'

const titles: Record<string, string> = {
  update: '新增',
  edit: '修改',
  submit: '流程提交',
  xiangmu: '项目选择',
  nextxiangmu: '项目选择',
  contact: '合同选择',
  user: '用户选择',
  suser: '用户选择',
}

const refreshing = new Set(['index', 'xiangmu', 'nextxiangmu', 'contact', 'user', 'suser'])

function titleOf(file: string, list: string) {
  // One screen's file is misspelled "Detials".
  if (/det(ai|ia)ls?$/i.test(file)) return list + '详情'
  return titles[file] ?? list
}

function* readFamily(line: string): Iterable<[string, RouteEntry]> {
  const [head = '', screens = ''] = line.split(': ')
  const [directory = '', list = ''] = head.split(' ')
  for (const screen of screens.split(' ')) {
    const [, mark, file = '', title = titleOf(file, list)] = /^([+-]?)(\w+)=?(.+)?$/.exec(screen)!
    const path = `${directory}/${file}`
    yield [
      path,
      first[path] ?? { title, pullDown: mark ? mark === '+' : refreshing.has(file), tab: false, custom: false },
    ]
  }
}

/** Every screen of the client by its path, in the order of the table. */
export const routes = new Map(
  families
    .trim()
    .split('\n')
    .flatMap((line) => [...readFamily(line)]),
)

/** The route of a screen that the table doesn't list, such as a family's submission or its sub-project picker. */
export const unlisted = (path: string): RouteEntry => {
  const file = path.split('/').at(-1)!
  return { title: titleOf(file, ''), pullDown: refreshing.has(file), tab: false, custom: false }
}
