import type {QueryClient} from '@tanstack/react-query'
import {type FeedDescriptor, type ParsedFeed, parseFeed} from '@/lib/feeds/api/descriptor'
import type {FeedDisplayPage, FeedParams} from './types'

export const RQKEY_ROOT = 'post-feed'

export const RQKEY = (feedDesc: FeedDescriptor, params: FeedParams = {}) => [
  RQKEY_ROOT,
  feedDesc,
  params,
]

/** Whether what this account writes stands in the feed. */
export const hasPostsOf = (feedDesc: FeedDescriptor, did: string | undefined) =>
  isWrittenBy(parseFeed(feedDesc), did)

const isWrittenBy = ({kind, subject}: ParsedFeed, did: string | undefined) =>
  kind === 'following' || (kind === 'author' && subject === did)

/** These feeds are read anew when they open. What is on screen stays as it is. */
const outdateFeeds = (queryClient: QueryClient, isOld: (feed: ParsedFeed) => boolean) =>
  queryClient.invalidateQueries({
    predicate: ({queryKey: [root, feedDesc]}) =>
      root === RQKEY_ROOT && isOld(parseFeed(String(feedDesc))),
    refetchType: 'none',
  })

/** The account has written something. Feeds on screen see to it themselves. */
export const outdateFeedsOf = (queryClient: QueryClient, did: string) =>
  outdateFeeds(queryClient, feed => isWrittenBy(feed, did))

/** The account has liked a post, or does so no more. */
export const outdateLikesOf = (queryClient: QueryClient, did: string | undefined) =>
  outdateFeeds(queryClient, ({kind, subject}) => kind === 'likes' && subject === did)

/** The account has reposted something, or taken it back. */
export const outdatePostsOf = (queryClient: QueryClient, did: string | undefined) =>
  outdateFeeds(queryClient, ({kind, subject}) => kind === 'author' && subject === did)

let followsChangedAt = 0

/** The account follows others than before. */
export function outdateFollowing(queryClient: QueryClient) {
  followsChangedAt = Date.now()
  return outdateFeeds(queryClient, ({kind}) => kind === 'following')
}

/** Whether others stand in for those whom the account follows, though it follows somebody else since. */
export const hasOldFallback = ({fetchedAt, slices}: FeedDisplayPage) =>
  fetchedAt < followsChangedAt && slices.some(({isFallbackMarker}) => isFallbackMarker)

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
