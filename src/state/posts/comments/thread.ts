/*
 * Loads the replies to a post and turns them into rows for a list of comments. The query holds the
 * thread as it was loaded; moderation, hidden replies and order are applied while rendering, so a
 * change in them needs no new request. The prefetch and the hook share their options, and so one
 * cache entry for an anchor. Replies behind a "read more" row are asked for separately and go back
 * to the caller, who puts them in place.
 */
import {type QueryClient, queryOptions, useQuery, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {PostView, Threadgate} from '@/atproto/lexicon/feed'
import type {Output} from '@/atproto/lexicon/methods'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {useModerationOpts} from '@/state/moderation/options'
import {postsOf} from '@/state/posts/queries/thread/cache/cache'
import {keepUnchanged} from '@/state/posts/queries/thread/cache/unchanged'
import {getPostThreadV2ViaAppview} from '@/state/posts/queries/thread/loading/fetchThreadV2'
import {layOn} from '@/state/posts/queries/thread/loading/lay-on'
import {mergeOwnRepliesIntoThread} from '@/state/posts/queries/thread/loading/own-replies'
import {mutesOf} from '@/state/posts/queries/thread/muted'
import {sortAndAnnotateThreadItems} from '@/state/posts/queries/thread/rows/sort-and-annotate'
import {getThreadgateRecord} from '@/state/posts/queries/thread/traversal'
import type {AnyThreadItem, ReadMoreItem, ThreadPostItem} from '@/state/posts/queries/thread/types'
import {useMergeThreadgateHiddenReplies} from '@/state/posts/queries/threadgate/hidden-replies'
import {COMMENTS_THREAD_ROOT, STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

/**
 * The root comes first so that invalidating by it alone, as is done after a comment was sent,
 * reaches the threads of all anchors.
 */
export const commentsThreadKey = (anchor: string) => [COMMENTS_THREAD_ROOT, anchor]

/**
 * Depth and branching factor of the request, and also passed to the merge of own replies: a change
 * here alters all three.
 */
const BELOW = 10
export const READ_MORE = 'readMore:'

export type CommentItem = ThreadPostItem | ReadMoreItem

type Answer = Output<'app.zudi.unspecced.getPostThreadV2'>

function ask(queryClient: QueryClient, agent: Agent, anchor: string) {
  const params = {anchor, below: BELOW, branchingFactor: BELOW, sort: 'hotness'}
  const mutes = mutesOf(queryClient, agent)
  return layOn<Answer>(getPostThreadV2ViaAppview(params, agent.did), {
    queryClient,
    queryKey: commentsThreadKey(anchor),
    extras: answer => [mergeOwnRepliesIntoThread(answer, BELOW, agent), ...mutes(answer)],
  })
}

const threadOptions = (queryClient: QueryClient, agent: Agent, anchor: string) =>
  queryOptions({
    queryKey: commentsThreadKey(anchor),
    staleTime: STALE.MINUTES.ONE,
    gcTime: STALE.MINUTES.FIVE,
    // Within `staleTime`, a panel that opens after a prefetch uses that answer and doesn't ask
    // again.
    queryFn: () => ask(queryClient, agent, anchor),
    structuralSharing: keepUnchanged,
  })

interface Shown {
  moderationOpts: ModerationOpts
  threadgateHiddenReplies: ReadonlySet<string>
}

/** A thread as comments: the posts and the rows that stand for what was not loaded. */
function commentsOf(thread: readonly AnyThreadItem[], shown: Shown): CommentItem[] {
  const {threadItems} = sortAndAnnotateThreadItems(thread, {
    view: 'tree',
    skipModerationHandling: true,
    ...shown,
  })
  return threadItems.filter(
    (item): item is CommentItem => item.type === 'threadPost' || item.type === 'readMore',
  )
}

/** Given `first`, only as many comments are judged and put in order: a phone takes its time for hundreds. */
export function useCommentsThread(anchor: string | undefined, first?: number) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const moderationOpts = useModerationOpts()
  const hiddenReplies = useMergeThreadgateHiddenReplies()
  // A missing anchor becomes '' only to form a key. `enabled` holds the request back until there
  // is an anchor and the moderation options are known.
  const threadQuery = useQuery({
    ...threadOptions(queryClient, agent, anchor ?? ''),
    enabled: Boolean(anchor && moderationOpts),
  })
  const {data} = threadQuery
  const record: Threadgate | undefined = data?.threadgate && getThreadgateRecord(data.threadgate)
  const shown = moderationOpts && {
    moderationOpts,
    threadgateHiddenReplies: hiddenReplies(record),
  }
  // Counts from the first reply, so that the posts before it don't use up the number. With the
  // anchor at 0, replies from 1 on and `first` 20, `until` is 21: the anchor and 20 items. Without
  // replies findIndex gives -1, and `until` is 19.
  const until = first && data && data.thread.findIndex(({depth}) => depth > 0) + first
  // Of a short one all are the first: their rows stay as they are.
  const isWhole = !until || !data || until >= data.thread.length
  const thread = isWhole ? data?.thread : data.thread.slice(0, until)
  // Null until both the thread and the moderation options are there, so no post is handed out
  // before it can be judged.
  const threadData =
    thread && shown ? {items: commentsOf(thread, shown), threadgate: data?.threadgate} : null

  /** The replies behind a row that stands for them. */
  const reveal = async ({key}: Pick<ReadMoreItem, 'key'>): Promise<CommentItem[]> => {
    if (!shown) return []
    const {thread} = await ask(queryClient, agent, key.slice(READ_MORE.length))
    // Depth counts from the new anchor here. The anchor itself, at 0, is dropped; `withRevealed`
    // adds the depth of the row, so a reply at 1 behind a row at 3 comes to stand at 4.
    return commentsOf(thread, shown).filter(found => found.type === 'readMore' || found.depth > 0)
  }
  return {threadQuery, threadData, reveal}
}

/** Has the comments ready by the time their panel opens. */
export const prefetchCommentsThread = (queryClient: QueryClient, agent: Agent, anchor: string) =>
  queryClient.prefetchQuery(threadOptions(queryClient, agent, anchor))

/**
 * Yields post by post, so a search that ends early leaves the other threads unread.
 */
function* cachedPosts(queryClient: QueryClient): Generator<PostView> {
  const threads = cachedData<{thread: readonly AnyThreadItem[]}>(queryClient, COMMENTS_THREAD_ROOT)
  for (const {thread} of threads) yield* postsOf(thread)
}

// So that a mute or a like reaches the comments, too.
findInPosts(cachedPosts)
