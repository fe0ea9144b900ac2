import { store } from '@/phone/store'
import type { TaskCenterToken } from '@/workflow/handover'
import { labelOf, projectOf } from '../cells'
import type { Env, Row } from '../types'
import type { TaskDefinition } from './definition'

/** The question for a flow's next steps, which the details also hand to the approval. */
export function nextStepQuestion(task: TaskDefinition, record: Row, id: string, env: Env): TaskCenterToken {
  const { projectid, taskname, templatecode, templatecodeOf, solutionid = '' } = task
  return {
    clientid: '',
    companyid: 'ALL',
    condition: JSON.stringify(record),
    filseId: id,
    projectid: projectid === undefined ? undefined : projectOf(projectid, record),
    solutionid,
    taskid: env.query.taskID!,
    taskname: labelOf(taskname, record, env),
    templatecode: templatecodeOf?.(record, env) ?? templatecode,
    user_id: store.get('userID'),
  }
}
