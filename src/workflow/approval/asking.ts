import type { Attempt } from './attempts'

// The user may be asked about one decision from several places, such as a decision's screen and the to-do list.

const patience = 120_000
const open = new Set<string>()
const putOff = new Map<string, number>()

/** Whether the user may be asked about a decision. A question that was put off waits for two minutes. */
export const mayAsk = ({ key }: Attempt) => !open.has(key) && Date.now() >= (putOff.get(key) ?? 0) + patience

/** Asks the user about a decision. An answer of undefined puts the question off. */
export async function askAbout<T>({ key }: Attempt, ask: () => Promise<T | undefined>): Promise<T | undefined> {
  open.add(key)
  try {
    const answer = await ask()
    if (answer === undefined) putOff.set(key, Date.now())
    return answer
  } finally {
    open.delete(key)
  }
}
