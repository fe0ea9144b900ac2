import type { Env, Row } from '@/records'

/** The name of the company that carries out the projects, from the JSON in the configuration value `pImpCompany`. */
export function implementer(_: Row, { config }: Env): string {
  try {
    return JSON.parse(config.pImpCompany ?? '')?.name ?? ''
  } catch {
    return ''
  }
}
