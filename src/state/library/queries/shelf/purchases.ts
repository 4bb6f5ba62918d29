import {useInfiniteQuery} from '@tanstack/react-query'
import {getDigitalPurchases} from '@/lib/library/api/purchases'
import {entitlementState, type ShelfEntry} from '@/lib/library/shelf'
import {STALE} from '@/state/queries'
import {nextCursor} from '@/state/queries/next-cursor'
import {shelfKey} from './resolve'

export const useShelfEntitlementsQuery = (enabled = true) =>
  useInfiniteQuery({
    queryKey: shelfKey,
    queryFn: ({pageParam}) => getDigitalPurchases(pageParam),
    initialPageParam: undefined as string | undefined,
    // Some read it on to its end by themselves.
    getNextPageParam: (page, ...asked) => (page.hasMore ? nextCursor(page, ...asked) : undefined),
    staleTime: STALE.MINUTES.ONE,
    enabled,
  })

/** The digital things that somebody bought, the newest first, and how to get the rest of them. */
export function useShelfPurchases(enabled = true) {
  const query = useShelfEntitlementsQuery(enabled)
  const pages = query.data?.pages ?? []
  const purchases = pages
    .flatMap(({items}) => items)
    .toSorted((one, other) => (other.purchasedAt ?? '').localeCompare(one.purchasedAt ?? ''))
    .map((entitlement): ShelfEntry => ({...entitlementState(entitlement), entitlement}))
  return {purchases, isSupported: pages[0]?.supported ?? true, query}
}
