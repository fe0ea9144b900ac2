import type { ListDefinition } from './definition'

type Request = NonNullable<ListDefinition['request']>

/** A list without a search bar whose later pages still name an empty keyword. */
export const emptyOnNext =
  (field: string): Request =>
  (body, moment) =>
    moment === 'next' ? { ...body, [field]: '' } : body

/** A search sends its keyword alone: neither page nor filter. */
export const searchedAlone =
  (field: string): Request =>
  (body, moment) =>
    moment === 'search' ? { [field]: body[field] } : body
