import type { Family } from '../src/records'
import type { Answers } from './answers'
import { createPlatform } from './platform'

const areas = import.meta.glob<{ families?: Family[] }>('../src/areas/*/index.ts')
const own = import.meta.glob<{ default: Answers }>('./areas/*.ts')

/** An area that doesn't load takes no other with it. */
async function all<T>(modules: Record<string, () => Promise<T>>): Promise<T[]> {
  const loaded = await Promise.allSettled(Object.values(modules).map((load) => load()))
  for (const result of loaded) if (result.status === 'rejected') console.error(result.reason)
  return loaded.flatMap((result) => (result.status === 'fulfilled' ? result.value : []))
}

const families = (await all(areas)).flatMap((area) => area.families ?? [])
const answers = Object.assign({}, ...(await all(own)).map((area) => area.default)) as Answers

/** The platform with every record family of the client. */
export const platform = createPlatform(families, answers)
