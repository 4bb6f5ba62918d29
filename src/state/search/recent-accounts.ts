import {list, text} from '@/atproto/lexicon/read'
import {useSession} from '@/state/session'
import {GUEST} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'

const MOST = 10

/** Whose profiles were opened from a search on this phone, newest first. */
export function useRecentAccounts() {
  const owner = useSession().currentAccount?.did ?? GUEST
  const at = [owner, 'searchAccountHistory']
  const [dids = []] = useStorage(account, at, list(text))
  /** Read anew: what calls may be a drawing behind. */
  const without = (did: string) =>
    (account.get(at, list(text)) ?? []).filter(other => other !== did)
  return {
    dids,
    remember: (did: string) => account.set(at, [did, ...without(did)].slice(0, MOST)),
    remove: (did: string) => account.set(at, without(did)),
    forget: () => account.set(at, []),
  }
}
