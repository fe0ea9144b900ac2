import type { ListDefinition } from './definition'

type Request = NonNullable<ListDefinition['request']>

/** A list's `request` that adds `field: ''` from the second page on. */
export const emptyOnNext =
  (field: string): Request =>
  (body, moment) =>
    moment === 'next' ? { ...body, [field]: '' } : body

/** A list's `request` that sends only the keyword in a search, without page or filter. */
export const searchedAlone =
  (field: string): Request =>
  (body, moment) =>
    moment === 'search' ? { [field]: body[field] } : body
