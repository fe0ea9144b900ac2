import {
  allCompanies,
  companies,
  contracts,
  pagedCompanies,
  pagedContracts,
  pagedUsers,
  sections,
  users,
  type Choice,
} from '@/workflow/pickers/choices'
import type { ChosenField } from '../input'
import type { Row } from '../../types'

type Chosen = Exclude<ChosenField, { kind: 'project' }>

/** What a field lets the user choose from: in a popup the first rows, on a screen of its own page by page. */
export function choiceOf(field: Chosen, record: Row): Choice {
  switch (field.kind) {
    case 'record':
      return typeof field.choice === 'function' ? field.choice(record) : field.choice
    case 'company':
      return field.picker === 'paged'
        ? pagedCompanies
        : field.screen || field.picker === 'whole'
          ? allCompanies
          : companies
    case 'user':
      return field.screen ? pagedUsers : users
    case 'contract':
      return field.screen ? pagedContracts : contracts
    case 'section':
      return sections
  }
}
