import { createApp } from 'vue'
import ScanSheet from './ScanSheet.vue'

/** Draws the sheet over everything else until it has an answer. */
export function openScanSheet(camera: boolean): Promise<string | undefined> {
  return new Promise((resolve) => {
    const place = document.body.appendChild(document.createElement('div'))
    const sheet = createApp(ScanSheet, {
      camera,
      onDone: resolve,
      onClosed() {
        sheet.unmount()
        place.remove()
      },
    })
    sheet.mount(place)
  })
}
