import {useQuery} from '@tanstack/react-query'
import {hasMutedWord} from '@/atproto/moderation/muted-words'
import {STALE} from '@/state/queries'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useAgent} from '@/state/session'
import {interestHeaders} from './headers'

export const DEFAULT_LIMIT = 5

export const createGetTrendsQueryKey = () => ['trends']

/** What the network talks about now, without what the reader has muted. */
export function useGetTrendsQuery() {
  const agent = useAgent()
  const {data: preferences} = usePreferencesQuery()
  const mutedWords = preferences?.moderationPrefs.mutedWords ?? []
  return useQuery({
    queryKey: createGetTrendsQueryKey(),
    queryFn: async () => {
      const headers = interestHeaders(preferences)
      const asked = {limit: DEFAULT_LIMIT}
      return (await agent.call('app.zudi.unspecced.getTrends', asked, {headers})).data
    },
    enabled: Boolean(preferences),
    staleTime: STALE.MINUTES.THREE,
    select: ({trends = []}) => ({
      trends: trends.filter(({topic, displayName, category}) => {
        const text = [topic, displayName, category].join(' ')
        return !hasMutedWord({mutedWords, text})
      }),
    }),
  })
}
