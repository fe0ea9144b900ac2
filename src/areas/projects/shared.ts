import type { Env, Row } from '@/records'

/** The company that carries the projects out: a setting ("pImpCompany") that the server keeps as JSON text. */
export function implementer(_: Row, { config }: Env): string {
  try {
    return JSON.parse(config.pImpCompany ?? '')?.name ?? ''
  } catch {
    return ''
  }
}
