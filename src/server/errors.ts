import { toast } from '@/ui/feedback'

/** A call that got no answer. The user has been told already; only clean-up code sees it. */
export class NoAnswer extends Error {}

/** The server said no. Its message is for the user. */
export class Refusal extends Error {}

/** What a screen says where something couldn't be had. */
export const problemOf = (error: unknown, otherwise = '加载失败') =>
  error instanceof Refusal ? error.message : otherwise

/** The last stop of every error that no screen caught. */
export function report(error: unknown) {
  if (error instanceof NoAnswer) return
  if (error instanceof Refusal) toast.fail(error.message)
  else console.error(error)
}
