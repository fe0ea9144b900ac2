import { store } from '@/phone/store'
import { Unsendable } from '@/phone/transfer'
import { upload } from '@/phone/upload'
import { NoAnswer, NotSent, Refusal } from '@/server/errors'
import type { FileRecord } from '@/server/files'
import { isTokenError } from '@/server/request'
import { renewSession, sessionNow } from '@/server/renewal'
import { tokenHeaders } from '@/server/transport'

export interface Sending {
  relationID: string
  /** The file is added to an existing relation. */
  kept?: boolean
  /** Called with the fraction that has been sent, from 0 to 1. */
  progress: (share: number) => void
  signal: AbortSignal
}

async function post(form: FormData, { progress, signal }: Sending) {
  const transfer = { headers: tokenHeaders(), progress, signal }
  const answer = await upload(`${store.get('url')}/fileServer/tvx/uploadFile`, form, transfer).catch((error) => {
    throw error instanceof Unsendable ? new NotSent(error.message) : new NoAnswer('网络中断，请重试')
  })
  // After a gateway error the file may have been stored or not, so this is no refusal.
  if ([502, 504].includes(answer.status)) throw new NoAnswer('网络中断，请重试')
  return answer
}

/** Uploads one file under a relation id, and gives the file service's record of it. */
export async function sendFile(file: File, sending: Sending): Promise<FileRecord> {
  const form = new FormData()
  form.append('fileRelationId', sending.relationID)
  for (const name of ['uId', 'code']) form.append(name, '必填')
  for (const name of [
    'uName',
    'tableName',
    'tableCode',
    'columnName',
    'columnCode',
    ...(sending.kept ? ['fileNames'] : []),
  ])
    form.append(name, '')
  form.append('files', file, file.name)

  const session = sessionNow()
  let answer = await post(form, sending)
  if (answer.status === 401 || isTokenError(answer.data)) {
    await renewSession(session)
    answer = await post(form, sending)
  }
  const { status, data } = answer
  if (status >= 400 || data?.success === false) throw new Refusal(data?.message || '上传失败')
  // The response may or may not be wrapped in `data`, and may be one row or a list.
  const [row] = [data?.data ?? data].flat()
  if (!row?.id) throw new Refusal('上传失败')
  return { name: file.name, fileSize: file.size, relationid: sending.relationID, ...row }
}
