import { family, type Family } from '@/records'

export type ChangeRecord = Family & Required<Pick<Family, 'code' | 'list' | 'details' | 'form'>>

/** Every change record is created from its list, and goes to approval under its own name and code. */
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
