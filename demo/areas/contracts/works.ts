import type { Row } from '../../../src/records'
import type { Make, Subject } from '../../records/words'
import { companyFor } from '../../records/roles'

type Party = (subject: Subject) => Row

export const contractor: Party = (subject) => companyFor('施工单位', subject)
export const supervisor: Party = (subject) => companyFor('监理单位', subject)

/** Sample `words` for the two fields that hold a company's id and name. */
export const naming = (party: Party, id: string, name: string): Record<string, Make> => ({
  [id]: (subject) => party(subject).cId,
  [name]: (subject) => party(subject).cName,
})

/** Sample values that the contractor's and the supervisor's daily reports share. */
export const dayOnSite = {
  weather: { wrWeather: ['01', '02', '04'], wrTemperatureHigh: ['18', '15', '9'], wrTemperatureLow: ['7', '6', '0'] },
  work: [
    '1#楼五层梁板混凝土浇筑320立方米，2#楼四层墙柱钢筋绑扎，现场作业人员126人。',
    '地下室外墙防水卷材铺贴，1#楼六层模板支设，现场作业人员118人。',
    '雨天停止室外作业，室内二次结构砌筑，现场作业人员54人。',
  ],
}
