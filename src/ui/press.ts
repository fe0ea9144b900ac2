import './press.css'

/**
 * Runs what a press does. Until that ends, the pressed control shows a ring and can't be pressed again. Nor can the
 * screen's other controls that call this, unless the task runs `beside` them, as for a file.
 */
export async function press(event: Event, task: () => unknown, { beside = false } = {}) {
  const control = event.currentTarget as HTMLElement
  const others = beside ? null : control.closest('.screen')
  if (control.dataset.running || others?.querySelector('[data-running=alone]')) return
  control.dataset.running = beside ? 'beside' : 'alone'
  const release = () => delete control.dataset.running

  // Lists reuse their elements. Once the row shows another record, nothing is running there.
  const renewal = new MutationObserver(release)
  const row = control.closest('[data-id]')
  if (row) renewal.observe(row, { attributeFilter: ['data-id'] })
  try {
    await task()
  } finally {
    renewal.disconnect()
    release()
  }
}
