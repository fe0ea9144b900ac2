import { toast } from '@/ui/feedback'

/** A call that got no answer. The user has been told already; only clean-up code sees it. */
export class NoAnswer extends Error {}

/** The server said no. Its message is for the user. */
export class Refusal extends Error {}

/** The last stop of every error that no screen caught. */
export function report(error: unknown) {
  if (error instanceof NoAnswer) return
  if (error instanceof Refusal) toast.fail(error.message)
  else console.error(error)
}
