import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {PostView} from '@/atproto/lexicon/feed'
import {timeout} from '@/lib/async/wait'
import {invalidateOwnRecentPosts} from '@/state/cache/own-engagement'
import {whileSignedIn} from '@/state/cache/toggle'
import {useAgent} from '@/state/session'
import type {PostThreadContextType} from '../context'
import {type Kept, missedAfter} from '../rows/kept'
import {threadItemOf} from '../rows/rows'
import type {ThreadQueryData, ThreadView} from '../types'
import {postFromRecord} from './from-record'
import {createCacheMutator} from './mutator'

/**
 * Gives `showReplies(parentUri, uris)`, for a reply, or a chain of them, that was just written: it shows in
 * the thread before any service counts it. `keep` gets what the cached thread has no room for.
 */
export function useShowReplies(
  keys: PostThreadContextType,
  params: {view: ThreadView; below: number},
  keep: (kept: Kept) => void,
) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const queryKey = keys.postThreadQueryKey
  const cached = () => queryClient.getQueryData<ThreadQueryData>(queryKey)

  return async (parentUri: string, uris: string[]) => {
    const isCurrent = whileSignedIn()
    invalidateOwnRecentPosts()
    // An answer that is still on its way may not know of the replies, or put them elsewhere.
    const stopLoading = () => cached() && queryClient.cancelQueries({queryKey})
    await stopLoading()
    const replies = (await loadPosts(queryClient, agent, uris)).map(post => threadItemOf(post, 0))
    if (!isCurrent()) return
    if (!replies.length) return queryClient.invalidateQueries({queryKey})
    await stopLoading()
    const isShown = cached()?.thread.some(({uri}) => uris.includes(uri))
    if (isShown || !isCurrent()) return
    const before = cached()?.thread ?? []
    createCacheMutator({queryClient, ...keys, params}).insertReplies(parentUri, replies)
    const {below} = params
    const missed = missedAfter(before, cached()?.thread ?? [], {parentUri, replies, below})
    if (missed) keep(missed)
  }
}

/** The network may take this long to tell of a new post, before it shows from its record. */
const PATIENCE_MS = 300

/** New posts as the network shows them; those that it does not know yet, from their records. */
async function loadPosts(
  queryClient: QueryClient,
  agent: Agent,
  uris: string[],
): Promise<PostView[]> {
  const asked = agent.call('app.zudi.feed.getPosts', {uris}).then(
    ({data}) => data.posts,
    () => [],
  )
  const made = Promise.all(
    uris.map(uri => postFromRecord(queryClient, agent, uri).catch(() => undefined)),
  )
  const known = await Promise.race([asked, timeout(PATIENCE_MS).then(() => [])])
  const isKnown = (uri: string) => known.some(post => post.uri === uri)
  const records = uris.every(isKnown) ? [] : await made
  const posts = uris.map((uri, i) => known.find(post => post.uri === uri) ?? records[i])
  return posts.filter(post => post !== undefined)
}
