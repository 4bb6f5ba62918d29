/*
 * Fetches the trending topics for the reader's language and drops those with muted words, and
 * holds the phone's settings for trends. The cache keeps the whole answer for each language; the
 * filter runs on what is read from it.
 */
import {useQuery} from '@tanstack/react-query'
import {hasMutedWord} from '@/atproto/moderation/muted-words'
import {fetchWithin} from '@/base/fetch-within'
import {MIRVAK_API_URL} from '@/env'
import {withQuery} from '@/lib/api/mirvak/client'
import {device, useStorage} from '@/storage'
import {useRTL} from '../language/direction'
import {STALE} from '.'
import {usePreferencesQuery} from './preferences/query'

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

async function fetchTrending(lang: string): Promise<Trending> {
  const query = {limit: DEFAULT_LIMIT, lang: lang === 'all' ? undefined : lang}
  const path = withQuery('/xrpc/app.zudi.feed.getTrendingTopics', query)
  // A refused request counts as an empty answer, not as an error: the defaults below give two
  // empty lists, and React Query sees a success that it doesn't retry.
  const read = (response: Response): Promise<Partial<Trending>> | Partial<Trending> =>
    response.ok ? response.json() : {}
  const {topics = [], suggested = []} = await fetchWithin(MIRVAK_API_URL + path, read)
  return {topics, suggested}
}

/** What many people write about now, without what the reader has muted. */
export function useTrendingTopics() {
  const readsArabic = useRTL()
  const lang = readsArabic ? 'ar' : 'all'
  const mutedWords = usePreferencesQuery().data?.moderationPrefs.mutedWords ?? []
  // The three texts are checked as one. A missing one adds nothing but its space, as join turns
  // undefined into an empty string.
  const isWelcome = ({topic, displayName, description}: TrendingTopic) =>
    !hasMutedWord({mutedWords, text: [topic, displayName, description].join(' ')})
  return useQuery({
    queryKey: [...trendingTopicsQueryKey, lang],
    queryFn: () => fetchTrending(lang),
    staleTime: STALE.MINUTES.THREE,
    refetchOnWindowFocus: true,
    // Muted words act here and aren't in the query key, so muting another word changes the lists
    // without a new request.
    select: ({topics, suggested}) => ({
      topics: topics.filter(isWelcome),
      suggested: suggested.filter(isWelcome),
    }),
  })
}

/** Whether the reader wants to see trends on this phone. */
export function useTrendingSettings() {
  // Nothing stored yet reads as false, not as undefined.
  const [trendingDisabled = false, setTrendingDisabled] = useStorage<boolean>(device, [
    'trendingDisabled',
  ])
  const [trendingVideosDisabled = false, setTrendingVideosDisabled] = useStorage<boolean>(device, [
    'trendingVideosDisabled',
  ])
  return {
    trendingDisabled,
    setTrendingDisabled,
    trendingVideosDisabled,
    setTrendingVideosDisabled,
  }
}
