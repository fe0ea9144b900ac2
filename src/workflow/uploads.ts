import type { Screen } from '@/navigation'
import { screens } from '@/navigation/stack'
import type { FileRecord } from '@/server/files'

/** A file that the user took off. It has no id if its upload wasn't answered, but may have arrived all the same. */
export type Removed = Pick<FileRecord, 'name' | 'fileSize'> & { id?: string }

/** The result of an upload. The relation id and its files must always be stored together. */
export interface Upload {
  relationID: string
  files: FileRecord[]
  /** The server still lists these in the relation. */
  removed?: Removed[]
}

/**
 * Opens the upload screen for one attachment field. The new files will replace those in `present`. Gives undefined if
 * the user leaves without a finished upload, and the field then stays as it was.
 */
export const askForUpload = (screen: Screen, present: FileRecord[] = []) =>
  screen.ask<Upload>('pageJ/Upload/index', { present: present.length || undefined })

/**
 * Opens the upload screen to add photos to an existing relation, or to remove some. Gives the whole new list, or
 * undefined if nothing was changed.
 */
export const askForPhotos = (screen: Screen, { relationID, files }: Upload) =>
  screen.ask<Upload>('pageJ/Upload/callback', { relationID, files })

/** What the upload screen above this one has sent so far. */
export const uploadAbove = (screen: Screen) =>
  screens.value[screens.value.indexOf(screen) + 1]?.given.value as Upload | undefined

export const idsOf = (files: FileRecord[]) => files.map((file) => file.id).join(',')
