import { uuid } from '@/phone/uuid'
import { fileentitycreate } from '@/server/api/flow'
import { problemOf, report } from '@/server/errors'
import { confirmed } from '@/ui/confirmed'
import { idsOf, type Upload } from '../uploads'

interface Binding {
  /** The record. */
  fileid: string
  /** What the flow engine called the decision that the files belong to. */
  taskProseeid: string
  uid: string
}

const tryAgain = (message: string) =>
  confirmed({ title: '附件未能提交', message, confirmButtonText: '重试', cancelButtonText: '放弃附件' })

/** Binds a decision's files to its record. The decision stands by now, so a refusal only asks whether to try again. */
export async function bindFiles({ relationID, files }: Upload, binding: Binding): Promise<void> {
  const body = { file_relation_id: relationID || uuid(), ids: idsOf(files), ...binding }
  try {
    await fileentitycreate(body)
  } catch (error) {
    if (!files.length) return report(error)
    if (await tryAgain(problemOf(error, '请检查网络连接')))
      return bindFiles({ relationID: body.file_relation_id, files }, binding)
  }
}
