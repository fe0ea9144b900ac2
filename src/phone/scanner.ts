import { onPhone } from './native'

let scanning = false

/** The text of a QR code or barcode; nothing when the user gives up, or while another scan runs. */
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
    // Refused or broken, the camera isn't the only way to a code.
    return (error as { code?: string }).code === givenUp ? undefined : openSheet(false)
  }
}
