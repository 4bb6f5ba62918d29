/*
 * Searches the network's posts page by page, 25 at a time, and offers the cached pages to the
 * shared finders. Query and sort make up the key, so each pair has pages of its own.
 */
import type {InfiniteData} from '@tanstack/react-query'
import type {Output} from '@/atproto/lexicon/methods'
import {augmentSearchQuery} from '@/lib/strings/text'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {STALE} from '@/state/queries'
import {usePagedQuery} from '@/state/queries/paged'

export const RQKEY_ROOT = 'search-posts'
export const RQKEY = (query: string, sort: SearchSort) => [RQKEY_ROOT, query, sort]

export type SearchSort = 'top' | 'latest'
type Page = Output<'app.zudi.feed.searchPosts'>

interface Search {
  query: string
  sort: SearchSort
  enabled?: boolean
}

/** The posts of the whole network that fit a line of words and parameters. */
export const useSearchPostsQuery = ({query, sort, enabled = true}: Search) =>
  usePagedQuery<Page>(
    RQKEY(query, sort),
    (agent, cursor) => {
      // The line is augmented only for the request, where the agent is at hand; the key keeps it
      // as typed. That is how `from:me` can find the posts of the asking account.
      const q = augmentSearchQuery(query, agent)
      return agent.call('app.zudi.feed.searchPosts', {q, sort, limit: 25, cursor})
    },
    {enabled: enabled && query.trim() !== '', staleTime: STALE.MINUTES.FIVE},
  )

export const {findAllPostsInQueryData, findAllProfilesInQueryData} = findInPosts(
  function* (queryClient) {
    // The default lets an entry without pages yield nothing instead of throwing.
    for (const {pages = []} of cachedData<InfiniteData<Page>>(queryClient, RQKEY_ROOT)) {
      for (const {posts} of pages) yield* posts
    }
  },
)
