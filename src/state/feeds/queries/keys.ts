import type {QueryClient} from '@tanstack/react-query'
import {type FeedDescriptor, parseFeed} from '@/lib/feeds/api/descriptor'
import type {FeedParams} from './types'

export const RQKEY_ROOT = 'post-feed'

export const RQKEY = (feedDesc: FeedDescriptor, params: FeedParams = {}) => [
  RQKEY_ROOT,
  feedDesc,
  params,
]

/** Whether what this account writes stands in the feed. */
export function hasPostsOf(feedDesc: FeedDescriptor, did: string | undefined) {
  const {kind, subject} = parseFeed(feedDesc)
  return kind === 'following' || (kind === 'author' && subject === did)
}

/** The account has written something: its feeds are read anew when they open. Those on screen see to it. */
export const outdateFeedsOf = (queryClient: QueryClient, did: string) =>
  queryClient.invalidateQueries({
    predicate: ({queryKey: [root, feedDesc]}) =>
      root === RQKEY_ROOT && hasPostsOf(String(feedDesc), did),
    refetchType: 'none',
  })

/**
 * Loads an account's own feeds anew. `delay` gives the network time to take note of what has just
 * changed between the reader and the account.
 */
export function resetProfilePostsQueries(queryClient: QueryClient, did: string, delay = 0) {
  setTimeout(() => {
    queryClient.resetQueries({
      predicate({queryKey: [root, feedDesc]}) {
        const {kind, subject} = parseFeed(String(feedDesc))
        return root === RQKEY_ROOT && kind === 'author' && subject === did
      },
    })
  }, delay)
}
