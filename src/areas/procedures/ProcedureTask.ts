import dayjs from 'dayjs'
import { store } from '@/phone/store'
import { day, family } from '@/records'
import { getProCpDtlTemporaryListByuid, getProjectCpSubtaskList } from './api'

export const ProcedureTask = family({
  directory: 'pageD/ConstructionProcedureManage/ProcedureTask',
  name: '建设程序任务',
  key: 'pcsId',
  list: {
    ownTitle: true,
    load: getProjectCpSubtaskList,
    filter: () => ({ pcsHandler: store.get('userID') }),
    search: 'pName',
    title: 'pName',
    lines: [
      ['建设程序名称：', ({ cpdName, pcsTaskName }) => [cpdName, pcsTaskName].filter(Boolean).join(' · ')],
      ['负责人：', 'pcsHandlerName'],
      ['计划开始时间：', 'pcsPlanStartTime', day],
      ['计划结束时间：', 'pcsPlanEndTime', day],
    ],
    opens: 'nothing',
    tabsAnew: true,
    tabs: [
      ['建设程序任务', {}],
      [
        '建设程序子任务',
        {
          load: getProCpDtlTemporaryListByuid,
          filter: () => ({
            temporaryTime: dayjs().format('YYYY-MM-DD'),
            sortSideFiled: 'Cpd_Plan_End_Time',
            sortType: 'ASC',
          }),
          lines: [
            ['建设程序名称：', 'cpdName'],
            ['任务名称：', ({ pcsTaskName, cpdName }) => pcsTaskName || cpdName],
            ['计划开始时间：', 'cpdPlanStartTime', day],
            ['计划结束时间：', 'cpdPlanEndTime', day],
          ],
        },
      ],
    ],
  },
})
