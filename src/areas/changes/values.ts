import type { Row } from '@/records'

/**
 * The code of an application's contact list. The application stores only the list's project, so the code is known only
 * if that project has exactly one contact list.
 */
export function contactListCode(pId: unknown, contactLists?: Row[] | null): string {
  const own = (contactLists ?? []).filter((row) => row.pId === pId)
  return own.length === 1 ? (own[0]!.clCode ?? '') : ''
}
