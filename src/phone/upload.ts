import { inTime } from './inTime'
import { networkType } from './network'
import { longestSilence, type Transfer, type UploadAnswer } from './transfer'

type Open = XMLHttpRequest['open']

const post = (address: string, form: FormData, transfer: Transfer, open?: Open) =>
  inTime(
    longestSilence,
    (signal, heard) =>
      new Promise<UploadAnswer>((resolve, reject) => {
        const call = new XMLHttpRequest()
        const opening: Open = open ?? call.open
        opening.call(call, 'POST', address, true)
        for (const [name, value] of Object.entries(transfer.headers)) call.setRequestHeader(name, value)
        call.responseType = 'json'
        call.upload.onprogress = ({ loaded, total }) => {
          heard()
          transfer.progress(total ? loaded / total : 0)
        }
        call.onload = () => resolve({ status: call.status, data: call.response })
        call.onerror = call.onabort = call.ontimeout = () => reject(new Error('the upload broke off'))
        signal.addEventListener('abort', () => call.abort())
        call.send(form)
      }),
    transfer.signal,
  )

/**
 * Uploads a form with files. On the phone, requests normally go through the native HTTP client, which reports no
 * progress and holds several copies of a file in memory. So the web view's own XMLHttpRequest is tried first. If that
 * fails before sending anything, as when the server forbids cross-origin requests, the system sends the form from the
 * phone's disk.
 */
export async function upload(address: string, form: FormData, transfer: Transfer): Promise<UploadAnswer> {
  const own = (globalThis as { CapacitorWebXMLHttpRequest?: { open: Open } }).CapacitorWebXMLHttpRequest
  if (!own) return post(address, form, transfer)
  let begun = false
  const progress = (share: number) => {
    begun ||= share > 0
    transfer.progress(share)
  }
  try {
    return await post(address, form, { ...transfer, progress }, own.open)
  } catch (error) {
    // Without a network, a large file would be written to the disk for nothing.
    if (begun || transfer.signal.aborted || (await networkType()) === 'none') throw error
  }
  const { uploadFromDisk } = await import('./upload-disk')
  return uploadFromDisk(address, form, transfer)
}
