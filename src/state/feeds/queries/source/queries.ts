import {i18n} from '@lingui/core'
import {useLingui} from '@lingui/react'
import {type QueryClient, useQuery} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {MIRVAK_FEED_GENERATOR_DID} from '@/atproto/built-in-feeds'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import type {ListView} from '@/atproto/lexicon/graph'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'
import {
  type FeedSourceInfo,
  getFeedTypeFromUri,
  getMirvakFeedStub,
  hydrateFeedGenerator,
  hydrateList,
  isFeedSourceFeedInfo,
} from './source'

const isOwnFeed = (uri: string) => uri.includes(MIRVAK_FEED_GENERATOR_DID)

/** The own feeds are named by the app: in another language they are other answers. */
export const feedSourceInfoQueryKey = ({uri}: {uri: string}, language = i18n.locale) =>
  isOwnFeed(uri) ? ['feed-source-info', uri, language] : ['feed-source-info', uri]

const ROOT = 'feed-source-infos'

/** One element for each record, so that every change of the saved feeds starts a new entry. */
export const createPinnedFeedInfosQueryKeyRoot = (
  kind: 'pinned' | 'saved',
  feeds: readonly SavedFeed[],
  language: string,
) => [ROOT, kind, language, ...feeds.map(({id, value, pinned}) => ({id, value, pinned}))]

/** What a card knows opens the screen behind it. It never takes the place of what was asked for. */
export function precacheFeed(queryClient: QueryClient, info: FeedSourceInfo) {
  const queryKey = feedSourceInfoQueryKey(info)
  if (!queryClient.getQueryData(queryKey)) queryClient.setQueryData(queryKey, info)
}

export const precacheFeedFromGeneratorView = (queryClient: QueryClient, view: GeneratorView) =>
  precacheFeed(queryClient, getMirvakFeedStub(view.uri) ?? hydrateFeedGenerator(view))

export const precacheList = (queryClient: QueryClient, view: ListView) =>
  precacheFeed(queryClient, hydrateList(view))

export const storeFreshSource = (queryClient: QueryClient, info: FeedSourceInfo) =>
  queryClient.setQueryData(feedSourceInfoQueryKey(info), info)

/** After a feed or a list was changed: its name stands on its screen, on Home and among the saved feeds. */
export const invalidateFeedSource = (queryClient: QueryClient, uri: string) =>
  Promise.all([
    queryClient.invalidateQueries({queryKey: feedSourceInfoQueryKey({uri})}),
    queryClient.invalidateQueries({queryKey: [ROOT]}),
  ])

export async function fetchSource(agent: Agent, uri: string): Promise<FeedSourceInfo> {
  const own = getMirvakFeedStub(uri)
  if (own) return own
  if (getFeedTypeFromUri(uri) === 'feed') {
    return hydrateFeedGenerator(
      (await agent.call('app.zudi.feed.getFeedGenerator', {feed: uri})).data.view,
    )
  }
  return hydrateList((await agent.call('app.zudi.graph.getList', {list: uri, limit: 1})).data.list)
}

export function useFeedSourceInfoQuery({uri = ''}: {uri?: string}) {
  const agent = useAgent()
  const language = useLingui().i18n.locale
  return useQuery({
    queryKey: feedSourceInfoQueryKey({uri}, language),
    queryFn: () => fetchSource(agent, uri),
    staleTime: STALE.INFINITY,
    enabled: uri.startsWith('at://') || isOwnFeed(uri),
  })
}

/** The same for what can only be a feed. */
export function useFeedInfo(feedUri: string | undefined) {
  const {data, error, refetch} = useFeedSourceInfoQuery({uri: feedUri})
  return {data: data && isFeedSourceFeedInfo(data) ? data : undefined, error, refetch}
}

/** Another feed's like, or the end of it, as the feed's own page knows it. */
export function storeFeedLike(queryClient: QueryClient, uri: string, likeUri: string) {
  queryClient.setQueryData<FeedSourceInfo>(feedSourceInfoQueryKey({uri}), info => {
    if (!info || Boolean(info.likeUri) === Boolean(likeUri)) return info
    const likeCount = Math.max(0, (info.likeCount ?? 0) + (likeUri ? 1 : -1))
    return {...info, likeUri, likeCount}
  })
}
