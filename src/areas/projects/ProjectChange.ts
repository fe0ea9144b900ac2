import { family } from '@/records'
import { getPreProjectChange, getPreProjectChangeById } from './api'
import { cardLines, formerValues, investments, marked } from './Project_VSMK'
import { source } from './values'

export const ProjectChange = family({
  directory: 'pageH/previous/ProjectChange',
  name: '项目变更',
  key: 'pcId',
  list: { load: getPreProjectChange, search: 'pName', title: 'pName', lines: cardLines, opens: 'button' },
  details: {
    load: getPreProjectChangeById,
    changes: formerValues,
    pieces: marked(investments('proSourcesFunds', source)),
    task: { taskname: '项目变更', templatecode: 'ProjectChange', projectid: 'pId' },
  },
})
