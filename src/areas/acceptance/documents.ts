import type { Env, Piece } from '@/records'

/** The fields that hold a final acceptance's documents, in the order in which they are shown. */
const relations = [
  'caFileStand',
  'caFileContract',
  'caFileArchives',
  'caFileExperimental',
  'caFileReport',
  'caFileSettlement',
  'caFileCheckRectfy',
  'caFileSupData',
  'caFileRectfy',
  'caFilePlan',
  'caABook',
  'caOtherDoc',
]

/** A document group's entry in the configuration. An administrator types that JSON by hand, so it may be invalid. */
function settingOf(relation: string, { config }: Env): { show?: unknown; title?: unknown } {
  try {
    return JSON.parse(config.conAcceptance03Config ?? '')?.[relation] ?? {}
  } catch {
    return {}
  }
}

/** The server's configuration says which groups are shown, and what each is called. */
export const documentGroups = relations.map((relation): Piece => ({
  kind: 'files',
  relation,
  eager: true,
  label: (_, env) => String(settingOf(relation, env).title || '附件'),
  show: (_, env) => !!settingOf(relation, env).show,
}))
