import {type InfiniteData, useInfiniteQuery} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {unwrap} from '@/lib/api/mirvak/client'
import {mediaOf} from '@/lib/records/post'
import {searchMirvak} from '@/lib/search/api/search'
import {countsAsSearch} from '@/lib/strings/limits'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {useWithoutDeleted} from '@/state/cache/post-shadow'
import {currentProfile, useStanding} from '@/state/cache/profile-shadow'
import {type GridFeed, oneFeed, useNewest} from '@/state/feeds/queries/grids/grid-feed'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'
import {useContentModeQuery} from '@/state/feeds/selected-feed/content-mode'
import {useModerationOpts} from '@/state/moderation/options'
import {hydrateBatch, toSliceItem} from '@/state/search/queries/hydrate'
import {useAgent, useSession} from '@/state/session'
import {sinceOf, TAB_FRESH_MS} from './scope'

const ROOT = 'explore-posts'
const A_PAGE = 24
const MOST_OFFERS = 8

type Source = 'own' | 'network'
/** Where each search goes on. One that is missing has come to its end. */
type Cursors = {[source in Source]?: string}

interface Page {
  posts: PostView[]
  next: Cursors
}

interface GridSearch {
  query: string
  /** Older posts are left out. */
  since?: string
  /** In its place, a time that moves on: "today" is another day tomorrow, and the same grid. */
  span?: string
  /** The topic, if it is one: offers must not crowd it. */
  listingsTag?: string
  enabled: boolean
}

const BEGIN = ''

function sourcesOf(mode: string | undefined): Cursors {
  if (mode === 'open') return {network: BEGIN}
  return mode && mode !== 'mirvak_only' ? {own: BEGIN, network: BEGIN} : {own: BEGIN}
}

type Found = {posts: PostView[]; cursor?: string | null}

const SEARCHES: Record<
  Source,
  (agent: Agent, search: Pick<GridSearch, 'query' | 'since'>, cursor?: string) => Promise<Found>
> = {
  async own(agent, {query, since}, cursor) {
    const reply = await searchMirvak(query, {cursor, limit: A_PAGE})
    const {posts = [], cursor: next} = unwrap(reply) ?? {}
    const uris = posts.map(({post}) => post)
    const found = uris.length ? await hydrateBatch(agent, uris) : []
    const from = since ? Date.parse(since) : 0
    return {posts: found.filter(({indexedAt}) => Date.parse(indexedAt) >= from), cursor: next}
  },
  async network(agent, {query: q, since}, cursor) {
    const search = {q, since, sort: 'latest', limit: A_PAGE, cursor} as const
    return (await agent.call('app.zudi.feed.searchPosts', search)).data
  },
}

/** A page of each search that goes on, as one. It fails when all of them do. */
async function readPage(
  agent: Agent,
  search: Pick<GridSearch, 'query' | 'since'>,
  cursors: Cursors,
): Promise<Page> {
  const sources = Object.keys(cursors) as Source[]
  const answers = await Promise.allSettled(
    sources.map(source => SEARCHES[source](agent, search, cursors[source] || undefined)),
  )
  const failure = answers.find(({status}) => status === 'rejected') as PromiseRejectedResult
  if (failure && answers.every(({status}) => status === 'rejected')) throw failure.reason
  const page: Page = {posts: [], next: {}}
  for (const [index, answer] of answers.entries()) {
    const source = sources[index]
    // One that fails beside another is asked again with the next page.
    const {posts, cursor} =
      answer.status === 'fulfilled' ? answer.value : {posts: [], cursor: cursors[source]}
    page.posts.push(...posts)
    if (cursor || answer.status === 'rejected') page.next[source] = cursor ?? BEGIN
  }
  page.posts = newestFirst(page.posts)
  return page
}

export const newestFirst = (posts: readonly PostView[]) =>
  posts.toSorted((a, b) => Date.parse(b.indexedAt) - Date.parse(a.indexedAt))

const sellerOf = ({mirvakSellerDid, mirvakOffer, author}: PostView) =>
  mirvakSellerDid ?? mirvakOffer?.sellerDid ?? author.did

/** Posts to look at, each once. In a topic a seller has one offer, and there are a few in all. */
function selectGridItems(
  posts: readonly PostView[],
  opts: ModerationOpts | undefined,
  {isTopic = false, gridOnly = true} = {},
): FeedDisplayItem[] {
  const items = new Map<string, FeedDisplayItem>()
  const sellers = new Set<string>()
  for (const post of posts) {
    if (!opts || items.has(post.uri) || (gridOnly && !mediaOf(post))) continue
    const {viewer} = currentProfile(post.author)
    const item = !viewer?.blocking && !viewer?.muted && toSliceItem(post, opts)
    if (!item) continue
    if (isTopic && post.mirvakOffer) {
      const seller = sellerOf(post)
      if (sellers.has(seller) || sellers.size === MOST_OFFERS) continue
      sellers.add(seller)
    }
    items.set(post.uri, item)
  }
  return [...items.values()]
}

/** The same, worked out anew after each mute and block. */
export function useGridItems(
  posts: readonly PostView[],
  options?: Parameters<typeof selectGridItems>[2],
) {
  const opts = useModerationOpts()
  return select(useWithoutDeleted(posts), opts, options, useStanding())
}

const select = (
  posts: readonly PostView[],
  opts: ModerationOpts | undefined,
  options: Parameters<typeof selectGridItems>[2],
  _standing: object,
) => selectGridItems(posts, opts, options)

/** Posts with something to see that a search finds, on the network, among the own people, or both. */
export function useSearchGridPosts(search: GridSearch): GridFeed {
  const agent = useAgent()
  const {hasSession} = useSession()
  const mode = useContentModeQuery()
  const {query, since, span, listingsTag} = search
  const enabled = search.enabled && countsAsSearch(query)
  // The own search answers to members only.
  const first = hasSession ? sourcesOf(mode.data?.mode) : sourcesOf('open')
  const queryKey = [ROOT, Object.keys(first).join(), query, span ?? since]
  const pages = useInfiniteQuery({
    queryKey,
    // The clock is read with each question: what is worked out while drawing may stand for days.
    queryFn: ({pageParam}) => readPage(agent, {query, since: sinceOf(span) ?? since}, pageParam),
    initialPageParam: first,
    getNextPageParam: ({next}) => (Object.keys(next).length ? next : undefined),
    enabled: enabled && !mode.isPending,
    // The page that shows them loads them anew when somebody comes back to it.
    refetchOnMount: false,
    staleTime: TAB_FRESH_MS,
  })
  const posts = pages.data?.pages.flatMap(page => page.posts) ?? []
  const items = useGridItems(posts, {isTopic: Boolean(listingsTag)})
  return {...oneFeed(pages, items, useNewest(queryKey)), isLoading: enabled && pages.isPending}
}

export const {findAllPostsInQueryData, findAllProfilesInQueryData} = findInPosts(
  function* (queryClient) {
    for (const {pages = []} of cachedData<InfiniteData<Page>>(queryClient, ROOT)) {
      for (const {posts} of pages) yield* posts
    }
  },
)
