import { systemName } from './app'
import { inTime } from './inTime'

interface Transfer {
  headers: Record<string, string>
  /** Called with the fraction that has been sent, from 0 to 1. */
  progress: (share: number) => void
  signal: AbortSignal
}

interface UploadAnswer {
  status: number
  data: any
}

type Open = XMLHttpRequest['open']

/** After the last progress, the phone may still have data to send, and the server has to store the file. */
const longestSilence = 180_000
/** For the native client, which is silent for as long as the upload takes. */
const longestUpload = 3_600_000

const post = (address: string, form: FormData, transfer: Transfer, limit: number, open?: Open) =>
  inTime(
    limit,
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
 * Android's HTTP client writes only the low byte of each character of a file name, and escapes nothing. So the name is
 * escaped here and given as UTF-8, one byte per character.
 */
const asBytes = (name: string) =>
  String.fromCharCode(...new TextEncoder().encode(name.replace(/["\r\n]/g, encodeURIComponent)))

function withNamesAsBytes(form: FormData) {
  const copy = new FormData()
  for (const [key, value] of form)
    copy.append(key, typeof value === 'string' ? value : new File([value], asBytes(value.name), { type: value.type }))
  return copy
}

/**
 * Uploads a form with files. On the phone, requests normally go through the native HTTP client, which reports no
 * progress and holds several copies of a file in memory. So the web view's own XMLHttpRequest is tried first, and the
 * native client only if that fails before sending anything, as when the server forbids cross-origin requests.
 */
export async function upload(address: string, form: FormData, transfer: Transfer): Promise<UploadAnswer> {
  const own = (globalThis as { CapacitorWebXMLHttpRequest?: { open: Open } }).CapacitorWebXMLHttpRequest
  if (own) {
    let begun = false
    const progress = (share: number) => {
      begun ||= share > 0
      transfer.progress(share)
    }
    try {
      return await post(address, form, { ...transfer, progress }, longestSilence, own.open)
    } catch (error) {
      if (begun || transfer.signal.aborted) throw error
    }
  }
  const named = own && systemName() === 'android' ? withNamesAsBytes(form) : form
  return post(address, named, transfer, own ? longestUpload : longestSilence)
}
