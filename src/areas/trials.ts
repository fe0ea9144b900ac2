import type { Family, Row } from '@/records'

/** Hints for the family tests that can't be read from a family's definition. Most families need none. */
export interface Trial {
  /**
   * Deliberate mismatches, which `index.test.ts` then accepts: a `code` or `templatecode` that differs from the task
   * table's, and the file names of `screens` that the route table lacks.
   */
  odd?: { code?: string; templatecode?: string; screens?: string[] }
  /**
   * What the test enters into a field whose rules refuse arbitrary input: a text, a day of the month, or the option or
   * row to choose. Null leaves the field untouched. Example: `{ exIdNumber: '33010219750314123X' }`.
   */
  typed?: Record<string, string | null>
  /** The query for a screen that needs one from the screen before it. `sample` is a record of the family. */
  query?: Partial<Record<'list' | 'details' | 'form', (sample: Row) => Row>>
  /** Parts that the family test can't drive, each with the browser test that does. */
  elsewhere?: Partial<Record<'list' | 'details' | 'approval' | 'form', `tests/${string}.test.ts`>>
}

/** An area's `trials.ts`, by the directory of the family. Only tests read it. */
export type Trials = Record<string, Trial>

const modules = import.meta.glob<{ families?: Family[] }>('./*/index.ts', { eager: true })
export const stated = import.meta.glob<Trials>('./*/trials.ts', { eager: true, import: 'default' })

/** Every family of the client, with its area and its hints. */
export const everyFamily = Object.entries(modules).flatMap(([file, { families = [] }]) => {
  const area = file.split('/')[1]!
  return families.map((family) => ({ area, family, trial: stated[`./${area}/trials.ts`]?.[family.directory] ?? {} }))
})
