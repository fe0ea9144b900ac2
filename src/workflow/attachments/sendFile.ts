import { store } from '@/phone/store'
import { upload } from '@/phone/upload'
import { NoAnswer, Refusal } from '@/server/errors'
import type { FileRecord } from '@/server/files'
import { isTokenError } from '@/server/request'
import { renewSession } from '@/server/session'
import { tokenHeaders } from '@/server/transport'

export interface Sending {
  relationID: string
  /** The slot held files before. */
  kept?: boolean
  /** Takes the share that has been sent, from 0 to 1. */
  progress: (share: number) => void
  signal: AbortSignal
}

async function post(form: FormData, token: string, { progress, signal }: Sending): Promise<any> {
  const transfer = { headers: tokenHeaders(token), progress, signal }
  const answer = await upload(`${store.get('url')}/fileServer/tvx/uploadFile`, form, transfer).catch(() => {
    throw new NoAnswer('网络中断，请重试')
  })
  // A gateway that gave up waiting doesn't know whether the file was stored.
  if ([502, 504].includes(answer.status)) throw new NoAnswer('网络中断，请重试')
  if (answer.status >= 400) throw new Refusal(answer.data?.message || '上传失败')
  return answer.data
}

/** Sends one file into an attachment slot; gives the row that the file service made of it. */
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

  const token = store.get('token')
  let answer = await post(form, token, sending)
  if (isTokenError(answer)) {
    await renewSession(token)
    answer = await post(form, store.get('token'), sending)
  }
  if (answer?.success === false) throw new Refusal(answer.message || '上传失败')
  // The service answers its rows with or without the envelope, one file alone or in a list.
  const [row] = [answer?.data ?? answer].flat()
  if (!row?.id) throw new Refusal('上传失败')
  return { name: file.name, fileSize: file.size, relationid: sending.relationID, ...row }
}
