/*
 * Searches accounts page by page and shows each account once, however many pages it turns up in.
 * The cache keeps the pages as they were answered; the clearing of repeats is done on the way to
 * the screen.
 */
import {type InfiniteData, keepPreviousData, useInfiniteQuery} from '@tanstack/react-query'
import type {ProfileView} from '@/atproto/lexicon/actor'
import type {Output} from '@/atproto/lexicon/methods'
import {STALE} from '@/state/queries'
import {nextCursor} from '@/state/queries/next-cursor'
import {findInPages} from '@/state/queries/paged'
import {useAgent} from '@/state/session'

type Page = Output<'app.zudi.actor.searchActors'>

export const RQKEY_ROOT = 'actor-search'
export const RQKEY = (query: string, limit?: number) => [RQKEY_ROOT, query, limit]

export function useActorSearch({
  query,
  enabled,
  maintainData,
  limit = 25,
}: {
  query: string
  /**
   * Left out, it counts as false, so a caller has to ask for the search.
   */
  enabled?: boolean
  /** Keeps the last results on screen while those of a new query load. */
  maintainData?: boolean
  limit?: number
}) {
  const agent = useAgent()
  return useInfiniteQuery({
    queryKey: RQKEY(query, limit),
    queryFn: async ({pageParam: cursor}: {pageParam: string | undefined}) =>
      (await agent.call('app.zudi.actor.searchActors', {q: query, limit, cursor})).data,
    initialPageParam: undefined,
    getNextPageParam: nextCursor,
    enabled: Boolean(enabled && query),
    staleTime: STALE.MINUTES.FIVE,
    placeholderData: maintainData ? keepPreviousData : undefined,
    select: showEachOnce,
  })
}

/**
 * Pages [a, b] and [b, c] come out as [a, b] and [c]. A page that loses everybody stays as an
 * empty one, so pages and pageParams keep the same length.
 */
function showEachOnce({pages, pageParams}: InfiniteData<Page, string | undefined>) {
  const seen = new Set<string>()
  // Adding gives back the set, which is truthy, so one expression both tests and remembers.
  const isNew = ({did}: ProfileView) => !seen.has(did) && seen.add(did)
  return {pageParams, pages: pages.map(({actors}) => ({actors: actors.filter(isNew)}))}
}

export const findAllProfilesInQueryData = findInPages<Page>(RQKEY_ROOT, ({actors}) => actors)
