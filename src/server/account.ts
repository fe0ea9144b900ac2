import { store } from '@/phone/store'

/** Whose data the client shows: the account that is logged in, on the bound server. */
export const accountNow = () => `${store.get('url')} ${store.get('userID')}`

/** Who has logged in in this window. The browser's windows share the store, so another one may log somebody else in. */
export const here: { login?: { owner: string; account: string; name: string } } = {}

/**
 * Keeps what a module remembers to the account that it was loaded for; any other begins anew. Call it before a request,
 * not after, so that a late answer doesn't reach the next account.
 */
export function perAccount<T>(begin: () => T): () => T {
  let owner: string | undefined
  let kept: T
  return () => {
    if (owner !== accountNow()) kept = begin()
    owner = accountNow()
    return kept
  }
}
