import {type QueryClient, useQuery, useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {
  LINEAR_VIEW_BELOW,
  LINEAR_VIEW_BF,
  TREE_VIEW_BELOW,
  TREE_VIEW_BELOW_DESKTOP,
  TREE_VIEW_BF,
} from '@/lib/posts/thread-sizes'
import {useModerationOpts} from '@/state/moderation/options'
import {useMergeThreadgateHiddenReplies} from '@/state/posts/queries/threadgate/hidden-replies'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useAgent, useSession} from '@/state/session'
import {useWebMediaQueries} from '@/state/shell/bar-metrics/offsets'
import {createCacheMutator} from './cache/mutator'
import {useShowReplies} from './cache/new-replies'
import {ownMarksOf} from './cache/own-marks'
import {getThreadPlaceholder} from './cache/placeholder'
import {keepUnchanged} from './cache/unchanged'
import {createPostThreadOtherQueryKey, createPostThreadQueryKey} from './keys'
import {getPostThreadOtherV2ViaAppview} from './loading/fetchThreadV2'
import {layOn} from './loading/lay-on'
import {loadThread} from './loading/load-thread'
import {mergeOwnRepliesIntoThread} from './loading/own-replies'
import {mutesOf} from './muted'
import {useThreadPreferences} from './preferences'
import {buildThread} from './rows/build-thread'
import {type Kept, withKept} from './rows/kept'
import {skeleton} from './rows/rows'
import {sortAndAnnotateThreadItems} from './rows/sort-and-annotate'
import {getThreadgateRecord} from './traversal'
import type {
  AnyThreadItem,
  OtherThreadQueryData,
  ThreadListItem,
  ThreadQueryData,
  ThreadView,
} from './types'
import './cache/cache'

/** The thread of one post, as rows in display order, and what can be done with it. */
export function usePostThread(anchor: string) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const settings = usePreferencesQuery()
  const {isLoaded, sort, setSort, view, setView} = useThreadPreferences({save: true})
  const below = useBelow(view)

  const context = {
    postThreadQueryKey: createPostThreadQueryKey({anchor, sort, view}),
    postThreadOtherQueryKey: createPostThreadOtherQueryKey({anchor}),
  }
  const branchingFactor = view === 'tree' ? TREE_VIEW_BF : LINEAR_VIEW_BF
  const query = useQuery({
    queryKey: context.postThreadQueryKey,
    queryFn: () => {
      const mutes = mutesOf(queryClient, agent)
      const marks = ownMarksOf(agent, anchor)
      return layOn(loadThread(agent, {anchor, branchingFactor, below, sort}), {
        queryClient,
        queryKey: context.postThreadQueryKey,
        extras: data => [mergeOwnRepliesIntoThread(data, below, agent), marks, ...mutes(data)],
      })
    },
    enabled: Boolean(anchor) && isLoaded,
    // The post itself stands there already, as it was known.
    structuralSharing: (before, now) =>
      keepUnchanged(before ?? {thread: placeholderOf(queryClient, anchor)}, now),
  })
  const {data} = query

  const [openedFor, setOpenedFor] = useState<string>()
  const isOpened = openedFor === anchor
  const others = useQuery({
    queryKey: context.postThreadOtherQueryKey,
    queryFn: () =>
      layOn<OtherThreadQueryData>(getPostThreadOtherV2ViaAppview({anchor}, agent.did), {
        queryClient,
        queryKey: context.postThreadOtherQueryKey,
        extras: mutesOf(queryClient, agent),
      }),
    enabled: isOpened && Boolean(data?.hasOtherReplies),
    structuralSharing: keepUnchanged,
  })
  // After a failure the row that opens them is back, to be pressed again.
  const {isError: hasFailedOthers, refetch: refetchOthers} = others
  const otherItemsVisible = isOpened && !hasFailedOthers

  const error = data ? null : (query.error ?? settings.error)
  const [kept, setKept] = useState<readonly Kept[]>(NOTHING)
  const items = useRows({
    anchor,
    view,
    data,
    kept,
    others: others.isLoading ? 'loading' : others.data,
    hasFailed: Boolean(error),
    otherItemsVisible,
    showOtherItems() {
      setOpenedFor(anchor)
      if (hasFailedOthers) void refetchOthers()
    },
  })
  return {
    context,
    state: {
      isLoading: !data && !error,
      error,
      sort,
      view,
      otherItemsVisible,
    },
    data: {
      items,
      threadgate: data?.threadgate && {
        ...data.threadgate,
        record: getThreadgateRecord(data.threadgate),
      },
    },
    actions: {
      async refetch() {
        if (settings.error) await settings.refetch()
        await Promise.all([
          isLoaded && query.refetch(),
          data?.hasOtherReplies && isOpened && refetchOthers(),
        ])
      },
      setSort,
      setView,
      showReplies: useShowReplies(context, {view, below}, more =>
        setKept(before => [...before, more]),
      ),
      replacePost(post: PostView) {
        createCacheMutator({queryClient, ...context, params: {view, below}}).replacePost(post)
      },
      deletePost(item: ThreadListItem) {
        createCacheMutator({queryClient, ...context, params: {view, below}}).deletePost(item)
      },
    },
  }
}

