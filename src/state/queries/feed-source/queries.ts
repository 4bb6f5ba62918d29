import {type QueryClient, useQuery, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import type {ListView} from '@/atproto/lexicon/graph'
import {MIRVAK_FEED_GENERATOR_DID} from '@/lib/constants'
import {STALE} from '@/state/queries'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useAgent} from '@/state/session'
import {
  type FeedSourceInfo,
  getFeedTypeFromUri,
  getMirvakFeedStub,
  hydrateFeedGenerator,
  hydrateList,
} from './source'

export const feedSourceInfoQueryKey = ({uri}: {uri: string}) => ['feed-source-info', uri]

export const precacheFeed = (queryClient: QueryClient, info: FeedSourceInfo) =>
  queryClient.setQueryData(feedSourceInfoQueryKey(info), info)

export const precacheFeedFromGeneratorView = (queryClient: QueryClient, view: GeneratorView) =>
  precacheFeed(queryClient, hydrateFeedGenerator(view))

export const precacheList = (queryClient: QueryClient, view: ListView) =>
  precacheFeed(queryClient, hydrateList(view))

async function fetchSource(agent: Agent, uri: string): Promise<FeedSourceInfo> {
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
  return useQuery({
    queryKey: feedSourceInfoQueryKey({uri}),
    queryFn: () => fetchSource(agent, uri),
    staleTime: STALE.INFINITY,
    enabled: uri.startsWith('at://') || uri.includes(MIRVAK_FEED_GENERATOR_DID),
  })
}

/** Every generator in one call, and each list in its own; what can't be had is left out. */
async function fetchSources(agent: Agent, saved: SavedFeed[]): Promise<FeedSourceInfo[]> {
  const own = saved.flatMap(({value}) => getMirvakFeedStub(value) ?? [])
  const others = saved.filter(({value}) => !getMirvakFeedStub(value))
  const feeds = others.filter(({type}) => type === 'feed').map(({value}) => value)
  const lists = others.filter(({type}) => type === 'list').map(({value}) => value)
  const answers = await Promise.allSettled([
    ...(feeds.length
      ? [
          agent
            .call('app.zudi.feed.getFeedGenerators', {feeds})
            .then(({data}) => data.feeds.map(hydrateFeedGenerator)),
        ]
      : []),
    ...lists.map(async uri => [await fetchSource(agent, uri)]),
  ])
  return [...own, ...answers.flatMap(answer => (answer.status === 'fulfilled' ? answer.value : []))]
}

/** The pinned feeds and lists in saved order, without the timeline. */
export function usePinnedFeedsInfos() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {data: preferences} = usePreferencesQuery()
  const pinned = (preferences?.savedFeeds ?? []).filter(
    ({pinned, type}) => pinned && type !== 'timeline',
  )
  return useQuery({
    queryKey: ['pinned-feed-infos', ...pinned.map(({value}) => value)],
    async queryFn() {
      const infos = await fetchSources(agent, pinned)
      for (const info of infos) precacheFeed(queryClient, info)
      return pinned.flatMap(({value}) => infos.find(({uri}) => uri === value) ?? [])
    },
    staleTime: STALE.INFINITY,
    enabled: Boolean(preferences),
  })
}
