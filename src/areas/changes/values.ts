import type { Row } from '@/records'

/** An application keeps only the project of its contact list, so the list is known only where the project has no other. */
export function contactListCode(pId: unknown, contactLists?: Row[] | null): string {
  const own = (contactLists ?? []).filter((row) => row.pId === pId)
  return own.length === 1 ? (own[0]!.clCode ?? '') : ''
}
