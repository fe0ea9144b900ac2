/** Reads a code from a picture or a camera frame. Gives undefined if it finds none. */
type Decoder = (picture: ImageBitmap | HTMLVideoElement) => Promise<string | undefined>

interface Detector {
  detect(picture: CanvasImageSource): Promise<{ rawValue: string }[]>
}
interface DetectorClass {
  new (): Detector
  getSupportedFormats(): Promise<string[]>
}

/** Prefers the browser's own detector, which also reads barcodes. The fallback library reads only QR codes. */
export async function loadDecoder(): Promise<Decoder> {
  const { BarcodeDetector } = globalThis as { BarcodeDetector?: DetectorClass }
  if (BarcodeDetector && (await BarcodeDetector.getSupportedFormats().catch((): string[] => [])).includes('qr_code')) {
    const detector = new BarcodeDetector()
    return async (picture) => (await detector.detect(picture))[0]?.rawValue
  }
  const { default: read } = await import('jsqr')
  const canvas = document.createElement('canvas')
  const pen = canvas.getContext('2d', { willReadFrequently: true })!

  return async (picture) => {
    const moving = picture instanceof HTMLVideoElement
    const [width, height] = moving ? [picture.videoWidth, picture.videoHeight] : [picture.width, picture.height]
    // Several sizes are tried: a noisy photo reads better when scaled down, but a small code needs the detail.
    for (const side of moving ? [720] : [800, 1600, 3200]) {
      const scale = Math.min(1, side / Math.max(width, height))
      canvas.width = width * scale
      canvas.height = height * scale
      if (!canvas.width || !canvas.height) return
      pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
      const { data } = pen.getImageData(0, 0, canvas.width, canvas.height)
      const found = read(data, canvas.width, canvas.height, {
        inversionAttempts: moving ? 'dontInvert' : 'attemptBoth',
      })
      if (found?.data) return found.data
      if (scale === 1) return
    }
  }
}
