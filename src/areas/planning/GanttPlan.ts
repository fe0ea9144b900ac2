/*
 * Describes the screens for construction plans: a searchable list, a details page with the plan's
 * tasks, and a form that creates a plan together with its tasks. The three share the field names
 * of one plan record, so a field filled in the form is read under the same name in the details.
 * Tasks are entered as rows under `ganttTasks`, and the details show them as a tree that opens
 * level by level through `childNodes`.
 */
import { uuid } from '@/phone/uuid'
import { amountOrZero, cut, dateTime, day, family, input, noOrYes } from '@/records'
import { getDepartmentTreeList } from '@/server/api/organisation'
import { createOrUpdateGanttPlan, getGanttPlanByPlanId, getGanttPlanList } from './api'
import { planLines, planType, taskLines, tasks } from './values'

/** The server computes these fields, so a task entered on the phone sends them empty. */
const leftToServer = {
  taskDuration: '',
  taskProgress: '',
  taskFinishTime: '',
  taskParent: '',
  taskType: '',
  fileIds: '',
}

/**
 * The details and the form must agree on field names but differ in what they hold: the form stores
 * ids such as `conId` and `planDId`, while the details show the names `conName` and `dName`.
 * `ganttLinks` and `planGantt` have no input here, so a new plan starts with no links and an empty
 * JSON object as text.
 */
export const GanttPlan = family({
  directory: 'pageE/Plan/GanttPlan',
  name: '计划创建和变更',
  code: 'GanttPlan',
  key: 'planId',
  list: { load: getGanttPlanList, search: 'pName', title: 'pName', lines: planLines(day), canCreate: true },
  details: {
    load: getGanttPlanByPlanId,
    pieces: [
      ['项目名称', 'pName'],
      ['合同名称', 'conName'],
      ['计划名称', 'planName'],
      ['所属单位', 'dName'],
      ['计划类型', 'planType', planType],
      ['计划开始时间', 'planStart', cut(10)],
      ['计划结束时间', 'planEnd', cut(10)],
      ['备注', 'planRemark'],
      ['创建时间', 'planCreateTime', dateTime],
      ['创建人', 'planCreateUname'],
      {
        ...tasks,
        heading: '节点名称',
        lines: taskLines(['完成进度(%)：', 'taskProgress', amountOrZero]),
        below: { screen: 'nextPage', children: 'childNodes' },
      },
    ],
    task: { taskname: '计划创建和变更', templatecode: 'GanttPlan', projectid: 'pId' },
  },
  form: {
    save: createOrUpdateGanttPlan,
    heading: '新增计划创建与变更',
    initial: { ganttLinks: [], planGantt: '{}' },
    fields: [
      input.project({ required: '项目不能为空！' }),
      input.contract(
        '合同名称',
        { conId: 'conId', conName: 'conName' },
        { screen: 'contact', required: '合同不能为空！' },
      ),
      input.tree('所属部门', 'planDId', {
        load: getDepartmentTreeList,
        node: { id: 'key', name: 'title', children: 'children' },
        placeholder: '请选择部门',
        required: '所属部门不能为空！',
      }),
      input.text('计划名称', 'planName', { required: '计划名称不能为空!' }),
      input.day('计划开始时间：', 'planStart', { required: '计划开始时间不能为空！' }),
      input.day('计划结束时间：', 'planEnd', { required: '计划结束时间不能为空！' }),
      input.dictionary('计划类型', 'planType', 'Tarvex_JHLX', { placeholder: '请选择计划类型' }),
      input.area('备注', 'planRemark', { placeholder: '请输入备注' }),
      input.rows('任务', 'ganttTasks', {
        button: '新增',
        repeats: true,
        stored: ['taskId'],
        // This has to be a function, since each new row needs its own `taskId`; one shared object
        // would give two added tasks the same id. The empty `taskUid` and `taskUname` are filled
        // together when a responsible person is picked, from that user's `uId` and `uName`.
        line: () => ({ taskId: uuid(), taskUid: '', taskUname: '', ...leftToServer }),
        fields: [
          input.text('任务名称', 'taskText', { placeholder: '请输入任务名称' }),
          input.user('责任人：', { taskUid: 'uId', taskUname: 'uName' }),
          input.day('任务开始时间', 'taskStartDate', { placeholder: '任务开始时间' }),
          input.day('任务完成时间', 'taskEndDate', { placeholder: '任务完成时间' }),
          input.area('要求成果：', 'taskDoc', { placeholder: '请输入要求成果' }),
          input.choice('优先级：', 'taskPriority', ['正常', '低优先级', '高优先级']),
          input.choice('状态：', 'taskState', noOrYes),
        ],
        lines: [
          ['任务名:', 'taskText'],
          ['计划开始时间:', 'taskStartDate', cut(10)],
          ['计划完成时间:', 'taskEndDate', cut(10)],
          ['优先级:', 'taskPriority'],
          ['责任人:', 'taskUname'],
        ],
      }),
      input.attachments('附件上传：', { button: '上传附件' }),
    ],
  },
})
