import { createApp } from 'vue'
import ScanSheet from './ScanSheet.vue'

/** Shows the scan sheet above everything else. Gives the code's text, or undefined if the user closes the sheet. */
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
