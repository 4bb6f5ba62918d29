import {useLingui} from '@lingui/react'
import {type QueryClient, useQuery, useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import type {Agent} from '@/atproto/agent'
import {parseAtUri} from '@/atproto/ids/at-uri'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import type {ListView} from '@/atproto/lexicon/graph'
import {createBackoff} from '@/base/backoff'
import {kindOf} from '@/lib/errors/kinds'
import {PERSISTED_QUERY_GCTIME, STALE} from '@/state/queries'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {withMore} from '@/state/queries/with-more'
import {useAgent} from '@/state/session'
import {listenNetworkConfirmed} from '@/state/shell/navigation/events'
import {
  createPinnedFeedInfosQueryKeyRoot,
  feedSourceInfoQueryKey,
  fetchSource,
  storeFreshSource,
} from './queries'
import {
  type FeedSourceInfo,
  getMirvakFeedStub,
  hydrateFeedGenerator,
  viewOfMirvakFeed,
} from './source'

/** A saved record and what stands behind it. */
export type SavedFeedSource =
  | {type: 'timeline'; config: SavedFeed; view?: undefined}
  | {type: 'feed'; config: SavedFeed; view: GeneratorView}
  | {type: 'list'; config: SavedFeed; view: ListView}

export interface SavedFeeds {
  count: number
  feeds: SavedFeedSource[]
}

/** Answers that lack a feed because a request failed. They are shown, but never count as fresh. */
const partial = new WeakSet<object>()

const staleTime = ({state}: {state: {data?: object}}) =>
  state.data && partial.has(state.data) ? 0 : STALE.INFINITY

/** What the service has said no to is gone; all else may come yet. */
const mayComeYet = (answer: PromiseSettledResult<unknown>) =>
  answer.status === 'rejected' && kindOf(answer.reason) !== 'refused'

/**
 * Looks up what is saved: every generator in one call, and each list in its own. `build` makes the answer
 * of what was found.
 */
async function fetchSaved<Answer extends object>(
  agent: Agent,
  queryClient: QueryClient,
  saved: SavedFeed[],
  build: (find: (uri: string) => FeedSourceInfo | undefined) => Answer,
): Promise<Answer> {
  const asked = saved.filter(({value}) => !getMirvakFeedStub(value) && parseAtUri(value))
  const feeds = asked.filter(({type}) => type === 'feed').map(({value}) => value)
  const lists = asked.filter(({type}) => type === 'list').map(({value}) => value)
  const fetchFeeds = async () =>
    (await agent.call('app.zudi.feed.getFeedGenerators', {feeds})).data.feeds.map(
      hydrateFeedGenerator,
    )
  const answers = await Promise.allSettled<FeedSourceInfo[]>([
    ...(feeds.length ? [fetchFeeds()] : []),
    ...lists.map(async uri => [await fetchSource(agent, uri)]),
  ])
  const found = new Map<string, FeedSourceInfo>()
  for (const answer of answers) {
    for (const info of answer.status === 'fulfilled' ? answer.value : []) {
      found.set(info.uri, info)
      storeFreshSource(queryClient, info)
    }
  }
  const result = build(uri => getMirvakFeedStub(uri) ?? found.get(uri))
  if (answers.some(mayComeYet)) partial.add(result)
  return result
}

/** Asks for the rest of a partial answer as soon as the network answers again. */
function useTheRest<Query extends {data?: object; refetch: Refetch}>(query: Query): Query {
  const {data, refetch} = query
  const isPartial = Boolean(data && partial.has(data))
  useEffect(() => {
    if (!isPartial) return
    const pauses = createBackoff(1000, 30_000)
    const stop = listenNetworkConfirmed(() =>
      pauses.run(() => void refetch({cancelRefetch: false})),
    )
    return () => {
      stop()
      pauses.stop()
    }
  }, [isPartial, refetch])
  return query
}
type Refetch = (options: {cancelRefetch: boolean}) => Promise<unknown>

/** The pinned feeds and lists in saved order, without the timeline. */
export function usePinnedFeedsInfos() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const language = useLingui().i18n.locale
  const {data: preferences} = usePreferencesQuery()
  const pinned = (preferences?.savedFeeds ?? []).filter(
    ({pinned, type}) => pinned && type !== 'timeline',
  )
  const cached = (uri: string) =>
    queryClient.getQueryData<FeedSourceInfo>(feedSourceInfoQueryKey({uri}))
  return useTheRest(
    useQuery({
      queryKey: createPinnedFeedInfosQueryKeyRoot('pinned', pinned, language),
      queryFn: () =>
        fetchSaved(agent, queryClient, pinned, find =>
          pinned.flatMap(({value}) => find(value) ?? []),
        ),
      // A feed that was just pinned has its place at once, and the others keep theirs.
      placeholderData: (before: FeedSourceInfo[] | undefined) =>
        before && pinned.flatMap(({value}) => getMirvakFeedStub(value) ?? cached(value) ?? []),
      staleTime,
      enabled: Boolean(preferences),
    }),
  )
}

function sourceOf(config: SavedFeed, info: FeedSourceInfo | undefined): SavedFeedSource[] {
  if (config.type === 'timeline') return [{type: 'timeline', config}]
  if (info?.type !== config.type) return []
  if (info.type === 'list') return [{type: 'list', config, view: info.view}]
  return [{type: 'feed', config, view: info.view ?? viewOfMirvakFeed(info)}]
}

/** All saved feeds, in saved order. What can't be had is left out. */
export function useSavedFeeds() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const language = useLingui().i18n.locale
  const preferences = usePreferencesQuery()
  const saved = preferences.data?.savedFeeds ?? []
  const query = useTheRest(
    useQuery({
      queryKey: createPinnedFeedInfosQueryKeyRoot('saved', saved, language),
      queryFn: () =>
        fetchSaved(agent, queryClient, saved, (find): SavedFeeds => {
          const feeds = saved.flatMap(config => sourceOf(config, find(config.value)))
          return {count: feeds.length, feeds}
        }),
      placeholderData: (before: SavedFeeds | undefined) =>
        before ?? {count: saved.length, feeds: []},
      staleTime,
      gcTime: PERSISTED_QUERY_GCTIME,
      enabled: Boolean(preferences.data),
    }),
  )
  // Without the preferences there is nothing to look up: what failed then is their request.
  const {error, refetch} = preferences.data ? query : preferences
  return withMore(query, {error, refetch})
}
