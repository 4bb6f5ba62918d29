/*
 * Keeps each owner's searches in two stored entries: a list that holds the order, and a map from
 * term to time. Remembering and removing build the next list from what is stored at that moment.
 * `keep` then writes both entries, so that they go on matching.
 */
import {list, map, number, text} from '@/atproto/lexicon/read'
import {useSession} from '@/state/session'
import {GUEST} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'

const MOST = 30

/** What was searched for on this phone, newest first: each account has its own, guests share one. */
export function useSearchHistory() {
  const owner = useSession().currentAccount?.did ?? GUEST
  const termsAt = [owner, 'searchTermHistory']
  const timesAt = [owner, 'searchTermTimes']
  const [terms = []] = useStorage(account, termsAt, list(text))
  const [times = {}] = useStorage(account, timesAt, map(number))

  const keep = (next: string[], stamped?: string) => {
    const known = account.get(timesAt, map(number)) ?? {}
    // The stamped term gets the present time, the others keep theirs. Without `hasOwn`, a term
    // such as constructor would find what every plain object inherits.
    const timeOf = (term: string) =>
      term === stamped ? Date.now() : Object.hasOwn(known, term) && known[term]
    account.set(termsAt, next)
    // Built from the new list, so a term that was removed or cut off loses its time as well.
    account.set(
      timesAt,
      Object.fromEntries(
        next.flatMap(term => {
          const time = timeOf(term)
          return time ? [[term, time]] : []
        }),
      ),
    )
  }
  /** Read anew: what calls may be a drawing behind. */
  const without = (term: string) =>
    (account.get(termsAt, list(text)) ?? []).filter(other => other !== term)

  return {
    terms,
    remember(text: string) {
      const term = text.trim()
      if (term) keep([term, ...without(term)].slice(0, MOST), term)
    },
    remove: (term: string) => keep(without(term)),
    forget: () => keep([]),
    at: (term: string) => (Object.hasOwn(times, term) ? times[term] : 0),
  }
}
