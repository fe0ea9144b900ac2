/** A task that waits for the user. The server sends more fields, which "更换操作人" only sends back. */
export interface TodoTask {
  taskid: string
  taskentityid: string
  taskuser: string
  taskname: string
  taskcurrentactid: string | null
  taskcoordination: string | null
  tasksendtime: string | null
  sendUserName: string | null
  flowName: string | null
  pName: string | null
  secName: string | null
  conName: string | null
  /** Title and template code of the record kind. */
  fileTitle: string | null
  tCode: string | null
}

/** A server may send ids as numbers. The screens get them through their query, as text. */
export const refOf = (task: TodoTask) => ({
  id: String(task.taskid),
  name: task.taskname,
  recordId: String(task.taskentityid),
  activity: task.taskcurrentactid,
  sentAt: task.tasksendtime,
})

/** A task that the user has handled. */
export interface DoneTaskRow {
  tpId: string
  tpEntityid: string
  tpName: string
  tpFileTitle: string | null
  tCode: string | null
  pName: string | null
  conName: string | null
  tpSendName: string[] | null
  tpStarttime: string | null
  tpSigntime: string | null
  tpExplain: string | null
}

/** A record whose flow the user has started. */
export interface StartedFileRow {
  fileid: string
  filetitle: string
  pName: string | null
  secName: string | null
  conName: string | null
  filecreateusername: string | null
  filecreatedate: string | null
  fileflowstatus: string | number | null
  tCode: string | null
  fileTitle: string | null
  taskname: string | null
  tpName: string | null
}

/** A notice that a record's flow was copied to the user. */
export interface CarbonCopyRow {
  ccId: string
  /** The copied record. */
  ccFileid: string
  ccTitle: string
  tCode: string | null
  pName: string | null
  conName: string | null
  ccCreateName: string | null
  ccTime: string | null
  ccRead: string | null
  ccReadtime: string | null
  /** When and what the user replied. */
  ccExplaintime: string | null
  ccExplain: string | null
}
