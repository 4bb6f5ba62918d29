/*
 * Fetches trending topics, reads the answer leniently and leaves out those that match the reader's
 * muted words. The hook picks the language, the fetch turns the answer into two lists, and the
 * muted words are applied to the cached lists afterwards. Two switches stored on the device stand
 * apart from this: the query does not look at them.
 */
import {useQuery} from '@tanstack/react-query'
import {flag, list, need, or, row, text} from '@/atproto/lexicon/read'
import {hasMutedWord} from '@/atproto/moderation/muted-words'
import {fetchWithin} from '@/base/fetch-within'
import {MIRVAK_API_URL} from '@/env'
import {withQuery} from '@/lib/api/mirvak/client'
import {useRTL} from '@/state/language/direction'
import {STALE} from '@/state/queries'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {device, useStorage} from '@/storage'

interface TrendingTopic {
  topic: string
  displayName?: string
  description?: string
  /** A path of the app. */
  link: string
}

interface Trending {
  topics: TrendingTopic[]
  suggested: TrendingTopic[]
}

export const DEFAULT_LIMIT = 14
export const trendingTopicsQueryKey = ['trending-topics']

/**
 * `need` drops a row without a readable topic or link, while an unreadable name or description
 * costs that field alone. What is no list at all becomes an empty one.
 */
const topics = or(
  list(
    row<TrendingTopic>({topic: need(text), displayName: text, description: text, link: need(text)}),
  ),
  [],
)

/** A topic that could be neither shown nor opened is left out. */
export const readTrending = (answer: unknown) =>
  (row<Trending>({topics: or(topics, []), suggested: or(topics, [])})(answer) ?? {
    topics: [],
    suggested: [],
  }) as Trending

async function fetchTrending(lang: string): Promise<Trending> {
  // The query key still says `all` where the request has no language, so the two choices are
  // cached apart.
  const query = {limit: DEFAULT_LIMIT, lang: lang === 'all' ? undefined : lang}
  const path = withQuery('/xrpc/app.zudi.feed.getTrendingTopics', query)
  // A response that is not ok is read like an empty object: the query then succeeds with two empty
  // lists.
  return fetchWithin(MIRVAK_API_URL + path, async response =>
    readTrending(response.ok ? await response.json() : {}),
  )
}

/** What many people write about now, without what the reader has muted. */
export function useTrendingTopics() {
  const readsArabic = useRTL()
  const lang = readsArabic ? 'ar' : 'all'
  const mutedWords = usePreferencesQuery().data?.moderationPrefs.mutedWords ?? []
  // Missing parts join as empty strings, so a topic with nothing but the name tea is tested as tea
  // and two spaces.
  const isWelcome = ({topic, displayName, description}: TrendingTopic) =>
    !hasMutedWord({mutedWords, text: [topic, displayName, description].join(' ')})
  return useQuery({
    queryKey: [...trendingTopicsQueryKey, lang],
    queryFn: () => fetchTrending(lang),
    staleTime: STALE.MINUTES.THREE,
    refetchOnWindowFocus: true,
    // Filtering here and not in the fetch leaves the cached answer whole: when the muted words
    // change, the topics are sifted again without a new request.
    select: ({topics, suggested}) => ({
      topics: topics.filter(isWelcome),
      suggested: suggested.filter(isWelcome),
    }),
  })
}

/** Whether the reader wants to see trends on this phone. */
export function useTrendingSettings() {
  // As long as nothing is stored, both switches read as false, which means not disabled.
  const [trendingDisabled = false, setTrendingDisabled] = useStorage(
    device,
    ['trendingDisabled'],
    flag,
  )
  const [trendingVideosDisabled = false, setTrendingVideosDisabled] = useStorage(
    device,
    ['trendingVideosDisabled'],
    flag,
  )
  return {
    trendingDisabled,
    setTrendingDisabled,
    trendingVideosDisabled,
    setTrendingVideosDisabled,
  }
}
