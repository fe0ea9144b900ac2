import { family, fundingSource } from '@/records'
import { formerValues } from '@/server/api/records'
import { getPreProjectChange, getPreProjectChangeById } from './api'
import { cardLines, investments, marked } from './Project_VSMK'

export const ProjectChange = family({
  directory: 'pageH/previous/ProjectChange',
  name: '项目变更',
  key: 'pcId',
  list: { load: getPreProjectChange, search: 'pName', title: 'pName', lines: cardLines, opens: 'button' },
  details: {
    load: getPreProjectChangeById,
    changes: formerValues,
    pieces: marked(investments('proSourcesFunds', fundingSource)),
    task: { taskname: '项目变更', templatecode: 'ProjectChange', projectid: 'pId' },
  },
})
