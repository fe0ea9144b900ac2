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

/**
 * Opens the photos of a slot that is kept: new ones are added to its relation, old ones can be taken out.
 * Gives the whole list afterwards, or nothing when it wasn't touched.
 */
export const askForPhotos = (screen: Screen, { relationID, files }: Upload) =>
  screen.ask<Upload>('pageJ/Upload/callback', { relationID, files })

export const idsOf = (files: FileRecord[]) => files.map((file) => file.id).join(',')
