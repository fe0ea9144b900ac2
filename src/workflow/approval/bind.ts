import { uuid } from '@/phone/uuid'
import { fileentitycreate, getfilerelationlist } from '@/server/api/flow'
import { unlessFailed } from '@/server/errors'

interface Binding {
  relationID: string
  /** The ids of the files, joined by commas. */
  ids: string
  /** The record's id. */
  fileid: string
  uid: string
}

const isBound = async ({ fileid, relationID }: Binding) =>
  (await getfilerelationlist({ request: fileid }).catch(unlessFailed))?.Relationids?.includes(relationID)

/**
 * Attaches a decision's files to its record; `decisionId` gives the server's id of that decision. `again` says that an
 * earlier try may have arrived, so that is looked up first.
 */
export async function bindFiles(binding: Binding, decisionId: () => string | Promise<string>, again = false) {
  if (again && (await isBound(binding))) return
  const { relationID, ...rest } = binding
  await fileentitycreate({ file_relation_id: relationID || uuid(), ...rest, taskProseeid: await decisionId() })
}
