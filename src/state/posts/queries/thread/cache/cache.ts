import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import type {PostView, ThreadgateView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {currentPost} from '@/state/cache/post-shadow'
import {usePostThreadContext} from '../context'
import {postThreadQueryKeyRoot} from '../keys'
import type {AnyThreadItem, OtherThreadQueryData, ThreadQueryData} from '../types'

function* cachedPosts(queryClient: QueryClient): Generator<PostView> {
  const threads = cachedData<ThreadQueryData | OtherThreadQueryData>(
    queryClient,
    postThreadQueryKeyRoot,
  )
  for (const {thread} of threads) yield* postsOf(thread)
}

export function* postsOf(thread: readonly AnyThreadItem[]): Generator<PostView> {
  for (const {value} of thread) {
    if (isType(value, 'app.zudi.unspecced.defs#threadItemPost')) yield value.post
  }
}

export const {findAllPostsInQueryData, findAllProfilesInQueryData} = findInPosts(cachedPosts)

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
