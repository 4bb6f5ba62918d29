import type {QueryClient} from '@tanstack/react-query'
import type {Service} from '@/lib/bookings/api/services/record'
import {getServiceByPostUri} from '@/lib/bookings/api/services/services'
import {PERSISTED_QUERY_GCTIME, STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/trade/queries/hooks'

const staleTime = STALE.MINUTES.FIVE
/** As long as the pages of feeds: people may come to a row much later. */
const gcTime = PERSISTED_QUERY_GCTIME
export const SERVICE_BY_POST = ['service-by-post'] as const
const keyOf = (postUri: string) => [...SERVICE_BY_POST, postUri]
const ask = (postUri: string) => () => getServiceByPostUri(postUri)

/**
 * The service that a post announces; null for one that announces none. What is known of it already shows
 * without `asks`, too.
 */
export const useServiceByPostUri = (postUri = '', asks = true) =>
  useCommerceQuery<Service | null>(keyOf(postUri), ask(postUri), {
    staleTime,
    enabled: asks && postUri,
    until: null,
  })

/** Looks up the posts of a page before its rows are drawn: they must not grow while people read. */
export function prefetchPostServices(queryClient: QueryClient, postUris: Iterable<string>) {
  for (const uri of new Set(postUris)) {
    void queryClient.prefetchQuery({queryKey: keyOf(uri), queryFn: ask(uri), staleTime, gcTime})
  }
}

/** What is known of a post already; nothing while nobody has an answer. */
export const knownPostService = (queryClient: QueryClient, postUri: string) =>
  queryClient.getQueryData<Service | null>(keyOf(postUri))
