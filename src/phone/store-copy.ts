import { done, openDatabase } from './database'
import { inTime } from './inTime'
import { onStored } from './store'

type Content = Record<string, string>

/** The key for the time of the store's last change. It tells whether the store on the disk or its copy is newer. */
const changed = 'changed'

const open = () => openDatabase('store', 'copies')
const copiesIn = (database: IDBDatabase) => database.transaction('copies', 'readwrite').objectStore('copies')

/** Puts the copy in the store's place, except for the keys that were `renewed` meanwhile. */
function takeOver(copy: Content, renewed: Set<string>) {
  for (const key of Object.keys({ ...localStorage, ...copy })) {
    if (renewed.has(key)) continue
    if (key in copy) localStorage.setItem(key, copy[key]!)
    else localStorage.removeItem(key)
  }
}

/**
 * Keeps a copy of the phone's store on the disk while nobody sees the app, and starts from it if the system has ended
 * the app meanwhile. The web view itself writes the store to the disk a minute late, or later still after many changes:
 * what was kept last would be lost, and what was sent since would come back as unsent. It writes a database at once.
 *
 * Nothing may read the store before this has ended. If the database is slow to open, the app starts without it, and the
 * copy later supplies what hasn't been stored anew by then.
 */
export function secureStore(): Promise<void> {
  const changedAt = () => Number(localStorage.getItem(changed))
  const begun = changedAt()
  const renewed = new Set<string>()
  let database = open()

  async function begin() {
    const copy = await done<Content | undefined>(copiesIn(await database).get('last'))
    if (copy && Number(copy[changed] ?? 0) >= begun) takeOver(copy, renewed)
  }
  const beginning = begin()

  async function keepUp() {
    if (!document.hidden) return
    await beginning.catch(() => {})
    const put = async () => done(copiesIn(await database).put({ ...localStorage }, 'last'))
    // The web view may close the database while the app is hidden.
    await put().catch(() => ((database = open()), put()))
  }
  const keepUpIfPossible = () => void keepUp().catch(() => {})

  onStored((key) => {
    renewed.add(key).add(changed)
    // The phone's clock may have been put back.
    localStorage.setItem(changed, String(Math.max(Date.now(), changedAt() + 1)))
    keepUpIfPossible()
  })
  document.addEventListener('visibilitychange', keepUpIfPossible)
  return inTime(2000, () => beginning)
}
