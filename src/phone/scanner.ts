import { onPhone } from './native'

let scanning = false

/** Scans a QR code or barcode and gives its text. Gives undefined if the user cancels or another scan is running. */
export async function scan(): Promise<string | undefined> {
  if (scanning) return
  scanning = true
  const end = () => void (scanning = false)
  // The phone's scanner soon covers the button that opened it. A later press means that it has gone, even if it never
  // answered.
  if (onPhone()) setTimeout(end, 5000)
  return (onPhone() ? scanWithPhone() : openSheet()).finally(end)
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
