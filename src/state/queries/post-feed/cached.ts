import type {InfiniteData, QueryClient} from '@tanstack/react-query'
import {AtUri} from '@/atproto/ids/at-uri'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import type {PostView, ReplyPostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {didOrHandleUriMatches, embedViewRecordToPostView, getEmbeddedPost} from '@/lib/records/post'
import {registerPostFinder, registerProfileFinder} from '@/state/cache/finders'
import {RQKEY_ROOT} from './keys'
import type {FeedPageRecord} from './types'

/** Every post view in cached feeds: those of the feed, and the threads that they stand in. */
function* cachedPosts(queryClient: QueryClient): Generator<PostView> {
  const queries = queryClient.getQueriesData<InfiniteData<FeedPageRecord>>({
    queryKey: [RQKEY_ROOT],
  })
  for (const [, data] of queries) {
    for (const {feed} of data?.pages ?? []) {
      for (const {post, reply} of feed) {
        yield post
        if (isView(reply?.parent)) yield reply.parent
        if (isView(reply?.root)) yield reply.root
      }
    }
  }
}

const isView = (view: ReplyPostView | undefined) => isType(view, 'app.zudi.feed.defs#postView')

export function* findAllPostsInQueryData(
  queryClient: QueryClient,
  uri: string,
): Generator<PostView> {
  const atUri = parse(uri)
  if (!atUri) return
  for (const post of cachedPosts(queryClient)) {
    if (didOrHandleUriMatches(atUri, post)) yield post
    const quote = getEmbeddedPost(post.embed)
    if (quote && didOrHandleUriMatches(atUri, quote)) yield embedViewRecordToPostView(quote)
  }
}

export function* findAllProfilesInQueryData(
  queryClient: QueryClient,
  did: string,
): Generator<ProfileViewBasic> {
  for (const post of cachedPosts(queryClient)) {
    if (post.author.did === did) yield post.author
    const quote = getEmbeddedPost(post.embed)
    if (quote?.author.did === did) yield quote.author
  }
}

function parse(uri: string) {
  try {
    return new AtUri(uri)
  } catch {
    return
  }
}

registerPostFinder(findAllPostsInQueryData)
registerProfileFinder(findAllProfilesInQueryData)
