import {type QueryClient, useQuery} from '@tanstack/react-query'
import {useMemo} from 'react'
import type {Agent} from '@/atproto/agent'
import type {PostView} from '@/atproto/lexicon/feed'
import {POSTS_AT_ONCE, readPosts} from '@/lib/feeds/api/read-posts'
import {logger} from '@/logger'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {useDeletedPosts} from '@/state/cache/post-shadow'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

const ROOT = 'video-feed-posts'
const NONE: readonly PostView[] = []

findInPosts(function* (queryClient: QueryClient) {
  for (const posts of cachedData<PostView[]>(queryClient, ROOT)) yield* posts
})

/** One group after the other. A group that can't be read is left out; when none can, that is a failure. */
export async function readMissing(agent: Agent, uris: readonly string[], signal: AbortSignal) {
  const posts: PostView[] = []
  let failure: unknown
  for (let start = 0; start < uris.length && !signal.aborted; start += POSTS_AT_ONCE) {
    try {
      const read = await readPosts(agent, uris.slice(start, start + POSTS_AT_ONCE))
      posts.push(...read.map(({post}) => post))
    } catch (error) {
      failure = error
      logger.debug('video feed: posts could not be read', {safeMessage: String(error)})
    }
  }
  if (failure && posts.length === 0) throw failure
  return posts
}

/** The posts of these addresses, in their order: those that are at hand, and the others once they were read. */
export function useUriFeedPosts(uris: readonly string[], posts: readonly PostView[] = NONE) {
  const agent = useAgent()
  const deleted = useDeletedPosts()
  const handed = new Set(posts.map(({uri}) => uri))
  const missing = uris.filter(uri => !handed.has(uri))
  const {data, isPending, isError, isFetching, refetch} = useQuery({
    queryKey: [ROOT, ...missing],
    queryFn: ({signal}) => readMissing(agent, missing, signal),
    enabled: missing.length > 0,
    staleTime: STALE.INFINITY,
  })
  // The feed takes another list for a change of what it shows.
  const all = useMemo(() => {
    const held = new Map([...posts, ...(data ?? [])].map(post => [post.uri, post]))
    return uris.flatMap(uri => (!deleted.has(uri) && held.get(uri)) || [])
  }, [uris, posts, data, deleted])
  return {
    posts: all,
    isPending: missing.length > 0 && isPending,
    isError,
    isFetching,
    refetch,
  }
}
