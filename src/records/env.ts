import { shallowReactive } from 'vue'
import { perAccount } from '@/server/account'
import { configList, GetConfigValuesByCodes } from '@/server/api/config'
import { lookup, type Lookup } from '@/server/asked'
import { GetDictionarayValue, type Names } from '@/server/dictionary'
import { once } from '@/server/once'
import { elsewhere, namesElsewhere } from './elsewhere'
import type { SingleField } from './form/field'
import { fieldsOf, flat } from './form/input'
import { allPieces } from './family'
import { flowState } from './formats'
import type { CardDefinition } from './cards/definition'
import type { Piece } from './details/definition'
import type { Cell, Env, Family, Row } from './types'

/** Dictionaries that earlier screens loaded. They are shown at once while they are requested again. */
const rememberedNames = perAccount((): Names => ({}))

export interface AskedEnv extends Env {
  /** The requests that fill the env, by name. The screen must show their failures in a `MissingLine`. */
  lookups: Record<string, Lookup>
  /** Repeats the requests that haven't succeeded yet. It never throws. */
  complete(): Promise<unknown>
}

/** A code that the server lacks is left out, since a missing value may mean something else than an empty one. */
async function valuesOf(codes: string[]) {
  const values: Row = (await GetConfigValuesByCodes({ codes: codes.join(',') })) ?? {}
  return Object.fromEntries(
    Object.entries(values).flatMap(([code, value]) => (value === null ? [] : [[code, String(value)]])),
  )
}

/** Loads dictionaries and configuration values into a reactive `Env`, for labels, formats and `show` functions. */
export function useEnv(dictionaries: string[], query: Record<string, string> = {}, config: string[] = []): AskedEnv {
  const remembered = rememberedNames()
  const env: Env = {
    names: shallowReactive({ ...remembered }),
    config: shallowReactive<Env['config']>({}),
    query,
    state: shallowReactive({}),
  }
  const take = (...names: Names[]) => Object.assign(env.names, Object.assign(remembered, ...names))

  const codes = dictionaries.filter((code) => !(code in elsewhere))
  const others = dictionaries.filter((code) => code in elsewhere)
  const plain = config.filter((code) => !code.endsWith('[]'))
  const lists = config.filter((code) => code.endsWith('[]'))

  const settings = [
    async () => plain.length && Object.assign(env.config, await valuesOf(plain)),
    ...lists.map((code) => async () => (env.config[code] = (await configList(code.slice(0, -2))).at(-1) ?? '')),
  ].map((ask) => once<unknown>(ask))

  const lookups: AskedEnv['lookups'] = {}
  if (codes.length) lookups.数据字典 = lookup(() => GetDictionarayValue(codes, (maps) => take(...Object.values(maps))))
  for (const code of others)
    lookups[namesElsewhere[code]!] = lookup(async () => take({ [code]: await elsewhere[code]!() }))
  if (config.length) lookups.配置信息 = lookup(() => Promise.all(settings.map((ask) => ask())))

  const complete = () => Promise.all(Object.values(lookups).map(({ again }) => again()))
  void complete()
  return Object.assign(env, { lookups, complete })
}

const ofCells = (cells: Cell[]): (string | undefined)[] =>
  cells.flatMap(([, , format, { and, changes } = {}]) => [
    format?.dictionary,
    typeof changes === 'object' ? changes.as?.dictionary : undefined,
    ...(and ? ofCells([and]) : []),
  ])

const ofCard = ({ lines, state, badge, titleFormat }: CardDefinition) => [
  ...ofCells(lines),
  titleFormat?.dictionary,
  state || badge ? (badge?.[1] ?? flowState).dictionary : undefined,
]

const ofPieces = (pieces?: Piece[]) =>
  allPieces(pieces).flatMap((piece) => {
    if (Array.isArray(piece)) return ofCells([piece])
    return piece.kind === 'cards' ? ofCard(piece) : []
  })

const ofFields = (fields: SingleField[]): (string | undefined)[] =>
  fields.flatMap((field) => {
    if (field.kind === 'dictionary' || field.kind === 'ticks') return field.dictionary
    if (field.kind === 'readonly') return field.format?.dictionary
    if (field.kind === 'lines') return ofCells(field.lines)
    return field.kind === 'rows' ? [...ofFields(flat(field.fields)), ...ofCells(field.lines)] : []
  })

const unique = (codes: (string | undefined)[]) => [...new Set(codes.filter((code) => code !== undefined))]

export const dictionariesOfCard = (card: CardDefinition) => unique(ofCard(card))

/** The dictionaries that a family's screen needs. */
export const dictionariesOf = {
  details: ({ details }: Family) => unique(ofPieces(details?.pieces ?? [])),
  form: ({ form }: Family) => unique(ofFields(fieldsOf(form))),
}
