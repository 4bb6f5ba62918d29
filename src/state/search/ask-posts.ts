import {keepPreviousData, useQuery} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {moderatePost} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {POSTS_AT_ONCE} from '@/lib/feeds/api/read-posts'
import {mediaOf} from '@/lib/records/post'
import {countsAsSearch} from '@/lib/strings/limits'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {useWithoutDeleted} from '@/state/cache/post-shadow'
import {useModerationOpts} from '@/state/moderation/options'
import {STALE} from '@/state/queries'
import {hydrateBatch} from '@/state/search/queries/hydrate'
import {selectPostUriPages, useMirvakSearchTop} from '@/state/search/queries/own'
import {useSearchPostsQuery} from '@/state/search/queries/posts'
import {useSimilarPosts} from '@/state/search/queries/similar'
import {useAgent} from '@/state/session'

const ROOT = 'ask-search-mirvak-posts'

/**
 * Posts with something to look at: first what the own search finds, then what the network does. What
 * comes later joins at the end, so that no tile moves.
 */
export function useAskSearchPosts(typed: string) {
  const query = typed.trim()
  const isActive = countsAsSearch(query)
  const opts = useModerationOpts()
  const own = useMirvakSearchTop(query, isActive)
  const uris = selectPostUriPages(own.data)[0]?.slice(0, POSTS_AT_ONCE) ?? []
  const read = useOwnPosts(uris)
  const network = useSearchPostsQuery({query, sort: 'top', enabled: isActive && !!opts})

  // With no addresses the posts of the word before stay only while this one's are looked for.
  const isOwnPending = own.isPending || (uris.length > 0 && read.isPending)
  const ownPosts = uris.length || own.isPending ? (read.data ?? []) : []
  const networkPosts = network.data?.pages.flatMap(({posts}) => posts) ?? []
  const found = useWithoutDeleted([...ownPosts, ...networkPosts])
  const taken = isActive && opts ? takePosts(found, opts) : new Map()
  const posts = useStableOrder(query, taken)
  return {
    posts,
    isLoading: isActive && !taken.size && (!opts || isOwnPending || network.isPending),
    isError: (own.isError || read.isError) && network.isError,
    hasNextPage: network.hasNextPage,
    isFetchingNextPage: network.isFetchingNextPage,
    error: network.error,
    isFetchNextPageError: network.isFetchNextPageError,
    pageCount: network.data?.pages.length ?? 0,
    fetchNextPage: network.fetchNextPage,
    refetch: () => Promise.all([own.refetch(), network.refetch(), read.isError && read.refetch()]),
  }
}

/** Posts like a text or another post that can be tiles; nothing until they are known. */
export function useSimilarTiles(like: Parameters<typeof useSimilarPosts>[0]) {
  const opts = useModerationOpts()
  const {data, isError, refetch} = useSimilarPosts(like)
  const found = useWithoutDeleted(data)
  return {posts: opts && found && [...takePosts(found, opts).values()], isError, refetch}
}

const NONE: PostView[] = []
const PAUSE_MS = 250
const MOST_SUGGESTED = 12
const MOST_AT_ONCE = 6

/** Posts for what is being typed, once the fingers rest. */
export function useSuggestionPosts(typed: string, atOnce = false): PostView[] {
  const [rested, setRested] = useState('')
  useEffect(() => {
    if (atOnce) return
    const timer = setTimeout(setRested, PAUSE_MS, typed)
    return () => clearTimeout(timer)
  }, [typed, atOnce])
  const used = atOnce ? typed : rested
  const {posts} = useAskSearchPosts(used)
  if (!typed.trim() || !used.trim()) return NONE
  return posts.slice(0, atOnce ? MOST_AT_ONCE : MOST_SUGGESTED)
}

function useOwnPosts(uris: readonly string[]) {
  const agent = useAgent()
  return useQuery({
    queryKey: [ROOT, uris],
    queryFn: () => hydrateBatch(agent, uris),
    enabled: uris.length > 0,
    staleTime: STALE.MINUTES.FIVE,
    placeholderData: keepPreviousData,
  })
}

/** Each post once, at its first place, if it can be a tile and the reader wants to see it. */
function takePosts(posts: readonly PostView[], opts: ModerationOpts) {
  const taken = new Map<string, PostView>()
  for (const post of posts) {
    if (taken.has(post.uri) || !mediaOf(post)) continue
    if (!moderatePost(post, opts).ui('contentList').filter) taken.set(post.uri, post)
  }
  return taken
}

interface Order {
  query: string
  uris: readonly string[]
}

/** What was shown for the same words keeps its place; what is new follows. */
function orderAfter(before: Order, query: string, taken: ReadonlyMap<string, unknown>): Order {
  const kept = before.query === query ? before.uris.filter(uri => taken.has(uri)) : []
  const known = new Set(kept)
  const uris = [...kept, ...[...taken.keys()].filter(uri => !known.has(uri))]
  const isSame =
    before.query === query &&
    uris.length === before.uris.length &&
    uris.every((uri, index) => uri === before.uris[index])
  return isSame ? before : {query, uris}
}

function useStableOrder(query: string, taken: ReadonlyMap<string, PostView>): PostView[] {
  const [before, setOrder] = useState<Order>({query, uris: []})
  const order = orderAfter(before, query, taken)
  if (order !== before) setOrder(order)
  return order.uris.map(uri => taken.get(uri)!)
}

export const {findAllPostsInQueryData, findAllProfilesInQueryData} = findInPosts(
  function* (queryClient) {
    for (const posts of cachedData<PostView[]>(queryClient, ROOT)) yield* posts
  },
)
