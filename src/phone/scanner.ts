import { onPhone } from './native'

let scanning = false

/** Scans a QR code or barcode and gives its text. Gives undefined if the user cancels or another scan is running. */
export async function scan(): Promise<string | undefined> {
  if (scanning) return
  scanning = true
  try {
    return await (onPhone() ? scanWithPhone() : openSheet())
  } finally {
    scanning = false
  }
}

async function openSheet(camera = true) {
  const { openScanSheet } = await import('./scan-sheet')
  return openScanSheet(camera)
}

const givenUp = 'OS-PLUG-BARC-0006'

async function scanWithPhone() {
  const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint } = await import('@capacitor/barcode-scanner')
  try {
    const { ScanResult } = await CapacitorBarcodeScanner.scanBarcode({ hint: CapacitorBarcodeScannerTypeHint.ALL })
    return ScanResult
  } catch (error) {
    // If the camera is denied or broken, the user can still choose a picture or type the code.
    return (error as { code?: string }).code === givenUp ? undefined : openSheet(false)
  }
}
