import { onPhone } from './native'

/** The text of a QR code or barcode; nothing when the user gives up. */
export async function scan(): Promise<string | undefined> {
  if (onPhone()) return scanWithPhone()
  const { openScanSheet } = await import('./scan-sheet')
  return openScanSheet()
}

async function scanWithPhone(): Promise<string | undefined> {
  const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint } = await import('@capacitor/barcode-scanner')
  const { ScanResult } = await CapacitorBarcodeScanner.scanBarcode({ hint: CapacitorBarcodeScannerTypeHint.ALL })
  return ScanResult
}
