import { uuid } from './uuid'

/** This window's name among those that the browser has open. The app on a phone has only one. */
export const thisWindow = uuid()

/** In Safari before 15.4, which has no channels, each window takes itself for the only one. */
class NoChannel {
  onmessage?: unknown
  postMessage() {}
  close() {}
}
const line = () => new (globalThis.BroadcastChannel ?? NoChannel)('windows') as BroadcastChannel

const asked = line()
asked.onmessage = ({ data }) => data === `${thisWindow}?` && asked.postMessage(thisWindow)

/** Asks whether another window is still open, also in the background. */
export function isOpen(name: string): Promise<boolean> {
  const answers = line()
  return new Promise<boolean>((resolve) => {
    answers.onmessage = ({ data }) => data === name && resolve(true)
    answers.postMessage(`${name}?`)
    setTimeout(resolve, 200, false)
  }).finally(() => answers.close())
}
