/** Puts values into a pattern such as "%4s:%5s", each right-aligned to its width. */
export function format(pattern: string, ...values: unknown[]): string {
  let next = 0
  return pattern.replace(/%(\d+)s/g, (_, width) => String(values[next++]).padStart(Number(width)))
}
