import type { Screens } from '@/navigation'

export const screens: Screens = {
  'pageJ/Task/index': () => import('./todo/TodoList.vue'),
  'pageJ/Task/changePeerson': () => import('./todo/ChangeHandler.vue'),
  'pageJ/Task/user': () => import('./todo/UserScreen.vue'),
  'pageJ/CarbonCopy/index': () => import('./todo/CopyList.vue'),
  'pageJ/CarbonCopy/copy': () => import('./todo/CopyReply.vue'),
  'pageJ/ProcessInstance/index': () => import('./todo/StartedList.vue'),
  // The platform's addresses include this screen, but it shows nothing: a started flow opens its record's details.
  'pageJ/ProcessInstance/ProcessInstanceDetails': async () => ({ default: { render: () => null } }),
  'pageG/TaskProcess/index': () => import('./todo/DoneList.vue'),
  'pageJ/Task/todo': () => import('./approval/ApprovalScreen.vue'),
  'pageJ/Task/accept': () => import('./approval/AcceptScreen.vue'),
  'pageJ/Task/acceptEnd': { load: () => import('./approval/AcceptScreen.vue'), props: { finish: true } },
  'pageJ/Task/person': () => import('./approval/NextHandlerScreen.vue'),
  'pageJ/Task/reject': () => import('./approval/RejectScreen.vue'),
  'pageJ/Task/communicate': () => import('./approval/ConsultScreen.vue'),
  'pageJ/Task/stopcommunicate': () => import('./approval/EndConsultScreen.vue'),
  'pageJ/FilePreview/index': () => import('./attachments/FileList.vue'),
  'pageJ/Upload/index': () => import('./attachments/UploadScreen.vue'),
  'pageJ/Upload/callback': { load: () => import('./attachments/UploadScreen.vue'), props: { adding: true } },
  'pageJ/Approvalrecord/index': () => import('./history/ApprovalHistory.vue'),
}
