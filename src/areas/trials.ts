import type { Family, Row } from '@/records'

/** What the tests can't see in a family's definition. Most families need none of it. */
export interface Trial {
  /**
   * What is deliberately not as the other tables would have it, each with its value: the `code` or `templatecode`
   * that isn't the task table's, the file names of `screens` that the route table lacks.
   */
  odd?: { code?: string; templatecode?: string; screens?: string[] }
  /** By field, where the rules refuse just anything: the text, the day of the month, or the option or row to choose. Null leaves it alone. */
  typed?: Record<string, string | null>
  /** What a screen is opened with where only another screen opens it; `sample` is a record of the family. */
  query?: Partial<Record<'list' | 'details' | 'form', (sample: Row) => Row>>
  /** Parts that the family test can't drive, each with the browser test that does. */
  elsewhere?: Partial<Record<'list' | 'details' | 'approval' | 'form', `tests/${string}.test.ts`>>
}

/** An area's `trials.ts`, by the directory of the family. Only tests read it. */
export type Trials = Record<string, Trial>

const modules = import.meta.glob<{ families?: Family[] }>('./*/index.ts', { eager: true })
export const stated = import.meta.glob<Trials>('./*/trials.ts', { eager: true, import: 'default' })

/** Every family of the client. */
export const tried = Object.entries(modules).flatMap(([file, { families = [] }]) => {
  const area = file.split('/')[1]!
  return families.map((family) => ({ area, family, trial: stated[`./${area}/trials.ts`]?.[family.directory] ?? {} }))
})
