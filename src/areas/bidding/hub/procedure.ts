/** One activity of a section's procedure, as the flow service defines it. */
export interface Activity {
  acttemplatecode: string
  actname: string
}

/** A record that was filed for a step. */
export interface StepFileRow {
  filecode: string
  fileid: string
  filesectionid: string
  fileflowstatus?: number | string | null
  filecreateusername?: string
  filecreatedate?: string
}

export interface StepFileGroup {
  typeName: string
  fileList: StepFileRow[] | null
}

export interface ProcedureStep {
  filecode: string
  filetitle: string
  /** Empty if no record has been filed under the step's code. */
  fileid: string
  filesectionid: string
  status: 'finish' | 'error' | 'process' | 'wait'
}

interface Procedure {
  steps: ProcedureStep[]
  /** The rounds of questions and answers ("答疑"). Unlike other steps, this one shows all its records. */
  rounds: StepFileRow[]
}

export const answersCode = 'SectionAnswerQuestion'

/**
 * A step's group of records. An exact match comes first, because one code can contain another: `SectionDocumentRelease`
 * contains `SectionDocument`.
 */
const groupOf = (code: string, groups: StepFileGroup[]) =>
  groups.find(({ typeName }) => typeName === code) ?? groups.find(({ typeName }) => code && typeName?.includes(code))

function statusOf(group?: StepFileGroup, file?: StepFileRow): ProcedureStep['status'] {
  if (!group?.fileList?.length) return 'wait'
  const state = Number(file?.fileflowstatus)
  if (state === 7) return 'finish'
  return state === 2 || state === 9 ? 'error' : 'process'
}

/** The steps, each with the last record filed under its code. The response's last group belongs to no step. */
export function procedureOf(activities: Activity[], answered: StepFileGroup[]): Procedure {
  const groups = answered.slice(0, -1)
  const files = groups.flatMap(({ fileList }) => fileList ?? [])
  const steps = activities.map(({ acttemplatecode: filecode, actname: filetitle }) => {
    const file = files.filter((file) => file.filecode === filecode).at(-1)
    const status = statusOf(groupOf(filecode, groups), file)
    return { filecode, filetitle, fileid: file?.fileid ?? '', filesectionid: file?.filesectionid ?? '', status }
  })
  return { steps, rounds: groups.find(({ typeName }) => typeName === answersCode)?.fileList ?? [] }
}
