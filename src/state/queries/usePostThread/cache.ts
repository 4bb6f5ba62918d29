import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import type {PostView, ThreadgateView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {didOrHandleUriMatches, embedViewRecordToPostView, getEmbeddedPost} from '@/lib/records/post'
import {cachedData, registerPostFinder, registerProfileFinder} from '@/state/cache/finders'
import {currentPost} from '@/state/cache/post-shadow'
import {usePostThreadContext} from './context'
import {postThreadQueryKeyRoot} from './keys'
import {parseAtUri} from './traversal'
import type {OtherThreadQueryData, ThreadQueryData} from './types'

function* cachedPosts(queryClient: QueryClient): Generator<PostView> {
  const threads = cachedData<ThreadQueryData | OtherThreadQueryData>(
    queryClient,
    postThreadQueryKeyRoot,
  )
  for (const {thread} of threads) {
    for (const {value} of thread) {
      if (isType(value, 'app.zudi.unspecced.defs#threadItemPost')) yield value.post
    }
  }
}

export const findAllPostsInQueryData = registerPostFinder(function* (
  queryClient: QueryClient,
  uri: string,
) {
  const atUri = parseAtUri(uri)
  if (!atUri) return
  for (const post of cachedPosts(queryClient)) {
    if (didOrHandleUriMatches(atUri, post)) yield post
    const quote = getEmbeddedPost(post.embed)
    if (quote && didOrHandleUriMatches(atUri, quote)) yield embedViewRecordToPostView(quote)
  }
})

export const findAllProfilesInQueryData = registerProfileFinder(function* (
  queryClient: QueryClient,
  did: string,
): Generator<ProfileViewBasic> {
  for (const post of cachedPosts(queryClient)) {
    if (post.author.did === did) yield post.author
    const quote = getEmbeddedPost(post.embed)
    if (quote?.author.did === did) yield quote.author
  }
})

/** Shows a new gate on the anchor of the open thread; outside of a thread there is nothing to do. */
export function useUpdatePostThreadThreadgateQueryCache() {
  const queryClient = useQueryClient()
  const context = usePostThreadContext()
  return (threadgate: ThreadgateView) => {
    if (!context) return
    queryClient.setQueryData<ThreadQueryData>(
      context.postThreadQueryKey,
      data => data && {...data, thread: data.thread.map(item => withGate(item, threadgate))},
    )
  }
}

function withGate(item: ThreadQueryData['thread'][number], threadgate: ThreadgateView) {
  const {depth, value} = item
  if (depth !== 0 || !isType(value, 'app.zudi.unspecced.defs#threadItemPost')) return item
  // What was changed on the phone lies on the old view, and must not go with it.
  return {...item, value: {...value, post: {...currentPost(value.post), threadgate}}}
}
