import type {QueryClient, QueryKey} from '@tanstack/react-query'
import type {PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import type {ThreadItem} from '@/atproto/lexicon/unspecced'
import {dangerousGetPostShadow, updatePostShadow} from '@/state/cache/post-shadow'
import {getBranch} from '../rows/branch'
import {getRootPostAtUri} from '../traversal'
import type {ThreadListItem, ThreadQueryData, ThreadView} from '../types'

interface Shape {
  view: ThreadView
  below: number
}

/** Changes a cached thread at once by what the user just did. */
export function createCacheMutator({
  queryClient,
  postThreadQueryKey,
  postThreadOtherQueryKey,
  params,
}: {
  queryClient: QueryClient
  postThreadQueryKey: QueryKey
  postThreadOtherQueryKey: QueryKey
  params: Shape
}) {
  const change = (key: QueryKey, make: (thread: ThreadItem[]) => ThreadItem[]) => {
    const data = queryClient.getQueryData<ThreadQueryData>(key)
    if (data) queryClient.setQueryData(key, {...data, thread: make(data.thread)})
  }
  return {
    /** The replies are a chain: each one answers the one before it. */
    insertReplies(parentUri: string, replies: ThreadItem[]) {
      let count: number | undefined
      const countReply = (parent: PostView) => {
        const known = dangerousGetPostShadow(parent)?.optimisticReplyCount ?? parent.replyCount
        count ??= (known ?? 0) + 1
        parent.replyCount = count
        updatePostShadow(queryClient, parent.uri, {optimisticReplyCount: count})
      }
      for (const key of [postThreadQueryKey, postThreadOtherQueryKey]) {
        change(key, thread => placeUnder(thread, parentUri, replies, params, countReply))
      }
    },
    /** The same post, as another service tells it. No row moves. */
    replacePost(post: PostView) {
      for (const key of [postThreadQueryKey, postThreadOtherQueryKey]) {
        change(key, thread =>
          thread.map(item =>
            item.uri === post.uri && isType(item.value, 'app.zudi.unspecced.defs#threadItemPost')
              ? // Who reads it is known here alone.
                {...item, value: {...item.value, post: {...post, viewer: item.value.post.viewer}}}
              : item,
          ),
        )
      }
    },
    deletePost(row: ThreadListItem) {
      if (row.type === 'threadPost') change(postThreadQueryKey, thread => without(thread, row.uri))
    },
  }
}

function placeUnder(
  before: ThreadItem[],
  parentUri: string,
  replies: ThreadItem[],
  params: Shape,
  countReply: (parent: PostView) => void,
): ThreadItem[] {
  const thread = [...before]
  for (let i = 0; i < thread.length; i++) {
    const {uri, depth, value} = thread[i]
    if (uri !== parentUri || !isType(value, 'app.zudi.unspecced.defs#threadItemPost')) continue
    countReply(value.post)
    const shown = getBranch(thread, i, depth).length
    const byRootAuthor = isByRootAuthor(replies[0], value.post)
    const replaced = repliesToReplace({depth, shown, byRootAuthor, view: params.view})
    if (replaced === undefined) continue
    const placed = replies
      .map((reply, n) => ({...reply, depth: depth + 1 + n}))
      .filter(reply => reply.depth <= params.below)
    thread.splice(i + 1, replaced, ...placed)
  }
  return thread
}

/**
 * How many rows under the parent make room for a new reply; nothing when it is not shown at all. The
 * linear view has one line of replies for each: only the thread's own author may start another.
 */
function repliesToReplace({
  depth,
  shown,
  byRootAuthor,
  view,
}: {
  depth: number
  shown: number
  byRootAuthor: boolean
  view: ThreadView
}): number | undefined {
  if (depth === 0 || (view === 'linear' && !shown)) return 0
  if (depth < 0) return
  if (view === 'tree') return 0
  return byRootAuthor ? shown : undefined
}

function isByRootAuthor({value}: ThreadItem, parent: PostView) {
  return (
    isType(value, 'app.zudi.unspecced.defs#threadItemPost') &&
    value.post.author.did === getRootPostAtUri(parent)?.host
  )
}

function without(thread: ThreadItem[], uri: string): ThreadItem[] {
  const start = thread.findIndex(item => item.uri === uri)
  if (start < 0) return thread
  const {end} = getBranch(thread, start, thread[start].depth)
  return [...thread.slice(0, start), ...thread.slice(end + 1)]
}
