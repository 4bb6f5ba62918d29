import {useQuery} from '@tanstack/react-query'
import {interestHeaders} from '@/state/home/queries/explore/headers'
import {STALE} from '@/state/queries'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useAgent} from '@/state/session'

export const createGetSuggestedFeedsQueryKey = () => ['suggested-feeds']

/** Feeds that the network suggests, without those that the reader has saved already. */
export function useGetSuggestedFeedsQuery({enabled = true}: {enabled?: boolean} = {}) {
  const agent = useAgent()
  const {data: preferences} = usePreferencesQuery()
  return useQuery({
    queryKey: createGetSuggestedFeedsQueryKey(),
    queryFn: async () => {
      const {data} = await agent.call(
        'app.zudi.unspecced.getSuggestedFeeds',
        {limit: 15},
        {headers: interestHeaders(preferences)},
      )
      const saved = preferences?.savedFeeds.map(({value}) => value) ?? []
      return {feeds: data.feeds.filter(({uri}) => !saved.includes(uri))}
    },
    enabled: enabled && Boolean(preferences),
    staleTime: STALE.MINUTES.THREE,
  })
}
