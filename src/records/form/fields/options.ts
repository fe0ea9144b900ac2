import { computed, ref } from 'vue'
import { merged, type Names } from '@/server/dictionary'
import type { AskedEnv } from '../../env'
import type { Field, Option } from '../field'

type Offering = Extract<Field, { kind: 'choice' | 'dictionary' | 'year' | 'ticks' }>

function titlesOf(field: Extract<Offering, { kind: 'dictionary' | 'ticks' }>, names: Names): Record<string, string> {
  if (field.kind === 'ticks') return merged(names, field.dictionary!)
  const { dictionary, of, levels = [], onlyLevels } = field
  if (onlyLevels) return Object.assign({}, ...levels.map((level) => names[`${dictionary}.${level}`]))
  return merged(names, of ? `${dictionary}.${of}` : dictionary, levels)
}

export function optionsOf(field: Offering, names: Names): Option[] {
  if (field.kind === 'choice') return field.options
  if (field.kind === 'ticks' && field.options) return field.options
  if (field.kind !== 'year') return Object.entries(titlesOf(field, names)).map(([value, title]) => ({ value, title }))
  const [from, to] = field.years
  return Array.from({ length: to - from + 1 }, (_, index) => ({ value: String(to - index), title: String(to - index) }))
}

/** A field's options. If its dictionary failed to load, `problem` says so, so that it doesn't look empty. */
export function useOptions(field: Offering, env: AskedEnv) {
  const options = computed(() => optionsOf(field, env.names))
  const waiting = ref(false)
  const problem = computed(() => env.lookups.数据字典?.problem ?? '')

  async function ask() {
    if (options.value.length) return
    waiting.value = true
    await env.complete()
    waiting.value = false
  }
  return { options, waiting, problem, ask }
}
