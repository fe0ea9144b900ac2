import { anyUsers, pagedUsers, users, type Choice } from '@/workflow/pickers/choices'
import { allCompanies, companies, contractCards, contracts, pagedCompanies, pagedContracts, sections } from '../choices'
import type { ChosenField, Offer } from '../field'
import type { Row } from '../../types'

type Chosen = Exclude<ChosenField, { kind: 'project' }>

export const offered = (offer: Offer, record: Row, whole: Row) =>
  typeof offer === 'function' ? offer(record, { whole }) : offer

/** What a field lets the user choose from, in a popup or on a screen of its own. */
export function choiceOf(field: Chosen, record: Row, whole = record): Choice {
  switch (field.kind) {
    case 'record':
      return offered(field.choice, record, whole)
    case 'company':
      return field.picker === 'paged' ? pagedCompanies : field.screen ? allCompanies : companies
    case 'user':
      if (typeof field.picker === 'object') return field.picker
      return field.screen ? pagedUsers : field.picker === 'any' ? anyUsers : users
    case 'contract': {
      const choice = field.screen ? pagedContracts : contracts
      return field.card ? { ...choice, ...contractCards[field.card] } : choice
    }
    case 'section':
      return sections
  }
}
