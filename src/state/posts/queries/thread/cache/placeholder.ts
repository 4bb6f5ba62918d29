import type {QueryClient} from '@tanstack/react-query'
import {isType} from '@/atproto/lexicon/types'
import type {ThreadItem} from '@/atproto/lexicon/unspecced'
import {findPosts} from '@/state/cache/finders'
import {getThreadHandoff} from '@/state/posts/handoffs/thread-handoff'
import {postViewToThreadPlaceholder} from '../rows/rows'
import {findAllPostsInQueryData} from './cache'

/** The anchor as it is already known, until its thread is loaded: at best with its counts. */
export function getThreadPlaceholder(
  queryClient: QueryClient,
  uri: string,
): ThreadItem | undefined {
  let latest: ThreadItem | undefined
  for (const candidate of getThreadPlaceholderCandidates(queryClient, uri)) {
    latest = candidate
    const {value} = candidate
    if (
      isType(value, 'app.zudi.unspecced.defs#threadItemPost') &&
      value.post.likeCount !== undefined
    ) {
      return candidate
    }
  }
  return latest
}

/** From the row that was tapped, from other threads, then from every other place that holds posts. */
export function* getThreadPlaceholderCandidates(
  queryClient: QueryClient,
  uri: string,
): Generator<ThreadItem> {
  const handed = getThreadHandoff(uri)
  if (handed) yield postViewToThreadPlaceholder(handed)
  for (const post of findAllPostsInQueryData(queryClient, uri)) {
    yield postViewToThreadPlaceholder(post)
  }
  for (const post of findPosts(queryClient, uri)) yield postViewToThreadPlaceholder(post)
}
