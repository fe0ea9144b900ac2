/*
 * Records a patrol at a scanned point. The scanned text arrives as `str` in the query and goes
 * through `pointOf` twice: `startAt` puts the point, the time and the user into the new record,
 * while `readPlace` asks the server for the plan and site to display. A `Refusal` ends the attempt
 * if the text names no point or the server returns no place.
 */
import dayjs from 'dayjs'
import { store } from '@/phone/store'
import { Refusal } from '@/server/errors'
import { family, input, noOrYesText, type Row } from '@/records'
import { noPoint, pointOf } from '@/shell/patrolPoint'
import { periodText } from '@/ui/date'
import { patrolPageCreate, patrolPageDetail } from './api'

function startAt(scanned?: string): Row {
  const point = pointOf(scanned)
  if (!point) throw new Refusal(noPoint)
  // Comes from the device's clock when the form's record is made, not when it is saved.
  const patrolTime = dayjs().format('YYYY-MM-DD HH:mm:ss')
  // The signed-in user is stored twice, as the one who patrols and as the record's creator.
  const [id, name] = [store.get('userID'), store.get('username')]
  return {
    ...point,
    patrolTime,
    patrolUserId: id,
    patrolUserName: name,
    createId: id,
    createName: name,
  }
}

async function readPlace(scanned?: string) {
  const place = await patrolPageDetail(pointOf(scanned))
  if (!place) throw new Refusal('没有找到这个巡检点')
  const { planName, siteName, patrolContent, beginTime, endTime } = place
  return {
    _planName: planName,
    _period: periodText(beginTime, endTime, ' 至 ', 19),
    _siteName: siteName,
    _patrolContent: patrolContent,
  }
}

/** The form that a guard fills in after scanning a patrol point's QR code. */
export const patrolPage = family({
  directory: 'pageN/securityPatrol/patrolPage',
  name: '安全巡检',
  key: 'id',
  form: {
    save: patrolPageCreate,
    withoutFlow: { confirm: '确认巡检' },
    heading: '',
    creator: false,
    start: ({ str }) => startAt(str),
    prepare: { 巡检地点: (_, { str }) => readPlace(str) },
    fields: [
      input.lines([
        ['巡检计划名称:', '_planName'],
        ['起止日期:', '_period'],
        ['当前巡检地点:', '_siteName'],
        ['巡检内容:', '_patrolContent'],
      ]),
      input.readonly('巡检人', 'createName', { required: '巡检人不能为空！' }),
      input.readonly('巡检时间', 'patrolTime', { required: '巡检日期不能为空！' }),
      input.choice('是否有异常：', 'exceptionFlag', noOrYesText),
      input.area('问题描述', 'problemDescription', { required: '问题描述不能为空!', placeholder: '请输入问题描述' }),
      input.attachments('巡检照片', { ids: '_fileIds', button: '上传照片', required: '巡检照片不能为空！' }),
    ],
    // Leads to the patrols made at this point: `patrolLine` keeps its list in the plan directory's
    // `details` file and reads the line's id from `entityID`.
    returnTo: ({ patrolLineId }) => ({ path: '../patrolPlan/details', query: { entityID: patrolLineId } }),
  },
})
