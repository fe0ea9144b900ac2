import { family, type Family } from '@/records'

export type ChangeRecord = Family & Required<Pick<Family, 'code' | 'list' | 'details' | 'form'>>

/** Adds what all change records share: "新建" on the list, and a task named after the family's name and code. */
export const changeRecord = (kind: ChangeRecord): Family =>
  family({
    ...kind,
    list: { search: 'pName', canCreate: true, ...kind.list },
    details: {
      ...kind.details,
      task: { taskname: kind.name, templatecode: kind.code, projectid: 'pId', solutionid: null },
    },
    form: { ...kind.form, submit: { fileKey: 'filseId', flowid: true } },
  })
