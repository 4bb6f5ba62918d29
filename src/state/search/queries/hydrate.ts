/*
 * Reads the posts behind lists of addresses and turns them into items that a grid can draw. Pages
 * are cut into batches, each batch is a query of its own, and the results are joined again in the
 * order of the addresses. Posts that are filtered or deleted fall out on the way. Items are
 * remembered for each pair of options and post, so drawing again gives the same objects.
 */
import {type UseQueryResult, useQueries, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import {moderatePost} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {POSTS_AT_ONCE, readPosts} from '@/lib/feeds/api/read-posts'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {useWithoutDeleted} from '@/state/cache/post-shadow'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'
import {useModerationOpts} from '@/state/moderation/options'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

const ROOT = 'search-hydration'

/**
 * `undefined` stands for a batch that has no result at its index; it holds back what follows just
 * as 'pending' does.
 */
type BatchResult = readonly PostView[] | 'pending' | 'failed' | undefined

/** The addresses of each page in groups that can be read at once: further pages leave these as they are. */
export const toHydrationBatches = (pages: readonly (readonly string[])[]): string[][] =>
  pages.flatMap(uris =>
    Array.from({length: Math.ceil(uris.length / POSTS_AT_ONCE)}, (_, index) =>
      uris.slice(index * POSTS_AT_ONCE, (index + 1) * POSTS_AT_ONCE),
    ),
  )

export const hydrateBatch = async (agent: Agent, uris: readonly string[]) =>
  (await readPosts(agent, uris)).map(({post}) => post)

type Items = WeakMap<PostView, FeedDisplayItem | null>
/**
 * Weak on both levels: once an options object or a post is no longer held elsewhere, its items can
 * go too. A new options object starts with an empty map, so posts are judged again under it.
 */
const known = new WeakMap<ModerationOpts, Items>()

/** A post as a grid draws it; nothing for one without a record, or that the reader keeps out of lists. */
export function toSliceItem(post: PostView, opts: ModerationOpts): FeedDisplayItem | undefined {
  const items: Items = known.get(opts) ?? new WeakMap()
  known.set(opts, items)
  const before = items.get(post)
  // `null` means judged and left out, `undefined` means not judged yet. Without that difference a
  // hidden post would be judged again on each call.
  if (before !== undefined) return before ?? undefined
  const item = itemOf(post, opts)
  items.set(post, item)
  return item ?? undefined
}

function itemOf(post: PostView, opts: ModerationOpts): FeedDisplayItem | null {
  if (!post.record) return null
  const moderation = moderatePost(post, opts)
  if (moderation.ui('contentList').filter) return null
  const {uri, record} = post
  return {
    _reactKey: uri,
    uri,
    post,
    record: record as Post,
    moderation,
    isParentBlocked: false,
    isParentNotFound: false,
  }
}

/** The posts in their order, each once. None shows before all that stand above it are there. */
export function buildHydratedPosts(
  batches: readonly (readonly string[])[],
  results: readonly BatchResult[],
  opts: ModerationOpts | undefined,
): FeedDisplayItem[] {
  const items = new Map<string, FeedDisplayItem>()
  if (!opts) return []
  for (const [index, uris] of batches.entries()) {
    const result = results[index]
    // With results that are ready, pending, ready, the walk ends at the second batch and shows the
    // first alone. Posts from the third would otherwise be pushed down when the second arrives.
    if (result === undefined || result === 'pending') break
    // A failed batch is passed over instead, or it would hold back all that comes after it.
    if (result === 'failed') continue
    // The addresses set the order, not the answer; an address without a post in the answer is
    // skipped.
    const posts = new Map(result.map(post => [post.uri, post]))
    for (const uri of uris) {
      const post = posts.get(uri)
      const item = post && !items.has(uri) && toSliceItem(post, opts)
      if (item) items.set(uri, item)
    }
  }
  return [...items.values()]
}

/**
 * Data wins over an error: a batch that was read once keeps its posts when a later read fails.
 */
const resultOf = ({data, isError}: UseQueryResult<PostView[]>): BatchResult =>
  data ?? (isError ? 'failed' : 'pending')
/**
 * Stands outside the hook so that `useQueries` gets the same function at each drawing and need not
 * combine unchanged results again.
 */
const resultsOf = (queries: UseQueryResult<PostView[]>[]) => queries.map(resultOf)

/** Turns the addresses that the own search found into posts. */
export function useHydratedPosts(pages: readonly (readonly string[])[], enabled: boolean) {
  const agent = useAgent()
  const opts = useModerationOpts()
  const batches = toHydrationBatches(pages)
  const results = useQueries({
    queries: batches.map(uris => ({
      queryKey: [ROOT, uris],
      queryFn: () => hydrateBatch(agent, uris),
      enabled,
      staleTime: STALE.MINUTES.FIVE,
      retry: 1,
      refetchOnWindowFocus: false,
      refetchOnReconnect: false,
    })),
    combine: resultsOf,
  })
  const queryClient = useQueryClient()
  const posts = useWithoutDeleted(buildHydratedPosts(batches, results, opts))
  const isPending = results.includes('pending')
  return {
    posts,
    isPending,
    isLoading: !posts.length && batches.length > 0 && (!opts || isPending),
    /** Nothing at all could be read. */
    isError: results.length > 0 && results.every(result => result === 'failed'),
    retry: () =>
      queryClient.refetchQueries({
        queryKey: [ROOT],
        type: 'active',
        // Batches that were read stay as they are; only those that ended in an error are asked for
        // again.
        predicate: ({state}) => state.status === 'error',
      }),
  }
}

export const {findAllPostsInQueryData, findAllProfilesInQueryData} = findInPosts(
  function* (queryClient) {
    for (const posts of cachedData<PostView[]>(queryClient, ROOT)) yield* posts
  },
)
