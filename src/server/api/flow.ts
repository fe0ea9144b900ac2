import { Refusal } from '@/server/errors'
import type { FileRecord } from '@/server/files'
import { get, post } from '@/server/request'

/** The workflow template of a record kind. `tNeedflow` and `tAllowdraft` hold 1, as number or text, for yes. */
export interface filetemplate {
  tId: string
  tCode: string
  tName: string
  tNeedflow: string | number
  tAllowdraft: string | number
}

/** A step that may follow; "select" offers its own candidates, "openselect" all users. */
export interface NextActivityNode {
  nodeid: string
  nodename: string
  slectType: 'select' | 'openselect'
  userlist: { userid: string; username: string }[]
}

export interface NextActivities {
  /** Absent when no step follows. */
  Array?: NextActivityNode[]
  /** The operation type to submit with. */
  datasstus: string
  FlowActivityobj?: { actcancoordination?: string; actcanfinish?: string }
  flowid?: string
}

export interface StartActivityInfo {
  actname: string
  actbacktype: string
  actid: string
  actflowid: string
}

export interface ApproveRecord {
  actname: string
  tpResult: string
  tpStarttime: string
  tpDotime: string
  tpUserName: string
  tpExplain: string
}

interface FileRelationSet {
  /** The form's own attachments. */
  FileRelationid: string
  Relationids: string[]
  Actityinfos: { actionName: string; relationDd: string }[]
}

export const getTemplatebyfileid = post<{ filetemplate: filetemplate; fileobj?: any; taskboj?: any }>(
  '/tvbpm/v1/flow/getTemplatebyfileid',
)
export const getNextActivities = post<NextActivities>('/tvbpm/v1/flow/getNextActivities')
export const submitFlow = post<string>('/tvbpm/v1/flow/submitFlow')
/** Marks a record whose kind needs no flow as approved. */
export const Settingapprovalstatus = post('/tvbpm/v1/flow/Settingapprovalstatus')

export const getStartActivityInfo = post<StartActivityInfo>('/tvbpm/v1/flow/getStartActivityInfo')
export const sendbackFlow = post<string>('/tvbpm/v1/flow/sendbackFlow')
export const initiateCommunication = post<string>('/tvbpm/v1/flow/initiateCommunication')
export const stopCommunicating = post('/tvbpm/v1/flow/stopCommunicating')
export const changeProcessOperator = post('/tvbpm/v1/flow/changeProcessOperator')
export const getApproveList = post<ApproveRecord[]>('/tvbpm/v1/flow/getApproveList')

export const fileentitycreate = post('/tvbpm/v1/flow/fileentitycreate')
/** Takes the record's id as `request`. */
export const getfilerelationlist = get<FileRelationSet>('/tvbpm/v1/flow/getfilerelationlist')
/** Takes a list of relation ids. The response is a bare array, without the usual envelope. */
const getFileByFileRelationIds = post('/fileServer/fileRecord/getFileByFileRelationIds')

/** The files of some relations. A response that isn't a list is a failure, and never means "no files". */
export async function filesOf(relationIds: string[]): Promise<FileRecord[]> {
  const answer = await getFileByFileRelationIds(relationIds)
  if (!Array.isArray(answer)) throw new Refusal('附件加载失败')
  return answer
}

// The platform offers this one too; no screen calls it.
export const Stopprocess = post('/tvbpm/v1/flow/Stopprocess')
