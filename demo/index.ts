import type { Family } from '../src/records'
import type { DemoArea } from './area'
import { createPlatform } from './platform'

const client = import.meta.glob<{ families?: Family[] }>('../src/areas/*/index.ts', { eager: true })
const own = import.meta.glob<DemoArea>(['./areas/*.ts', './areas/*/index.ts', '!**/*.test.ts'], { eager: true })

const families = Object.values(client).flatMap((area) => area.families ?? [])

/** The platform with every record family of the client. A definition that it can't read stops it from starting. */
export const platform = createPlatform(families, Object.values(own))
