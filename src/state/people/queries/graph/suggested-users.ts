import {type QueryClient, useQuery} from '@tanstack/react-query'
import type {Output} from '@/atproto/lexicon/methods'
import {aggregateUserInterests, createZudiTopicsHeader} from '@/lib/feeds/api/topics'
import {cachedData, registerProfileFinder} from '@/state/cache/finders'
import {getContentLanguages} from '@/state/preferences/languages'
import {STALE} from '@/state/queries'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useAgent} from '@/state/session'

interface Options {
  /** One interest; without it, all of the account's. */
  category?: string | null
  /** To be asked in place of the account's own interests. */
  overrideInterests?: string[]
}

type SuggestedUsers = Output<'app.zudi.unspecced.getSuggestedUsers'>

const ROOT = 'suggested-users'

export const createGetSuggestedUsersQueryKey = ({category, overrideInterests}: Options) => [
  ROOT,
  category ?? null,
  overrideInterests?.join() ?? null,
]

/** Whom the network suggests to follow. */
export function useGetSuggestedUsersQuery({
  enabled = true,
  ...options
}: Options & {enabled?: boolean}) {
  const agent = useAgent()
  const {data: preferences} = usePreferencesQuery()
  return useQuery({
    queryKey: createGetSuggestedUsersQueryKey(options),
    queryFn: async () => {
      const {category, overrideInterests} = options
      const interests = overrideInterests?.join() ?? aggregateUserInterests(preferences)
      const {data} = await agent.call(
        'app.zudi.unspecced.getSuggestedUsers',
        {category: category ?? undefined, limit: 25},
        {
          headers: {
            ...createZudiTopicsHeader(interests),
            'Accept-Language': getContentLanguages().join(','),
          },
        },
      )
      return data
    },
    enabled: enabled && Boolean(preferences),
    staleTime: STALE.MINUTES.THREE,
  })
}

export const findAllProfilesInQueryData = registerProfileFinder(function* (
  queryClient: QueryClient,
  did: string,
) {
  for (const {actors} of cachedData<SuggestedUsers>(queryClient, ROOT)) {
    for (const actor of actors) if (actor.did === did) yield actor
  }
})
