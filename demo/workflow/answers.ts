import type { Row } from '../../src/records'
import { page, refuse, Said, type Answers } from '../answers'
import { stamp } from '../records/random'
import { processIdOf, type Copy, type Flow, type Flows, type Handling } from './flows'

const time = (date?: Date) => (date ? stamp(date) : null)

const nameIn = (record: Row, field: string) => record[field] ?? null

/** The fields that describe a task's record in the lists of the to-do centre. */
function about(flows: Flows, flow: Flow) {
  const record = flows.recordOf(flow)
  return {
    fileTitle: flow.kind.template.tName,
    tCode: flow.kind.taskCode,
    pName: nameIn(record, 'pName') ?? nameIn(record, 'conProjectName'),
    secName: nameIn(record, 'secName'),
    conName: nameIn(record, 'conName'),
  }
}

/** One page of the rows whose title contains the request's keyword, newest first. */
function listed<T extends Row>(rows: T[], time: keyof T, title: keyof T, request: Row) {
  const found = rows.filter((row) => String(row[title]).includes(request[title as string] ?? ''))
  return page(
    found.sort((a, b) => String(b[time]).localeCompare(String(a[time]))),
    request,
  )
}

function todoTask(flows: Flows, task: Handling) {
  const { flow, stepIndex, user, sender, since, asked } = task
  const record = flows.recordOf(flow)
  return {
    taskid: task.id,
    taskflow: flow.id,
    taskrule: null,
    taskentityid: flow.record,
    taskclient: null,
    taskproject: record.pId ?? null,
    taskcurrentactid: flow.steps[stepIndex]?.id ?? 'start',
    taskpreactid: flow.steps[stepIndex - 1]?.id ?? null,
    taskuser: user.uId,
    tasksendtime: since.toISOString(),
    taskname: flow.kind.template.tName,
    tasksenduser: sender.uId,
    taskparenttaskid: asked?.id ?? null,
    taskparentflowid: asked?.flow.id ?? null,
    taskparentactid: null,
    taskcoordination: flows.consulting(task) ? '沟通中' : null,
    taskstarttime: since.toISOString(),
    taskendtime: null,
    taskrb: null,
    taskread: '未读',
    taskreadtime: null,
    tasksection: record.secId ?? null,
    taskcontract: record.conId ?? null,
    taskgetflagstr: null,
    sendUserName: sender.uName,
    flowName: `${flow.kind.template.tName}审批流程`,
    taskReturnType: null,
    taskUserName: user.uName,
    ...about(flows, flow),
  }
}

const copyRow = (flows: Flows, { id, flow, sent, read, replied, reply }: Copy) => ({
  ccId: id,
  ccFileid: flow.record,
  ccTitle: `${flow.starter.uName}提交的${flow.kind.template.tName}已审批通过`,
  ccCreateName: flow.steps.at(-1)!.candidates[0]!.uName,
  ccTime: time(sent),
  ccRead: read ? '已读' : '未读',
  ccReadtime: time(read),
  ccExplaintime: time(replied),
  ccExplain: reply,
  ...about(flows, flow),
})

const stepName = ({ flow, stepIndex }: Handling) => flow.steps[stepIndex]?.name ?? '发起流程'

const chosenBy = ({ nextuser }: Row): string | undefined => nextuser?.[0]?.userid || undefined

