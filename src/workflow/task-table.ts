import { deployedScreens, kinds } from './task-list'

/** The details screen of a record kind. */
export interface TaskRow {
  fileTitle: string
  url: string
  tcode: string
}

function readKinds(text: string): TaskRow[] {
  const rows: TaskRow[] = []
  let directory = ''
  for (const line of text.trim().split('\n')) {
    if (!line.startsWith(' ')) {
      directory = line
      continue
    }
    const [fileTitle = '', tcode = '', screen = tcode + 'Details'] = line.trim().split(' ')
    rows.push({ fileTitle, url: `${directory}/${screen.includes('/') ? '' : tcode + '/'}${screen}`, tcode })
  }
  return rows
}

export const TaskCenter = readKinds(kinds)

export const deploymentTable = TaskCenter.map((row) => ({ ...row, url: deployedScreens[row.tcode] ?? row.url }))

const payments = TaskCenter.filter(({ url }) => url.startsWith('pageM/ContractPay/'))

/** The fields of a task that tell its record kind. Each list supplies different ones. */
export interface TaskKind {
  tCode?: string | null
  fileTitle?: string | null
  taskname?: string | null
}

/** What the scanned login code says: whether the server matches `isDeployment`, and the company's code. */
export interface Binding {
  deployment?: boolean
  company?: string
}

/** Finds the details screen for a task's record. A task with a code is never looked up by its title. */
export function findTask(
  { tCode, fileTitle, taskname }: TaskKind,
  { deployment, company }: Binding = {},
): TaskRow | undefined {
  const withCode = (code: string) => (deployment ? deploymentTable : TaskCenter).find(({ tcode }) => tcode === code)
  const titled = (title: unknown) => TaskCenter.find((row) => row.fileTitle === title)

  if (tCode) return withCode(tCode)
  if (deployment) return undefined
  if (!fileTitle) return titled(taskname)
  if (/预付款|进度款|结算款|质保金/.test(fileTitle)) return payments.find((row) => fileTitle.includes(row.fileTitle))
  if (fileTitle.includes('项目注册') && company?.includes('Morlan')) return withCode('DesignProposalRegister')
  return titled(fileTitle)
}
