import { done, openDatabase } from './database'
import { inTime } from './inTime'
import { onStored } from './store'

/**
 * Keeps a copy of the phone's store on the disk while nobody sees the app, and starts from it if the system has ended
 * the app meanwhile. The web view itself writes the store to the disk a minute late, or later still after many changes:
 * what was kept last would be lost, and what was sent since would come back as unsent. It writes a database at once.
 *
 * Nothing may read the store before this has ended.
 */
export const secureStore = () =>
  inTime(2000, async (late) => {
    const database = await openDatabase('store', 'copies')
    const copies = () => database.transaction('copies', 'readwrite').objectStore('copies')
    const copy = await done<Record<string, string> | undefined>(copies().get('last'))
    if (copy && !late.aborted) {
      localStorage.clear()
      for (const [key, text] of Object.entries(copy)) localStorage.setItem(key, text)
    }
    const keepUp = () => {
      try {
        if (document.hidden) copies().put({ ...localStorage }, 'last')
        else copies().delete('last')
      } catch {
        // The web view has closed the database.
      }
    }
    document.addEventListener('visibilitychange', keepUp)
    onStored(() => document.hidden && keepUp())
    keepUp()
  })
