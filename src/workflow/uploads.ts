import type { Screen } from '@/navigation'
import type { FileRecord } from '@/server/files'

/** What a finished upload brings: the files and the relation they belong to, always together. */
export interface Upload {
  relationID: string
  files: FileRecord[]
}

/**
 * Opens the upload screen for one attachment slot. Leaving it without a finished upload gives nothing,
 * and the slot stays as it was. `present` are the files that a new upload will take the place of.
 */
export const askForUpload = (screen: Screen, present: FileRecord[] = []) =>
  screen.ask<Upload>('pageJ/Upload/index', { present: present.length || undefined })

export const idsOf = (files: FileRecord[]) => files.map((file) => file.id).join(',')