export const flowAnswers: Answers = {
  'GET /pm/v1/todoCenter/getUserToDoSummary': (_, { user, flows }) => ({
    taskCount: flows.all().filter((task) => task.user === user && !task.done).length,
    carbonCopyCount: [...flows.copies.values()].filter((copy) => copy.user === user && !copy.read).length,
  }),

  'POST /pm/v1/todoCenter/getUserTaskList'(request, { user, flows }) {
    const tasks = flows.all().filter((task) => task.user === user && !task.done)
    return listed(
      tasks.map((task) => todoTask(flows, task)),
      'tasksendtime',
      'taskname',
      request,
    )
  },

  'POST /pm/v1/todoCenter/getUserTaskProcessList'(request, { user, flows }) {
    const done = flows
      .all()
      .filter((task) => task.user === user && task.done && (task.stepIndex >= 0 || task.sender !== user))
    const rows = done.map((task) => {
      const { fileTitle, ...rest } = about(flows, task.flow)
      return {
        tpId: processIdOf(task),
        tpEntityid: task.flow.record,
        tpName: fileTitle,
        tpFileTitle: fileTitle,
        tpSendName: [task.sender.uName],
        tpStarttime: time(task.since),
        tpSigntime: time(task.done),
        tpExplain: task.explain,
        ...rest,
      }
    })
    return listed(rows, 'tpSigntime', 'tpName', request)
  },

  'POST /pm/v1/todoCenter/getUserCarbonCopyList'(request, { user, flows }) {
    const copies = [...flows.copies.values()].filter((copy) => copy.user === user)
    return listed(
      copies.map((copy) => copyRow(flows, copy)),
      'ccTime',
      'ccTitle',
      request,
    )
  },

  'POST /api/v1/FlowManage/getFileList'(request, { user, flows }) {
    const starts = flows.all().filter((task) => task.stepIndex < 0 && task.user === user && task.sender === user)
    const rows = starts.map(({ flow, done }) => {
      const { fileTitle, ...rest } = about(flows, flow)
      return {
        fileid: flow.record,
        filetitle: `${rest.pName ?? ''}${fileTitle}`,
        filecreateusername: user.uName,
        filecreatedate: time(done),
        fileflowstatus: flows.stateOf(flow.record),
        fileTitle,
        taskname: fileTitle,
        tpName: fileTitle,
        ...rest,
      }
    })
    return listed(rows, 'filecreatedate', 'filetitle', request)
  },

  'POST /tvbpm/v1/flow/CctransactionRead'({ CcId }, { user, flows }) {
    flows.copy(CcId, user).read ??= new Date()
  },
  'POST /tvbpm/v1/flow/Cctransaction'({ CcId, CcIdea }, { user, flows }) {
    Object.assign(flows.copy(CcId, user), { reply: CcIdea, replied: new Date() })
    return CcId
  },

  'POST /tvbpm/v1/flow/getTemplatebyfileid'({ templatecode, entityid, taskid }, { flows }) {
    if (templatecode) return { filetemplate: flows.kind(templatecode).template }
    const task = flows.task(taskid)
    return {
      filetemplate: task.flow.kind.template,
      fileobj: { fileid: entityid, filecreateuser: task.flow.starter.uId },
      taskboj: { taskid, taskcoordination: flows.consulting(task) ? '沟通中' : null },
    }
  },

  'POST /tvbpm/v1/flow/getNextActivities': ({ taskid, templatecode }, { flows }) =>
    flows.next(taskid ? flows.task(taskid) : undefined, templatecode),

  'POST /tvbpm/v1/flow/getStartActivityInfo'({ taskid }, { flows }) {
    const task = flows.task(taskid)
    const step = task.flow.steps[task.stepIndex]
    return {
      actname: stepName(task),
      actbacktype: task.asked ? 'CanNot' : (step?.back ?? 'CanNot'),
      actid: step?.id ?? 'start',
      actflowid: task.flow.id,
    }
  },

  'POST /tvbpm/v1/flow/submitFlow'(request, { user, flows }) {
    const { taskid, file_id, templatecode, explain, operationtype } = request
    const decided = taskid
      ? flows.approve(taskid, user, chosenBy(request), explain, operationtype === 'end')
      : flows.start(file_id, templatecode, user, chosenBy(request), explain)
    return new Said('提交成功', processIdOf(decided))
  },

  'POST /tvbpm/v1/flow/sendbackFlow': ({ taskid, operationtype, returntype, explain }, { user, flows }) =>
    new Said(
      '退回成功',
      processIdOf(flows.sendBack(taskid, user, operationtype === '[initiator]', returntype == 1, explain)),
    ),

  'POST /tvbpm/v1/flow/initiateCommunication': ({ taskid, nextuser, explain }, { user, flows }) =>
    new Said(
      '已发起沟通',
      processIdOf(
        flows.consult(
          taskid,
          user,
          nextuser.map(({ uid }: Row) => uid),
          explain,
        ),
      ),
    ),

  'POST /tvbpm/v1/flow/stopCommunicating': ({ taskid, explain }, { user, flows }) =>
    new Said('沟通已结束', processIdOf(flows.endConsultation(taskid, user, explain))),

  'POST /tvbpm/v1/flow/changeProcessOperator': ({ taskid, nextuserid, explain }, { user, flows }) =>
    flows.change(taskid, user, nextuserid, explain),

  'POST /tvbpm/v1/flow/Settingapprovalstatus'({ fileid, filestatus }, { flows }) {
    if (flows.waiting(fileid)) refuse('该业务数据正在审批中')
    if (filestatus == 7) flows.setApproved(fileid)
    else flows.setState(fileid, Number(filestatus))
  },

  'POST /tvbpm/v1/flow/getApproveList': ({ entityid }, { flows }) =>
    flows.history(entityid).map((task) => ({
      actname: stepName(task),
      tpResult: task.result,
      tpStarttime: time(task.since),
      tpDotime: time(task.done),
      tpUserName: task.user.uName,
      tpExplain: task.explain,
    })),

  'GET /tvbpm/v1/flow/getfilerelationlist'({ request }, { flows, records }) {
    const bound = flows.history(request).filter(({ relation }) => relation)
    return {
      FileRelationid: records.find(request)?.row.fileRelationId ?? '',
      Relationids: bound.map(({ relation }) => relation),
      Actityinfos: bound.map((task) => ({ actionName: stepName(task), relationDd: task.relation })),
    }
  },

  'POST /tvbpm/v1/flow/fileentitycreate': ({ taskProseeid, file_relation_id }, { flows }) =>
    flows.bind(taskProseeid, file_relation_id),
}
