/**
 * Turns IndexedDB's event-style requests into promises. Opening a database goes through the same
 * wrapper, and the upgrade handler creates the table before that promise resolves.
 */
export const done = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

/** Opens a database with one table. */
export function openDatabase(name: string, table: string): Promise<IDBDatabase> {
  const opening = indexedDB.open(name, 1)
  opening.onupgradeneeded = () => opening.result.createObjectStore(table)
  return done(opening)
}
