import { uuid } from '@/phone/uuid'
import { fileentitycreate, getfilerelationlist } from '@/server/api/flow'
import { NoAnswer, problemOf } from '@/server/errors'
import { confirmed } from '@/ui/confirmed'
import { unlessFailed } from './standing'

interface Binding {
  relationID: string
  /** The ids of the files, joined by commas. */
  ids: string
  /** The record's id. */
  fileid: string
  uid: string
}

const tryAgain = (problem: string) =>
  confirmed({
    title: '附件未能提交',
    message: `意见已经提交。\n${problem}`,
    confirmButtonText: '重试',
    cancelButtonText: '放弃附件',
    back: 'nothing',
  })

const isBound = async ({ fileid, relationID }: Binding) =>
  (await getfilerelationlist({ request: fileid }).catch(unlessFailed))?.Relationids?.includes(relationID)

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
    if (!binding.ids || !(await tryAgain(problem))) return
    if (!(error instanceof NoAnswer && (await isBound(binding)))) return bindFiles(binding, decisionId)
  }
}
