/*
 * Fetches accounts to suggest beside a given one, and lets the cached suggestions be searched for
 * a profile. The query's options stand apart from the hook, so they can be used with an agent
 * outside a component.
 */
import {type QueryClient, queryOptions, useQuery} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {Output} from '@/atproto/lexicon/methods'
import {cachedData, registerProfileFinder} from '@/state/cache/finders'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

type Suggested = Output<'app.zudi.graph.getSuggestedFollowsByActor'>

const ROOT = 'suggested-follows-by-actor'

export const RQKEY = (did: string) => [ROOT, did]

/** Whom those follow, too, who follow an account. */
export const suggestedFollowsOf = (agent: Agent, did: string) =>
  queryOptions({
    queryKey: RQKEY(did),
    queryFn: async () => {
      const {data} = await agent.call('app.zudi.graph.getSuggestedFollowsByActor', {actor: did})
      return data
    },
    staleTime: STALE.MINUTES.FIVE,
  })

export function useSuggestedFollowsByActorQuery({did, enabled}: {did: string; enabled: boolean}) {
  // Only the hook adds enabled; the shared options carry no such condition.
  return useQuery({...suggestedFollowsOf(useAgent(), did), enabled})
}

export const findAllProfilesInQueryData = registerProfileFinder(function* (
  queryClient: QueryClient,
  did: string,
) {
  // Goes by the root alone, so the suggestions beside different accounts are all searched, and one
  // profile may be yielded several times.
  for (const {suggestions} of cachedData<Suggested>(queryClient, ROOT)) {
    for (const profile of suggestions) if (profile.did === did) yield profile
  }
})
