import { uuid } from '@/phone/uuid'
import { fileentitycreate } from '@/server/api/flow'
import { problemOf } from '@/server/errors'
import { confirmed } from '@/ui/confirmed'

interface Binding {
  relationID: string
  /** The ids of the files, joined by commas. */
  ids: string
  /** The record's id. */
  fileid: string
  uid: string
}

const tryAgain = (message: string) =>
  confirmed({ title: '附件未能提交', message, confirmButtonText: '重试', cancelButtonText: '放弃附件' })

/**
 * Attaches a decision's files to its record; `decisionId` gives the server's id of that decision. The decision has
 * already taken effect, so a failure only asks whether to retry. If there are no files, a failure is ignored.
 */
export async function bindFiles(binding: Binding, decisionId: () => string | Promise<string>): Promise<void> {
  const { relationID, ...rest } = binding
  try {
    await fileentitycreate({ file_relation_id: relationID || uuid(), ...rest, taskProseeid: await decisionId() })
  } catch (error) {
    const problem = problemOf(error)
    if (binding.ids && (await tryAgain(problem))) return bindFiles(binding, decisionId)
  }
}
