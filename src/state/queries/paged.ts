import {
  type InfiniteData,
  type QueryClient,
  type QueryKey,
  useInfiniteQuery,
} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {cachedData, registerProfileFinder} from '@/state/cache/finders'
import {useAgent} from '@/state/session'
import type {Held} from './held-behind'
import {nextCursor} from './next-cursor'

/** A list that is asked for page by page: each page tells where the next begins, or that it is the last. */
export function usePagedQuery<Page extends {cursor?: string}>(
  queryKey: QueryKey,
  fetchPage: (agent: Agent, cursor: string | undefined) => Promise<{data: Page}>,
  options: {
    enabled?: boolean
    staleTime?: number
    refetchOnWindowFocus?: boolean
    refetchInterval?: number | (() => number)
    select?: (
      data: InfiniteData<Page, string | undefined>,
    ) => InfiniteData<Page, string | undefined>
  } & Held['pages'] = {},
) {
  const agent = useAgent()
  return useInfiniteQuery({
    queryKey,
    queryFn: async ({pageParam}: {pageParam: string | undefined}) =>
      (await fetchPage(agent, pageParam)).data,
    initialPageParam: undefined,
    getNextPageParam: nextCursor,
    ...options,
  })
}

/** Lets the shadows find an account in the cached pages of every list under a key root. */
export function findInPages<Page>(root: string, profilesOf: (page: Page) => AnyProfileView[]) {
  return registerProfileFinder(function* (queryClient: QueryClient, did: string) {
    for (const {pages = []} of cachedData<InfiniteData<Page>>(queryClient, root)) {
      for (const page of pages) {
        for (const profile of profilesOf(page)) if (profile.did === did) yield profile
      }
    }
  })
}
