import type { Screens } from '@/navigation'

export const screens: Screens = {
  'pageJ/Task/user': () => import('./pickers/handlerScreen'),
  'pageJ/FilePreview/index': () => import('./attachments/FileList.vue'),
  'pageJ/Upload/index': () => import('./attachments/UploadScreen.vue'),
  'pageJ/Upload/callback': async () => ({ default: { view: (await import('./attachments/UploadScreen.vue')).default, props: { adding: true } } }),
  'pageJ/Approvalrecord/index': () => import('./history/ApprovalHistory.vue'),
}
