import { Cancelled } from '@/ui/cancelled'
import { toast } from '@/ui/feedback'

export { Cancelled }

/** Something that can go wrong in everyday use. Its message is written for the user. */
export class Failure extends Error {}

/** The server clearly said no, or its answer lacks what was asked for. */
export class Refusal extends Failure {}

/** The call never reached the platform, so nothing was changed there. Usually the phone is offline. */
export class NotSent extends Failure {}

/**
 * The call was sent, but no answer of the platform came back: it was lost, it took too long, or a gateway answered
 * with a page of its own. The server may or may not have done what was asked.
 */
export class NoAnswer extends Failure {}

/**
 * The message for a screen to show in place of what failed. The caller must not rethrow, or a toast would repeat it. An
 * error that isn't a `Failure` is a bug in the client, and is logged.
 */
export function problemOf(error: unknown, otherwise = '加载失败'): string {
  if (error instanceof Failure) return error.message
  report(error)
  return otherwise
}

/**
 * A catch handler for a press that needs code which may fail to load or to run. That alone would only be logged, and the
 * press would seem to do nothing.
 */
export const saying = (text: string) => (error: unknown) => {
  throw error instanceof Failure || error instanceof Cancelled ? error : new NotSent(problemOf(error, text))
}

/** A catch handler that turns a failed request into undefined, for a caller that can do without its answer. */
export function unlessFailed(error: unknown): undefined {
  if (!(error instanceof Failure)) throw error
}

/** Every uncaught error ends here. A `Failure` is shown as a toast, and a bug is logged. */
export function report(error: unknown) {
  if (error instanceof Refusal) toast.fail(error.message)
  else if (error instanceof Failure) toast(error.message)
  else if (!(error instanceof Cancelled)) console.error(error)
}

/**
 * Marks a call whose failure nobody needs to hear of; it then gives `undefined`. These are the usage counters, the
 * badges, the push registration and alias, read marks, the note that a decision has no files, the menu's heading, the
 * map's centre, the sub-systems, and the history and next step of a record that wasn't opened from a task. Every other
 * failure has to be said.
 */
export const quietly = <T>(call: Promise<T>): Promise<T | undefined> => call.catch((error) => void problemOf(error))
