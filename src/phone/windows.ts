import { uuid } from './uuid'

/** This window's name among those that the browser has open. The app on a phone has only one. */
export const thisWindow = uuid()

const line = () => new BroadcastChannel('windows')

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
