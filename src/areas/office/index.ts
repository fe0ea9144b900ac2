import { screensOfArea } from '@/records'
import { Department, knowledge, trees } from './directories'
import { MeetingRoom } from './MeetingRoom'
import { Document, NewsRelease, Notice } from './notices'
import { Problem, ProblemFeedback } from './problems'
import { Supervisestatistics, SupervisionTask } from './supervision'
import { WorkOrder } from './WorkOrder'

export const families = [
  WorkOrder,
  Notice,
  NewsRelease,
  Document,
  SupervisionTask,
  Supervisestatistics,
  Problem,
  ProblemFeedback,
  Department,
  ...knowledge,
  MeetingRoom,
]
export const screens = screensOfArea(families, trees)
