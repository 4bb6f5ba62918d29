import {useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {PostView} from '@/atproto/lexicon/feed'
import {fetchMirvakPdsPostView} from '@/lib/api/mirvak/pdsFallback'
import {invalidateOwnRecentPosts} from '@/state/cache/own-engagement'
import {whileSignedIn} from '@/state/cache/toggle'
import {useAgent} from '@/state/session'
import type {PostThreadContextType} from '../context'
import {type Kept, missedAfter} from '../rows/kept'
import {threadItemOf} from '../rows/rows'
import type {ThreadQueryData, ThreadView} from '../types'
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
    const replies = (await loadPosts(agent, uris)).map(post => threadItemOf(post, 0))
    if (!isCurrent()) return
    if (!replies.length) return queryClient.invalidateQueries({queryKey})
    // An answer that is still on its way may not know of the replies.
    if (cached()) await queryClient.cancelQueries({queryKey})
    const isShown = cached()?.thread.some(({uri}) => uris.includes(uri))
    if (isShown || !isCurrent()) return
    const before = cached()?.thread ?? []
    createCacheMutator({queryClient, ...keys, params}).insertReplies(parentUri, replies)
    const {below} = params
    const missed = missedAfter(before, cached()?.thread ?? [], {parentUri, replies, below})
    if (missed) keep(missed)
  }
}

/** New posts as the network shows them; those that it does not know yet, from their records. */
async function loadPosts(agent: Agent, uris: string[]): Promise<PostView[]> {
  const known = await agent.call('app.zudi.feed.getPosts', {uris}).then(
    ({data}) => data.posts,
    () => [],
  )
  const posts = await Promise.all(
    uris.map(uri => known.find(post => post.uri === uri) ?? fetchMirvakPdsPostView(uri)),
  )
  return posts.filter(post => post !== undefined)
}
