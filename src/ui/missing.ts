/** Something that a screen reads, and can read again when that failed. */
export interface Retriable {
  /** The message of the last failure. It is empty while loading and after a success. */
  readonly problem: string
  again(): unknown
}

/** A screen's secondary requests, each under the name that the user sees if it fails: `{ 数据字典: titles }`. */
export type Besides = Record<string, Retriable>

/** Names what is missing and why, for example "所属单位加载失败：无网络,请检查网络连接". */
export const missingText = (name: string, problem: string) =>
  problem.endsWith('加载失败') ? `${name}加载失败` : `${name}加载失败：${problem}`

/** One such text for each cause; parts that failed for the same reason are named together. */
export function missingTexts(failed: [name: string, problem: string][]): string[] {
  const namesWith = (cause: string) => failed.flatMap(([name, problem]) => (problem === cause ? name : []))
  const causes = new Set(failed.map(([, problem]) => problem).filter(Boolean))
  return [...causes].map((cause) => missingText(namesWith(cause).join('、'), cause))
}

export function retryFailed(parts: Besides = {}) {
  for (const part of Object.values(parts)) if (part.problem) void part.again()
}
