import type {InfiniteData, QueryClient} from '@tanstack/react-query'
import type {FeedViewPost, PostView} from '@/atproto/lexicon/feed'
import {isPostView} from '@/lib/records/post'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {RQKEY_ROOT} from './keys'
import type {FeedPageRecord} from './types'

/** The posts of a feed, and those of the threads that they stand in. */
export function* postsIn(
  feed: Iterable<Pick<FeedViewPost, 'post' | 'reply'>>,
): Generator<PostView> {
  for (const {post, reply} of feed) {
    yield post
    if (isPostView(reply?.parent)) yield reply.parent
    if (isPostView(reply?.root)) yield reply.root
  }
}

function* cachedPosts(queryClient: QueryClient): Generator<PostView> {
  for (const {pages} of cachedData<InfiniteData<FeedPageRecord>>(queryClient, RQKEY_ROOT)) {
    for (const {feed} of pages) yield* postsIn(feed)
  }
}

export const {findAllPostsInQueryData, findAllProfilesInQueryData} = findInPosts(cachedPosts)