function useBelow(view: ThreadView): number {
  const {isDesktop} = useWebMediaQueries()
  if (view === 'linear') return LINEAR_VIEW_BELOW
  return isDesktop ? TREE_VIEW_BELOW_DESKTOP : TREE_VIEW_BELOW
}

interface Loaded {
  anchor: string
  view: ThreadView
  data: ThreadQueryData | undefined
  kept: readonly Kept[]
  others: OtherThreadQueryData | 'loading' | undefined
  hasFailed: boolean
  otherItemsVisible: boolean
  showOtherItems: () => void
}

const NONE: AnyThreadItem[] = []
const NOTHING: readonly Kept[] = []

/** Until the thread is there, the post shows as far as it is known, above the outlines of its replies. */
function useRows({
  anchor,
  view,
  data,
  kept,
  others,
  hasFailed,
  ...shown
}: Loaded): ThreadListItem[] {
  const {hasSession} = useSession()
  const moderationOpts = useModerationOpts()
  const placeholder = usePlaceholder(anchor, !data)
  const gate = data?.threadgate
  const rows = useAnnotated(data ? withKept(data.thread, kept) : placeholder, {view, gate})
  const otherRows = useAnnotated(others === 'loading' ? NONE : (others?.thread ?? NONE), {
    view,
    gate,
    skipModerationHandling: true,
  })
  const known = new Set([...rows.threadItems, ...rows.otherThreadItems].map(({key}) => key))
  const serverOtherThreadItems: ThreadListItem[] =
    others === 'loading'
      ? [skeleton({key: 'other-replies-skeleton', item: 'reply'})]
      : otherRows.threadItems.filter(({key}) => !known.has(key))

  return buildThread({
    ...rows,
    ...shown,
    serverOtherThreadItems,
    hasSession,
    isLoading: !hasFailed && !(data && moderationOpts),
    hasOtherThreadItems: Boolean(data?.hasOtherReplies),
  })
}

function usePlaceholder(anchor: string, isNeeded: boolean): AnyThreadItem[] {
  const queryClient = useQueryClient()
  return isNeeded ? placeholderOf(queryClient, anchor) : NONE
}

function placeholderOf(queryClient: QueryClient, anchor: string): AnyThreadItem[] {
  const placeholder = getThreadPlaceholder(queryClient, anchor)
  return placeholder ? [placeholder] : NONE
}

interface AnnotateOptions {
  view: ThreadView
  gate: ThreadQueryData['threadgate']
  skipModerationHandling?: boolean
}

/** The rows stay the same for as long as the thread does: no news of its loading redraws them. */
function useAnnotated(
  thread: AnyThreadItem[],
  {view, gate, skipModerationHandling}: AnnotateOptions,
) {
  const moderationOpts = useModerationOpts()
  const threadgateHiddenReplies = useMergeThreadgateHiddenReplies()(getThreadgateRecord(gate))
  const options = {view, threadgateHiddenReplies, skipModerationHandling}
  if (!moderationOpts) return {threadItems: [], otherThreadItems: []}
  return sortAndAnnotateThreadItems(thread, {...options, moderationOpts})
}
