import {useSession} from '@/state/session'
import {account, useStorage} from '@/storage'

const MOST = 30

type Times = Record<string, number>

/** What was searched for on this phone, newest first: each account has its own, guests share one. */
export function useSearchHistory() {
  const owner = useSession().currentAccount?.did ?? 'pwi'
  const termsAt = [owner, 'searchTermHistory']
  const timesAt = [owner, 'searchTermTimes']
  const [terms = []] = useStorage<string[]>(account, termsAt)
  const [times = {}] = useStorage<Times>(account, timesAt)

  const keep = (next: string[], stamped?: string) => {
    const known = account.get<Times>(timesAt) ?? {}
    const timeOf = (term: string) =>
      term === stamped ? Date.now() : Object.hasOwn(known, term) && known[term]
    account.set(termsAt, next)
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
    (account.get<string[]>(termsAt) ?? []).filter(other => other !== term)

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
