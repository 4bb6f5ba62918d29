import {type QueryClient, useQuery} from '@tanstack/react-query'
import type {Output} from '@/atproto/lexicon/methods'
import {cachedData, registerProfileFinder} from '@/state/cache/finders'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

type Suggested = Output<'app.zudi.graph.getSuggestedFollowsByActor'>

const ROOT = 'suggested-follows-by-actor'

export const RQKEY = (did: string) => [ROOT, did]

/** Whom those follow, too, who follow an account. */
export function useSuggestedFollowsByActorQuery({did, enabled}: {did: string; enabled: boolean}) {
  const agent = useAgent()
  return useQuery({
    queryKey: RQKEY(did),
    queryFn: async () => {
      const {data} = await agent.call('app.zudi.graph.getSuggestedFollowsByActor', {actor: did})
      return data
    },
    enabled,
    staleTime: STALE.MINUTES.FIVE,
  })
}

export const findAllProfilesInQueryData = registerProfileFinder(function* (
  queryClient: QueryClient,
  did: string,
) {
  for (const {suggestions} of cachedData<Suggested>(queryClient, ROOT)) {
    for (const profile of suggestions) if (profile.did === did) yield profile
  }
})
